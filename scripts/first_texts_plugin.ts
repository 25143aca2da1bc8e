/**
 * The start needs few of the app's texts. The build puts those into files of their own for each language, one for who is
 * signed in and one for new users; all texts come after the first screen. Code that is loaded later may show any: it
 * waits for them as for its styles.
 */
import { readFileSync } from 'node:fs';
import { dirname, join } from 'node:path';
import { fileURLToPath } from 'node:url';
import { normalizePath, type Plugin, type Rolldown } from 'vite';

const sources = normalizePath(fileURLToPath(new URL('../src/', import.meta.url)));
const main = `${sources}main.ts`;
const texts = JSON.stringify(`${sources}shell/all_texts.ts`);

const workout = ['bodymaps/maps', 'shell/training_faces'];
const questions = [
  'onboarding/questionnaire/first_run',
  'onboarding/sign_up_reminders',
  'platform/phone/waiting_notifications',
  'settings/training/equipment',
  'settings/training/equipment_pane',
  'shell/device_profile',
  'shell/first_lists',
];
/** A new user comes from the questions to the workout without a new start. */
const screens_of = { first_strings: workout, new_user_strings: [...questions, ...workout] };
/** What somebody sees first, new or signed in, comes later than the app, but not later than its texts. */
const first_screens = new Set(screens_of.new_user_strings.map(path => `${sources}${path}`));

const late_code = /\bimport\(\s*["'](\.[^"']+)["']\s*\)/g;
const composed_key = /`([a-z0-9_]*\$\{[^`\s<>]*)`/g;
const text_on_page = /data-text="(\w+)"/g;

function letWaitForTexts(code: string, id: string): Rolldown.TransformResult {
  const waiting = code.replace(late_code, (load, path) =>
    first_screens.has(join(dirname(id), path)) ? load : `withAllTexts(${load})`,
  );
  if (waiting !== code) return { code: `import { withAllTexts } from ${texts};${waiting}`, map: null };
}

/** The modules of the start and of such screens, with all that they import. */
function modulesOfStart(context: Rolldown.PluginContext, screens: readonly string[]): Set<string> {
  const found = new Set([main, ...screens.map(path => `${sources}${path}.ts`)]);
  for (const each of found) {
    for (const imported of context.getModuleInfo(each)?.importedIds ?? []) found.add(imported);
  }
  return found;
}

/**
 * All keys that the sources may mean: those that they name, and those that they put together of a beginning or an end
 * and a word of theirs, a number or both.
 */
function keysIn(source: string, keys: readonly string[]): string[] {
  const words = new Set(source.match(/\w+/g));
  const patterns = [...source.matchAll(composed_key)]
    .map(([, parts]) => parts!.replace(/\$\{[^}]*\}/g, '*'))
    .filter(parts => /^[a-z0-9_*]*[a-z0-9]{2}[a-z0-9_*]*$/.test(parts))
    .map(parts => new RegExp(`^${parts.replaceAll('*', '(.*)')}$`));
  const isOwn = (part: string) => /^\d*$/.test(part) || words.has(part.replace(/_\d+$/, ''));
  const isComposed = (key: string) => patterns.some(pattern => pattern.exec(key)?.slice(1).every(isOwn));
  return keys.filter(key => words.has(key) || isComposed(key));
}

/** The texts that a start needs, of all these keys: for who is signed in, and for new users. */
export function keysOfStart(context: Rolldown.PluginContext, keys: readonly string[]) {
  const on_page = [...readFileSync('index.html', 'utf8').matchAll(text_on_page)].map(([, key]) => key!);
  return Object.entries(screens_of).map(([table, screens]) => {
    const modules = [...modulesOfStart(context, screens)].filter(
      id => id.startsWith(sources) && id.endsWith('.ts'),
    );
    const used = modules.map(id => readFileSync(id, 'utf8')).join('\n');
    return { table, first: new Set([...keysIn(used, keys), ...on_page]) };
  });
}

export function firstTexts(): Plugin {
  return {
    name: 'first-texts',
    apply: 'build',
    transform(code, id) {
      if (id.startsWith(sources) && id.endsWith('.ts')) return letWaitForTexts(code, id);
    },
  };
}

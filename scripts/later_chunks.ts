/**
 * What the start doesn't need of a subsystem comes in one file. Dozens of small ones, each with a style sheet of its
 * own, would keep the phone busy when the user first taps.
 */
import { fileURLToPath } from 'node:url';
import { normalizePath, type Rolldown } from 'vite';

const sources = normalizePath(fileURLToPath(new URL('../src/', import.meta.url)));
const bundler_helper = /^\0/;
/** Subsystems that a signed-in user soon needs whole. A new user needs little of them, and gets that alone. */
const whole = new Set([
  'bodymaps',
  'common',
  'dashboard',
  'exercises',
  'fitness_tests',
  'health',
  'notifications',
  'nutrition',
  'platform',
  'settings',
]);
/** What a workout needs beside its screen comes in one file. */
const of_workout = new Set(['checks', 'completion', 'plan', 'sound', 'timers', 'workout']);
/** This file brings a library along, and few texts need it. */
const apart = /allowed_markup/;
/** The question where the user trains comes before anything else. */
const first_question = /settings\/training\/equipment/;
/** A new user is reminded to sign up from the first moment on. */
const of_reminders = /\/(waiting_notifications|notice_card|notices)\./;

/** A module of the app, all that it imports, and what that imports. */
function modulesOf(entry: string, chunking: Rolldown.ChunkingContext): Set<string> {
  const found = new Set([sources + entry]);
  for (const each of found) {
    for (const imported of chunking.getModuleInfo(each)?.importedIds ?? []) found.add(imported);
  }
  return found;
}

export function laterChunks(): Rolldown.CodeSplittingOptions {
  let start: Set<string> | undefined;
  let training: Set<string>;
  const name = (id: string, chunking: Rolldown.ChunkingContext) => {
    if (bundler_helper.test(id)) return 'start';
    if (!start) {
      start = modulesOf('main.ts', chunking);
      training = modulesOf('shell/training_faces.ts', chunking);
    }
    if (start.has(id)) return 'start';
    if (!id.startsWith(sources) || apart.test(id)) return null;
    // Its styles stand among the others, whose order counts.
    if (training.has(id)) return id.endsWith('.css') ? 'start' : 'training';
    const [folder = ''] = id.slice(sources.length).replace('training/', '').split('/');
    if (of_workout.has(folder)) return 'workout_under_way';
    // Sound, health and the like: no new user's first question needs them.
    if (id.startsWith(`${sources}platform/phone/`)) return of_reminders.test(id) ? 'reminders' : 'phone';
    if (first_question.test(id)) return 'first_question';
    return whole.has(folder) ? folder : null;
  };
  return { groups: [{ name, debugName: 'subsystem' }], includeDependenciesRecursively: false };
}

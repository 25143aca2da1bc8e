/** Holds every language's texts to the rules that the screens rely on. */
import { existsSync, readdirSync, readFileSync } from 'node:fs';
import { type Catalogue, readCatalogue } from '../languages/catalogue';
import ja from '../languages/ja';
import ko from '../languages/ko';
import {
  blank_after,
  blank_before,
  english_only,
  includes,
  type LanguageRules,
  placeholders,
  translations_only,
} from '../languages/rules';
import zh from '../languages/zh';
import { code, named } from './sources';

const own_rules: Record<string, LanguageRules> = { ja, ko, zh };

type Report = (fault: string) => void;

const classes = /^(strong|underline strong|parenthetical|notranslate|(icon-font-div )?ion-[a-z-]+)$/;
/**
 * Both matchAll and replace start this global pattern afresh for each text; test or exec on it
 * would carry lastIndex from one text into the next.
 */
const tag = /<(\/?)([a-z]+)((?:\s+[a-z]+\s*=\s*(?:'[^']*'|"[^"]*"|[^\s>]+))*)\s*(\/?)>/gi;
/**
 * Expects the name in lower case and the attributes trimmed, as markupFault hands them over. A
 * link passes only with its href written without quotes, letter for letter.
 */
function allowedTag(name: string, attributes: string): boolean {
  if (name === 'br' || name === 'i') return attributes === '';
  if (name === 'a') return /^href=javascript:loadTermsPrivacy\('(terms|privacy)'\)$/.test(attributes);
  if (name !== 'span') return false;
  // One of the three groups is filled, depending on how the value is quoted. The whole value must
  // match, so 'underline strong' passes while 'strong underline' fails, and a second attribute is
  // refused too.
  const value = /^class\s*=\s*(?:'([^']*)'|"([^"]*)"|(\S+))$/.exec(attributes);
  return attributes === '' || (value !== null && classes.test(value[1] ?? value[2] ?? value[3]!));
}

/** What is wrong with the markup of one text. */
function markupFault(text: string): string | null {
  const open: string[] = [];
  for (const [whole, slash, tagName = '', attributes = ''] of text.matchAll(tag)) {
    const name = tagName.toLowerCase();
    // An empty stack pops undefined, which equals no name. Tags that cross fail as well: after i
    // and span are opened, a closing i pops span. A closing br fails too, since br is never put on
    // the stack.
    if (slash && open.pop() !== name) return `${whole} closes nothing`;
    if (!slash && !allowedTag(name, attributes.trim())) return `${whole} is not allowed`;
    if (!slash && name !== 'br') open.push(name);
  }
  if (open.length) return `<${open.pop()}> is not closed`;
  if (text.replace(tag, '').includes('<')) return 'a "<" begins no tag';
  const entity = /&(?!amp;)#?\w+;/.exec(text);
  return entity && `${entity[0]} is not allowed: write the character itself`;
}

/** The tags of a text that a translation keeps, whatever their order: "<b></b>". */
function shape(text: string): string {
  // Quotes and letter case don't count, and line breaks may fall elsewhere in a translation.
  // Sorting makes the order irrelevant, so two spans of different classes may change places.
  const tags = [...text.matchAll(tag)].map(([whole]) => whole.replace(/["']/g, '').toLowerCase());
  return tags
    .filter(whole => !whole.startsWith('<br'))
    .sort()
    .join('');
}

function checkText(key: string, text: string, rules: LanguageRules, report: Report): void {
  if (text.trim() === '') report(`${key} is empty`);
  const fault = markupFault(text);
  if (fault) report(`${key}: ${fault}`);
  // A key without an entry in placeholders is compared with undefined, so each such word in square
  // brackets is reported there.
  for (const word of text.match(/\[[a-z_]+\]/g) ?? []) {
    if (word !== placeholders[key]) report(`${key}: nothing fills in ${word}`);
  }
  if (placeholders[key] && !text.includes(placeholders[key])) report(`${key} lacks ${placeholders[key]}`);
  // Keys in rules.joined are exempt from the two blank rules, so a check that concerns all keys
  // has to stand above this return.
  if (includes(rules.joined, key)) return;
  if (blank_before.includes(key) && !/^\s/.test(text)) report(`${key} must begin with a blank`);
  if (blank_after.includes(key) && !/\s$/.test(text)) report(`${key} must end with a blank`);
}

function checkTranslation(
  texts: Catalogue,
  english: Catalogue,
  rules: LanguageRules,
  report: Report,
  remind: Report,
): void {
  for (const key of texts.keys()) {
    if (!english.has(key) && !translations_only.test(key))
      report(`${key} has no English text: the key is misspelled, here or there`);
  }
  for (const [key, text] of english) {
    const translated = texts.get(key);
    if (translated === undefined) {
      // A gap goes to remind and not to report, so that the caller decides whether it counts as a
      // fault.
      if (!english_only.test(key) && !includes(rules.lacks, key)) remind(`${key}: "${text}"`);
    } else if (shape(translated) !== shape(text) && !includes(rules.other_markup, key)) {
      report(`${key} has other markup than the English text "${text}"`);
    }
  }
}

/** What a language should have beside its catalogue. */
function checkOtherFiles(language: string, rules: LanguageRules, report: Report): void {
  const names = `simulator/data/exercise_names/${language}.json`;
  const textfiles = `public/resources/textfiles/${language}`;
  const files = [
    `${textfiles}/terms.txt`,
    `${textfiles}/privacy.txt`,
    names,
    ...(rules.without_levels ? [] : [`src/fitness_tests/levels/${language}.ts`]),
  ];
  for (const file of files.filter(each => !existsSync(each))) report(`${file} is missing`);
  // Its absence has been reported above; reading it would throw and lose the faults found so far.
  if (!existsSync(names)) return;
  const translated = JSON.parse(readFileSync(names, 'utf8'));
  const exercises = JSON.parse(readFileSync('simulator/data/exercises.json', 'utf8'));
  const seen = new Map();
  for (const { ex_id, ex_name } of exercises) {
    const name = translated[ex_id];
    if (!name) report(`${names} lacks ${ex_id}, "${ex_name}"`);
    else if (seen.has(name)) report(`${names}: "${name}" is both "${seen.get(name)}" and "${ex_name}"`);
    seen.set(name, ex_name);
  }
}

const english = readCatalogue('en');

/** What is wrong with a language's texts; what it has yet to translate goes to `remind`. */
function faultsOf(language: string, remind: Report): string[] {
  const faults: string[] = [];
  const report = (fault: string) => faults.push(`${language}: ${fault}`);
  const rules = own_rules[language] ?? {};
  const is_there = existsSync(`public/res/values-${language}/strings`);
  // Without the strings an empty map stands in, so each English text counts as untranslated unless
  // the rules excuse it. That is how translationFaults can serve a language that nobody has begun.
  const texts: Catalogue = is_there ? readCatalogue(language, report) : new Map();
  for (const [key, text] of texts) checkText(key, text, rules, report);
  if (language !== 'en') checkTranslation(texts, english, rules, report, remind);
  return faults;
}

/** The texts that the page asks for and that aren't there. */
function missingInPage(): string[] {
  const page = readFileSync('index.html', 'utf8');
  return [...page.matchAll(/data-text="(\w+)"|\{(\w+)\}/g)]
    .map(([, shown, put_in]) => shown ?? put_in!)
    .filter(key => !english.has(key))
    .map(key => `index.html shows the text ${key}, which doesn't exist`);
}

/** Code that asks for texts by a beginning which no text has, such as `dialog_${name}` in place of `dialogs_${name}`. */
function strangeBeginnings(): string[] {
  // The cast keeps the compiler from checking such keys. Only the part before the first inserted
  // value is compared, and a template that starts with an inserted value isn't looked at.
  return [...code].flatMap(([path, text]) =>
    named(text, /`(\w+)\$\{[^`]*` as TextKey/g)
      .filter(beginning => ![...english.keys()].some(key => key.startsWith(beginning)))
      .map(beginning => `${path} asks for a text ${beginning}…, which doesn't exist`),
  );
}

export function catalogueFaults(): string[] {
  const languages = readdirSync('public/res').map(folder => folder.replace('values-', ''));
  const untranslated: string[] = [];
  // The reminders fill up while faultsOf runs, so the list can only be printed after this
  // statement. They come without their language, hence the prefix here.
  const faults = languages
    .sort()
    .flatMap(language => faultsOf(language, text => untranslated.push(`${language}: ${text}`)));
  // No fault: a phone shows the English text until the translation is there.
  if (untranslated.length) console.warn(`To be translated:\n${untranslated.join('\n')}`);
  return [...faults, ...missingInPage(), ...strangeBeginnings()];
}

/** All that a language lacks, whether it was begun or not. */
export function translationFaults(language: string): string[] {
  const found: string[] = [];
  // The arguments are worked out before push runs, so the untranslated texts land in found ahead
  // of the faults.
  found.push(...faultsOf(language, text => found.push(text)));
  checkOtherFiles(language, own_rules[language] ?? {}, fault => found.push(fault));
  return found;
}

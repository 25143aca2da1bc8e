/**
 * Holds every language's texts to the rules that the screens rely on. Quiet when all is well.
 * `node scripts/check_catalogues.mjs de` also lists what else that language lacks.
 */
import { existsSync, readdirSync, readFileSync } from 'node:fs';
import { fileURLToPath } from 'node:url';
import { readCatalogue } from './languages/catalogue.mjs';
import {
  blank_after,
  blank_before,
  english_only,
  includes,
  placeholders,
  translations_own,
} from './languages/rules.mjs';

/**
 * Ends with a slash, so paths are appended to it directly, and they hold whatever folder the
 * script is started from.
 */
const root = fileURLToPath(new URL('../', import.meta.url));

/**
 * The whole value has to match: "icon-font-div ion-x" passes, "strong ion-x" doesn't.
 */
const classes = /^(strong|underline strong|parenthetical|notranslate|(icon-font-div )?ion-[a-z-]+)$/;
/**
 * The groups are the slash of a closing tag, the name, the attributes and the slash of a
 * self-closing tag. The pattern is global, so use it with matchAll() and replace() only: test()
 * and exec() would go on from where the last match ended.
 */
const tag = /<(\/?)([a-z]+)((?:\s+[a-z]+\s*=\s*(?:'[^']*'|"[^"]*"|[^\s>]+))*)\s*(\/?)>/gi;
function allowedTag(name, attributes) {
  if (name === 'br' || name === 'i') return attributes === '';
  if (name === 'a') return /^href=javascript:loadTermsPrivacy\('(terms|privacy)'\)$/.test(attributes);
  if (name !== 'span') return false;
  // Only one of the three groups is filled, depending on the quotes: class=strong fills the third.
  const value = /^class\s*=\s*(?:'([^']*)'|"([^"]*)"|(\S+))$/.exec(attributes);
  return attributes === '' || (value !== null && classes.test(value[1] ?? value[2] ?? value[3]));
}

/** What is wrong with the markup of one text. */
function markupFault(text) {
  // A stack of the open tags. A closing tag must match the latest one, so "<i>a</span>" fails, and
  // so does a closing tag on an empty stack, where pop() gives undefined.
  const open = [];
  for (const [whole, slash, tagName, attributes] of text.matchAll(tag)) {
    const name = tagName.toLowerCase();
    if (slash && open.pop() !== name) return `${whole} closes nothing`;
    if (!slash && !allowedTag(name, attributes.trim())) return `${whole} is not allowed`;
    // A br has no end, so it never waits for one. Any other tag does, even when written with a
    // slash at its end.
    if (!slash && name !== 'br') open.push(name);
  }
  if (open.length) return `<${open.pop()}> is not closed`;
  // What the pattern for tags can't read is left over here, such as the "<" of "a < b" or of
  // "<h1>".
  if (text.replace(tag, '').includes('<')) return 'a "<" begins no tag';
  // Only &amp; may stay. "&nbsp;" is refused, while a bare "&" without a semicolon after its word
  // passes.
  const entity = /&(?!amp;)#?\w+;/.exec(text);
  return entity && `${entity[0]} is not allowed: write the character itself`;
}

/** The tags of a text that a translation keeps, whatever their order. */
function shape(text) {
  // Quotes and capitals don't count, and line breaks may differ between languages. "<i>a</i><br>"
  // gives "</i><i>" after sorting.
  const tags = [...text.matchAll(tag)].map(([whole]) => whole.replace(/["']/g, '').toLowerCase());
  return tags
    .filter(whole => !whole.startsWith('<br'))
    .sort()
    .join('');
}

/**
 * Checks a text by itself, in English as in any other language. It reports all that it finds,
 * except that markupFault() stops at the first fault of the markup.
 */
function checkText(key, text, rules, report) {
  if (text.trim() === '') report(`${key} is empty`);
  const fault = markupFault(text);
  if (fault) report(`${key}: ${fault}`);
  // A key has one placeholder at most: any other lowercase word in square brackets would be shown
  // to the user as it stands.
  for (const word of text.match(/\[[a-z_]+\]/g) ?? []) {
    if (word !== placeholders[key]) report(`${key}: nothing fills in ${word}`);
  }
  if (placeholders[key] && !text.includes(placeholders[key])) report(`${key} lacks ${placeholders[key]}`);
  // Keys that a language names in joined are exempt from both rules on blanks below, so this has
  // to stay after the other checks.
  if (includes(rules.joined, key)) return;
  if (blank_before.includes(key) && !/^\s/.test(text)) report(`${key} must begin with a blank`);
  if (blank_after.includes(key) && !/\s$/.test(text)) report(`${key} must end with a blank`);
}

/**
 * Goes through the keys twice: the English ones for what is lacking or superfluous, then the
 * translated ones for what is unknown or marked up differently. A lacking text only goes to
 * remind, which doesn't fail the run.
 */
function checkTranslation(texts, english, rules, report, remind) {
  // A key is left out when the language lists it in lacks, or when it matches english_only and the
  // language doesn't list it in keeps.
  const isLeftOut = key =>
    includes(rules.lacks, key) || (english_only.test(key) && !includes(rules.keeps, key));
  for (const [key, text] of english) {
    if (!texts.has(key) && !isLeftOut(key)) remind(`${key}: "${text}"`);
    if (texts.has(key) && isLeftOut(key)) report(`${key} is superfluous: its feature isn't offered`);
  }
  for (const [key, text] of texts) {
    if (!english.has(key)) {
      // A key without an English text has no markup to be compared with, so it only needs to be
      // expected.
      if (!translations_own.test(key) && !includes(rules.own, key)) report(`${key} is unknown`);
    } else if (shape(text) !== shape(english.get(key)) && !includes(rules.other_markup, key)) {
      report(`${key} has other markup than the English text "${english.get(key)}"`);
    }
  }
}

/** What a language should have beside its catalogue. */
function checkOtherFiles(language, rules, report) {
  const names = `simulator/data/exercise_names/${language}.json`;
  const textfiles = `public/resources/textfiles/${language}`;
  const files = [
    `${textfiles}/terms.txt`,
    `${textfiles}/privacy.txt`,
    names,
    ...(rules.without_levels ? [] : [`src/fitness_tests/levels/${language}.ts`]),
  ];
  for (const file of files.filter(each => !existsSync(root + each))) report(`${file} is missing`);
  // The missing file is reported already, and reading it would throw.
  if (!existsSync(root + names)) return;
  const translated = JSON.parse(readFileSync(root + names, 'utf8'));
  const exercises = JSON.parse(readFileSync(`${root}simulator/data/exercises.json`, 'utf8'));
  // From each translated name to the English one, so that two exercises under one name can both be
  // told. A missing name is caught before the map is asked.
  const seen = new Map();
  for (const { ex_id, ex_name } of exercises) {
    const name = translated[ex_id];
    if (!name) report(`${names} lacks ${ex_id}, "${ex_name}"`);
    else if (seen.has(name)) report(`${names}: "${name}" is both "${seen.get(name)}" and "${ex_name}"`);
    seen.set(name, ex_name);
  }
}

/**
 * A language without a file of its own gets an empty object, so each of its rules is undefined.
 */
async function rulesOf(language) {
  const file = `./languages/${language}.mjs`;
  return existsSync(new URL(file, import.meta.url)) ? (await import(file)).default : {};
}

const faults = [];
/** No fault: a phone shows the English text until the translation is there. */
const untranslated = [];
const english = readCatalogue('en');
const asked = process.argv[2];
const languages = readdirSync(`${root}public/res`).map(folder => folder.replace('values-', ''));
// A language that is asked for needs no folder yet: its texts are then an empty map, and the run
// lists the English texts to translate.
for (const language of asked ? [asked] : languages.sort()) {
  const report = fault => faults.push(`${language}: ${fault}`);
  const rules = await rulesOf(language);
  const is_there = existsSync(`${root}public/res/values-${language}/strings`);
  const texts = is_there ? readCatalogue(language, report) : new Map();
  for (const [key, text] of texts) checkText(key, text, rules, report);
  if (language !== 'en')
    checkTranslation(texts, english, rules, report, text => untranslated.push(`${language}: ${text}`));
  if (asked && language !== 'en') checkOtherFiles(language, rules, report);
}
// Printed before the faults and without touching the exit code, so a run with nothing but
// untranslated texts succeeds.
if (untranslated.length) console.warn(`To be translated:\n${untranslated.join('\n')}`);
if (faults.length) {
  console.error(faults.join('\n'));
  process.exit(1);
}

import { dataIn } from './data_in_language';
import type { Eaten } from './food_amounts';
import { type Food, findFood, ownFood } from './food_table';
import { mostErrors, typingErrors } from './typing_errors';
import type { Account } from './world';

/** The everyday foods in another language than English. */
interface FoodWords {
  /**
   * By the noun of the English measure. "Scheibe(n)" are several with what stands in brackets, and "raci(ón|ones)" end in
   * one way or the other.
   */
  measures: Record<string, string>;
  /** What stands between two foods that are eaten together. */
  joins: string;
  /** What may stand between an amount and its food, with the blank behind it. */
  of: string;
  /** Numbers and units that are written out, and what the search knows them by. */
  amounts: Record<string, string>;
  /** Their numbers by all that people call them. The first name is the one that is shown. */
  foods: Record<string, number>;
}

const wordsOf = (language: string) => dataIn<FoodWords>('food_names', language);

const plain = (text: string) =>
  text
    .toLowerCase()
    .normalize('NFD')
    .replace(/\p{M}/gu, '')
    .replaceAll('ß', 'ss')
    .replaceAll('œ', 'oe')
    .replaceAll('’', "'")
    .trim();

/** The food as people of that language call and count it; in English where they have no word for it. */
export function foodIn(language: string, food: Food): Food {
  const words = wordsOf(language);
  const [names] = Object.entries(words?.foods ?? {}).find(([, number]) => number === food.NDB_no) ?? [];
  if (!words || !names) return food;
  const measurement_types: Food['measurement_types'] = {};
  for (const [measure, grams] of Object.entries(food.measurement_types)) {
    const is_usual = Object.keys(measurement_types).length === 0;
    const name = words.measures[measure.split(/[ ,(]/)[0]!] ?? (is_usual && words.measures.serving);
    if (name) measurement_types[name] ??= grams;
  }
  return { ...food, food_name: names.split(', ')[0]!, measurement_types };
}

/** "150 Gramm Quark" are 150 g, and "zwei Äpfel" 2: what stands first tells the amount. */
export function amountFirst(language: string, text: string): string {
  const amounts = Object.entries(wordsOf(language)?.amounts ?? {});
  const shorten = (said: string, [words, short]: [string, string]) =>
    said.replace(new RegExp(`^(\\d*[.,]?\\d+ ?)?(?:${words})(?!\\p{L})`, 'iu'), `$1${short}`);
  return amounts.reduce(shorten, text.trim().replaceAll('’', "'"));
}

/** "porç(ão|ões)" is "porção" or "porções", and "cuillère(s) à soupe" "cuillère" or "cuillères". */
function formsOf(measure: string): string[] {
  const [, noun = '', ends = ''] = /^(\p{L}+)(?:\(([^)]+)\))?/u.exec(measure) ?? [];
  return (ends.includes('|') ? ends : `|${ends}`).split('|').map(end => plain(noun + end));
}

/** "2 Scheiben Brot" is bread that was counted in slices. */
export function countedIn(language: string, eaten: Eaten): Eaten {
  const words = wordsOf(language);
  if (!words) return eaten;
  const withoutOf = (text: string) => text.replace(new RegExp(`^(?:${words.of})`, 'i'), '');
  const [first = '', ...others] = eaten.what.split(' ');
  const typed = plain(first);
  const is_counted = eaten.number !== undefined;
  // A "tazzina" is a small "tazza". But without a number "porco" is a food and no "porção", and "potiron" no "pot".
  const isDerived = (stem: string) =>
    isSameNoun(typed, plain(stem), 4) && (is_counted || (stem.length > 3 && !isWordOfFood(words, typed)));
  const isMeant = (name: string, stem: string) => formsOf(name).includes(typed) || isDerived(stem);
  const measure = Object.values(words.measures)
    .map(name => [name, /^\p{L}{2,}/u.exec(name)?.[0]] as const)
    .find(([name, stem]) => stem && isMeant(name, stem))?.[1];
  // "Barritas de proteínas" are a food as a whole.
  const isName = () => !is_counted && isNamed(words, plain(eaten.what));
  return measure && others.length > 0 && !isName()
    ? { ...eaten, measure, what: withoutOf(others.join(' ')) }
    : { ...eaten, what: withoutOf(eaten.what) };
}

const isWordOfFood = ({ foods }: FoodWords, typed: string): boolean =>
  Object.keys(foods).some(names =>
    plain(names)
      .split(/[ ,'-]+/)
      .includes(typed),
  );

const isNamed = ({ foods }: FoodWords, typed: string): boolean =>
  Object.keys(foods).some(names =>
    plain(names)
      .split(', ')
      .some(name => misfit(typed, name) < no_fit),
  );

/** Several of a thing are named by a letter or two more. */
const isSameNoun = (typed: string, name: string, longest_end = 2) =>
  typed.startsWith(name) && typed.length <= name.length + longest_end;

/** The foods that people of that language mean, the user's own ones first; each of several that are eaten together. */
export function foodsCalled(account: Account, what: string, language: string): Food[] {
  const words = wordsOf(language);
  if (!words || !what.trim()) return [];
  const own = account.custom_foods.map(ownFood).map(food => ({ names: [plain(food.food_name)], food }));
  const known = Object.entries(words.foods).map(([names, number]) => ({
    names: plain(names).split(', '),
    food: findFood(account, number)!,
  }));
  const find = (typed: string) => closest([...own, ...known], typed);
  const found = find(plain(what));
  const parts = found.length > 0 ? [] : plain(what).split(new RegExp(` (?:${words.joins}) `));
  return [...found, ...parts.flatMap(part => find(part).slice(0, 1))].slice(0, longest_list);
}

const longest_list = 25;

/** Those that are called so, the best first. What is only nearly written so is meant where nothing is written so. */
function closest(foods: { names: string[]; food: Food }[], typed: string): Food[] {
  const ranked = foods.map(({ names, food }) => ({
    food,
    rank: Math.min(...names.map(name => misfit(typed, name))),
  }));
  const worst = ranked.some(({ rank }) => rank < nearly) ? nearly : no_fit;
  return ranked
    .filter(({ rank }) => rank < worst)
    .sort((a, b) => a.rank - b.rank)
    .map(({ food }) => food);
}

const nearly = 4;
const no_fit = 5;

/** How far a name is from what was typed, 0 for the name itself. */
function misfit(typed: string, name: string): number {
  if (name === typed) return 0;
  if (isSameNoun(typed, name)) return 1;
  // Its beginning, or a kind of it: rye bread is bread.
  if (name.startsWith(typed) || (typed.length > 3 && name.endsWith(typed))) return 2;
  if (typed.length > 2 && name.includes(typed)) return 3;
  return typingErrors(typed, name) <= mostErrors(typed) ? nearly : no_fit;
}

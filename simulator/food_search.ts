import {
  asNamed,
  known_words,
  type Searched,
  searched,
  searched_table,
  short_names,
  wordsIn,
} from './food_names';
import { type Food, ownFood } from './food_table';
import { typingErrors } from './typing_errors';
import type { Account } from './world';

const longest_list = 25;

/** How much of it somebody had: "2 eggs", "a large glass of milk". */
const amount =
  /^((an?|some|one|two|three|\d+) )?((small|medium|large) )?((bottle|bowl|can|cup|glass|handful|mug|piece|plate|slice|tin)s? of )?/;

/** What nobody eats before something is done to it: soup powder, and raw meat, fish, beans and grain. */
const unready =
  /\b(condensed|concentrate|dry(?!-| heat| roast)|dehydrated|mix|powder|uncooked|unprepared)\b(?!.*\bprepared\b)/;
const cooked_groups = new Set([500, 1000, 1300, 1500, 1600, 1700, 2000]);
const isReady = ({ food_name, food_group }: Food) =>
  !unready.test(food_name) && !(cooked_groups.has(food_group) && /\braw\b/.test(food_name));

/** What is said of a food besides what it is: how it was cooked, and how it was kept and served. */
const cooked = new Set(
  'baked boiled cooked fried grilled poached roast roasted sauteed steamed stewed'.split(' '),
);
const besides = new Set([
  ...cooked,
  ...'chopped cold diced fresh homemade hot leftover mini organic plain raw sliced smoked spicy warm'.split(
    ' ',
  ),
  ...'bottle can canned frozen glass piece portion serving slice tin tinned'.split(' '),
]);

/** "Grilled chicken" is about chicken, while fried rice is a food of its own, with chicken too. */
const isBesides = (word: string, index: number, typed: string[]) =>
  besides.has(word) && !short_names.has(`${word} ${typed[index + 1]}`);

/** The foods that fit a text best, the user's own ones and then plain everyday food first. */
export function searchFoods(account: Account, text: string): Food[] {
  const foods = [...account.custom_foods.map(food => searched(ownFood(food))), ...searched_table];
  const eaten = text.trim().toLowerCase().replace(amount, '');
  const [dish = ''] = eaten.split(/ (?:with|on|in) /);
  const typed = asNamed(wordsIn(eaten));
  const what = typed.filter((...word) => !isBesides(...word));
  const is_made = what.length > 0 && what.length < typed.length && !short_names.has(typed.join(' '));
  const found = foundBy(foods, is_made ? what : typed, wordsIn(dish));
  const made_so = is_made && found[0] ? madeSo(foods, typed, found[0]) : [];
  return [...new Set([...made_so, ...found])].slice(0, longest_list).map(({ food }) => food);
}

/** "Boiled pork" is pork, and no dumpling with boiled pork. Steamed carrots are cooked ones, as the table has it. */
function madeSo(foods: Searched[], typed: string[], { food, names }: Searched): Searched[] {
  const is_raw = /\braw\b/.test(food.food_name);
  const as_cooked = typed.map(word => (is_raw && cooked.has(word) ? 'cooked' : word));
  return [...foodsWith(foods, typed), ...foodsWith(foods, as_cooked)].filter(
    each => each.food.rank === 0 || (each.food.rank < 3 && each.names[0] === names[0]),
  );
}

/**
 * Those with a name that holds all the words, else all the words as they were meant, else the food that they are about:
 * that is among the words for the dish, before those for what comes with it. Else those that have something of it in them.
 */
function foundBy(foods: Searched[], typed: string[], dish: string[]): Searched[] {
  if (typed.length === 0) return [];
  const as_typed = foodsWith(foods, typed);
  if (as_typed.length > 0) return as_typed;
  const meant = typed.map(corrected);
  const as_meant = foodsWith(foods, meant);
  if (as_meant.length > 0) return as_meant;
  const wordsHeld = ({ words, own_words }: Searched) =>
    meant.filter((_, index) => fitAt(index, [...words, ...own_words.flat()], meant) < no_fit).length;
  const about = foodsWith(foods, shortNameIn(dish.map(corrected).map(completed)));
  const found = about.length > 0 ? about : foods.filter(food => wordsHeld(food) === meant.length);
  return found.sort((a, b) => wordsHeld(b) - wordsHeld(a));
}

/** A word that no name holds gives way to the closest one, if that is close enough. */
function corrected(typed: string): string {
  const words = [...known_words];
  if (typed.length < 4 || words.some(word => word.startsWith(typed))) return typed;
  const [closest] = words
    .filter(word => word[0] === typed[0])
    .map(word => ({ word, errors: typingErrors(typed, word) }))
    .filter(({ errors }) => errors <= mostErrors(typed))
    .sort((a, b) => a.errors - b.errors);
  return closest?.word ?? typed;
}

/** The most everyday word that begins so: "grilled salm" is about salmon, while "carb gel" is no gelato. */
function completed(typed: string): string {
  if (typed.length < 4 || known_words.has(typed)) return typed;
  return [...known_words].find(word => word.startsWith(typed)) ?? typed;
}

/** With few letters, another letter soon makes another food: "soba" is no "soda". */
function mostErrors({ length }: string): number {
  if (length < 5) return 0.5;
  return length < 8 ? 1 : 2;
}

/** The short name of a food that ends last among the words, the longest of several: "risotto" in "mushroom risotto". */
function shortNameIn(words: string[]): string[] {
  for (let end = words.length; end > 0; end--) {
    for (let start = 0; start < end; start++) {
      const part = words.slice(start, end);
      if (short_names.has(part.join(' '))) return part;
    }
  }
  return [];
}

function foodsWith(foods: Searched[], words: string[]): Searched[] {
  if (words.length === 0) return [];
  return foods
    .filter(({ letters }) => words.every(word => letters.includes(word)))
    .map(each => ({ each, order: orderOf(each, words) }))
    .filter(({ order }) => order.length > 0)
    .sort((a, b) => compare(a.order, b.order))
    .map(({ each }) => each);
}

/** What decides between two foods, the strongest reason first; less comes first. Nothing for a food that lacks a word. */
function orderOf(searched: Searched, typed: string[]): number[] {
  const { food, words, own_words, names, everyday_names } = searched;
  const fits = own_words.map(each => fitOf(each, typed));
  const fit = Math.min(...fits);
  if (fit === no_fit) return [];
  const text = typed.join(' ');
  const missing = lettersMissing(names, text);
  return [
    food.rank === 0 ? 0 : 1,
    everyday_names.includes(text) ? 0 : 1,
    missing === 0 ? 0 : 1,
    missing === most_letters && fits[0] === no_fit ? 1 : 0,
    isReady(food) ? 0 : 1,
    food.rank,
    fit,
    missing,
    lettersMissing(everyday_names, text),
    words[0]!.startsWith(typed.at(-1)!) ? 0 : 1,
    food.food_name.length,
  ];
}

/** How much of its closest name is still to be typed: "chick" is soon chicken, later chickpeas, and no chicken soup. */
function lettersMissing(names: string[], typed: string): number {
  const begun = names.filter(name => name.startsWith(typed) && !name.includes(' ', typed.length));
  return Math.min(...begun.map(name => name.length - typed.length), most_letters);
}

const most_letters = 99;
const no_fit = 3;

/** How the worst of the typed words fits: 0 is a whole word, 1 its beginning, 2 its end as in "cheeseburger". */
function fitOf(words: string[], typed: string[]): number {
  return Math.max(...typed.map((_, index) => fitAt(index, words, typed)));
}

/** Only the last word may still be on its way. */
function fitAt(index: number, words: string[], typed: string[]): number {
  const is_last = index === typed.length - 1;
  return Math.min(...words.map(word => wordFit(word, typed[index]!, is_last)));
}

/** A cheeseburger is a burger, as cheese is a word too, while a shake is no hake. */
function wordFit(word: string, typed: string, is_last: boolean): number {
  if (word === typed) return 0;
  if (is_last && word.startsWith(typed)) return 1;
  const is_end = typed.length > 3 && word.endsWith(typed) && known_words.has(word.slice(0, -typed.length));
  return is_end ? 2 : no_fit;
}

function compare(a: number[], b: number[]): number {
  const at = a.findIndex((value, index) => value !== b[index]);
  return at < 0 ? 0 : a[at]! - b[at]!;
}

import { known_words, type Searched } from './food_names';
import type { Food } from './food_table';

/** What nobody eats before something is done to it: soup powder, and raw meat, fish, beans and grain. */
const unready =
  /\b(condensed|concentrate|dry(?!-| heat| roast)|dehydrated|mix|powder|uncooked|unprepared)\b(?!.*\bprepared\b)/;
const cooked_groups = new Set([500, 1000, 1300, 1500, 1600, 1700, 2000]);
const isReady = ({ food_name, food_group }: Food) =>
  !unready.test(food_name) && !(cooked_groups.has(food_group) && /\braw\b/.test(food_name));

/** The foods that fit all the words, those first that fit best. */
export function foodsWith(foods: Searched[], words: string[]): Searched[] {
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
  const fits = own_words.map((name, index) =>
    index === 0 || hasEnd(name, typed) ? fitOf(name, typed) : no_fit,
  );
  const fit = Math.min(...fits);
  if (fit === no_fit) return [];
  const text = typed.join(' ');
  const missing = lettersMissing(names, text);
  return [
    food.rank === 0 ? 0 : 1,
    missing === 0 ? 0 : 1,
    -(searched.times_eaten ?? 0),
    everyday_names.includes(text) ? 0 : 1,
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

/** What a name ends with says what it is: of "egg mayo sandwich", "egg mayo" isn't the sandwich yet. */
const hasEnd = (name: string[], typed: string[]) =>
  typed.length === 1 || typed.some((_, index) => fitAt(index, name.slice(-1), typed) < no_fit);

/** How much of its closest name is still to be typed: "chick" is soon chicken, later chickpeas, and no chicken soup. */
function lettersMissing(names: string[], typed: string): number {
  const begun = names.filter(name => name.startsWith(typed) && !name.includes(' ', typed.length));
  return Math.min(...begun.map(name => name.length - typed.length), most_letters);
}

const most_letters = 99;
const no_fit = 3;

/** Whether one of its names has each of the words in full. */
export const isFull = (words: string[], { own_words }: Searched) =>
  own_words.some(name => fitOf(name, words) === 0);

/** How many of the words are in what the table calls it and in one of its other names together. */
export function wordsHeld(typed: string[], { words, own_words }: Searched): number {
  const names = [words, ...own_words.filter(name => hasEnd(name, typed)).map(name => [...words, ...name])];
  return Math.max(
    ...names.map(name => typed.filter((_, index) => fitAt(index, name, typed) < no_fit).length),
  );
}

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

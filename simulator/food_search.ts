import food_words from './data/food_words.json';
import { type Food, ownFood, table_foods } from './food_table';
import type { Account } from './world';

const longest_list = 25;

/** What stands behind the first comma of a food that comes as it is. */
const plain = /^[^,]+, (white|whole|raw|plain)\b(?!-)/;

const wordsIn = (text: string): string[] => comparable(text).match(/[\p{L}\p{N}]+/gu) ?? [];

/** "Cherry" is found in "cherries". */
const comparable = (text: string): string => text.toLowerCase().replace(/rry\b/g, 'rrie');

const singularsIn = (text: string): string[] =>
  wordsIn(text).map(word => word.replace(/(?<=ch|sh|to)es$|(?<=\p{L}{3})s$/u, ''));

/** The food that people mean by a word. */
const meant_foods = new Map(
  Object.entries(food_words).flatMap(([names, number]) =>
    names.split(', ').map(name => [singularsIn(name).join(' '), number]),
  ),
);

/** The number of the food that people mean by a name. */
export function meantFood(name: string): number | undefined {
  return meant_foods.get(singularsIn(name).join(' '));
}

const other_names = new Map(Object.entries(food_words).map(([names, number]) => [number, names]));

/** What a food is found by: its name, and behind it what else people call it. */
function searchedName({ food_name, NDB_no }: Food): string {
  return comparable(`${food_name}; ${other_names.get(NDB_no) ?? ''}`);
}

/** The words of all names, those of the most everyday foods first. */
const known_words = new Set(
  [...table_foods].sort((a, b) => a.rank - b.rank).flatMap(food => wordsIn(searchedName(food))),
);

/** The foods whose names hold all the words, the user's own ones and then plain everyday food first. */
export function searchFoods(account: Account, text: string): Food[] {
  const words = singularsIn(text);
  if (words.length === 0) return [];
  const found = foodsWith(account, words);
  return found.length > 0 ? found : foodsWith(account, words.map(corrected));
}

/** A word that no name holds gives way to as much of one that differs by a single typing error: "yoghurt" to "yogurt". */
function corrected(typed: string): string {
  const words = [...known_words];
  if (typed.length < 4 || words.some(word => word.includes(typed))) return typed;
  return words.find(word => beginsAlmost(word, typed))?.slice(0, typed.length + 1) ?? typed;
}

/** Whether a word begins with what was typed but for one letter after the first: wrong, too much, missing or swapped. */
function beginsAlmost(word: string, typed: string): boolean {
  let at = 0;
  while (at < typed.length && word[at] === typed[at]) at++;
  const rest = typed.slice(at);
  const swapped = `${rest[1]}${rest[0]}${rest.slice(2)}`;
  const is_close =
    word.startsWith(rest.slice(1), at + 1) ||
    word.startsWith(rest.slice(1), at) ||
    word.startsWith(rest, at + 1) ||
    word.startsWith(swapped, at);
  return at > 0 && is_close;
}

function foodsWith(account: Account, words: string[]): Food[] {
  const found = [...account.custom_foods.map(ownFood), ...table_foods].flatMap(food => {
    const name = searchedName(food);
    return words.every(word => name.includes(word)) ? [{ food, order: orderOf(food, name, words) }] : [];
  });
  found.sort((a, b) => compare(a.order, b.order));
  return found.slice(0, longest_list).map(each => each.food);
}

/** What decides between two foods, the strongest reason first; less comes first. */
function orderOf(food: Food, name: string, words: string[]): number[] {
  const fit = Math.max(...words.map(word => fitOf(name, word)));
  return [
    food.rank === 0 ? 0 : 1,
    meant_foods.get(words.join(' ')) === food.NDB_no ? 0 : 1,
    fit === 2 ? 1 : 0,
    food.rank,
    fit,
    name.startsWith(words[0]!) ? 0 : 1,
    plain.test(name) ? 0 : 1,
    food.food_name.length,
  ];
}

/** 0 for a whole word, its plural included, 1 for the beginning of one, 2 for a part inside. */
function fitOf(name: string, word: string): number {
  if (new RegExp(`(?<![\\p{L}\\p{N}])${word}(s|es)?(?![\\p{L}\\p{N}])`, 'u').test(name)) return 0;
  return new RegExp(`(?<![\\p{L}\\p{N}])${word}`, 'u').test(name) ? 1 : 2;
}

function compare(a: number[], b: number[]): number {
  const at = a.findIndex((value, index) => value !== b[index]);
  return at < 0 ? 0 : a[at]! - b[at]!;
}

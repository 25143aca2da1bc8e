import food_words from './data/food_words.json';
import { type Food, ownFood, table_foods } from './food_table';
import { typingErrors } from './typing_errors';
import type { Account } from './world';

const longest_list = 25;

/** What stands behind the first comma of a food that comes as it is. */
const plain = /^[^,]+, (white|whole|raw|plain)\b(?!-)/;

/** What nobody eats before something is done to it: soup powder, and raw meat, fish, beans and grain. */
const unready =
  /\b(condensed|concentrate|dry(?!-| heat| roast)|dehydrated|mix|powder|uncooked|unprepared)\b(?!.*\bprepared\b)/;
const cooked_groups = new Set([500, 1000, 1300, 1500, 1600, 1700, 2000]);
const isReady = ({ food_name, food_group }: Food) =>
  !unready.test(food_name) && !(cooked_groups.has(food_group) && /\braw\b/.test(food_name));

interface Searched {
  food: Food;
  /** The words of its name, and behind them those of what else people call it. */
  words: string[];
  /** The same without what is in it: "pita bread" is no gyro. */
  own_words: string[];
  /** What people call it: "Cheese, cottage, lowfat" is cheese, cottage cheese, and cottage. */
  names: string[];
  /** Those that are meant for it alone. */
  everyday_names: string[];
}

/** A text's words without accents, "cherry" as in "cherries", and nothing of "on the" in "corn on the cob". */
function wordsIn(text: string): string[] {
  const letters = text
    .toLowerCase()
    .normalize('NFD')
    .replace(/\p{M}/gu, '')
    .replace(/\b(and|of|on|the|in|with) /g, '');
  const words: string[] = letters.match(/[\p{L}\p{N}]+/gu) ?? [];
  return words.map(word =>
    word.replace(/(?<=ch|sh|[gt]o)es$|(?<=\p{L}{3})s$/u, '').replace(/(?<=\p{L}{2}[^aeiou])y$/u, 'ie'),
  );
}

const sameWords = (text: string) => wordsIn(text).join(' ');

/** The food that people mean by a word. */
const meant_foods = new Map(
  Object.entries(food_words).flatMap(([names, number]) =>
    names.split(', ').map(name => [sameWords(name), number]),
  ),
);

/** The number of the food that people mean by a name. */
export function meantFood(name: string): number | undefined {
  return meant_foods.get(sameWords(name));
}

const other_names = new Map(Object.entries(food_words).map(([names, number]) => [number, names]));

function searched(food: Food): Searched {
  const others = other_names.get(food.NDB_no) ?? '';
  const everyday_names = others.split(', ').map(sameWords);
  const own_name = food.food_name.replace(/\b(with|in)\b.*/, '');
  const [name = '', kind = ''] = own_name.split(',');
  return {
    food,
    words: wordsIn(`${food.food_name} ${others}`),
    own_words: wordsIn(own_name),
    names: [...[name, `${kind} ${name}`, kind].map(sameWords), ...everyday_names],
    everyday_names,
  };
}

const searched_table = table_foods.map(searched);

/** The words of all names, those of the most everyday foods first. */
const known_words = new Set(
  [...searched_table].sort((a, b) => a.food.rank - b.food.rank).flatMap(({ words }) => words),
);

/** What foods are called before anything is said about them: "risotto", "sweet potato". */
const short_names = new Set([
  ...meant_foods.keys(),
  ...table_foods.map(({ food_name }) => sameWords(food_name.split(',')[0]!)),
]);

/** The same by their letters alone: "icecream", "chick peas". */
const without_spaces = new Map([...short_names].map(name => [name.replaceAll(' ', ''), name.split(' ')]));
const asNamed = (words: string[]): string[] =>
  short_names.has(words.join(' ')) ? words : (without_spaces.get(words.join('')) ?? words);

/** The foods that fit a text best, the user's own ones and then plain everyday food first. */
export function searchFoods(account: Account, text: string): Food[] {
  const foods = [...account.custom_foods.map(food => searched(ownFood(food))), ...searched_table];
  const [dish = ''] = text.split(/ (?:with|on|in) /i);
  const found = foundBy(foods, asNamed(wordsIn(text)), wordsIn(dish));
  return found.slice(0, longest_list).map(({ food }) => food);
}

/**
 * Those whose names hold all the words, else all the words as they were meant, else the food that they are about: that is
 * among the words for the dish, before those for what comes with it.
 */
function foundBy(foods: Searched[], typed: string[], dish: string[]): Searched[] {
  const as_typed = foodsWith(foods, typed);
  if (as_typed.length > 0) return as_typed;
  const meant = typed.map(corrected);
  const as_meant = foodsWith(foods, meant);
  if (as_meant.length > 0) return as_meant;
  const wordsHeld = ({ words }: Searched) => meant.filter(word => fitOf(words, [word]) < no_fit).length;
  return foodsWith(foods, shortNameIn(dish.map(corrected))).sort((a, b) => wordsHeld(b) - wordsHeld(a));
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

/** With few letters, another letter soon makes another food: "soba" is no "soda". */
function mostErrors({ length }: string): number {
  if (length < 5) return 0.5;
  return length < 8 ? 1 : 2;
}

/** The longest short name of a food among the words, the last of several: "risotto" in "mushroom risotto". */
function shortNameIn(words: string[]): string[] {
  for (let length = words.length; length > 0; length--) {
    for (let at = words.length - length; at >= 0; at--) {
      const part = words.slice(at, at + length);
      if (short_names.has(part.join(' '))) return part;
    }
  }
  return [];
}

function foodsWith(foods: Searched[], words: string[]): Searched[] {
  if (words.length === 0) return [];
  return foods
    .map(each => ({ each, order: orderOf(each, words) }))
    .filter(({ order }) => order.length > 0)
    .sort((a, b) => compare(a.order, b.order))
    .map(({ each }) => each);
}

/** What decides between two foods, the strongest reason first; less comes first. Nothing for a food that lacks a word. */
function orderOf(searched: Searched, typed: string[]): number[] {
  const { food, words, own_words, names, everyday_names } = searched;
  const fit = fitOf(words, typed);
  if (fit === no_fit) return [];
  const text = typed.join(' ');
  const missing = lettersMissing(names, text);
  return [
    food.rank === 0 ? 0 : 1,
    everyday_names.includes(text) ? 0 : 1,
    missing === 0 ? 0 : 1,
    fit === 2 ? 1 : 0,
    missing === most_letters && fitOf(own_words, typed) === no_fit ? 1 : 0,
    isReady(food) ? 0 : 1,
    food.rank,
    missing,
    lettersMissing(everyday_names, text),
    fit,
    words[0]!.startsWith(typed[0]!) ? 0 : 1,
    plain.test(food.food_name) ? 0 : 1,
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
  return Math.max(...typed.map(each => Math.min(...words.map(word => wordFit(word, each)))));
}

function wordFit(word: string, typed: string): number {
  if (word === typed) return 0;
  if (word.startsWith(typed)) return 1;
  return typed.length > 3 && word.endsWith(typed) ? 2 : no_fit;
}

function compare(a: number[], b: number[]): number {
  const at = a.findIndex((value, index) => value !== b[index]);
  return at < 0 ? 0 : a[at]! - b[at]!;
}

import { type Food, ownFood, table_foods } from './food_table';
import type { Account } from './world';

const longest_list = 25;

/** What stands behind the first comma of a food that comes as it is. */
const plain = /^[^,]+, (white|whole|raw|plain)\b(?!-)/;

const lower_names = new Map(table_foods.map(food => [food, food.food_name.toLowerCase()]));

/** The foods whose names hold all the words, the user's own ones and then plain everyday food first. */
export function searchFoods(account: Account, text: string): Food[] {
  const typed = text.toLowerCase().match(/[\p{L}\p{N}]+/gu) ?? [];
  const words = typed.map(word => word.replace(/(?<=\p{L}{3})s$/u, ''));
  if (words.length === 0) return [];
  const found = [...account.custom_foods.map(ownFood), ...table_foods].flatMap(food => {
    const name = lower_names.get(food) ?? food.food_name.toLowerCase();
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
    fit === 2 ? 1 : 0,
    food.rank,
    fit,
    name.startsWith(words[0]!) ? 0 : 1,
    plain.test(name) ? 0 : 1,
    name.length,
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

import { eatenIn } from './food_amounts';
import { foodsWith, isFull, wordsHeld } from './food_fit';
import {
  asNamed,
  known_words,
  type Searched,
  searched,
  searched_table,
  short_names,
  usualWord,
  wordsIn,
} from './food_names';
import { type Food, ownFood } from './food_table';
import { mostErrors, typingErrors } from './typing_errors';
import type { Account } from './world';

const longest_list = 25;

/** What is said of a food besides what it is: how it was cooked, and how it was kept and served. */
const cooked = new Set(
  wordsIn('baked boiled cooked fried grilled poached roast roasted sauteed steamed stewed'),
);
const served = wordsIn(
  'bag bottle box can canned fillet frozen glass half halve pack piece pint pod portion pot raw serving shot slice smoked square tin tinned tub',
);
/** These make no other food of it. */
const neutral = new Set(
  wordsIn(
    'boneless chopped cold diced extra fresh homemade hot lean leftover mini organic plain skinless sliced spicy warm',
  ),
);
const besides = new Set([...cooked, ...served, ...neutral]);

/** The foods that fit a text best, the user's own ones, then their habits and then plain everyday food first. */
export function searchFoods(account: Account, eaten: string): Food[] {
  const habits = habitsOf(account);
  const foods = [...account.custom_foods.map(food => searched(ownFood(food))), ...searched_table].map(
    each => {
      const times_eaten = habits.get(each.food.NDB_no);
      return times_eaten ? { ...each, times_eaten } : each;
    },
  );
  const found = foundBy(foods, eaten);
  const said = asNamed(wordsIn(eaten)).filter(word => !neutral.has(word));
  const made_so = found[0] ? madeSo(foods, said, found[0]) : [];
  return [...new Set([...made_so, ...found])].slice(0, longest_list).map(({ food }) => food);
}

const least_often = 3;

/** How often the user has eaten what they eat again and again, by the foods' numbers. */
function habitsOf({ food_log }: Account): Map<number, number> {
  const times = new Map<number, number>();
  for (const { NDB_no, meal_identifier } of Object.values(food_log).flat()) {
    // Nobody looks for the raw rice of a recipe.
    if (!meal_identifier) times.set(NDB_no, (times.get(NDB_no) ?? 0) + 1);
  }
  return new Map([...times].filter(([, count]) => count >= least_often));
}

/** "Boiled pork" is pork, and no dumpling with boiled pork. Steamed carrots are cooked ones, as the table has it. */
function madeSo(foods: Searched[], typed: string[], plain: Searched): Searched[] {
  if (whatIn(typed).length === typed.length) return [];
  const is_raw = /\braw\b/.test(plain.food.food_name);
  const as_cooked = typed.map(word => (is_raw && cooked.has(word) ? 'cooked' : word));
  const made_so = [...foodsWith(foods, typed), ...foodsWith(foods, as_cooked)].filter(
    ({ food, names }) => food.rank === 0 || (food.rank < 3 && names[0] === plain.names[0]),
  );
  return made_so.includes(plain) ? [plain, ...made_so] : made_so;
}

/** The words for the food itself: "grilled chicken" is chicken, while fried rice is a food of its own. */
function whatIn(typed: string[]): string[] {
  if (isFood(typed)) return typed;
  const what = typed.filter((word, index) => !besides.has(word) || isFood([word, typed[index + 1]!]));
  return what.length > 0 ? what : typed;
}

/**
 * Those with a name that holds all the words, else all the words as they were meant, else each of several foods, and the
 * food that they are about: that is among the words for the dish, before those for what comes with it. Else those that
 * have something of it in them.
 */
function foundBy(foods: Searched[], eaten: string): Searched[] {
  const typed = whatIn(asNamed(wordsIn(eaten)));
  if (typed.length === 0) return [];
  const several = severalIn(foods, eaten);
  const asOne = (words: string[]) =>
    foodsWith(foods, words).filter(food => several.length === 0 || isFull(words, food));
  const as_typed = asOne(typed);
  if (as_typed.length > 0) return as_typed;
  const meant = whatIn(asNamed(wordsIn(eaten).map(usualWord).map(corrected)));
  const as_meant = asOne(meant);
  if (as_meant.length > 0) return as_meant;
  const [dish = ''] = eaten.split(/ (?:with|on|in) /);
  const words = wordsIn(dish).map(usualWord).map(corrected).map(completed);
  const short_name = shortNameIn(words);
  const about = foodsWith(foods, short_name.length > 0 ? short_name : words);
  const found = about.length > 0 ? about : foods.filter(food => wordsHeld(meant, food) === meant.length);
  return [...several, ...found.sort((a, b) => wordsHeld(meant, b) - wordsHeld(meant, a))];
}

/** There chips are fries, while those with a sandwich or a dip come out of a bag. */
const beside_a_meal = /^((?!.*\b(?:dip|salsa|sandwich|sub|wrap)\b).+ (?:and|with)) chips$/;

/** Soup and bread are two foods. */
function severalIn(foods: Searched[], eaten: string): Searched[] {
  const plate = eaten.replace(beside_a_meal, '$1 fries');
  const parts = plate
    .split(/ (?:with|on|in) |, ?/)
    .flatMap(part => (isFood(wordsIn(part)) ? part : part.split(' and ')))
    .map(part => whatIn(asNamed(wordsIn(eatenIn(part).what))));
  if (parts.length < 2 || !parts.every(isFood) || isFood(wordsIn(eaten))) return [];
  if (/ and /.test(eaten) && isOne(parts[0]!, parts.at(-1)!)) return [];
  return parts.flatMap(words => foodsWith(foods, words).slice(0, 1));
}

const isFood = (words: string[]) => short_names.has(words.join(' '));

/** What comes beside a food or on it, and has none in it: not even olive oil and sweet potatoes. */
const sides = new Set('bread brown butter cheese cream egg frie naan oil potato ring sauce wing'.split(' '));

/** A mushroom and cheese omelet is one food, and an apple and mango juice too. */
function isOne(first: string[], last: string[]): boolean {
  const kind = last.at(-1)!;
  return !sides.has(kind) && (isFood([...first, kind]) || (last.length > 1 && isFood(last.slice(0, -1))));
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

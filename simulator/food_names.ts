import food_words from './data/food_words.json';
import { type Food, table_foods } from './food_table';

/** A food and what it is found by. */
export interface Searched {
  food: Food;
  /** The words of its name in the table. */
  words: string[];
  /** The words of each name: first its own one without what is in it, as "pita bread" is no gyro. */
  own_words: string[][];
  /** All of these in one, which tells soon that a word is in none of them. */
  letters: string;
  /** What people call it: "Cheese, cottage, lowfat" is cheese, cottage cheese, and cottage. */
  names: string[];
  /** Those that are meant for it alone. */
  everyday_names: string[];
  /** How often the person has eaten it, if that is a habit. */
  times_eaten?: number;
}

/** Each of them is written in many ways, in the table too. */
const no_fat = /\b(fat[ -]free|non[ -]fat|zero fat|0 ?%( fat)?)(?!\w)/g;
const little_fat = /\b((low|reduced|half)[ -]fat|light|lite)\b/g;

/** A text's words without accents, "cherry" as in "cherries", and nothing of "on the" in "corn on the cob". */
export function wordsIn(text: string): string[] {
  const letters = text
    .toLowerCase()
    .normalize('NFD')
    .replace(/\p{M}/gu, '')
    .replace(no_fat, 'nonfat')
    .replace(little_fat, 'lowfat')
    .replace(/\b(and|of|on|the|in|with) | (and|with)$/g, '');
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

export function searched(food: Food): Searched {
  const others = other_names.get(food.NDB_no) ?? '';
  const everyday_names = others.split(', ').map(sameWords);
  const own_name = food.rank === 0 ? food.food_name : food.food_name.replace(/\b(with|in)\b.*/, '');
  const [name = '', kind = ''] = own_name.split(',');
  const own_words = [wordsIn(own_name), ...everyday_names.map(each => each.split(' '))];
  return {
    food,
    words: wordsIn(food.food_name),
    own_words,
    letters: own_words.flat().join(' '),
    names: [...[name, `${kind} ${name}`, `${name} ${kind}`, kind].map(sameWords), ...everyday_names],
    everyday_names,
  };
}

export const searched_table = table_foods.map(searched);

/** The words of all names, those of the most everyday foods first. */
export const known_words = new Set(
  [...searched_table]
    .sort((a, b) => a.food.rank - b.food.rank)
    .flatMap(({ words, own_words }) => [words, ...own_words].flat()),
);

/** "Laddu or barfi", and "Okra curry (bhindi masala)": either is a name. */
const eitherName = (text: string) => text.split(/ or |\(|\).*/).map(sameWords);

const [names, kinds] = [new Set<string>(), new Map<string, Set<string>>()];
for (const { food_name } of table_foods) {
  const [name = '', kind = ''] = food_name.split(',');
  for (const each of [...eitherName(name), sameWords(`${name} ${kind}`)]) names.add(each);
  kinds.set(sameWords(kind), (kinds.get(sameWords(kind)) ?? new Set()).add(name));
}
/** Lobster is a kind of crustaceans alone, while much else is raw. */
const own_kinds = [...kinds.keys()].filter(kind => kinds.get(kind)!.size === 1);

/** What foods are called before anything is said about them: "risotto", "sweet potato", "lobster". */
export const short_names = new Set([...meant_foods.keys(), ...names, ...own_kinds]);

/** The same by their letters alone: "icecream", "chick peas". */
const without_spaces = new Map([...short_names].map(name => [name.replaceAll(' ', ''), name.split(' ')]));

/** Other words for the same, as dishes are named: in the American way, and with any pasta. */
const same_words: Record<string, string> = {
  aubergine: 'eggplant',
  avo: 'avocado',
  bap: 'sandwich',
  bbq: 'barbecue',
  biscuit: 'cookie',
  chilli: 'chili',
  choc: 'chocolate',
  courgette: 'zucchini',
  fusilli: 'pasta',
  lasagne: 'lasagna',
  linguine: 'pasta',
  omelette: 'omelet',
  panini: 'sandwich',
  penne: 'pasta',
  pitta: 'pita',
  prawn: 'shrimp',
  sarnie: 'sandwich',
  soya: 'soy',
  tagliatelle: 'pasta',
  toastie: 'sandwich',
  veg: 'vegetable',
  vegetarian: 'vegetable',
  veggie: 'vegetable',
  yoghurt: 'yogurt',
};
export const usualWord = (word: string): string => same_words[word] ?? word;

/** In whatever order, the same words mean the same food: "eggs scrambled" are scrambled eggs. */
const orderless = (words: string[]) => words.map(usualWord).sort().join(' ');
const in_any_order = new Map(
  [...meant_foods.keys()].reverse().map(name => [orderless(name.split(' ')), name.split(' ')]),
);

/** The words as a food is named, if one is named so. */
export function asNamed(words: string[]): string[] {
  const spellings = [words, words.map(usualWord)];
  return (
    spellings.find(each => meant_foods.has(each.join(' '))) ??
    in_any_order.get(orderless(words)) ??
    spellings.find(each => short_names.has(each.join(' '))) ??
    without_spaces.get(words.join('')) ??
    words
  );
}

import { scale_units } from '../protocol/nutrition';
import { short_names, wordsIn } from './food_names';
import { type Food, findFood, usualAmount } from './food_table';
import { type Account, isMetric } from './world';

/** What the user ate, and how much of it. */
export interface Eaten {
  what: string;
  number?: number | undefined;
  /** What they counted it in: "slice", "large", "g" or "oz". */
  measure?: string | undefined;
}

const numbers: Record<string, number> = {
  quarter: 0.25,
  half: 0.5,
  a: 1,
  an: 1,
  one: 1,
  two: 2,
  three: 3,
  four: 4,
};
const toNumber = (said: string) => numbers[said] ?? Number(said.replace(',', '.'));

const weight = /^(\d{1,4}(?:[.,]\d+)?) ?(g|kg|l|ml|oz|lb) (?:of )?/;
const weight_behind = /^(.*\S) (\d+(?:[.,]\d+)? ?(?:g|kg|l|ml|oz|lb))$/;
/** What people buy by the large unit is counted in the small one. */
const large_units: Partial<Record<string, [number, string]>> = {
  kg: [1000, 'g'],
  l: [1000, 'g'],
  lb: [16, 'oz'],
};

const counted =
  /^(?:some )?(?:(half|quarter|an?|one|two|three|four|\d{1,3}(?:[.,]\d+)?) (?:an? )?)?(?:(small|medium|large) )?(?:(bottle|bowl|can|cup|glass|handful|mug|piece|pint|plate|scoop|slice|square|tbsp|tin|tsp)s? (?:of )?)?/;

/** Units by their short names. Where no number stands before it, a pound may be one of cake. */
const short_units = {
  oz: /(?<=\d ?)(?:fluid |fl\.? ?)?(?:ounces?|oz)\b/g,
  lb: /(?<=\d ?)(?:pounds?|lbs)\b/g,
  g: /(?<=\d ?)grams?\b/g,
  kg: /(?<=\d ?)(?:kilograms?|kilos?|kgs)\b/g,
  l: /(?<=\d ?)lit(?:er|re)s?\b/g,
  tbsp: /\btablespoon/g,
  tsp: /\bteaspoon/g,
};

function withShortUnits(text: string): string {
  return Object.entries(short_units).reduce((words, [short, long]) => words.replace(long, short), text);
}

/** "Half a kilo of" are 0.5 kilos of something, and "a pound of" is 1, while a pound cake is a cake. */
const said_weight =
  /^(?:an? )?(half|quarter|an?|one|two|three|four) (?:an? )?(?=(?:ounce|pound|(?:kilo)?gram|kilo|lit(?:er|re))s? of )/;

/** "1 1/2" and "1½" are 1.5. */
function withDecimals(text: string): string {
  return text
    .replace(/[¼-¾⅓⅔]/g, sign => ` ${sign.normalize('NFKD').replace('\u2044', '/')}`)
    .replace(/(?:(\d+) +)?\b(\d)\/(\d)\b/g, (_, whole = 0, part, of) =>
      String(Math.round(100 * (Number(whole) + part / of)) / 100),
    );
}

/** "2 eggs", "200g rice" and "a large glass of milk" say how much there was, while "half and half" is a name. */
export function eatenIn(text: string): Eaten {
  const figures = withDecimals(text.toLowerCase())
    .trim()
    .replace(said_weight, (_, number) => `${toNumber(number)} `);
  const said = withShortUnits(figures)
    .replace(/ [&+] /g, ' and ')
    .replace(weight_behind, '$2 $1');
  if (short_names.has(wordsIn(said).join(' '))) return { what: said };
  const [eaten = ''] = said.split(/ (?:no|without) /);
  const [weighed = '', heavy = '', unit = ''] = weight.exec(eaten) ?? [];
  if (weighed) {
    const what = eaten.slice(weighed.length);
    const [times, measure] = large_units[unit] ?? [1, unit === 'ml' ? 'g' : unit];
    return { what, number: times * toNumber(heavy), measure };
  }
  const [amount, number, size, vessel] = counted.exec(eaten)!;
  return {
    what: eaten.slice(amount.length),
    number: number ? toNumber(number) : undefined,
    measure: vessel ?? size,
  };
}

const spoons_of_cup: Partial<Record<string, number>> = { tbsp: 16, tsp: 48 };

/** How many of which serving that was; as much as the last time where nothing is said of it. */
export function servingsEaten(account: Account, food: Food, { number, measure }: Eaten): [number, string] {
  if (number && !measure) return piecesOf(food, number);
  const servings = Object.keys(food.measurement_types);
  if (number && measure === 'oz') return ouncesOf(servings, number);
  // A piece of cake or cheese is a slice of it.
  const words = measure === 'piece' ? '(?:piece|slice)' : measure;
  const called = (words: string) => {
    const begin = new RegExp(`^(?:serving )?${words}\\b`);
    return servings.find(name => begin.test(name));
  };
  const meant = words && called(words);
  if (meant) return [number ?? 1, meant];
  const cup = food.measurement_types[called('cup') ?? ''];
  const spoons = cup && spoons_of_cup[measure ?? ''];
  if (spoons) return [Math.round(((number ?? 1) * cup) / spoons), 'g'];
  if (number && measure !== 'g') return [number, servings[0] ?? ''];
  return (!measure && lastAmount(account, food)) || usualAmountFor(account, food);
}

/**
 * What people eat at once of a food. Users who weigh in kilograms have it in grams, in tens as they would say it, unless it
 * is counted in pieces. An own food comes by its serving: its weight may be a guess that is corrected later.
 */
export function usualAmountFor(account: Account, food: Food): [number, string] {
  const [number, serving] = usualAmount(food);
  if (food.table_source === 'custom') return [number, serving];
  const grams = number * (food.measurement_types[serving] ?? 0);
  // In another language its measures have other names.
  const [, measure] = usualAmount(findFood(account, food.NDB_no) ?? food);
  const is_weighed = isMetric(account) && (heap.test(measure) || vessel.test(measure));
  if (!is_weighed || !grams || !food.measurement_types.g) return [number, serving];
  return [grams < 30 ? Math.max(1, Math.round(grams)) : 10 * Math.round(grams / 10), 'g'];
}

/** Those of a drink are fluid ones. Where nobody counts in ounces they are so many grams. */
function ouncesOf(servings: string[], number: number): [number, string] {
  const ounces = ['fl oz', 'oz'].find(name => servings.includes(name));
  return ounces ? [number, ounces] : [Math.round(number * scale_units.oz), 'g'];
}

/** A user who has the same breakfast each day types its amount once. What came with a recipe tells nothing. */
function lastAmount({ food_log }: Account, food: Food): [number, string] | undefined {
  const last = Object.keys(food_log)
    .sort()
    .flatMap(date => food_log[date]!)
    .findLast(({ NDB_no, entry_source }) => NDB_no === food.NDB_no && entry_source !== 'meal');
  const is_known = last !== undefined && last.serving_type in food.measurement_types;
  return is_known ? [last.serving_number, last.serving_type] : undefined;
}

/** What a food is measured in that has no pieces, or many. */
const heap = /^(?:[\d/]+ )?(?:cup(?! \()|fl oz|g|handful|oz|serving|tbsp|tsp)\b/;

/** What holds a food that has no pieces. */
const vessel = /^(?:bowl|cup|glass|mug|plate)\b/;

/** One of two pancakes that are usual, an avocado where half of one is, and a grape where a cup of them is. */
function piecesOf({ food_name, measurement_types }: Food, number: number): [number, string] {
  const servings = Object.entries(measurement_types);
  const [[usual, usual_weight] = ['', 0]] = servings;
  const words = wordsIn(food_name);
  const own = servings.find(
    ([name, weight]) => words.includes(wordsIn(name)[0]!) && weight < 5 * usual_weight,
  );
  const piece = own ?? servings.find(([name, weight]) => !heap.test(name) && weight <= usual_weight);
  if (piece) return [number, piece[0]];
  const [, several] = /^serving \((\d+) (?!oz|tbsp|tsp)/.exec(usual) ?? [];
  return [several ? number / Number(several) : 1, usual];
}

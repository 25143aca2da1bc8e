import { withCapitals } from './words';

/** A nutrient's name of the server's as charts show it. */
export function nutrientName(name: string): string {
  return withCapitals(name)
    .replace(/(?<=\S)\(/, ' (')
    .replace(/ Rae$/, '');
}

/** A name without what it shares with its group: "Saturated". */
export function withoutGroup(name: string): string {
  return name.replace(/ (?:Fats?|Amino Acids)$/, '');
}

const b_vitamins = new Map(
  Object.entries({ Thiamin: 'B1', Riboflavin: 'B2', Niacin: 'B3', 'Pantothenic Acid': 'B5', Folate: 'B9' }),
);

/** The letter that a vitamin is known by: "C", "B3". Other nutrients have none. */
export function vitaminSign(name: string): string | undefined {
  return b_vitamins.get(name) ?? /^Vitamin (\S+)/.exec(name)?.[1];
}

/** For a vitamin whose name doesn't tell its letter: "Vitamin B3". */
export function otherName(name: string): string {
  return b_vitamins.has(name) ? `Vitamin ${b_vitamins.get(name)}` : '';
}

/** As labels of foods and supplements have them. */
const signs = new Map(
  Object.entries({
    'Lutein and Zeaxanthin': 'Lutein',
    Calcium: 'Ca',
    Copper: 'Cu',
    Iron: 'Fe',
    Magnesium: 'Mg',
    Manganese: 'Mn',
    Phosphorus: 'P',
    Potassium: 'K',
    Selenium: 'Se',
    Sodium: 'Na',
    Zinc: 'Zn',
    Saturated: 'Sat.',
    Carbohydrate: 'Carbs',
    'Vitamins (10x)': 'Vitamins',
    // For two lines
    Macronutrients: 'Macro- nutrients',
  }),
);

/** What stands for a name where that has no room. Its group is named next to it. */
export function shortName(name: string): string {
  const bare = withoutGroup(name);
  return signs.get(bare) ?? vitaminSign(bare) ?? bare.replace(/(?<=^Mono|^Poly)unsaturated.*/, '');
}

import { withCapitals } from './words';

/** A nutrient's name of the server's as charts show it. */
export function nutrientName(name: string): string {
  return withCapitals(name).replace(/(?<=\S)\(/, ' (');
}

/** A name without what it shares with its group: "Saturated". */
export function withoutGroup(name: string): string {
  return name.replace(/ (?:Fats?|Amino Acids)$/, '');
}

/** As labels of foods and supplements have them. */
const signs = new Map(
  Object.entries({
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
    Thiamin: 'B1',
    Riboflavin: 'B2',
    Niacin: 'B3',
    'Pantothenic Acid': 'B5',
    Folate: 'B9',
    'Saturated Fat': 'Sat.',
    Carbohydrate: 'Carbs',
    'Vitamins (10x)': 'Vitamins',
  }),
);

/** What stands for a name where that has no room. Its group is named next to it. */
export function shortName(name: string): string {
  const [, vitamin, fat] = /^Vitamin (\S+)|^(Mono|Poly)unsaturated/.exec(name) ?? [];
  return signs.get(name) ?? vitamin ?? fat ?? withoutGroup(name);
}

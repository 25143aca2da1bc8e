import { current_lang } from '../../common/device';
import { hasText, text } from '../../res';

/** The nutrients by which the server recommends foods. */
const numbers: Readonly<Record<string, number>> = {
  protein: 203,
  fat: 204,
  carbohydrate: 205,
  fiber: 291,
  calcium: 301,
  magnesium: 304,
  sodium: 307,
  zinc: 309,
};

/** What the user reads for a nutrient: the server names them in English alone. */
export function nutrientName(name: string, number: number | undefined = numbers[name]): string {
  const key = `nutrient_${number}`;
  return current_lang !== 'en' && hasText(key) ? text(key) : name;
}

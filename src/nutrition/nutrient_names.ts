import { current_lang } from '../common/device';
import { text } from '../res';
import { nutritionTargets } from './records';

/** What the user reads for a nutrient that the server names, which it does in English alone. */
export function nutrientName(name: string): string {
  const target = nutritionTargets()?.find('nutrient_name', name);
  const key = `nutrient_${target?.get('nutrient_id')}`;
  return current_lang !== 'en' && key in globalThis.s ? text(key) : name;
}

import type { Phase } from '../protocol';
import words from './data/words.json';
import { runShippedScript } from './shipped';

const unit_keys: Record<string, string> = {
  kg: 'measurements_kilogram_short',
  lb: 'measurements_pound_short',
  min: 'measurements_min',
  sec: 'measurements_abbrev_seconds',
  m: 'measurements_meter_short',
  kcal: 'measurements_kcal_short',
  g: 'measurements_gram_short',
  mg: 'measurements_milligram_short',
  mcg: 'measurements_microgram_short',
};

const day_names = ['monday', 'tuesday', 'wednesday', 'thursday', 'friday', 'saturday', 'sunday'];

const loaded = new Map<string, Record<string, string>>();

/** The title of a phase as the app's own texts have it. */
export function phaseTitle(phase: Phase, language: string): string {
  return text(`workout_phase_${phase}`, language);
}

/** The name of a weekday, 0 for Monday. */
export function dayTitle(weekday: number, language: string): string {
  return text(`shell_days_${day_names[weekday]}`, language);
}

/** A unit in the language, or as it stands in English. */
export function unitTitle(unit: string, language: string): string {
  const key = unit_keys[unit];
  return (key && catalogue(language)[key]) || serverWord(unit, language);
}

/** A unit after a few things, in languages that have a form for that: "3 раза", but "5 раз". */
export function unitOfFew(unit: string, language: string): string | undefined {
  const key = `${unit}, a few`;
  const form = serverWord(key, language);
  return form === key ? undefined : form;
}

/** A unit as it follows a number. */
export function unitAfter(number: number, unit: string, language: string): string {
  const is_few = new Intl.PluralRules(language).select(number) === 'few';
  return (is_few && unitOfFew(unit, language)) || unitTitle(unit, language);
}

/** A word that the app itself has no text for. */
export function serverWord(word: string, language: string): string {
  const known: Record<string, Record<string, string>> = words;
  return known[language]?.[word] ?? word;
}

/** The name of a nutrient by its number. */
export function nutrientTitle(number: string, language: string): string {
  return text(`nutrient_${number}`, language);
}

/** A text of the app's own in the language, in English where it has none. */
export function text(key: string, language: string): string {
  return catalogue(language)[key] ?? catalogue('en')[key] ?? key;
}

/** The shipped texts are a script that assigns the global `s`. */
function catalogue(language: string): Record<string, string> {
  const code = /^[a-z]{2}$/.test(language) ? language : 'en';
  const known = loaded.get(code);
  if (known) return known;
  try {
    const { s: texts } = runShippedScript(`res/values-${code}/strings`, { s: {} as Record<string, string> });
    loaded.set(code, texts);
    return texts;
  } catch {
    // The app doesn't speak it.
    return {};
  }
}

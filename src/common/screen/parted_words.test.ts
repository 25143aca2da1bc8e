/*
 * Checks where partGermanWords puts soft hyphens, on single names and then on the whole German
 * catalogue.
 */
import { expect, test } from 'vitest';
import names from '../../../simulator/data/exercise_names/de.json' with { type: 'json' };
import { partGermanWords } from './parted_words';

test('long German words may break before the last word in them, and nowhere else', () => {
  const parted = (name: string) => partGermanWords(name).replaceAll('\u00AD', '·');
  expect(parted('Trizepsdrücken am Kabelzug')).toBe('Trizeps·drücken am Kabelzug');
  expect(parted('Unterarmstütz mit Drehung')).toBe('Unterarm·stütz mit Drehung');
  expect(parted('Trainingserinnerungen')).toBe('Trainings·erinnerungen');
  // Nine letters stay whole though "beuge" would match: parting starts at eleven.
  expect(parted('Kniebeuge')).toBe('Kniebeuge');
  const words = Object.values(names).flatMap(name => parted(name).split(/[^\p{L}·]+/u));
  // A long name whose last word isn't listed fails here.
  expect(words.filter(word => word.length > 14 && !word.includes('·'))).toEqual([]);
});

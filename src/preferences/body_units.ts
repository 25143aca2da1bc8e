/** Body measurements are kept in pounds and inches, whatever the user reads and types. */
import { kilograms_per_pound } from '../common/amounts/measures';

export type MeasurementSystem = 'us_customary' | 'metric';

const inches_per_centimetre = 0.3937;

const toHundredths = (value: number): number => Math.round(value * 100) / 100;

/** The weight to show for stored pounds. */
export function shownWeight(pounds: number, is_metric: boolean): number {
  return toHundredths(is_metric ? pounds * kilograms_per_pound : pounds);
}

export function poundsFrom(kilograms: number): number {
  return toHundredths(kilograms / kilograms_per_pound);
}

export function inchesFrom(centimetres: number): number {
  return centimetres * inches_per_centimetre;
}

export function centimetresFrom(inches: number): number {
  return Math.round(inches / inches_per_centimetre);
}

/** A user who types 1.83 has told their height in metres. */
export function centimetresMeant(typed: number): number {
  return typed < 3 && !Number.isInteger(typed) ? Math.round(typed * 100) : typed;
}

/** Rounded before it is split, as nobody is 5 feet and 12 inches tall. */
export function feetAndInches(height: number): { feet: number; inches: number } {
  const rounded = Math.round(height);
  return { feet: Math.floor(rounded / 12), inches: rounded % 12 };
}

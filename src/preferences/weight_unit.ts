import { text } from '../res';
import { preferenceText } from './preference_store';

/** The user's unit of weight: as text, or for "image" as pictures are named. */
export function weightUnit(use?: 'image'): string {
  const is_metric = preferenceText('measurement_system') === 'metric';
  if (use === 'image') return is_metric ? 'kg' : 'lb';
  return text(is_metric ? 'measurements_kilogram_short' : 'measurements_pound_short');
}

import { QVApp } from '../app';
import { kilograms_per_pound } from '../common/amounts/measures';
import { findStore } from '../platform/data';
import type { FitnessTest } from './test_records';

/** Puts what the user can lift into the units that they have just chosen. The server does the same with what it has. */
export function convertWeights(system: 'metric' | 'us_customary'): void {
  const { preferenceText, setPreference } = QVApp.preferences;
  const factor = system === 'metric' ? kilograms_per_pound : 1 / kilograms_per_pound;
  for (const test of findStore<FitnessTest>('fitness_tests_main')?.records() ?? []) {
    const id = String(test.get('id'));
    const weight = test.get('data_type') === 'input' && Number(preferenceText(id));
    if (weight) setPreference(id, { text: (weight * factor).toFixed(3) });
  }
}

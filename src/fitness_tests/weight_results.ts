import { QVApp } from '../app';
import { kilograms_per_pound } from '../common/amounts/measures';
import { findStore } from '../platform/data';
import type { FitnessTestDetail } from './test_records';

/** Puts what the user can lift into the units that they have just chosen. The server does the same with what it has. */
export function convertWeights(system: 'metric' | 'us_customary'): void {
  const { preferenceText, setPreference } = QVApp.preferences;
  const factor = system === 'metric' ? kilograms_per_pound : 1 / kilograms_per_pound;
  // The catalogue lacks what loads a spared joint; each test of a weight has one row here, whatever is spared.
  for (const row of findStore<FitnessTestDetail>('fitness_tests_details')?.records() ?? []) {
    const id = String(row.get('id'));
    const weight = row.get('type') === 'complement' && Number(preferenceText(id));
    if (weight) setPreference(id, { text: (weight * factor).toFixed(3) });
  }
}

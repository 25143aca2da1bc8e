import { app_package } from '../common/constants';
import { health } from '../platform/phone/health';
import { askTwice } from './reads';

/** Tells the health platform of a workout. */
export function saveWorkout(start: Date, end: Date): void {
  const sample = {
    type: 'activity',
    value: 'strength_training',
    start,
    end,
    source_name: 'Quorva',
    source_id: app_package,
  };
  void askTwice<void>('store_workout', (ok, fail) => health.save(sample, ok, fail));
}

import { whenPluginsPresent } from '../common/device/plug_ins';
import { app_package } from '../common/screen/constants';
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
  // One whose end nobody saw is told as the app starts again.
  whenPluginsPresent('saveWorkout', () => {
    void askTwice<void>('store_workout', (ok, fail) => health.save(sample, ok, fail));
  });
}

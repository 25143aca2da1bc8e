import { QVApp } from '../app';
import { app_package } from '../common/constants';
import * as stored from '../common/stored';
import { health } from '../platform/phone/health';

/** Tells the health platform of a workout. What fails is tried once more, or leads to the question for consent. */
export function saveWorkout(start: Date, end: Date): void {
  const sample = {
    type: 'activity',
    value: 'strength_training',
    start,
    end,
    source_name: 'Quorva',
    source_id: app_package,
  };
  const save = () => health.save(sample, () => QVApp.net.clearFailures('store_workout'), failed);
  const failed = (error: string) => {
    if (!QVApp.net.countFailure('store_workout', 1)) return;
    const asked = stored.health_data_requested_count.get() ?? 0;
    const has_withdrawn = stored.health_data_authorized.isOn() && error.includes('OAuth consent');
    if (has_withdrawn && asked < 4) QVApp.health.requestAuthorizationDialogAndroid();
    else save();
  };
  save();
}

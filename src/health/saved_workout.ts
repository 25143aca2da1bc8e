import { QVApp } from '../app';
import { app_package } from '../common/constants';
import { health } from '../platform/phone/health';
import { askForHealthDataAgain, mayAskAgain } from './authorization';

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
    if (mayAskAgain(error)) askForHealthDataAgain();
    else save();
  };
  save();
}

import { app_package } from '../common/screen/constants';
import { health } from '../platform/phone/health';
import { now } from '../platform/tasks';
import type { PreferenceChange } from './preference_change';

/** Tells the health platform a measurement that the user has typed; `unit` is one of it in kilograms or metres. */
export function copyToHealthPlatform({ type, text, source }: PreferenceChange, unit: number): void {
  if (source !== 'manual_input') return;
  const sample = {
    type,
    value: Number(text) * unit,
    start: new Date(now() - 1000),
    end: new Date(now()),
    source_name: 'Quorva',
    source_id: app_package,
  };
  const failed = (error: string) => console.info(`The health platform has no ${type}: ${error}`);
  health.save(sample, undefined, failed);
}

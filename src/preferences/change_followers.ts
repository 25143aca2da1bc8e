/*
 * Passes one preference change to a fixed row of followers, which bring the watch, the body maps,
 * the equipment, the workout and settings screens, the health platform and the plan status in line
 * with it. Every follower gets the same change and decides by its type, category or source whether
 * it is concerned. They run in the order of the list, so the equipment is counted before the place
 * is shown.
 */
import { QVApp } from '../app';
import { app_package } from '../common/constants';
import { weekdays } from '../common/days';
import { guarded } from '../platform/guarded';
import { phone } from '../platform/phone';
import { now } from '../platform/tasks';
import { showChange } from './plan_status';
import type { PreferenceChange } from './preference_change';
import { hasDayFields } from './set_preference';

const followers = [
  tellWatch,
  redrawSoreMuscles,
  equip,
  showPlace,
  showSchedule,
  copyToHealthPlatform,
  showChange,
];

/** Lets everything that follows a preference know that it has changed. */
export function tellFollowers(change: PreferenceChange): void {
  // Guarded one by one, so that a follower that throws doesn't silence those after it.
  for (const tell of followers) guarded(() => tell(change));
}

function tellWatch({ type, text }: PreferenceChange): void {
  if (type === 'difficulty_level') watchkit.setDataPoint(type, text);
}

function redrawSoreMuscles({ type }: PreferenceChange): void {
  if (type === 'gender') QVApp.bodymaps.redrawSoreMuscles();
}

/** The phone counts the equipment as the server will. */
function equip({ type, text }: PreferenceChange): void {
  if (QVApp.onboarding.isSignedOut()) return;
  if (type === 'gym') QVApp.settings.equipPlace(text);
  if (type === 'equipment_group') QVApp.settings.toggleEquipment(text);
}

function showPlace({ type }: PreferenceChange): void {
  if (type !== 'gym') return;
  // A workout that the user has changed keeps its location toggle as it is.
  if (!QVApp.workout.isWorkoutChanged()) QVApp.workout.updateLocationToggle();
}

function showSchedule({ type, text, category }: PreferenceChange): void {
  const is_day = weekdays.includes(type);
  if (is_day && hasDayFields()) QVApp.settings.hideDayFields(type, text);
  const is_of_schedule = is_day || category === 'muscles_schedule';
  if (is_of_schedule && QVApp.settings.areSettingsBuilt()) QVApp.settings.refreshScheduleLists();
}

/** What one unit of a body measurement is in kilograms or metres. */
const metric_units: Partial<Record<string, number>> = { weight: 0.45359237, height: 0.0254 };

function copyToHealthPlatform({ type, text, source }: PreferenceChange): void {
  const unit = metric_units[type];
  // Values from elsewhere, such as 'healthkit', aren't written back.
  if (!unit || source !== 'manual_input') return;
  // 180 pounds become 180 * 0.45359237, about 81.65 kg, in a sample that spans the last second.
  const sample = {
    type,
    value: Number(text) * unit,
    start: new Date(now() - 1000),
    end: new Date(now()),
    source_name: 'Quorva',
    source_id: app_package,
  };
  const failed = (error: string) => console.info(`The health platform has no ${type}: ${error}`);
  phone.health.save(sample, undefined, failed);
}

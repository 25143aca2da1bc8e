import type { ScheduledMuscle } from '../../protocol';
import { QVApp } from '../app';
import { weekdays } from '../common/days';
import { app_horizontal_version, languageFields, user_id } from '../common/device';
import { guarded } from '../platform/guarded';
import type { Reply } from '../platform/http';
import { downloadBestTime, refreshScheduleLists, renewPage } from './index';
import { takeInScheduledMuscles } from './schedule/muscle_schedule';
import { isEquipmentAwaited, keepFlags } from './training/equipment';

const user = () => ({ mobileSite: 'true', user_id });
const readMuscles = (reply: Reply) =>
  reply.ok ? QVApp.net.decodeRows<ScheduledMuscle>(reply.text) : undefined;

/** Fetches the user's preferences. What was changed on this phone meanwhile stays. */
export async function downloadPreferences(): Promise<void> {
  const form = { ...user(), ...languageFields() };
  const reply = await QVApp.net.post('stringtest_profile_settings_load_mobile', form);
  const { findPreference, preferenceText, setPreference, takeInPreferences } = QVApp.preferences;
  const changed = reply.ok ? takeInPreferences(QVApp.net.decodeReply(reply.text), reply.asked_at) : undefined;
  // A phone that is new to the account knows nothing else of it, such as where its user trains.
  if (!changed) return QVApp.net.whenServerIsWell(downloadPreferences);
  if (changed.some(type => findPreference(type)?.get('category') === 'restricted_food_group')) {
    QVApp.nutrition.followRefusedFoods();
  }
  if (changed.length > 0) renewPage();
  for (const day of weekdays) if (!findPreference(day)) setPreference(day, { text: '0', detail: '30' });
  const has = (...types: string[]) => types.every(type => findPreference(type));
  if (has('measurement_system')) guarded(() => QVApp.plan.matchFormatsToUnits());
  if (has('gym')) guarded(() => QVApp.workout.showPreferredLocation());
  QVApp.exercises.markHiit();
  // Its main phase has a name of its own.
  if (QVApp.exercises.isHiitToday()) guarded(() => QVApp.workout.refreshList());
  if (has('experience_level', 'difficulty_level')) guarded(() => downloadBestTime());
  if (has('difficulty_level')) {
    guarded(() => watchkit.setDataPoint('difficulty_level', preferenceText('difficulty_level') ?? ''));
  }
  if (has('measurement_system')) guarded(() => QVApp.health.takeOverWeightAndHeight());
}

/** Fetches which muscles the user wants trained on which weekday. */
export async function downloadScheduledMuscles(): Promise<void> {
  // What an earlier run couldn't send any more would make the list outdated, and there is no other yet.
  await QVApp.net.whenWritesArrived();
  const reply = await QVApp.net.requestWithLatest('muscles_schedule', requestScheduledMuscles);
  const list = reply && readMuscles(reply);
  if (!list) return QVApp.net.whenServerIsWell(downloadScheduledMuscles);
  takeInScheduledMuscles(list);
  refreshScheduleLists();
}

function requestScheduledMuscles(): Promise<Reply> {
  const form = { ...user(), app_horizontal_version, ...languageFields() };
  return QVApp.net.post('profile_muscles_schedule_load_mobile', form);
}

/** Fetches which equipment the user has. */
export async function downloadEquipment(): Promise<void> {
  const reply = await QVApp.net.requestWithLatest('equipment', requestFlags);
  const flags = reply && readFlags(reply);
  if (flags) keepFlags(JSON.stringify(flags));
  // The user has the list open.
  else if (isEquipmentAwaited()) QVApp.net.whenServerIsWell(downloadEquipment);
}

function requestFlags(): Promise<Reply> {
  return QVApp.net.post('profile_equipment_access_load_mobile', user(), { query: '?static=maybes' });
}

/** A 0 or 1 for each piece. */
function readFlags(reply: Reply): unknown[] | undefined {
  const flags = reply.ok && QVApp.net.decodeReply(reply.text);
  return Array.isArray(flags) && flags.length > 0 ? flags : undefined;
}

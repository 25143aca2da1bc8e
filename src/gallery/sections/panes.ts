/*
 * Shows panes of the settings in boxes of fixed height. Most of them are built as the module
 * loads, so the preferences, the muscle schedule and the optimal volume are set up before the
 * section.
 */
import * as stored from '../../common/stored';
import { later } from '../../platform/screen';
import { genderPane, goalPane } from '../../preferences';
import { createPreferenceStore } from '../../preferences/preference_store';
import { createMuscleSchedule, equipmentPane, schedulePane } from '../../settings';
import { exercisePreferencesPane } from '../../settings/training/exercise_preferences';
import type { Section } from '../section';

createPreferenceStore();
createMuscleSchedule();
stored.optimal_volume.set(150);
const page = { height: 600, layout: 'fit' } as const;
/**
 * The code of this page is imported when `later` asks for it, and the callback it wants does
 * nothing here.
 */
const muscles = later(() =>
  import('../../settings/training/muscles_page').then(code => code.musclesPane(() => {})),
);

export const section: Section = {
  'Goals in the settings': { ...page, items: [goalPane('settings')] },
  'My body': { ...page, items: [genderPane('settings')] },
  Equipment: { ...page, items: [equipmentPane('settings')] },
  'Exercise preferences': { ...page, height: 900, items: [exercisePreferencesPane()] },
  Schedule: { ...page, height: 1600, items: [schedulePane('settings')] },
  Muscles: { ...page, height: 1000, items: [muscles] },
};

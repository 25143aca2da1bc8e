import * as stored from '../../common/stored';
import { loadGender, loadGoal, loadGoalContainer } from '../../preferences';
import { createPreferenceStore } from '../../preferences/preference_store';
import {
  createMuscleSchedule,
  loadGym,
  loadMuscles,
  loadPreferences,
  loadSchedule,
  loadSchedule2,
} from '../../settings';
import type { Section } from '../section';

createPreferenceStore();
createMuscleSchedule();
stored.optimal_volume.set(150);
const page = { height: 600, layout: 'fit' } as const;

export const section: Section = {
  'Goals in the settings': { ...page, items: [loadGoalContainer(loadGoal('settings'))] },
  'My body': { ...page, items: [loadGender('settings')] },
  Equipment: { ...page, items: [loadGym('settings')] },
  'Exercise preferences': { ...page, height: 900, items: [loadPreferences('settings')] },
  Schedule: { ...page, height: 1600, items: [loadSchedule('settings', loadSchedule2('settings'))] },
  Muscles: { ...page, height: 1000, items: [loadMuscles('settings')] },
};

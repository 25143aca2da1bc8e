import { loadGender, loadGoal, loadGoalContainer } from '../../preferences';
import { createPreferenceStore } from '../../preferences/preference_store';
import { loadGym, loadPreferences, loadSchedule, loadSchedule2 } from '../../settings';
import type { Section } from '../section';

createPreferenceStore();
const page = { height: 600, layout: 'fit' } as const;

export const section: Section = {
  'Goals in the settings': { ...page, items: [loadGoalContainer('settings', loadGoal('settings'))] },
  'My body': { ...page, items: [loadGender('settings')] },
  Equipment: { ...page, items: [loadGym('settings')] },
  'Exercise preferences': { ...page, height: 900, items: [loadPreferences('settings')] },
  Schedule: { ...page, height: 1200, items: [loadSchedule('settings', loadSchedule2('settings'))] },
};

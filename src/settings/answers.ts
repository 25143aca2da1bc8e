import { QVApp } from '../app';
import { weekdays } from '../common/days';
import { isSignedOut, user_id } from '../common/device';
import { is_questionnaire_open } from '../common/screen/questionnaire';
import {
  areSettingsBuilt,
  downloadEquipment,
  equipFor,
  keepEquipment,
  planOnClosing,
  refreshScheduleLists,
  restartOnClosing,
  showWeeklyTime,
} from './index';
import { keepScheduledMuscle } from './schedule/muscle_schedule';

type Kinds = Parameters<typeof QVApp.preferences.completeAnswers>[0];

const weekday: NonNullable<Kinds['mon']> = {
  completed({ type, detail }) {
    const { findPreference, sourcePage } = QVApp.preferences;
    // Where the minutes can be set, their field has written them into the record.
    const has_minutes = areSettingsBuilt() || sourcePage() === 'auth_wizard';
    return has_minutes ? { detail: findPreference(type)?.get('detail') ?? detail } : {};
  },
  follow: refreshScheduleLists,
};

/** What the settings do with the answers to what they ask, wherever these are given. */
export function followAnswers(): void {
  QVApp.preferences.completeAnswers({
    ...Object.fromEntries(weekdays.map(day => [day, weekday])),
    gym: {
      alsoKeep({ text }) {
        if (Number(user_id) > 0) equipFor(text);
      },
      // Another phone may have changed what there is.
      arrived() {
        if (Number(user_id) > 0) void downloadEquipment();
      },
    },
    quorva_managed_schedule: {
      arrived({ text }) {
        if (text === '0' && is_questionnaire_open) showWeeklyTime();
      },
    },
    equipment_group: {
      toggle: ({ text, is_on = false }) => keepEquipment(Number(text), is_on),
    },
    muscles_schedule: {
      toggle(change) {
        keepScheduledMuscle(change);
        refreshScheduleLists();
      },
    },
  });
  void QVApp.preferences.followAnswers({
    given({ source }) {
      if (source !== 'healthkit' && !isSignedOut()) planOnClosing();
    },
    unitsChanged() {
      if (!isSignedOut()) restartOnClosing();
    },
  });
}

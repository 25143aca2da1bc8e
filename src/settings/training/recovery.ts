import { QVApp } from '../../app';
import { switches } from '../../common/switches';
import { formatYmd } from '../../platform/dates';
import { richText } from '../../platform/markup';
import type { Description } from '../../platform/screen';
import { readStored, removeStored, writeStored } from '../../platform/storage';
import { today } from '../../platform/tasks';

/** Which checks are offered before and after a workout. */
export function loadRecovery(): Description {
  const rows = [
    {
      id: 'fit_tests_toggle',
      label: richText('settings_skip_fitness_tests'),
      is_on: !Number(QVApp.preferences.preferenceText('disable_fitness_tests')),
      change: changeTests,
    },
    {
      id: 'recovery_toggle',
      label: richText('settings_skip_recovery'),
      is_on: !readStored('recovery_disabled'),
      change: changeRecovery,
    },
    {
      id: 'fatigue_toggle',
      label: richText('settings_skip_fatigue'),
      is_on: !readStored('fatigue_disabled'),
      change: changeFatigue,
    },
  ];
  return { id: 'recovery', scroll: 'vertical', items: [switches('fit_tests_fieldset', rows)] };
}

function changeTests(is_on: boolean): void {
  QVApp.preferences.preferenceToggleUpdate('disable_fitness_tests', is_on ? 0 : 1, null, null, null, true);
  if (is_on) return;
  removeStored('viewing_adaptive_testing_holder');
  removeStored('fit_test_prompt_today');
  takeFromList('fit_test');
}

function changeRecovery(is_on: boolean): void {
  if (is_on) return offerToday('recovery');
  takeFromList('recovery');
  if (!isToday('fit_test_prompt_today')) QVApp.timers.hideCheckIn();
  else if (isToday('viewing_preworkout')) QVApp.timers.setPreWorkoutView('adaptive_testing_holder');
  switchOff('recovery', 'viewing_preworkout');
}

function changeFatigue(is_on: boolean): void {
  if (is_on) return offerToday('fatigue');
  takeFromList('postworkout');
  if (isToday('viewing_postworkout')) QVApp.timers.hideCheckIn();
  switchOff('fatigue', 'viewing_postworkout');
}

function offerToday(check: 'recovery' | 'fatigue'): void {
  writeStored(`${check}_prompt_today`, formatYmd(today()));
  QVApp.account.saveAccountSetting(`${check}_disabled`, 'remove_setting');
  if (isListThere()) QVApp.workout.exercisesStoreMenuRefresh();
}

function switchOff(check: 'recovery' | 'fatigue', view: string): void {
  removeStored(view);
  removeStored(`${check}_prompt_today`);
  QVApp.account.saveAccountSetting(`${check}_disabled`, '1');
}

function takeFromList(row: 'fit_test' | 'recovery' | 'postworkout'): void {
  if (isListThere()) QVApp.workout.removePreWorkoutItem(row);
}

/** Somebody may have been in nutrition alone. */
function isListThere(): boolean {
  return QVApp.workout.loaded_experience_data;
}

function isToday(key: string): boolean {
  return readStored(key) === formatYmd(today());
}

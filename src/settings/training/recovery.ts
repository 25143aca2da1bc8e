/*
 * Builds a page of three switches for the checks around a workout. A switch is on when its check
 * is offered, while what is stored says that it is disabled, so each value is turned round on
 * reading and on writing. Fitness tests are kept as a preference, the other two as account
 * settings.
 */
import { QVApp } from '../../app';
import { switches } from '../../common/screen/switches';
import * as stored from '../../common/stored';
import { richText } from '../../platform/markup';
import type { Description } from '../../platform/screen';

/** Which checks are offered before and after a workout. */
export function recoveryPage(): Description {
  // With nothing stored for the tests, Number gives 0 or NaN, and either turns the switch on.
  const rows = [
    {
      id: 'fit_tests_toggle',
      icon: 'ion-ios-flask',
      label: richText('settings_skip_fitness_tests'),
      is_on: !Number(QVApp.preferences.preferenceText('disable_fitness_tests')),
      change: changeTests,
    },
    {
      id: 'recovery_toggle',
      icon: 'qv-icon-health',
      label: richText('settings_skip_recovery'),
      is_on: !stored.recovery_disabled.isOn(),
      change: (is_on: boolean) => changeCheck('preworkout', 'recovery_disabled', is_on),
    },
    {
      id: 'fatigue_toggle',
      icon: 'qv-icon-intensity4',
      label: richText('settings_skip_fatigue'),
      is_on: !stored.fatigue_disabled.isOn(),
      change: (is_on: boolean) => changeCheck('postworkout', 'fatigue_disabled', is_on),
    },
  ];
  return { id: 'recovery', scroll: 'vertical', items: [switches('fit_tests_fieldset', rows)] };
}

/**
 * Turning the tests off also takes their check out of the workout; turning them on only stores the
 * answer.
 */
function changeTests(is_on: boolean): void {
  QVApp.preferences.giveAnswer({ type: 'disable_fitness_tests', text: is_on ? 0 : 1 });
  if (!is_on) QVApp.workout.removeCheck('adaptive_testing_holder');
}

function changeCheck(
  check: 'preworkout' | 'postworkout',
  setting: 'recovery_disabled' | 'fatigue_disabled',
  is_on: boolean,
): void {
  if (is_on) QVApp.workout.addCheck(check);
  else QVApp.workout.removeCheck(check);
  // On is stored as the absence of the setting: switching recovery off saves "1", switching it on
  // again removes "recovery_disabled".
  QVApp.account.saveAccountSetting(setting, is_on ? 'remove_setting' : '1');
}

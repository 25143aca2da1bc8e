import { QVApp } from '../../app';
import type { PaneHost } from '../../common/pane_host';
import { questionHeading } from '../../common/questions';
import { type Choice, radioChoice } from '../../common/radio_choice';
import { roundChoices } from '../../common/round_choices';
import { richText } from '../../platform/markup';
import { type Description, setShown } from '../../platform/screen';
import { dayButtons, dayMinutes, markTrainingDays } from './schedule_days';
import { showWeeklyTime, timeSlider } from './time_slider';
import { weekdayLists, weekOfMuscles } from './weekday_lists';

/** Who plans the week: the app ("1") or the user ("0"), who then finds the details beneath in the settings. */
export function schedulePane(source: PaneHost): Description {
  const in_settings = source === 'settings';
  const is_managed = storedChoice('quorva_managed_schedule', '1') === '1';
  return {
    id: 'schedule',
    cls: 'answers',
    scroll: 'vertical',
    items: [
      plannerChoice(in_settings, is_managed),
      in_settings && { ...scheduleQuestions(source), hidden: is_managed },
    ],
  };
}

function storedChoice(type: 'quorva_managed_schedule' | 'self_mng_time', start: '0' | '1'): string {
  return QVApp.preferences.preferenceText(type) ?? start;
}

const planners = [
  { value: '1', icon: 'qv-icon-calendar-gear', label: 'wizard_option_schedule_high_level_quorva_manage' },
  { value: '0', icon: 'qv-icon-equalizer', label: 'wizard_option_schedule_high_level_self_manage' },
] as const satisfies readonly Choice[];

function plannerChoice(in_settings: boolean, is_managed: boolean): Description {
  const type = 'quorva_managed_schedule';
  const answer = (text: '0' | '1') => QVApp.preferences.giveAnswer({ type, text });
  if (!in_settings) return { ...roundChoices(type, undefined, planners, answer), id: type };
  return radioChoice(type, is_managed ? '1' : '0', planners, value => {
    showPlanner(type, value);
    answer(value);
  });
}

/** When the user trains, and how long. The first questionnaire asks for the whole week's time alone. */
export function scheduleQuestions(source: PaneHost): Description {
  const is_first_run = source === 'register';
  const in_settings = source === 'settings';
  const is_time_spread = storedChoice('self_mng_time', '0') === '0';
  const days = [
    questionHeading(richText('wizard_header_schedule_what_days_exercise'), 'days_workout_question'),
    dayButtons(),
  ];
  return {
    id: 'schedule2_container',
    items: is_first_run
      ? [{ ...timeSlider(), listeners: { painted: showWeeklyTime } }, ...days]
      : [
          in_settings &&
            questionHeading(richText('wizard_header_schedule_manage_time'), 'schedule_time_question'),
          whoSpreadsTime(),
          ...days,
          { ...dayMinutes(), hidden: is_time_spread },
          in_settings && weekOfMuscles(),
          { ...timeSlider(), hidden: !is_time_spread },
          ...(in_settings ? weekdayLists() : []),
        ],
  };
}

function whoSpreadsTime(): Description {
  const stored = () => storedChoice('self_mng_time', '0');
  const options = [
    { value: '0', icon: 'ion-stopwatch', label: 'wizard_option_schedule_days_time_quorva_manage' },
    { value: '1', icon: 'ion-wrench', label: 'wizard_option_schedule_days_time_self_manage' },
  ] as const satisfies readonly Choice[];
  const choice = radioChoice('self_mng_time', stored(), options, value => {
    showPlanner('self_mng_time', value);
    QVApp.preferences.giveAnswer({ type: 'self_mng_time', text: value });
  });
  const showStored = () => {
    showWeeklyTime();
    showPlanner('self_mng_time', stored());
    markTrainingDays();
  };
  return { ...choice, listeners: { painted: showStored } };
}

/** Shows what a choice leaves to the user: the whole week, or the time of each day in place of the week's. */
function showPlanner(type: 'quorva_managed_schedule' | 'self_mng_time', text: string): void {
  const is_managed = text === (type === 'self_mng_time' ? '0' : '1');
  if (type === 'quorva_managed_schedule') return setShown('schedule2_container', !is_managed);
  setShown('schedule_slider_options', is_managed);
  setShown('days_time_available', !is_managed);
  if (!is_managed) markTrainingDays();
}

/*
 * Builds the schedule page from stored preferences, in different shapes for the first
 * questionnaire, later questions and the settings. Two choices steer it: who plans the week, and
 * who spreads the time over the days. Everything that may be needed is built at once and then
 * shown or hidden, so a choice switches parts of the page without building it anew.
 */
import { QVApp } from '../../app';
import type { PaneHost } from '../../common/screen/pane_host';
import { questionHeading } from '../../common/screen/questions';
import { type Choice, radioChoice } from '../../common/screen/radio_choice';
import { roundChoices } from '../../common/screen/round_choices';
import { richText } from '../../platform/markup';
import { type Description, setShown } from '../../platform/screen';
import { dayButtons, dayMinutes, markTrainingDays, showDayMinutes } from './schedule_days';
import { giveDaysTheWeeksTime, giveWeekTheDaysTime } from './time_shares';
import { showWeeklyTime, timeSlider } from './time_slider';
import { weekdayLists, weekOfMuscles } from './weekday_lists';

/** Whether the app plans the week ("1") or the user ("0"), who then finds the details beneath in the settings. */
export function schedulePane(source: PaneHost): Description {
  const in_settings = source === 'settings';
  // Without an answer the app counts as the planner. Only a stored "0" opens the details.
  const is_managed = QVApp.preferences.preferenceText('quorva_managed_schedule') !== '0';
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

const planners = [
  { value: '1', icon: 'qv-icon-calendar-gear', label: 'wizard_option_schedule_high_level_quorva_manage' },
  { value: '0', icon: 'qv-icon-equalizer', label: 'wizard_option_schedule_high_level_self_manage' },
] as const satisfies readonly Choice[];

function plannerChoice(in_settings: boolean, is_managed: boolean): Description {
  const type = 'quorva_managed_schedule';
  const answer = (text: '0' | '1') => QVApp.preferences.giveAnswer({ type, text });
  // Outside the settings the choice stands alone, with no details beneath it to show or hide.
  if (!in_settings) {
    return { ...roundChoices(type, QVApp.preferences.answerText(type), planners, answer), id: type };
  }
  return radioChoice(type, is_managed ? '1' : '0', planners, value => {
    // Showing the container makes its contents paint, and that is when they take up the stored
    // days and times.
    setShown('schedule2_container', value === '0');
    answer(value);
  });
}

/** When the user trains, and how long. The first questionnaire asks for the whole week's time alone. */
export function scheduleQuestions(source: PaneHost): Description {
  const is_first_run = source === 'register';
  const in_settings = source === 'settings';
  const days = [
    questionHeading(richText('wizard_header_schedule_what_days_exercise'), 'days_workout_question'),
    dayButtons(),
  ];
  // The first run has no choice of who spreads the time, so the slider itself must call for the
  // weekly time once painted. In the other cases the choice does this for the whole container.
  return {
    id: 'schedule2_container',
    items: is_first_run
      ? [{ ...timeSlider(), listeners: { painted: showWeeklyTime } }, ...days]
      : [
          in_settings &&
            questionHeading(richText('wizard_header_schedule_manage_time'), 'schedule_time_question'),
          whoSpreadsTime(),
          ...days,
          { ...dayMinutes(), hidden: !managesTime() },
          in_settings && weekOfMuscles(),
          { ...timeSlider(), hidden: managesTime() },
          ...(in_settings ? weekdayLists() : []),
        ],
  };
}

/** Whether the user says how long each day's workout may take, and not only the week's. */
const managesTime = (): boolean => QVApp.preferences.preferenceText('self_mng_time') === '1';

function whoSpreadsTime(): Description {
  const options = [
    { value: '0', icon: 'ion-stopwatch', label: 'wizard_option_schedule_days_time_quorva_manage' },
    { value: '1', icon: 'ion-wrench', label: 'wizard_option_schedule_days_time_self_manage' },
  ] as const satisfies readonly Choice[];
  // The times are converted first, because the slider and the fields are then filled from what is
  // stored. With 150 minutes and three training days, choosing "1" gives each day 50 before the
  // fields appear. The choice itself is sent last.
  const choice = radioChoice('self_mng_time', managesTime() ? '1' : '0', options, value => {
    if (value === '1') giveDaysTheWeeksTime();
    else giveWeekTheDaysTime();
    showWeeklyTime();
    showDayMinutes();
    showTimes(value === '1');
    QVApp.preferences.giveAnswer({ type: 'self_mng_time', text: value });
  });
  // Preferences may have changed since the page was built, so each painting reads them again for
  // the slider, the fields and the day buttons.
  const showStored = () => {
    showWeeklyTime();
    showTimes(managesTime());
    markTrainingDays();
  };
  return { ...choice, listeners: { painted: showStored } };
}

/** Shows the time of each day, or that of the week. */
function showTimes(of_days: boolean): void {
  // Exactly one of the two is shown, so the user never sees a weekly time beside the daily ones.
  setShown('schedule_slider_options', !of_days);
  setShown('days_time_available', of_days);
}

import { QVApp } from '../../../app';
import { button_xtype } from '../../../common/constants';
import { todays_date, todays_date_real } from '../../../common/days';
import { emptyMessage } from '../../../common/empty_message';
import { dateDiffToDays } from '../../../common/small_functions';
import { parseYmd } from '../../../platform/dates';
import { type Markup, trusted } from '../../../platform/markup';
import { text } from '../../../res';
import { showCreateWorkoutInterface } from './create_workout_page';
import { showInsteadOfWorkout } from './workout_parts';

/** The plan reaches so many days ahead. */
const planned_days = 7;

/** What the page says and offers on a day that lies `days` ahead of today, negative for the past. */
function noWorkoutOffer(days: number): {
  message: 'today' | 'other_day' | 'not_planned';
  add: boolean;
} {
  if (days === 0) return { message: 'today', add: true };
  return days > planned_days ? { message: 'not_planned', add: false } : { message: 'other_day', add: true };
}

const underCalendar = (words: string): Markup => emptyMessage('ion-android-calendar', trusted(words));

function messages(): Record<ReturnType<typeof noWorkoutOffer>['message'], Markup> {
  const none = text('workout_no_workout');
  return {
    today: underCalendar(none),
    other_day: underCalendar(none.replace('today', '')),
    not_planned: underCalendar(text('workout_future_planning_explanation')),
  };
}

/** Shows that the viewed day has no workout, and what can be done about it. */
export function showNoWorkout(): void {
  const difference = parseYmd(todays_date).getTime() - parseYmd(todays_date_real).getTime();
  const { message, add } = noWorkoutOffer(dateDiffToDays(difference));
  showInsteadOfWorkout([
    {
      cls: 'no_workout',
      items: [
        { type: 'component', content: messages()[message] },
        {
          type: button_xtype,
          id: 'exercise_today_button',
          cls: 'primary_button large_button single_button',
          text: text('buttons_exercise_today'),
          hidden: message !== 'today',
          handler: showCreateWorkoutInterface,
        },
      ],
    },
    {
      type: button_xtype,
      id: 'add_exercise_noworkout',
      cls: 'primary_secondary_buttons',
      text: text('contextmenu_add_ex'),
      icon: 'ion-plus',
      hidden: !add,
      handler: () => QVApp.exercises.selectAddExerciseListItem(),
    },
  ]);
}

import { QVApp } from '../../../app';
import { button_xtype } from '../../../common/constants';
import { todays_date, todays_date_real } from '../../../common/days';
import { dateDiffToDays } from '../../../common/small_functions';
import { parseYmd } from '../../../platform/dates';
import { type Markup, markup, trusted } from '../../../platform/markup';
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

function calendarAbove(cls: string, words: string): Markup {
  return markup`<div class="${cls}"><span class="ion-android-calendar"></span>${trusted(words)}</div>`;
}

function messages(): Record<ReturnType<typeof noWorkoutOffer>['message'], Markup> {
  const none = text('workout_no_workout');
  return {
    today: calendarAbove('no_workout_message', none),
    other_day: calendarAbove('no_workout_message', none.replace('today', '')),
    not_planned: calendarAbove('no_more_workouts_message', text('workout_future_planning_explanation')),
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
        { cls: 'sub_text', content: messages()[message] },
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

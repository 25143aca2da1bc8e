import './plan.css';
import { QVApp } from '../../app';
import { parseYmd } from '../../platform/dates';
import { type Markup, markup, trusted } from '../../platform/markup';
import { Container, type Description, find } from '../../platform/screen';
import { text } from '../../res';
import { showCreateWorkoutInterface } from './create_workout_page';

/** The plan reaches so many days ahead. */
const planned_days = 7;

/** What the page says and offers on a day that lies `days` ahead of today, negative for the past. */
export function noWorkoutOffer(days: number): {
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

function noWorkoutPage(): Description {
  const { todays_date, todays_date_real, dateDiffToDays, button_xtype } = QVApp.shell;
  const difference = parseYmd(todays_date).getTime() - parseYmd(todays_date_real).getTime();
  const { message, add } = noWorkoutOffer(dateDiffToDays(difference));
  return {
    id: 'no_workout',
    cls: 'no_workout_page',
    z: 1,
    items: [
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
    ],
  };
}

/** Shows the page of a day without a workout; false when the whole screen is made anew instead. */
export function showNoWorkout(): boolean {
  if (QVApp.shell.device_type === 'Tablet' && find('exercise_tab1')) {
    QVApp.workout.reloadTrainingInterface();
    return false;
  }
  // Left over when the last exercise was removed.
  for (const id of ['completed_workout', 'ex_info_contents', 'completed_workout_panel']) find(id)?.destroy();
  showInsteadOfWorkout(noWorkoutPage());
  return true;
}

/** Puts a page where the workout would be: on a phone in place of the list, on a tablet in place of the cards. */
export function showInsteadOfWorkout(page: Description): void {
  const list_page = find('training_menu_container', Container);
  const cards = find('exercises_carousel', Container);
  if (QVApp.shell.device_type === 'Tablet') {
    cards?.add(page);
    find('pre_workout_carousel')?.hide();
  } else {
    cards?.hide();
    find('training_menu')?.hide();
    list_page?.add(page);
    for (const id of [
      'get_started_button',
      'workout_greeting_text',
      'pre_workout_dashboard_workout_length',
    ]) {
      find(id)?.destroy();
    }
    find('training_carousel', Container)?.setActive(0);
    find('training_menu_header')?.removeClass('block_blue_background');
  }
  list_page?.addClass('no_workout');
}

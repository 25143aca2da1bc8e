import { QVApp } from '../../../app';
import { current_day, viewed_day } from '../../../common/days';
import { canChooseExercises } from '../../../common/device';
import { emptyMessage } from '../../../common/screen/empty_message';
import { addDays } from '../../../platform/dates';
import { trusted } from '../../../platform/markup';
import { text } from '../../../res';
import { showInsteadOfWorkout } from './workout_parts';

/** The plan reaches so many days ahead. */
const planned_days = 7;

/** Shows that the viewed day has no workout, and what can be done about it. */
export function showNoWorkout(): void {
  const is_today = viewed_day === current_day;
  const is_planned = viewed_day <= addDays(current_day, planned_days);
  const none = is_today ? text('workout_no_workout') : noWorkoutThen();
  const message = trusted(is_planned ? none : text('workout_future_planning_explanation'));
  showInsteadOfWorkout([
    {
      cls: 'no_workout',
      // On a tablet the main button may be wider than the page.
      width: '100%',
      items: [
        { content: emptyMessage('ion-android-calendar', message) },
        {
          type: 'button.ripple',
          id: 'exercise_today_button',
          cls: 'primary_button single_button',
          text: text('buttons_exercise_today'),
          hidden: !is_today,
          handler: askForTime,
        },
      ],
    },
    {
      type: 'button.ripple',
      id: 'add_exercise_noworkout',
      cls: 'text_button',
      text: text('contextmenu_add_ex'),
      icon: 'ion-plus',
      hidden: !is_planned || !canChooseExercises(),
      handler: () => QVApp.exercises.openLibrary(),
    },
  ]);
}

/** The same words about another day, without their "today". */
function noWorkoutThen(): string {
  const today = new RegExp(text('basic_words_today'), 'i');
  const words = text('workout_no_workout').replace(today, '').trim();
  return words.charAt(0).toUpperCase() + words.slice(1);
}

/** Asks for how long the user can train today after all. */
function askForTime(): void {
  QVApp.ui.openLate(
    () => import('./create_workout_page'),
    page => page.showWorkoutForm(showNoWorkout),
  );
}

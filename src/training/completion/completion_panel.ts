import { device_type } from '../../common/device';
import { back_rank } from '../../common/screen/back_rank';
import { standard_ripple_delay } from '../../common/screen/constants';
import { dayExercises } from '../session/day';
import { change, session } from '../session/session';
import { note } from '../session/steps';
import './completion.css';
import { QVApp } from '../../app';
import { markup, richText } from '../../platform/markup';
import {
  type Component,
  Container,
  type Description,
  double_tap,
  find,
  later,
  say,
  setShown,
} from '../../platform/screen';
import { after } from '../../platform/tasks';
import { text } from '../../res';
import { beginMore, considerMore } from '../session/kept';
import { refreshFigures, workoutFigures } from './workout_figures';

/** What gives way to the form for an extra workout. */
const achievement = [
  'completed_workout_figures',
  'workout_completed_exclamation',
  'share_preview_panel_buttons',
];

/** Puts the completed workout over the exercise list: what was achieved, and what can be done with it. */
export function showCompletion(): void {
  QVApp.workout.addAboveList([completedHeader(), panel()]);
  fillPanel(false);
  refreshFigures();
}

function completedHeader(): Description {
  return {
    id: 'completed_workout',
    docked: 'top',
    items: [
      { content: markup`<img class="triumph" src="resources/images/app_guide/triumph.webp" alt="">` },
      { id: 'workout_completed_exclamation', content: richText('workout_completed_1') },
      { id: 'workout_completed_exclamation_secondary' },
      workoutFigures('completed_workout_figures'),
    ],
  };
}

function panel(): Description {
  const press = () => after(standard_ripple_delay, pressActionButton);
  return {
    id: 'completed_workout_panel',
    docked: 'top',
    items: [
      { id: 'exercise_more_contents', items: [] },
      {
        layout: 'horizontal',
        align: 'center',
        items: [
          {
            cls: 'completion_action',
            layout: 'horizontal',
            align: 'center',
            pack: 'center',
            flex: 1,
            items: [
              { type: 'button.ripple', id: 'floating_action_button_completedworkout', handler: press },
              { id: 'floating_action_button_label_completedworkout', listeners: { tap: press } },
            ],
          },
          later(() => import('./completion_share').then(share => share.shareButtons()), {
            id: 'share_preview_panel_buttons',
            layout: 'horizontal',
          }),
        ],
      },
    ],
  };
}

/** Shows the completed workout again in place of the form for an extra one. */
export function closeExtraWorkoutForm(): void {
  fillPanel(false);
}

/** Shows what was achieved, or in its place the form for an extra workout. */
function fillPanel(is_form: boolean): void {
  for (const id of achievement) setShown(id, !is_form);
  const words = richText(is_form ? 'workout_exercise_more_description' : 'workout_completed_2');
  find('workout_completed_exclamation_secondary')?.setContent(words);
  const label = is_form ? 'workout_exercise_more_start' : 'workout_exercise_more';
  const icon = is_form ? 'ion-checkmark' : 'ion-plus';
  // The icon beside it has the same name.
  const shown = markup`<span aria-hidden="true">${richText(label)}</span>`;
  find('floating_action_button_label_completedworkout')?.setContent(shown);
  actionButton()?.setContent(markup`<span class="${icon}" role="img" aria-label="${text(label)}"></span>`);
  actionButton()?.setDisabled(is_form);
  find('exercise_more_contents', Container)?.replaceItems(is_form ? [questions()] : []);
  find('completed_workout')?.toggleClass('exercise_more_form', is_form);
  find('completed_workout_panel')?.toggleClass('exercise_more_panel', is_form);
  change(note({ is_more_asked: is_form }));
}

function actionButton(): Component | undefined {
  return find('floating_action_button_completedworkout');
}

function pressActionButton(): void {
  if (actionButton()?.isDisabled) return;
  if (session.is_more_asked) startExtraWorkout();
  else if (find('completed_workout_panel')) openExtraWorkoutForm();
}

/** Shows the questions for an extra workout in place of the completed one. */
function openExtraWorkoutForm(): void {
  considerMore();
  fillPanel(true);
  say(text('workout_exercise_more_description'));
}

function questions(): Description {
  return later(() => import('./extra_workout').then(extra => extra.extraWorkoutQuestions()), {
    id: 'exercise_more_questions',
    // Beside the cards the low keypad leaves the button in sight.
    cls: device_type === 'Tablet' ? 'docks_keypad lowers_keypad' : 'docks_keypad',
    back: {
      rank: back_rank.extra_workout,
      // The pages behind the list have a way back of their own.
      go: () => QVApp.workout.isListInSight() && closeExtraWorkoutForm(),
    },
    // Nothing starts before the questions are there, nor by the second tap of a user who asked for them.
    listeners: { initialize: () => actionButton()?.disableFor(double_tap.time) },
  });
}

function startExtraWorkout(): void {
  if (!QVApp.ui.requireConnection()) return;
  beginMore(dayExercises().at(-1)?.ex_ord);
  closeExtraWorkoutForm();
  void QVApp.workout.askForExtraWorkout('exercise_more');
}

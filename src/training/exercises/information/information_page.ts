/*
 * Describes the page about one exercise and fills it with that exercise's data. `informationPage`
 * gives the places and the buttons; `fillInformation` runs as a task of its own once the page is
 * initialized, finds those places by id and puts the content in. The exercise is the one whose
 * number the page carries in `own.ex_ord`. One flag decides whether the sets stand here too, and
 * with that the order of the parts.
 */
import { exerciseOf } from '../../session/day';
import type { ExerciseInfo } from '../../session/exercises';
import { is_set_timer_running } from '../../session/session';
import './information_page.css';
import { QVApp } from '../../../app';
import { canChooseExercises, device_type } from '../../../common/device';
import { flags } from '../../../common/device/flags';
import { exerciseInstructions } from '../../../common/exercises/exercise_instructions';
import { remove_icon } from '../../../common/screen/constants';
import { markup, richText } from '../../../platform/markup';
import { type Description, find, the } from '../../../platform/screen';
import { after } from '../../../platform/tasks';
import { askForReplacement } from '../library/replace_exercise';
import { showImpact } from './exercise_impact';
import { impactSection } from './impact_section';
import { showVideo, videoArea } from './information_video';
import { downloadOneRmRange } from './one_rm_range';
import { rangeSection } from './one_rm_strip';
import { performanceLines } from './performance';
import { askWhetherToRemove } from './remove_dialog';

/** All there is to know about the exercise in front, and what can be done with it. */
export function informationPage(): Description {
  const instructional: Description[] = [
    videoArea(),
    { id: 'exercise_performance', cls: 'information_section' },
    ...rangeSection(),
    ...impactSection(),
    { id: 'exercise_instructions', cls: 'information_section exercise-instructions' },
  ];
  return {
    cls: 'ex_info_contents',
    items: flags.exercise_card_protocol_focused
      ? [
          { id: 'exercise_name_header' },
          QVApp.workout.setsHolder(),
          options(),
          { id: 'ex_info_instructional_content', items: instructional },
        ]
      : [options(), ...instructional],
    // The maps are coloured in the document.
    listeners: { initialize: () => after(0, fillInformation) },
  };
}

/** Brings the page up to date with the exercise that it is about. */
export function fillInformation(): void {
  const exercise = exerciseOf(QVApp.workout.informationPage()?.own.ex_ord)?.data();
  const contents = find('ex_info_contents');
  // The page or its exercise may have gone before this task runs. `exercise_performance` and
  // `exercise_instructions` come from one description, so finding the first lets `the` fetch the
  // second without a check.
  if (!exercise || !find('exercise_performance') || !contents) return;
  // Replacing the whole list drops the phase class of the exercise shown before.
  contents.classes = ['ex_info_contents', exercise.ex_phase_class];
  find('exercise_name_header')?.setContent(exercise.ex_name);
  showVideo(exercise.ex_id);
  QVApp.health.followExerciseInFront();
  showPerformance(exercise);
  the('exercise_instructions').setContent(exerciseInstructions(exercise, exercise.ex_name).whole);
  showImpact(exercise);
  if (flags.exercise_card_protocol_focused) QVApp.workout.fillInformationSets(exercise.ex_ord);
  // Nothing here waits for the reply. The request goes by `session.in_front`, not by the number
  // that the page carries.
  void downloadOneRmRange();
}

function showPerformance(exercise: ExerciseInfo): void {
  // The unit becomes part of an icon's file name: "kg" leads to `weight_kg.png`.
  const lines = performanceLines(exercise, QVApp.preferences.weightUnit('image'));
  the('exercise_performance').setContent(
    markup`<h2>${richText('ex_info_header_performance')}</h2><div class="information_card">${lines.map(
      ({ icon, text }) =>
        markup`<p class="in_row performance_line"><img src="resources/images/system_icons/${icon}.png" alt=""><span>${text}</span></p>`,
    )}</div>`,
  );
}

function options(): Description {
  const remove: Description = {
    type: 'button.ripple',
    id: 'remove_exercise_button',
    icon: remove_icon,
    text: richText('workout_remove_exercise'),
    handler: () => {
      // Looked up at the tap and not when the button is made, as a timer may start or end in
      // between.
      if (is_set_timer_running) QVApp.ui.tellTimerIsRunning();
      else askWhetherToRemove();
    },
  };
  const replace: Description = {
    type: 'button.ripple',
    id: 'switch_exercise_button',
    icon: 'ion-arrow-swap',
    text: richText('workout_switch_exercise'),
    handler: askForReplacement,
  };
  // With the flag on, a phone gets no remove button here and a tablet does; with it off, both do.
  // A button that does not apply leaves `false` in the list.
  return {
    id: 'exercise_options',
    layout: 'horizontal',
    // Where the sets are on this page, its bar has the button that removes; a tablet has no such bar.
    items: [
      (!flags.exercise_card_protocol_focused || device_type === 'Tablet') && remove,
      canChooseExercises() && replace,
    ],
  };
}

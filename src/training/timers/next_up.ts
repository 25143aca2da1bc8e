import { QVApp } from '../../app';
import { exercisePicture } from '../../common/media';
import { type Markup, markup, richText } from '../../platform/markup';
import { find } from '../../platform/screen';
import type { TextKey } from '../../res';
import type { Exercise_Info } from '../plan';
import type { Cue } from './timer_rules';

/** Writes what follows a set into the timer sheet, unless told otherwise, and gives the cue that fits it. */
export function setNextExerciseTimer(ex_ord: number, instance: number, bypass_interface?: boolean): Cue {
  const { exerciseAfter, exerciseOf } = QVApp.workout;
  const exercise = exerciseOf(ex_ord);
  const is_last_set = instance >= (exercise?.get('tot_inst') ?? 0);
  const next = (is_last_set ? exerciseAfter(ex_ord) : exercise)?.data();
  const write = (line: () => Markup) => {
    if (!bypass_interface) find('exercise_timer_next_up')?.setContent(line());
  };
  if (QVApp.timers.checkWorkoutCompletedCore()) {
    write(() => plainLine('ion-checkmark', 'workout_completed_2'));
    return 'workout_completed_countdown';
  }
  if (!next) {
    write(() => plainLine('ion-undo', 'complete_previous_exercises'));
    return 'complete_skipped_exercises';
  }
  write(() => nextSetLine(next, is_last_set ? 1 : instance + 1));
  return is_last_set ? 'rest_end_of_exercise' : 'rest_end_of_set';
}

function plainLine(icon: string, key: TextKey): Markup {
  return markup`<span class="next_up_text">${richText(key)}</span><span class="next_up_icon ${icon}" aria-hidden="true"></span>`;
}

function nextSetLine(exercise: Exercise_Info, instance: number): Markup {
  const { ex_ord, ex_name, img_url, protocol, tot_inst, protocol_type } = exercise;
  const set = protocol[instance];
  const values =
    set &&
    QVApp.workout.create_protocol_form(set, ex_ord, instance, tot_inst, protocol_type, 'activeItemChange', 0)
      .performance_button;
  const picture = exercisePicture(img_url);
  return markup`<span class="next_up_text"><span class="next_up_label">${richText('timer_next_up')}</span><br><span class="next_up_name">${ex_name}</span> | <span class="next_up_values">${values}</span></span><img class="next_up_picture" src="${picture}" alt="">`;
}

import { QVApp } from '../../app';
import { exercisePicture } from '../../common/server/media';
import { type Markup, markup, richText } from '../../platform/markup';
import { find, say } from '../../platform/screen';
import { type TextKey, text } from '../../res';
import { exerciseOf, hasOpenSet, nextExercise, placeOf } from '../session/day';
import type { ExerciseInfo } from '../session/exercises';
import { nextSet } from '../session/sets';
import type { Cue } from './timer_rules';

/** What a voice says of what follows a set. */
export function cueAfter(ex_ord: number): Cue {
  const next = exerciseOfNextSet(ex_ord);
  if (!next) return 'workout_completed_countdown';
  if (next.ex_ord === ex_ord) return 'rest_end_of_set';
  return placeOf(next.ex_ord) < placeOf(ex_ord) ? 'complete_skipped_exercises' : 'rest_end_of_exercise';
}

/** Writes what follows a set into the timer sheet, which may be away with the training screen. */
export function showNextUp(ex_ord: number): void {
  const next = exerciseOfNextSet(ex_ord);
  const line = next ? setLine(next, nextSet(next.protocol), 'timer_next_up') : completedLine();
  find('exercise_timer_next_up')?.setContent(line);
  find('exercise_timer_under_way')?.setContent('');
}

/** Writes it anew after the coach has changed the workout, and lights up each value that has changed. */
export function showChangedNextUp(ex_ord: number): void {
  const values = () => [
    ...(find('exercise_timer_next_up')?.element.querySelectorAll('.next_up_values .perfVal') ?? []),
  ];
  const before = values().map(({ textContent }) => textContent);
  showNextUp(ex_ord);
  let has_changed = false;
  for (const [place, value] of values().entries()) {
    const is_new = value.textContent !== before[place];
    value.classList.toggle('changed_value', is_new);
    has_changed ||= is_new;
  }
  const words = find('exercise_timer_next_up')?.query('.next_up_values')?.textContent.replace(' | ', '');
  if (has_changed) say(`${text('spoken_now')} ${words}`);
}

/** While a set is being timed nothing is next yet: the sheet tells what is being done. */
export function showUnderWay(exercise: ExerciseInfo, instance: number): void {
  find('exercise_timer_next_up')?.setContent('');
  find('exercise_timer_under_way')?.setContent(setLine(exercise, instance));
}

/** The exercise itself as long as it has an open set, else the next one. */
function exerciseOfNextSet(ex_ord: number): ExerciseInfo | undefined {
  const exercise = exerciseOf(ex_ord)?.data();
  return exercise && hasOpenSet(exercise) ? exercise : nextExercise(ex_ord);
}

function completedLine(): Markup {
  return markup`<span class="next_up_text">${richText('workout_completed_2')}</span><span class="next_up_icon ion-checkmark" aria-hidden="true"></span>`;
}

function setLine(exercise: ExerciseInfo, instance: number, label?: TextKey): Markup {
  const { ex_name, protocol } = exercise;
  const values = protocol[instance] && QVApp.workout.textsOfSet(exercise, instance).performance_button;
  const picture = exercisePicture(exercise.ex_id);
  return markup`<span class="next_up_text">${label && markup`<span class="sub_text">${richText(label)}</span><br>`}<span class="next_up_set"><span class="next_up_name">${ex_name}</span><span class="next_up_values"><span class="next_up_divider" aria-hidden="true"> | </span>${values}</span></span></span><img class="next_up_picture" src="${picture}" alt="">`;
}

import { QVApp } from '../../app';
import { current_lang } from '../../common/device';
import * as stored from '../../common/stored';
import { LateCode } from '../../platform/late_code';
import { after } from '../../platform/tasks';
import {
  exerciseLeft,
  exercisesStore,
  hasOpenSet,
  nextExercise,
  placeOf,
  sameExercise,
} from '../session/day';
import type { ExerciseInfo } from '../session/exercises';
import { keepPlace } from '../session/kept';
import { change, session } from '../session/session';
import { bringInFront, note } from '../session/steps';
import { type DayReply, type ExerciseData, readDay } from './day_reply';
import { type DayRequest, dayRequest, isStillViewed } from './day_request';
import { holdsDay, storeDay } from './day_stores';
import { downloadFormats } from './format_download';
import { hasFormats } from './protocol_formats';
import { type Meaning, meanings } from './reasons';

const { offerEasyWorkout } = new LateCode(() => import('./easy_workout')).whenThere;

/**
 * Takes in a day's workout that came with the reply to an answer. `asked` says for which day and when that was asked
 * for; a day that is no longer viewed changes nothing.
 */
export function takeInDayReply(reply: string, asked: DayRequest = dayRequest()): void {
  const day = readDay(reply);
  if (day && isStillViewed(asked)) takeInDay(day, meanings.set_rating, asked);
}

/** Stores the viewed day's workout and puts it on the training screen, unless the user has done too much for one. */
export function takeInDay(
  { library_version, location, exercises }: DayReply,
  meaning: Meaning,
  asked: DayRequest,
): void {
  if (meaning.is_walked) change(note({ toggle_location_running: true }));
  // Another plan is under way here: the server takes it over as soon as it hears of it, and says so.
  if (holdsDay(asked.day) && QVApp.changes.isOfOtherPlan(exercises, asked.day, asked.since)) return;
  const known_version = knownLibraryVersion(library_version);
  keepNewest(exercises, meaning, asked);
  // Another place may have been chosen since, for which the day isn't planned yet.
  const { changes, net } = QVApp;
  const is_outdated = changes.isPlanAwaited(asked.day) || net.newerThan(asked.since)('location_setting');
  if (location && !is_outdated) QVApp.workout.takeInLocation(asked.day, location);
  if (meaning.is_of_one) return QVApp.workout.fillCards();
  if (exercises.length === 0 && meaning.may_be_too_much) return void offerEasyWorkout(asked);
  if (meaning.leads_on) after(1250, () => QVApp.workout.scrollToFirstUndone());
  if (QVApp.workout.isTrainingOpen()) showDay(meaning, library_version, known_version);
}

let newest_turn = 0;

/** Stores a day, unless it was overtaken by one that was asked for later: the plan may have changed in between. */
function keepNewest(
  exercises: ExerciseData[],
  { is_of_one, is_of_same_numbers }: Meaning,
  asked: DayRequest,
): void {
  const is_held = holdsDay(asked.day);
  if (is_held && asked.turn < newest_turn) return;
  newest_turn = asked.turn;
  const written = QVApp.changes.withLocalChanges(exercises, asked.day, asked.since);
  const left = exerciseLeft();
  storeDay(is_of_one && is_held ? withSetsOnCard(written) : written, asked.day);
  if (is_held && left && !is_of_same_numbers) goOnWith(left);
  QVApp.workout.followDay();
}

/**
 * The workout goes on with that exercise, whatever number and place a new plan gives it, or with the next one if another
 * device has finished it.
 */
export function goOnWith(left: ExerciseInfo): void {
  const exercise = sameExercise(left)?.data();
  if (!exercise) return;
  const is_finished_now = hasOpenSet(left) && !hasOpenSet(exercise);
  const { ex_ord } = (is_finished_now && nextExercise(exercise.ex_ord)) || exercise;
  if (session.in_front !== undefined) change(bringInFront(ex_ord));
  keepPlace(placeOf(ex_ord));
}

/** The library version of the stored formats. Those from before the sign-up serve on. */
function knownLibraryVersion(new_version: string): string | undefined {
  const version = stored.library_version.get();
  if (version !== 'no_auth') return version;
  stored.library_version.set(new_version);
  return new_version;
}

/** Keeps the sets that the user is entering on the card in front. */
function withSetsOnCard(exercises: ExerciseData[]): ExerciseData[] {
  const entered = exercisesStore()?.find('ex_ord', session.in_front)?.data();
  return exercises.map(exercise =>
    Number(exercise.ex_ord) === entered?.ex_ord && Number(exercise.ex_id) === entered.ex_id
      ? { ...exercise, protocol: entered.protocol, tot_inst: entered.tot_inst }
      : exercise,
  );
}

function showDay({ is_quiet }: Meaning, library_version: string, known_version: string | undefined): void {
  // The phone may speak another language since the last start.
  const are_worded = stored.protocol_formats_language.get() === current_lang;
  if (library_version !== known_version || !are_worded || !hasFormats()) {
    // Fills the screen when the formats are in.
    void downloadFormats(library_version);
  } else QVApp.workout.fillTraining(is_quiet ? 'refill' : 'startup');
}

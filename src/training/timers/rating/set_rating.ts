import { QVApp } from '../../../app';
import { todays_date } from '../../../common/days';
import { app_horizontal_version, languageFields } from '../../../common/device';
import { unitsField } from '../../../common/first_requests';
import type { Moment } from '../../../platform/moment';
import { dayExercises, exerciseOf } from '../../session/day';
import type { Sets } from '../../session/exercises';
import { afterEditing, type SetUnderWay, session } from '../../session/session';
import { showChangedNextUp } from '../next_up';
import { mergeSets, readRatingReply } from './rating_reply';

const retry_counter = 'upload_exercise_feedback';

/** From "1" for very easy to "5" for all that was possible. */
export type Difficulty = string;

/**
 * Tells the coach how hard a set was, and takes in the workout that follows from it. Gives the id of the message that
 * says what has changed; undefined when the coach can't be reached.
 */
export async function sendRating(
  { ex_ord, instance }: SetUnderWay,
  difficulty: Difficulty,
): Promise<string | undefined> {
  const exercise = exerciseOf(ex_ord)?.data();
  if (!exercise) return undefined;
  const asked = QVApp.plan.dayRequest();
  const before = new Map(dayExercises().map(each => [each.ex_ord, each.protocol]));
  const set = exercise.protocol[instance] ?? {};
  const form = {
    ...QVApp.net.commonFields(),
    ...unitsField(),
    workout_date: asked.day,
    date_holder: asked.day,
    app_horizontal_version,
    setDifficultyRating: difficulty,
    type: 'adaptive_progression',
    modality: exercise.prescribed_mod,
    instanceNumber: instance,
    weightInLastSet: set.weight || set.tension || '',
    repsInLastSet: set.reps || '',
    timeInLastSet: set.duration || set.time || '',
    ex_order: ex_ord,
    ex_id: exercise.ex_id,
    ...languageFields(),
  };
  const send = () => {
    const reply = QVApp.net.post('stringtest_adaptive_progression_feedback_intraset', form);
    QVApp.net.reportUsage('adaptive_progression', `feedback_${difficulty}`);
    return reply;
  };
  let reply = await send();
  if (!reply.ok && QVApp.net.countFailure(retry_counter)) reply = await send();
  QVApp.net.clearFailures(retry_counter);
  const read = reply.ok ? readRatingReply(reply.text) : undefined;
  if (!read) return undefined;
  afterEditing(() => {
    if (asked.day !== todays_date) return;
    QVApp.exercises.forgetOneRmRange();
    keepOwnSets(read.workout, asked.since, before);
    QVApp.plan.takeInDayReply(read.workout, asked);
    const { set } = session;
    if (set?.countdown?.timer.type === 'rest') showChangedNextUp(set.ex_ord, set.instance);
  });
  return read.message_id;
}

/**
 * The coach may not have known the latest sets. Where the user has gone on meanwhile, both changes become one, which
 * the server gets in its turn.
 */
function keepOwnSets(workout: string, since: Moment, before: ReadonlyMap<number, Sets>): void {
  const { decodeReply, sendSets, writesSince } = QVApp.net;
  const coached = decodeReply(workout);
  if (!Array.isArray(coached)) return;
  const changed = writesSince(since)
    .filter(({ kind }) => kind === 'protocol_edited')
    .map(({ values }) => values as { ex_ord: number; date_holder: string });
  for (const { ex_ord, ex_id, protocol, protocol_type, modified_by_user } of dayExercises()) {
    const theirs = coached.find(each => Number(each?.ex_ord) === ex_ord && Number(each.ex_id) === ex_id);
    const is_changed = changed.some(sets => sets.ex_ord === ex_ord && sets.date_holder === todays_date);
    if (!is_changed || !theirs?.protocol) continue;
    sendSets({
      ex_ord,
      ex_id,
      date_holder: todays_date,
      protocol_type,
      protocol: mergeSets(before.get(ex_ord) ?? {}, protocol, theirs.protocol),
      modified_by_user,
    });
  }
}

import { QVApp } from '../../../app';
import { viewed_day } from '../../../common/days';
import { unitsField } from '../../../common/server/first_requests';
import type { Moment } from '../../../platform/moment';
import type { RatedSet } from '../../changes';
import { dayExercises, exerciseOf } from '../../session/day';
import type { Sets } from '../../session/exercises';
import { afterEditing, change, type SetUnderWay, session } from '../../session/session';
import { noteRated } from '../../session/steps';
import { showChangedNextUp } from '../next_up';
import { mergeSets, readRatingReply } from './rating_reply';

/** From "1" for very easy to "5" for all that was possible. */
export type Difficulty = RatedSet['setDifficultyRating'];

/** The day as it was when a set was rated, and the function that tells what the coach says. */
interface Question {
  asked: ReturnType<typeof QVApp.plan.dayRequest>;
  before: ReadonlyMap<number, Sets>;
  tell: (message_id: string) => void;
}
/** By the sets that they are about. What an earlier run has asked has none. */
const questions = new Map<string, Question>();

const setIn = ({ date_holder, ex_order, instanceNumber }: RatedSet) =>
  `${date_holder} ${ex_order} ${instanceNumber}`;

/** Tells the coach how hard a set was. The coach answers with the id of the message that says what has changed. */
export function rateSet(
  { ex_ord, instance }: SetUnderWay,
  setDifficultyRating: Difficulty,
  tell: Question['tell'],
): void {
  const exercise = exerciseOf(ex_ord)?.data();
  if (!exercise) return;
  const asked = QVApp.plan.dayRequest();
  const before = new Map(dayExercises().map(each => [each.ex_ord, each.protocol]));
  const set = exercise.protocol[instance] ?? {};
  const rated = {
    date_holder: asked.day,
    ex_order: ex_ord,
    ex_id: exercise.ex_id,
    instanceNumber: instance,
    setDifficultyRating,
    modality: exercise.prescribed_mod,
    weightInLastSet: String(set.weight || set.tension || ''),
    repsInLastSet: String(set.reps || ''),
    timeInLastSet: String(set.duration || set.time || ''),
    measurement_system: unitsField().measurement_system ?? '',
  };
  questions.set(setIn(rated), { asked, before, tell });
  QVApp.changes.sendRating(rated);
  change(noteRated(ex_ord, instance));
  QVApp.net.reportUsage('adaptive_progression', `feedback_${setDifficultyRating}`);
}

/** Takes in the workout that follows from a rating. */
export function takeInRating(rated: RatedSet, reply: string): void {
  const question = questions.get(setIn(rated));
  questions.delete(setIn(rated));
  const read = readRatingReply(reply);
  if (!question || !read) {
    if (rated.date_holder === viewed_day) QVApp.plan.refreshDay();
    return;
  }
  const { asked, before, tell } = question;
  afterEditing(() => {
    if (asked.day !== viewed_day) return;
    QVApp.exercises.forgetOneRmRange();
    keepOwnSets(read.workout, asked.since, before);
    QVApp.plan.takeInDayReply(read.workout, asked);
    const { set } = session;
    if (set?.countdown?.timer.type === 'rest') showChangedNextUp(set.ex_ord);
  });
  tell(read.message_id);
}

/**
 * The coach may not have known the latest sets. Where the user has gone on meanwhile, both changes become one, which
 * the server gets in its turn.
 */
function keepOwnSets(workout: string, since: Moment, before: ReadonlyMap<number, Sets>): void {
  const { decodeReply, writesSince } = QVApp.net;
  const coached = decodeReply(workout);
  if (!Array.isArray(coached)) return;
  const changed = writesSince(since)
    .filter(({ kind }) => kind.name === 'protocol_edited')
    .map(({ values }) => values as { ex_ord: number; date_holder: string });
  for (const { ex_ord, ex_id, protocol, protocol_type, modified_by_user } of dayExercises()) {
    const theirs = coached.find(each => Number(each?.ex_ord) === ex_ord && Number(each.ex_id) === ex_id);
    const is_changed = changed.some(sets => sets.ex_ord === ex_ord && sets.date_holder === viewed_day);
    if (!is_changed || !theirs?.protocol) continue;
    QVApp.changes.sendSets({
      ex_ord,
      ex_id,
      date_holder: viewed_day,
      protocol_type,
      protocol: mergeSets(before.get(ex_ord) ?? {}, protocol, theirs.protocol),
      modified_by_user,
    });
  }
}

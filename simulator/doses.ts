import type { Modality, SetEntry } from '../protocol';
import { bodyOf } from './body';
import { type Earlier, earlier } from './earlier';
import type { ExerciseFacts } from './exercises';
import { emptyBar, firstWeight, noviceWeight, weightStep } from './first_weights';
import { experienceOn, isRecorded, lastTimes } from './history';
import { heavy_only, short_holds } from './limits';
import { places } from './programmes';
import { isMetric, levelOf, type Planner } from './world';

/** The stronger somebody is, beside a beginner of the same body, the more days they stay at a weight before it grows. */
const days_before_weight = [
  [1.25, 0],
  [1.5, 6],
  [1.8, 10],
  [2.2, 14],
  [Infinity, 24],
] as const;
const daysAt = (strength: number) => days_before_weight.find(([most]) => strength <= most)![1];
/** Who is strong does so many days the same with a band before a repetition more. */
const days_before_band = 10;
/** What somebody has done before comes back by such steps, each after so many days. */
const returning = { step: 1.05, band_step: 1.1, days: 6 };
const days_before_repetition = 4;
/** So many days longer it takes at each level that an exercise without weight is harder. */
const days_by_level = 3;
/** Nobody lifts as much against a band as with weights, and the weakest band is this strong. */
const band = { share: 0.5, least: 4 };
/** Who has nothing harder to go on to gets a set more after so many days with the most of what has no weight. */
const days_before_set = 21;
/** The least and the most of what has no weight; after the most something harder is due. */
export const without_weight = {
  reps: [5, 20],
  hard_reps: [3, 12],
  duration: [10, 60],
} satisfies Record<string, [number, number]>;

/** The least and the most repetitions of an exercise without weight. */
export function repetitionsOf({ level }: ExerciseFacts): [number, number] {
  return level >= 3 ? without_weight.hard_reps : without_weight.reps;
}

/** What sets of so many repetitions train. */
export function modalityOf(reps: number): Modality {
  return reps <= 6 ? 'strength' : reps <= 10 ? 'controlled_range' : 'strength_endurance';
}

/** A set as it comes next: if all of the last time was done, with more repetitions, and then with more weight. */
export function nextSet(person: Planner, date: string, facts: ExerciseFacts, reps: number): SetEntry {
  // Only weights are lifted few and many times in turn.
  const kind = facts.protocol_type === 'set_rep' ? modalityOf(reps) : undefined;
  const last = earlier(person, date, facts.ex_id, kind);
  if (facts.protocol_type === 'set_rep') return nextLift(person, date, facts, reps, last);
  if (facts.protocol_type === 'set_rep_bands') return nextWithBand(person, date, facts, reps, last);
  const days = days_before_repetition + days_by_level * (facts.level - 1);
  if (facts.protocol_type === 'isometric_hold') {
    const first = facts.level >= 3 ? 20 : 20 + 5 * levelOf(person, 'experience_level');
    const [least, most] = without_weight.duration;
    const longest = bodyOf(person).age < short_holds.from_age ? most : short_holds.most;
    return {
      recorded: '0',
      duration: `${grown(last, 'duration', Math.min(first, longest), 5, [least, longest], days)}`,
    };
  }
  return { recorded: '0', reps: `${grown(last, 'reps', reps, 1, repetitionsOf(facts), days)}` };
}

/** Whether a set is the most that there is of an exercise without weight. */
export function isMost(facts: ExerciseFacts, { reps, duration }: SetEntry): boolean {
  return Number(duration) >= without_weight.duration[1] || Number(reps) >= repetitionsOf(facts)[1];
}

/** Whether one set more is all that is left to grow by. */
export function isSetDue(person: Planner, date: string, facts: ExerciseFacts, next: SetEntry): boolean {
  if (['set_rep', 'set_rep_bands'].includes(facts.protocol_type) || !isMost(facts, next)) return false;
  const last = earlier(person, date, facts.ex_id);
  return !!last?.is_done && last.days >= days_before_set;
}

/** What to begin with, or the least of the last time, and a step more after some days. */
function grown(
  last: Earlier | undefined,
  name: 'reps' | 'duration',
  first: number,
  step: number,
  [least, most]: [number, number],
  days = days_before_repetition,
): number {
  const done = last?.sets.filter(isRecorded).map(set => Number(set[name]) || 0) ?? [];
  if (!last || done.length === 0) return first;
  const before = Math.min(...done);
  const is_ready = last.is_done && last.days >= (last.is_returning ? Math.min(returning.days, days) : days);
  const next =
    last.kept < 1 ? step * Math.floor((last.kept * before) / step) : before + (is_ready ? step : 0);
  return Math.max(least, Math.min(most, next));
}

/** More repetitions with the same band; after the most of them a stronger one, with which fewer are as hard. */
function nextWithBand(
  person: Planner,
  date: string,
  facts: ExerciseFacts,
  reps: number,
  last?: Earlier,
): SetEntry {
  const rounded = (wanted: number) => Math.max(band.least, Math.round(wanted));
  const first = band.share * beginWith(person, date, facts, reps);
  const tension = Number(last?.sets.findLast(isRecorded)?.tension) || rounded(first);
  const setOf = (times: number, strength: number) => ({
    recorded: '0',
    reps: `${times}`,
    tension: `${strength}`,
  });
  const most = without_weight.reps[1];
  const kept = last?.kept ?? 1;
  if (last?.is_returning && last.is_done && kept === 1 && last.days >= returning.days) {
    const stronger = Math.max(tension + 1, Math.round(returning.band_step * tension));
    const sooner = Math.min(stronger, Math.floor(last.best / (30 + reps)));
    if (sooner > tension) return setOf(reps, sooner);
  }
  const strength = tension / band.share / noviceWeight(person, facts, reps);
  const usual_days = Math.max(days_before_repetition, Math.min(days_before_band, daysAt(strength)));
  const days = last?.is_returning ? returning.days : usual_days;
  const next = grown(last && { ...last, kept: 1 }, 'reps', reps, 1, [1, most + 1], days);
  const as_hard = rounded((kept * tension * (30 + next)) / (30 + reps));
  const is_another_due = kept < 1 || next > most || next < 0.6 * reps;
  if (is_another_due && as_hard !== tension) return setOf(reps, as_hard);
  return setOf(grown(last, 'reps', reps, 1, without_weight.reps, days), tension);
}

/** By body and experience; who has shown less strength with something like it begins with a tenth less than that. */
export function beginWith(person: Planner, date: string, facts: ExerciseFacts, reps: number): number {
  const usual = firstWeight(person, facts, reps, experienceOn(person, date));
  const alike = Object.values(places)
    .filter(steps => steps.some(step => step.includes(facts)))
    .flatMap(steps => steps.flat().filter(row => row.protocol_type === 'set_rep'));
  const ids = alike.map(row => row.ex_id);
  const latest = lastTimes(person.days, ids, date, 1)[0]?.exercises[0]?.ex_id ?? 0;
  const last = earlier(person, date, latest);
  const set = last?.sets.findLast(isRecorded);
  if (!last || !set) return usual;
  const like = alike[ids.indexOf(latest)]!;
  const shown = (last.kept * Number(set.weight)) / noviceWeight(person, like, Number(set.reps));
  return Math.min(usual, 0.9 * shown * noviceWeight(person, facts, reps));
}

function nextLift(
  person: Planner,
  date: string,
  facts: ExerciseFacts,
  reps: number,
  last?: Earlier,
): SetEntry {
  const step = weightStep(isMetric(person));
  const done = last?.sets.filter(isRecorded) ?? [];
  // Who has done only the lighter sets tries the others again.
  const weight = Number((done.at(-1) ?? last?.sets[0])?.weight);
  // Somebody may have a lighter bar.
  const lightest = Math.min(emptyBar(person, facts) || step, weight || Infinity);
  const rounded = (wanted: number) => Math.max(lightest, Math.round(wanted / step) * step);
  const setOf = (times: number, load: number) => ({ recorded: '0', reps: `${times}`, weight: `${load}` });
  if (!last || !weight) {
    return setOf(reps, rounded(beginWith(person, date, facts, reps)));
  }
  const least = Math.min(...(done.length > 0 ? done : last.sets).map(set => Number(set.reps) || reps));
  const wanted = (last.kept * weight * (30 + least)) / (30 + reps);
  // After what was too much it is a step less, however light it was.
  const was_too_much = last.kept < 1 && !last.is_done;
  const as_hard = rounded(was_too_much ? wanted - step / 2 : wanted);
  // Where a step is a lot, or there is none below, it is fewer repetitions.
  const fewer = Math.max(without_weight.reps[0], Math.floor(Math.min(last.kept * least, 1.5 * reps)));
  const is_light = weight === lightest || (weight < 7 * step && fewer >= reps && fewer < least);
  if (was_too_much && is_light) return setOf(fewer, weight);
  if (last.kept < 1 || least < 0.75 * reps) return setOf(reps, as_hard);
  const has_returned = last.is_returning && last.is_done && last.days >= returning.days;
  const sooner = rounded(Math.min(returning.step * wanted, last.best / (30 + reps)));
  if (has_returned && sooner > weight) return setOf(reps, sooner);
  const strength = weight / noviceWeight(person, facts, least);
  // Beside a heavy weight a step is little.
  const days = daysAt(strength) * Math.min(1, (20 * step) / weight);
  const is_ready = has_returned || (last.is_done && last.days >= days);
  // The lighter the weight and the more experienced the person, the more repetitions it takes to be ready for the next.
  const more = Math.max((reps * step) / weight, levelOf(person, 'experience_level') / 2 - 1);
  const limit = heavy_only.exercises.includes(facts) ? heavy_only.reps - 1 : Infinity;
  const most = Math.min(limit, Math.round(reps + Math.min(more, reps / 2)));
  if (least > most) return setOf(reps, is_ready ? Math.max(rounded(weight + step), as_hard) : as_hard);
  if (least === most && is_ready) return setOf(reps, rounded(weight + step));
  return setOf(Math.max(reps, least + (is_ready ? 1 : 0)), weight);
}

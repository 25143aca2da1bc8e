import type { Exercise, SetEntry, Sets, WeekExercise } from '../protocol';
import { valuesOf } from '../protocol/sets';
import { dayTitle, phaseTitle, serverWord } from './catalogue';
import { cardioSet } from './coach/cardio_doses';
import type { PlannedExercise } from './coach/choice';
import { nextSet } from './coach/doses';
import { hasRecordedSet, isRecorded, lastTimes } from './coach/history';
import { withLighterSet } from './coach/lift_choice';
import { planDay } from './coach/plan';
import { addDays, weekdayIndex, weekdayOf } from './dates';
import { minutesOfCardio } from './done_sets';
import { namesIn } from './exercise_names';
import {
  type ExerciseFacts,
  exerciseType,
  findExercise,
  hasOneInEachHand,
  jointsLoaded,
  movementPlane,
  phases,
} from './exercises';
import { setText } from './formats';
import { instructions } from './instructions';
import { hasFilm } from './media';
import { type Day, isMetric, type Planner } from './world';

const plane_titles: Record<string, string> = {
  saggital: 'Sagittal',
  frontal: 'Frontal',
  transverse: 'Transverse',
};

/** A day's exercises in their order: the fixed list, or a fresh plan. */
export function exercisesOf(person: Planner, date: string): Exercise[] {
  return person.days[date]?.exercises ?? toExercises(planDay(person, date));
}

/** The day as it is written to: from now on its list stays as it stands. */
export function fixedExercises(person: Planner, date: string): Exercise[] {
  const day = dayOf(person, date);
  day.exercises ??= toExercises(planDay(person, date));
  return day.exercises;
}

/** The stored day, made when there is none. */
export function dayOf(person: Planner, date: string): Day {
  const day = person.days[date] ?? {};
  person.days[date] = day;
  return day;
}

/** An exercise with as many sets as the one whose place it takes. */
export function inPlaceOf(
  person: Planner,
  date: string,
  old: Exercise,
  facts: ExerciseFacts,
  ex_ord: number,
): Exercise {
  const { ex_phase_class, prescribed_mod, rest } = old;
  // Of two lifts one may have a weight or a band, and the other none.
  const is_other = facts.kind === 'strength' && old.protocol_type !== facts.protocol_type;
  const has_own_sets = is_other || facts.protocol_type === 'set_rep_bands';
  const reps = Number(old.protocol['1']?.reps) || 10;
  const next = nextSet(person, date, facts, is_other ? Math.max(10, reps) : reps);
  const { weight = '0' } = next;
  const without_walks = withoutWalks(person, date, old, facts);
  const protocol_type = has_own_sets || without_walks ? facts.protocol_type : old.protocol_type;
  const inItsPlace = (set: Sets[string]): Sets[string] => {
    if (has_own_sets) return { ...next };
    // Nobody runs as far as they ride in the same time.
    const { distance = '' } = set.distance ? cardioSet(person, date, facts, Number(set.time)) : {};
    return {
      ...valuesOf(set),
      ...('distance' in set && { distance }),
      ...('weight' in set && { weight }),
      recorded: '0',
    };
  };
  const sets = without_walks ? [without_walks] : Object.values(old.protocol).map(inItsPlace);
  const protocol = Object.fromEntries(withLighterSet(person, facts, sets).map((set, at) => [at + 1, set]));
  return makeExercise({
    ex_id: facts.ex_id,
    ex_ord,
    ex_phase_class,
    protocol_type,
    prescribed_mod,
    rest,
    protocol,
  });
}

/** A user who can't run all the way walks in between. What they do instead goes on for as long, unless it is a run as well. */
function withoutWalks(
  person: Planner,
  date: string,
  old: Exercise,
  facts: ExerciseFacts,
): SetEntry | undefined {
  const has_walks = old.protocol_type === 'cardio_intervals' && old.prescribed_mod === 'moderate_aerobic';
  if (!has_walks) return undefined;
  const sets = Object.values(old.protocol);
  const set = cardioSet(person, date, facts, Math.round(minutesOfCardio(sets)));
  return set.active_rest ? undefined : set;
}

/** Puts an exercise at its order key. Another that stood there moves aside, to the order key that is returned. */
export function placeExercise(
  list: Exercise[],
  exercise: Exercise,
  isEarlier?: (each: Exercise) => boolean,
): number | undefined {
  const at = list.findIndex(each => each.ex_ord === exercise.ex_ord);
  const old = list[at];
  if (old?.ex_phase_class === exercise.ex_phase_class) list[at] = exercise;
  else {
    if (old) list.splice(at, 1);
    insertExercise(list, exercise, isEarlier);
  }
  if (!old || old.ex_id === exercise.ex_id) return undefined;
  const aside = nextOrder(list);
  insertExercise(list, { ...old, ex_ord: aside });
  return aside;
}

/**
 * The exercise that a phone means by a number. Where two phones have added one each under the same, it stands at another.
 * Undefined when it isn't there: that number may be another one's by now.
 */
export function findMeant(list: Exercise[], ex_ord: number, ex_id: number): Exercise | undefined {
  const numbered_so = list.find(each => each.ex_ord === ex_ord);
  if (!ex_id || numbered_so?.ex_id === ex_id) return numbered_so;
  return list.find(each => each.ex_id === ex_id && isAdded(each));
}

/** In supersets and circuits each round of an exercise stands in the day by itself. Those that were added are the user's own. */
export function roundsOf(exercise: Exercise, list: Exercise[]): Exercise[] {
  const { ex_id, ex_phase_class: phase, prescribed_mod } = exercise;
  if (phase === 'added_exercises') return [exercise];
  const isRound = (each: Exercise) => each.ex_phase_class === phase && each.prescribed_mod === prescribed_mod;
  return list.filter(each => each.ex_id === ex_id && isRound(each));
}

/** Whether the user has added it by hand. */
export const isAdded = ({ ex_phase_class }: Exercise): boolean => ex_phase_class === 'added_exercises';

/** Adds an exercise to its phase, behind those that come before it: a new one at the end, and one that comes back where it was. */
export function insertExercise(
  list: Exercise[],
  exercise: Exercise,
  isEarlier = (each: Exercise) => each.ex_ord < exercise.ex_ord,
): void {
  const phase = phaseOf(exercise);
  const isBefore = (each: Exercise) => phaseOf(each) < phase || (phaseOf(each) === phase && isEarlier(each));
  list.splice(list.findLastIndex(isBefore) + 1, 0, exercise);
}

const phaseOf = ({ ex_phase_class }: Exercise): number => phases.indexOf(ex_phase_class);

/** One more than the highest order key. */
export function nextOrder(list: Exercise[]): number {
  return Math.max(0, ...list.map(exercise => exercise.ex_ord)) + 1;
}

/** The exercises of a day as the app gets them, in the language of the request. */
export function dayRecords(person: Planner, date: string, language: string): Exercise[] {
  return exercisesOf(person, date).map((exercise, index) => {
    const done = lastTimes(person.days, [exercise.ex_id], date, 1)
      .flatMap(time => time.exercises)
      .filter(hasRecordedSet);
    // An easy run and hard pieces may stand in one day.
    const last = done.findLast(each => each.protocol_type === exercise.protocol_type) ?? done.at(-1);
    const { each_hand } = exercise;
    const last_set = Object.values(last?.protocol ?? {}).findLast(isRecorded);
    return {
      ...exercise,
      // The day has its texts in English, some of its own.
      ...(language !== 'en' && paragraphsOf(exercise.ex_id, language)),
      ex_name: namesIn(language)[exercise.ex_id] ?? exercise.ex_name,
      ex_index: index + 1,
      ex_phase: phaseMarkup(exercise.ex_phase_class, language),
      intensity_param: serverWord(exercise.intensity_param, language),
      previous_performance:
        last && last_set
          ? setText(last.protocol_type, last_set, isMetric(person), language, each_hand)
          : 'NULL',
    };
  });
}

/** Seven days from the given one. */
export const weekFrom = (date: string): string[] =>
  Array.from({ length: 7 }, (_, days) => addDays(date, days));

/** The exercises of seven days from the given one, in order of date. */
export function weekRecords(person: Planner, from: string, language: string): WeekExercise[] {
  const records = weekFrom(from).flatMap(date =>
    dayRecords(person, date, language).map(exercise => ({
      ...exercise,
      workout_date: date,
      day_of_week: weekdayOf(date),
      day_of_week_display: dayMarkup(date, language),
      protocol_summary: summary(exercise),
    })),
  );
  const from_monday = [...records].sort(
    (a, b) => weekdayIndex(a.workout_date) - weekdayIndex(b.workout_date),
  );
  for (const [index, record] of from_monday.entries()) record.ex_index = index + 1;
  return records;
}

function paragraphsOf(ex_id: number, language: string): Pick<Exercise, 'desc_type' | 'desc_content'> {
  const facts = findExercise(ex_id);
  const paragraphs = facts ? instructions(facts, language) : [];
  if (paragraphs.length === 0) return { desc_type: [''], desc_content: [''] };
  return {
    desc_type: paragraphs.map(([type]) => type),
    desc_content: paragraphs.map(([, content]) => content),
  };
}

/** An exercise of the day from its number, also one that the table doesn't know. */
export function makeExercise(
  planned: Partial<Exercise> & Pick<Exercise, 'ex_id' | 'ex_ord' | 'protocol'>,
): Exercise {
  const facts = findExercise(planned.ex_id);
  const phase = planned.ex_phase_class ?? 'main_workout';
  const protocol_type = planned.protocol_type || facts?.protocol_type || 'set_rep';
  const plane = facts ? movementPlane(facts) : '';
  return {
    ex_index: 0,
    ex_ord: planned.ex_ord,
    ex_id: planned.ex_id,
    ex_name: facts?.ex_name || planned.ex_name || `Exercise ${planned.ex_id}`,
    ex_phase: phaseMarkup(phase, 'en'),
    ex_phase_class: phase,
    ex_type: facts ? exerciseType(facts.kind) : planned.ex_type || 'power',
    img_url: String(planned.ex_id),
    tot_inst: Object.keys(planned.protocol).length,
    protocol: planned.protocol,
    protocol_type,
    prescribed_mod: planned.prescribed_mod ?? '-1',
    intensity_param: intensity(protocol_type),
    rest: planned.rest ?? 45,
    two_sided: facts?.two_sided ?? 0,
    each_hand: facts && hasOneInEachHand(facts) ? 1 : 0,
    modified_by_user: planned.modified_by_user ?? 0,
    video: phase !== 'cool_down' && hasFilm(planned.ex_id),
    previous_performance: 'NULL',
    ...paragraphsOf(planned.ex_id, 'en'),
    library_version: 'NULL',
    day_of_week: 'NULL',
    day_of_week_display: 'NULL',
    protocol_summary: 'NULL',
    muscle_group_array: facts ? { ...facts.muscles } : [''],
    movement_plane: plane || 'NULL',
    movement_plane_title: plane_titles[plane] ?? 'NULL',
    array_of_joints: facts ? jointsLoaded(facts) : [''],
  };
}

/** Planned exercises as records, with order keys counted from the given one. */
export function toExercises(planned: PlannedExercise[], first_order = 1): Exercise[] {
  return planned.map((each, index) =>
    makeExercise({
      ex_id: each.facts.ex_id,
      ex_ord: first_order + index,
      ex_phase_class: each.phase,
      protocol_type: each.protocol_type,
      prescribed_mod: each.prescribed_mod,
      rest: each.rest,
      protocol: numbered(each.sets),
    }),
  );
}

function numbered(sets: Sets[string][]): Sets {
  return Object.fromEntries(sets.map((set, index) => [String(index + 1), set]));
}

function phaseMarkup(phase: Exercise['ex_phase_class'], language: string): string {
  return `<span class='${phase}_header'>${phaseTitle(phase, language)}</span>`;
}

function dayMarkup(date: string, language: string): string {
  const weekday = weekdayIndex(date);
  return `<span class='day_${weekday + 1} ${weekdayOf(date)}_header'>${dayTitle(weekday, language)}</span>`;
}

function intensity(protocol_type: string): string {
  if (protocol_type === 'set_rep') return '2';
  return ['time_distance', 'sets_time_pace'].includes(protocol_type) ? 'moderate' : '-1';
}

function summary(exercise: Exercise): string {
  const { reps, duration, time } = exercise.protocol['1'] ?? {};
  return `${exercise.tot_inst} x ${reps ?? duration ?? time ?? ''}`;
}

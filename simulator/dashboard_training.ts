/*
 * Turns the sets that were done into the charts of training. Minutes by modality feed the radar
 * and the bars of each day, single sets feed the muscles and planes, and a tree sorts the minutes
 * down to the main muscle. The radar, the tree and the time series use the longer list of sets;
 * the bars, muscles and planes use the recent one. Apart from the cache of pictures, nothing is
 * kept between calls.
 */
import { existsSync } from 'node:fs';
import type { Charts, Exercise, ExerciseTree } from '../protocol';
import { valuesOf } from '../protocol/sets';
import { type DoneSet, type Modality, modalities, sharesOfLargest, sumBy } from './done_sets';
import { mainMuscle } from './muscles';

const class_of: Record<Modality, string> = {
  mobility: 'mobility_flexibility',
  flexibility: 'mobility_flexibility',
  aerobic: 'endurance',
  glycolytic: 'endurance',
  strength_endurance: 'power',
  hypertrophy: 'power',
  strength: 'power',
  plyometric: 'power',
};
/**
 * Any muscle that isn't listed here counts as upper body, also the 'core' that stands in where an
 * exercise has no main muscle.
 */
const lower_body = ['adductors', 'calves', 'glutes', 'hamstrings', 'quadriceps', 'shins'];

/** The charts of what was trained: all sets, and those of the last two weeks with their days. */
export function trainingCharts(all: DoneSet[], recent: DoneSet[], dates: string[]): Charts {
  // Without sets the other keys are left out altogether.
  if (all.length === 0) return { muscle_grades: muscleGrades([]) };
  const minutes = sumBy(
    all,
    done => done.modality,
    done => done.minutes,
  );
  const radar = sharesOfLargest(minutes, 100);
  const per_day = dates.map(date => {
    const sets = recent.filter(done => done.date === date);
    const sums = sumBy(
      sets,
      done => done.modality,
      done => done.minutes,
    );
    // Each day names every modality, with 0 where nothing was done, so that all bars have the same
    // parts.
    return { Date: date, ...Object.fromEntries(modalities.map(each => [each, Math.round(sums[each] ?? 0)])) };
  });
  const { tree, totals } = exerciseTree(all);
  return {
    radar_data: modalities.map(area => ({ area, value: radar[area] ?? 0 })),
    exercise_types: JSON.stringify(per_day),
    muscle_grades: muscleGrades(recent),
    planar_vol: recent.length > 0 ? planes(recent) : null,
    exercise_types_hierarchical: JSON.stringify(tree),
    exercise_totals_by_class: JSON.stringify(totals),
    time_series_pure_json: JSON.stringify(timeSeries(all)),
    name_values_all_ex_array: Object.fromEntries(
      all.map(({ exercise }) => [String(exercise.ex_id), exercise.ex_name]),
    ),
  };
}

/** A muscle that helps counts a third of one that the exercise is for. */
function muscleGrades(sets: DoneSet[]): Charts['muscle_grades'] {
  // A grade of 1 adds 1 and a grade of 3 adds a third, once for each set, however long it took.
  const worked = sets.flatMap(({ exercise }) =>
    Object.entries(exercise.muscle_group_array).map(([muscle, grade]) => ({
      muscle,
      part: 1 / Number(grade),
    })),
  );
  const known = worked.filter(each => each.part > 0);
  if (known.length === 0) return [{}];
  return sharesOfLargest(
    sumBy(
      known,
      each => each.muscle,
      each => each.part,
    ),
  );
}

function planes(sets: DoneSet[]): Record<string, number> {
  // The text 'NULL' marks an exercise without a plane. Sets are counted here, not minutes.
  const counted = sumBy(
    sets.filter(done => done.exercise.movement_plane !== 'NULL'),
    done => done.exercise.movement_plane,
    () => 1,
  );
  // The zeros come first, so that a plane without sets still appears and a counted one replaces
  // its zero.
  return sharesOfLargest({ saggital: 0, frontal: 0, transverse: 0, ...counted });
}

interface Total {
  name: string;
  size: number;
  image_exists: string;
}

/** Minutes by class, kind, part of the body and muscle; and the exercises behind each node with children. */
function exerciseTree(sets: DoneSet[]): {
  tree: ExerciseTree;
  totals: Record<string, Record<string, Total>>;
} {
  const tree: ExerciseTree = { name: 'exercise_types', id: 'all' };
  const totals: Record<string, Record<string, Total>> = {};
  for (const { exercise, modality, minutes } of sets) {
    const muscle = mainMuscle(exercise.muscle_group_array) ?? 'core';
    const region = lower_body.includes(muscle) ? 'lower_body' : 'upper_body';
    let node = tree;
    // The set is counted at a node before the step down, so the root, class, modality and region
    // get totals and the muscle doesn't. An aerobic set of 40 minutes for the calves passes all,
    // allendurance, allenduranceaerobic and allenduranceaerobiclower_body, and adds 40 to the size
    // of the leaf below.
    for (const name of [class_of[modality], modality, region, muscle]) {
      totals[node.id] ??= {};
      countExercise(totals[node.id]!, exercise, minutes);
      node = childOf(node, name);
    }
    node.size = round((node.size ?? 0) + minutes);
  }
  return { tree, totals };
}

function countExercise(totals: Record<string, Total>, { ex_id, ex_name }: Exercise, minutes: number): void {
  // Rounding after each addition keeps the noise of binary fractions out of the JSON: 0.1 + 0.2
  // stays 0.3.
  const size = round((totals[ex_id]?.size ?? 0) + minutes);
  totals[ex_id] = { name: ex_name, size, image_exists: hasPicture(ex_id) };
}

function childOf(parent: ExerciseTree, name: string): ExerciseTree {
  parent.children ??= [];
  const known = parent.children.find(each => each.name === name);
  if (known) return known;
  // The id holds the whole path, because the same region or muscle occurs under several parents
  // and the totals are keyed by id.
  const child: ExerciseTree = { name, id: parent.id + name };
  parent.children.push(child);
  return child;
}

/**
 * Kept as long as the process runs, so a picture added after the first question shows up only
 * after a restart.
 */
const pictures = new Map<number, string>();

function hasPicture(ex_id: number): string {
  const known = pictures.get(ex_id);
  if (known) return known;
  const answer = existsSync(`public/resources/images/exercises/square/${ex_id}.jpg`) ? 'yes' : 'no';
  pictures.set(ex_id, answer);
  return answer;
}

/** Every set of each exercise, with what its bar shows. */
function timeSeries(sets: DoneSet[]): Record<string, object[]> {
  const series: Record<string, object[]> = {};
  for (const { date, exercise, set } of sets) {
    const values = valuesOf(set);
    const weighted = ['set_rep', 'set_rep_bands'].includes(exercise.protocol_type);
    // ?? passes over missing values only. An empty text is taken as it is and becomes '0' in the
    // entry below.
    const primary_value = weighted
      ? (set.weight ?? set.tension)
      : (set.reps ?? set.duration ?? set.time ?? set.distance);
    const entry = { date, prot_type: exercise.protocol_type, primaryValue: primary_value || '0', ...values };
    series[exercise.ex_id] ??= [];
    // Only lifts have a second value: a set of 8 reps with 50 shows 50 first and 8 second.
    series[exercise.ex_id]!.push(weighted ? { ...entry, secondaryValue: set.reps } : entry);
  }
  return series;
}

function round(amount: number): number {
  return Math.round(amount * 100) / 100;
}

/*
 * Turns one table of exercises into four charts that agree with each other by exercise id. For
 * each exercise the loop makes a history, then walks down the tree of kinds, adding missing nodes
 * and noting the exercise at the nodes it passes. The ids of the tree's nodes are also the keys of
 * the totals, so the two must be built in the same walk. The tree, totals and histories leave as
 * JSON text, the names as a plain object.
 */
import type { Charts, ExerciseTree, ProtocolType } from '../../protocol';
import { addDays } from '../platform/dates';

type SampleExercise = [
  id: number,
  name: string,
  /** The way to its place in the tree of kinds. */
  kinds: string,
  minutes: number,
  prot_type: ProtocolType,
  /** The first value of its history, and how much that grows each week. */
  from: number,
  growth: number,
];

/**
 * Ids must be unique, since names, histories and totals are keyed by them. The kinds are parted by
 * single spaces and go from the widest to the narrowest; a second space would make a node without
 * a name.
 */
const exercises: SampleExercise[] = [
  [1, 'Barbell Squat', 'power strength lower_body quadriceps', 58, 'set_rep', 95, 5],
  [7, 'Dumbbell Bench Press', 'power strength upper_body chest', 46, 'set_rep', 30, 2.5],
  [188, 'Deadlift', 'power strength lower_body hamstrings', 40, 'set_rep', 115, 5],
  [806, 'Goblet Squat', 'power hypertrophy lower_body quadriceps', 34, 'set_rep', 25, 2.5],
  [56, 'Pull-Up', 'power hypertrophy upper_body latissimus_dorsi', 30, 'set_rep_bw', 5, 1],
  [148, 'Push-Up', 'power strength_endurance upper_body chest', 26, 'set_rep_bw', 12, 1],
  [120, 'Plank', 'power strength_endurance upper_body core', 18, 'isometric_hold', 30, 5],
  [948, 'Box Jump', 'power speed lower_body quadriceps', 14, 'set_rep_bw', 6, 1],
  [286, 'Jogging', 'endurance aerobic lower_body calves', 64, 'time_distance', 20, 2],
  [297, 'Rowing Machine', 'endurance aerobic upper_body latissimus_dorsi', 32, 'time_distance', 10, 1],
  [36, 'Burpee', 'endurance glycolytic lower_body quadriceps', 16, 'set_rep_bw', 8, 1],
  [205, 'Glute Bridge', 'mobility_flexibility mobility lower_body glutes', 12, 'set_rep_bw', 10, 1],
  [
    175,
    "Runner's Stretch",
    'mobility_flexibility flexibility lower_body hamstrings',
    10,
    'isometric_hold',
    20,
    2,
  ],
];

type ExerciseCharts = Required<
  Pick<
    Charts,
    | 'exercise_types_hierarchical'
    | 'exercise_totals_by_class'
    | 'time_series_pure_json'
    | 'name_values_all_ex_array'
  >
>;

/** The same exercises in all charts that show some. */
export function sampleExercises(first_day: string): ExerciseCharts {
  const tree: ExerciseTree = { name: 'exercise_types', id: 'all' };
  const totals: Record<string, Record<number, object>> = {};
  const histories: Record<number, object[]> = {};
  const names: Record<number, string> = {};
  for (const [id, name, kinds, minutes, prot_type, from, growth] of exercises) {
    names[id] = name;
    histories[id] = historyOf(prot_type, from, growth, first_day);
    let node = tree;
    for (const kind of kinds.split(' ')) {
      // The exercise is noted before the step down, so the totals cover the root and the groups
      // but not the last node. Barbell Squat is found under "all", "allpower", "allpowerstrength"
      // and "allpowerstrengthlower_body".
      totals[node.id] = { ...totals[node.id], [id]: { name, size: minutes, image_exists: 'yes' } };
      node = childOf(node, kind);
    }
    // Only the last node of the way gets a size. Adding to it lets exercises with the same way
    // share one node.
    node.size = (node.size ?? 0) + minutes;
  }
  return {
    exercise_types_hierarchical: JSON.stringify(tree),
    exercise_totals_by_class: JSON.stringify(totals),
    time_series_pure_json: JSON.stringify(histories),
    name_values_all_ex_array: names,
  };
}

function childOf(parent: ExerciseTree, name: string): ExerciseTree {
  parent.children ??= [];
  const known = parent.children.find(child => child.name === name);
  if (known) return known;
  // The id holds the whole way from the root, so quadriceps under strength and quadriceps under
  // speed stay apart.
  const child: ExerciseTree = { name, id: parent.id + name };
  parent.children.push(child);
  return child;
}

/** Eight weeks of three sets each; every fourth week is an easy one. */
function historyOf(prot_type: ProtocolType, from: number, growth: number, first_day: string): object[] {
  return Array.from({ length: 24 }, (_, place) => {
    const week = Math.floor(place / 3);
    // Weeks count from 0, so the easy ones are 3 and 7. Barbell Squat has 95 + 5 * 2 = 105 in week
    // 2, then 110 * 0.8 = 88 in week 3.
    const value = Math.round((from + growth * week) * (week % 4 === 3 ? 0.8 : 1));
    // The three sets of a week share one date. Only set_rep has a second value, which falls 10, 9,
    // 8 within the week; a condition that is false spreads nothing.
    return {
      date: addDays(first_day, week * 7),
      prot_type,
      primaryValue: String(value),
      ...(prot_type === 'set_rep' && { secondaryValue: String(10 - (place % 3)) }),
      ...(prot_type === 'time_distance' && { time: String(value) }),
    };
  });
}

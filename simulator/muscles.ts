import { group_of_muscle } from '../protocol/muscles';

/** More than the user finds exercises by: the plan also trains the lower back. */
const groups: Readonly<Record<string, string>> = {
  ...group_of_muscle,
  erector_spinae: 'low_back',
  rhomboids: 'trapezius',
  wrist_extensors: 'forearms',
  wrist_flexors: 'forearms',
};

/** The groups that single muscles belong to; deep ones that no map shows have none. */
export function muscleGroups(muscles: string[]): string[] {
  return [...new Set(muscles.flatMap(muscle => groups[muscle] ?? []))];
}

/** The first of the muscles that a map of grades is for. */
export function mainMuscle(grades: Record<string, number> | string[]): string | undefined {
  return Object.entries(grades).find(([, grade]) => grade === 1)?.[0];
}

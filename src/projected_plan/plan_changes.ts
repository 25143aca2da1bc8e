export interface PlannedExercise {
  ex_id: string;
  /** What stands at its picture. */
  name: string;
}

/** A day, or a phase of one, as a list shows it or as a plan has it. */
export interface PlannedGroup {
  id: string;
  exercises: readonly PlannedExercise[];
}

export type PlanChange = { group: number } & (
  | { kind: 'title' }
  | { kind: 'exercise' | 'name' | 'gone' | 'added'; place: number }
);

/**
 * What turns the groups shown into those of the plan, from top to bottom. What the plan holds beyond the last exercise
 * shown is left out.
 */
export function planChanges(shown: readonly PlannedGroup[], plan: readonly PlannedGroup[]): PlanChange[] {
  return shown.flatMap((before, group) => {
    const now = plan[group];
    const title: PlanChange[] = now && now.id !== before.id ? [{ group, kind: 'title' }] : [];
    const is_last = group === shown.length - 1;
    const length = Math.max(before.exercises.length, is_last ? 0 : (now?.exercises.length ?? 0));
    const exercises = Array.from({ length }, (_, place): PlanChange[] => {
      const kind = difference(before.exercises[place], now?.exercises[place]);
      return kind ? [{ group, kind, place }] : [];
    });
    return [...title, ...exercises.flat()];
  });
}

function difference(before?: PlannedExercise, now?: PlannedExercise) {
  if (!before) return 'added';
  // An exercise without an id has gone already.
  if (!now) return before.ex_id ? 'gone' : undefined;
  if (before.ex_id !== now.ex_id) return 'exercise';
  return before.name === now.name ? undefined : 'name';
}

import { QVApp } from '../../app';
import { richText } from '../../platform/markup';
import { type Description, find, later, setShown } from '../../platform/screen';
import { after } from '../../platform/tasks';
import { dayExercises } from '../session/day';
import type { ExerciseInfo } from '../session/exercises';

const map = 'pre_workout_dashboard';
const muscles_id = 'pre_workout_dashboard_muscles';

/** The muscles that the viewed day trains, on a small body. */
export function dayMuscles(): Description {
  return {
    id: muscles_id,
    flex: 1,
    items: [
      later(async () => ({
        content: QVApp.bodymaps.maps.muscleMap(map),
        // A map is coloured in the document.
        listeners: { initialize: () => after(0, colourDayMuscles) },
      })),
      { id: `${muscles_id}_label`, content: richText('basic_words_muscles') },
    ],
  };
}

/** Colours them by the day's exercises; without any the body goes. */
export function colourDayMuscles(): void {
  if (!find(muscles_id) || !QVApp.bodymaps.maps) return;
  const is_empty = QVApp.bodymaps.maps.gradeMuscles(muscleGrades(dayExercises()), map);
  setShown(muscles_id, !is_empty);
}

/** How much each muscle has to do in all sets, compared with the one that has most: from 0 to 1. */
export function muscleGrades(
  exercises: readonly Pick<ExerciseInfo, 'muscle_group_array' | 'tot_inst'>[],
): Record<string, number> {
  const work: Record<string, number> = {};
  for (const { muscle_group_array, tot_inst } of exercises) {
    for (const [muscle, level] of Object.entries(muscle_group_array)) {
      // From 1 for the muscles that work hardest to 4. Without any there is an empty text.
      if (/^[1-4]$/.test(String(level))) work[muscle] = (work[muscle] ?? 0) + (5 - Number(level)) * tot_inst;
    }
  }
  const most = Math.max(...Object.values(work));
  return Object.fromEntries(Object.entries(work).map(([muscle, amount]) => [muscle, amount / most]));
}

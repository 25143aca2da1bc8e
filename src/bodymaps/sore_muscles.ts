import type { Component, Description } from '../platform/screen';
import { after } from '../platform/tasks';
import { tappedMap } from './muscle_map';
import { selectedMuscles, toggleMuscle } from './muscle_marks';
import { hearMuscles } from './muscle_touches';

/** A body on which the user marks sore muscles. Each tap tells all that are marked then. */
export function soreMuscleMap(sore: readonly string[], tell: (sore: string[]) => void): Description {
  const mark = (muscle: string, force_on = false) => toggleMuscle(`muscle_map_${muscle}_`, force_on);
  return {
    id: 'muscle_map_sore',
    content: tappedMap(''),
    listeners: {
      initialize: (map: Component) =>
        hearMuscles(map, muscle => {
          mark(muscle);
          // The muscle lights up before anything else is done about it.
          after(20, () => tell(selectedMuscles('')));
        }),
      painted: () => {
        for (const muscle of sore) mark(muscle, true);
      },
    },
  };
}

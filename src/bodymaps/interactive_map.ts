/*
 * Builds a body map on which each tap changes a selection and saves it. `hearMuscles` passes the
 * tapped muscle to `selectMuscle`, which first toggles the marks in the document and then reads
 * them back to decide what to save. Those marks are the working state; stored muscles are only
 * read to set them when the map is painted.
 */
import { QVApp } from '../app';
import { LateCode } from '../platform/late_code';
import type { Description } from '../platform/screen';
import { tappedMap } from './muscle_map';
import { selectedMuscles, type TappedMap, toggleMuscle } from './muscle_marks';
import { hearMuscles } from './muscle_touches';

const { tellMuscleIsNeeded } = new LateCode(() => import('./needed_muscle')).whenThere;

/**
 * A body on which the user selects muscles, saved at each tap: those to focus on ("overall_focus"), or those of a
 * weekday ("individual_day_mon"). `storedMuscles` tells which are selected already.
 */
export function muscleChoice(type: Exclude<TappedMap, ''>, storedMuscles = focusedMuscles): Description {
  return {
    id: `muscle_map_${type}`,
    cls: 'framed_card muscle_choice settings_card',
    content: tappedMap(type),
    listeners: {
      initialize: map => hearMuscles(map, muscle => selectMuscle(type, muscle)),
      painted: () => {
        // Forced on, so a muscle listed twice stays selected instead of being toggled off again.
        for (const muscle of storedMuscles()) toggleMuscle(`muscle_map${type}_${muscle}_`, true);
      },
    },
  };
}

function selectMuscle(type: Exclude<TappedMap, ''>, muscle: string): void {
  const { findPreference, giveAnswer, preferenceText } = QVApp.preferences;
  const parts = `muscle_map${type}_${muscle}_`;
  toggleMuscle(parts);
  const selected = selectedMuscles(type);
  const is_on = selected.includes(muscle);
  // "individual_day_mon" splits into "" and "mon"; "overall_focus" has no such part, so `day` is
  // undefined and the focus branches apply.
  const [, day] = type.split('individual_day_');
  if (day) {
    // From 1 for Monday to 7 for Sunday.
    const number_of_day = findPreference(day)?.get('display_order');
    giveAnswer({ type: muscle, kind: 'muscles_schedule', text: number_of_day, is_on });
  } else if (selected.length === 0 && preferenceText('user_muscle_control') === '1') {
    void tellMuscleIsNeeded();
    // The tap has already unmarked the last muscle, so a second toggle marks it again, and nothing
    // is saved.
    toggleMuscle(parts);
  } else giveAnswer({ type: muscle, kind: 'muscles', text: is_on ? 1 : 0 });
}

function focusedMuscles(): string[] {
  const muscles = QVApp.preferences.preferencesWhere('category', 'muscles');
  return muscles.filter(muscle => muscle.get('text') === '1').map(muscle => muscle.get('type'));
}

import { QVApp } from '../app';
import { LateCode } from '../platform/late_code';
import { find } from '../platform/screen';

type Maps = typeof import('./maps');

// No first screen waits for a body: these are there once `loadMaps` is through. Whatever is described by `later`
// comes after that and can use them as they are.
export let muscleMap: Maps['muscleMap'];
export let gradeMuscles: Maps['gradeMuscles'];
export let highlightMuscles: Maps['highlightMuscles'];
export let toggleMuscle: Maps['toggleMuscle'];
export let selectedMuscles: Maps['selectedMuscles'];
export let muscleChoice: Maps['muscleChoice'];
export let muscleLabel: Maps['muscleLabel'];
export let soreMuscleMap: Maps['soreMuscleMap'];
export let jointMap: Maps['jointMap'];
export let highlightJoints: Maps['highlightJoints'];
export let phaseFolder: Maps['phaseFolder'];
export let are_maps_loaded = false;
let tappedMap: Maps['tappedMap'];

/** Makes sure that maps can be drawn. */
export async function loadMaps(): Promise<void> {
  if (are_maps_loaded) return;
  ({
    muscleMap,
    tappedMap,
    gradeMuscles,
    highlightMuscles,
    toggleMuscle,
    selectedMuscles,
    muscleChoice,
    muscleLabel,
    soreMuscleMap,
    jointMap,
    highlightJoints,
    phaseFolder,
  } = await import('./maps'));
  are_maps_loaded = true;
}

/** The bodies are those of women or men. */
export function followAnswers(): void {
  QVApp.preferences.completeAnswers({ gender: { follow: redrawSoreMuscles } });
}

/** Draws the user's sore muscles anew where they are on the screen. */
export function redrawSoreMuscles(): void {
  const map = find('muscle_map_sore');
  if (!map) return;
  const muscles = selectedMuscles('');
  map.setContent(tappedMap(''));
  for (const muscle of muscles) toggleMuscle(`muscle_map_${muscle}_`, true);
}

export const { drawPlanes } = new LateCode(() => import('./plane_map')).whenThere;

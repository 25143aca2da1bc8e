import { QVApp } from '../app';
import { find } from '../platform/screen';

/**
 * All that draws a body or colours one. No first screen waits for that: it is there once `loadMaps` is through. Whatever is
 * described by `later` comes after that and can use it as it is.
 */
export let maps: typeof import('./maps');

/** Makes sure that maps can be drawn. */
export async function loadMaps(): Promise<void> {
  maps ??= await import('./maps');
}

/** The bodies are those of women or men. */
export function followAnswers(): void {
  QVApp.preferences.completeAnswers({ gender: { follow: redrawSoreMuscles } });
}

/** Draws the user's sore muscles anew where they are on the screen. */
export function redrawSoreMuscles(): void {
  const map = find('muscle_map_sore');
  if (!map) return;
  const muscles = maps.selectedMuscles('');
  map.setContent(maps.tappedMap(''));
  for (const muscle of muscles) maps.toggleMuscle(`muscle_map_${muscle}_`, true);
}

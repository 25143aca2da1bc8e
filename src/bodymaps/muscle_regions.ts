import { hasText, text } from '../res';

interface Region {
  half: 'upper' | 'lower';
  /** The numbers of its shapes, from left to right in the picture: first those in front, then those on the back. */
  parts: readonly number[];
  /** How many shapes hear a finger; one may stand for both sides. */
  tapping_shapes: number;
}

const inHalf =
  (half: Region['half']) =>
  (tapping_shapes: number, ...parts: number[]): Region => ({ half, parts, tapping_shapes });
const upper = inHalf('upper');
const lower = inHalf('lower');

/** The muscles that a map tells apart. */
export const muscle_regions: Readonly<Record<string, Region>> = {
  adductors: lower(2, 1, 2, 3, 4),
  biceps: upper(2, 1, 2),
  calves: lower(2, 1, 2),
  chest: upper(1, 1, 2),
  core: upper(1, 1, 2, 3),
  deltoids: upper(4, 1, 2, 3, 4),
  forearms: upper(4, 1, 2, 3, 4),
  glutes: lower(1, 1),
  hamstrings: lower(2, 1, 2),
  latissimus_dorsi: upper(2, 1, 2),
  lower_back: upper(1, 1),
  quadriceps: lower(2, 1, 2),
  rotator_cuff: upper(2, 1, 4),
  shins: lower(2, 1, 2),
  trapezius: upper(2, 1, 2, 3),
  triceps: upper(2, 1, 2),
};

/** The muscle's name for the user. */
export function muscleLabel(region: string): string {
  const key = `muscle_group_name_${region}`;
  return hasText(key) ? text(key) : region.replaceAll('_', ' ');
}

/** Muscles that have a layer of their own in the muscle map's pictures; it skips all others. */
export const muscle_map_supported_muscles: ReadonlySet<string> = new Set([
  'adductors',
  'biceps',
  'calves',
  'chest',
  'core',
  'deltoids',
  'forearms',
  'glutes',
  'hamstrings',
  'latissimus_dorsi',
  'low_back',
  'quadriceps',
  'rotator_cuff',
  'shins',
  'trapezius',
  'triceps',
]);

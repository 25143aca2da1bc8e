/** The editions of the app in the stores: what each presets of the questionnaire, and which plans it builds. */

interface Edition {
  /** The answers that the edition gives by itself: words out of "goal", "equipment" and "muscles". */
  app_type_scope: string;
  app_type: string;
  /** A body class that takes a feature away. */
  disabled_feature?: string;
}

const edition = (app_type_scope: string, app_type: string, disabled_feature?: string): Edition => ({
  app_type_scope,
  app_type,
  disabled_feature,
});

const table = {
  lose_fat: edition('goal', 'lean'),
  gain_muscle: edition('goal', 'bulk'),
  strength: edition('goal', 'strength'),
  cross_train: edition('goal', 'cross_train'),
  basketball: edition('goal', 'basketball'),
  football: edition('goal equipment', 'football'),
  soccer: edition('goal', 'soccer'),
  bodybuilding: edition('goal', 'gain_muscle'),
  running: edition('goal', 'running'),
  cycling: edition('goal equipment', 'cycling'),
  walk: edition('goal equipment', 'walk'),
  triathlon: edition('goal equipment', 'triathlon'),
  personal_fitness_schedule: edition('', ''),
  yoga: edition('goal equipment', 'yoga'),
  core: edition('goal muscles', 'gain_muscle'),
  butt: edition('goal muscles', 'gain_muscle'),
  cognitive_health: edition('goal muscles', 'cognitive_health'),
  circuits: edition('goal equipment muscles', 'circuits', 'no_add_ex'),
  vornix: edition('goal equipment muscles', 'vornix', 'no_add_ex'),
  nutrition: edition('', 'nutrition'),
  '': edition('', ''),
};

export type EditionKey = keyof typeof table;

export const editions: Record<EditionKey, Edition> = table;

/** Circuits take half the time of other workouts. */
export function volumeFactor(edition: EditionKey): number {
  return edition === 'circuits' || edition === 'vornix' ? 0.5 : 1;
}

/** The weekly minutes that stand in for the best ones until the server has said which these are. */
export function usualVolume(edition: EditionKey): number {
  return 109.5 * volumeFactor(edition);
}

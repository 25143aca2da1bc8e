/** The kinds of exercise that have a rest time of the user's own, each a preference. */
export const rest_kinds = [
  'mobility_warmups',
  'strength_endurance',
  'hypertrophy',
  'strength',
  'dynamic_plyometric',
  'flexibility_cooldowns',
  'cardio_sprints',
  'hiit',
] as const;

export type RestKind = (typeof rest_kinds)[number];

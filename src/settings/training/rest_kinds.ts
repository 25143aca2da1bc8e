import type { RestKind } from '../../../protocol';

/** In the order of their page. */
export const rest_kinds: readonly RestKind[] = [
  'mobility_warmups',
  'strength_endurance',
  'hypertrophy',
  'strength',
  'dynamic_plyometric',
  'flexibility_cooldowns',
  'cardio_sprints',
  'hiit',
];

import { bowls } from './bowls.mjs';
import { breads } from './breads.mjs';
import { plates } from './plates.mjs';

/** How the meals are served, by their numbers. */
export const dishes = { ...bowls, ...breads, ...plates };

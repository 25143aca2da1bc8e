import { bowls } from './bowls';
import { breads } from './breads';
import { plates } from './plates';

/** How the meals are served, by their numbers. */
export const dishes = { ...bowls, ...breads, ...plates };

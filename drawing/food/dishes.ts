import { bowls } from './bowls';
import { breads } from './breads';
import { meatless } from './meatless';
import type { Dish } from './picture';
import { plates } from './plates';

/** How the meals are served, by their numbers. */
export const dishes: Record<string, () => Dish> = { ...bowls, ...breads, ...plates, ...meatless };

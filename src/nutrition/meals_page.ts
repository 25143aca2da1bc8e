import { QVApp } from '../app';
import type { Description } from '../platform/screen';

/** Recipes that fit the targets. */
export function mealsPage(): Description {
  return { items: [QVApp.ui.missingPage('recommended meals')] };
}

import { QVApp } from '../app';
import { app_horizontal_version, isSignedOut } from '../common/device';
import type { PreferenceChange } from '../preferences';

/** A plan is adapted to a fitness test, and tailored to all other answers. */
export type PlanWork = 'adapting' | 'tailoring';

/** What an answer does to the plan; undefined for what leads to no other one, or is set without a word. */
export function planWorkOf(answer: PreferenceChange): PlanWork | undefined {
  const { shows_no_plan, of_nutrition, is_test } = QVApp.preferences.kindOf(answer);
  const is_silent = answer.source === 'healthkit' || answer.bypass_plan_change;
  if (shows_no_plan || is_silent || QVApp.nutrition.isAmongFoods()) return undefined;
  if (app_horizontal_version === 'nutrition' && (of_nutrition || isSignedOut())) return undefined;
  return is_test ? 'adapting' : 'tailoring';
}

/*
 * Joins the endpoint tables into one lookup from a path to the function that answers it. What
 * findEndpoint returns doesn't call that function directly but hands it to inOrder, together with
 * the call and the path.
 */
import { account_endpoints } from './accounts';
import type { Call, Endpoints, Reply } from './call';
import { coaching_endpoints } from './coaching';
import { dashboard_endpoints } from './dashboard';
import { fitness_test_endpoints } from './fitness_test_replies';
import { food_endpoints } from './foods';
import { health_endpoints } from './health';
import { insight_endpoints } from './insights';
import { nutrition_endpoints } from './nutrition';
import { page_endpoints } from './pages';
import { report_endpoints } from './reports';
import { settings_endpoints } from './settings';
import { workout_endpoints } from './workouts';
import { inOrder } from './writes';

const endpoints: Endpoints = {
  ...account_endpoints,
  ...workout_endpoints,
  ...coaching_endpoints,
  ...settings_endpoints,
  ...food_endpoints,
  ...nutrition_endpoints,
  ...insight_endpoints,
  ...health_endpoints,
  ...dashboard_endpoints,
  ...fitness_test_endpoints,
  ...report_endpoints,
};

/** What answers at a path: a script, or a page of the server's. */
export function findEndpoint(path: string): ((call: Call<string>) => Reply) | undefined {
  const all: Record<string, (call: Call<string>) => Reply> = { ...endpoints, ...page_endpoints };
  // Without the check for own members, a path such as "constructor" would find what every object
  // inherits; an unknown path gives undefined.
  const answer = Object.hasOwn(all, path) ? all[path] : undefined;
  return answer && (call => inOrder(call, path, answer));
}

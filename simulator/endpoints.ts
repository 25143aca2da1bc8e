import { account_endpoints } from './accounts';
import type { Endpoint } from './call';
import { coaching_endpoints } from './coaching';
import { dashboard_endpoints } from './dashboard';
import { fitness_test_endpoints } from './fitness_tests';
import { food_endpoints } from './foods';
import { health_endpoints } from './health';
import { insight_endpoints } from './insights';
import { nutrition_endpoints } from './nutrition';
import { page_endpoints } from './pages';
import { report_endpoints } from './reports';
import { settings_endpoints } from './settings';
import { workout_endpoints } from './workouts';

/** Every path that the server answers. */
export const endpoints: Record<string, Endpoint> = {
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
  ...page_endpoints,
};

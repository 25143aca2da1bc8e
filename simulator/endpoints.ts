import { accountEndpoints } from './accounts';
import type { Endpoint } from './call';
import { coachingEndpoints } from './coaching';
import { dashboardEndpoints } from './dashboard';
import { fitnessTestEndpoints } from './fitness_tests';
import { foodEndpoints } from './foods';
import { healthEndpoints } from './health';
import { insightEndpoints } from './insights';
import { nutritionEndpoints } from './nutrition';
import { pageEndpoints } from './pages';
import { reportEndpoints } from './reports';
import { settingsEndpoints } from './settings';
import { workoutEndpoints } from './workouts';

/** Every path that the server answers. */
export const endpoints: Record<string, Endpoint> = {
  ...accountEndpoints,
  ...workoutEndpoints,
  ...coachingEndpoints,
  ...settingsEndpoints,
  ...foodEndpoints,
  ...nutritionEndpoints,
  ...insightEndpoints,
  ...healthEndpoints,
  ...dashboardEndpoints,
  ...fitnessTestEndpoints,
  ...reportEndpoints,
  ...pageEndpoints,
};

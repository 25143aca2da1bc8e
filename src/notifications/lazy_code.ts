import { loadOnce } from '../platform/load_once';

/** What comes with the first thing that the coach has to say. */
export const bannerCode = loadOnce(() => import('./banner'));
export const downloads = loadOnce(() => import('./insights/downloads'));

/** What comes with the first look at the insights. */
export const insightsCode = loadOnce(() => import('./insights/insights_tab'));

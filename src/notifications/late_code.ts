import { LateCode } from '../platform/late_code';

/** What comes with the first thing that the coach has to say. */
export const banner = new LateCode(() => import('./banner'));
export const downloads = new LateCode(() => import('./insights/downloads'));

/** What comes with the first look at the insights. */
export const insights = new LateCode(() => import('./insights/insights_tab'));

import { loadOnce } from '../platform/load_once';

/** What comes with the first answer. */
export const afterChange = loadOnce(() => import('./after_change'));

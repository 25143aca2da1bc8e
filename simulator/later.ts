import type { Endpoint } from './call';

/** What belongs to screens still to come: each answers as if there were nothing to show. */
export const laterEndpoints: Record<string, Endpoint> = {
  dashboard_data_wenlo: () => ({ dashboard_data: {} }),
};

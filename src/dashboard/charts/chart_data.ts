import type { DashboardData } from '../dashboard_data';
import type { AnyChart } from './chart';

/** What charts are drawn from. */
export interface Source {
  own: DashboardData;
  samples: DashboardData;
  is_first_day: boolean;
}

export interface Chosen {
  data: unknown;
  is_sample: boolean;
}

/** The user's own data, or the samples. */
export function chooseData(chart: AnyChart, { own, samples, is_first_day }: Source): Chosen {
  if (!is_first_day || chart.has_no_first_day) {
    try {
      const data = chart.read(own) ?? undefined;
      if (data !== undefined) return { data, is_sample: false };
    } catch {
      // Half a text, or a page of an error.
    }
  }
  return { data: chart.read(samples), is_sample: true };
}

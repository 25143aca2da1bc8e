import { QVApp } from '../app';
import { current_day } from '../common/days';
import * as stored from '../common/stored';
import { text } from '../res';
import type { Source } from './charts/chart_data';
import {
  chart_data,
  type DailySeries,
  type DashboardData,
  type HistoryCategory,
  has_charts,
  histories,
  takeBars,
} from './dashboard_data';
import { isFirstDay } from './first_day';
import { daysOf, historyBars, withPhoneDays } from './history_bars';
import { sampleData } from './sample_data';

let samples: DashboardData | undefined;

function sampleTable(): DashboardData {
  const unit = QVApp.preferences.weightUnit();
  samples ??= sampleData(unit === text('measurements_kilogram_short'));
  return samples;
}

/** Counts the bars of all histories anew, from the server's data and what the phone itself knows. */
export function recountHistories(): void {
  const { steps_by_day, sleep_by_day } = QVApp.health;
  const { train, sleep, steps, calories } = chart_data;
  const days = {
    train: filled('train', daysOf(train)),
    sleep: filled('sleep', withPhoneDays(daysOf(sleep), sleep_by_day, current_day)),
    steps: filled('steps', withPhoneDays(daysOf(steps), steps_by_day, current_day)),
    calories: filled('calories', daysOf(calories)),
  };
  const bars = historyBars(days, {
    today: current_day,
    is_first_day: isFirstDay(),
    workout_minutes: stored.most_recent_workout_prescribed_duration.get() ?? 0,
    calories: Number(stored.most_recent_prescribed_calories.get() ?? 0),
  });
  takeBars(bars);
}

/** Once the server has nothing to show, the days of the samples come in its place. */
function filled(category: HistoryCategory, series: DailySeries): DailySeries {
  const is_empty = Object.keys(series).length === 0;
  return is_empty && has_charts ? sampleTable()[category]! : series;
}

/** What the charts are drawn from now. */
export function chartSource(): Source {
  const nights = histories.sleep;
  return {
    own: { ...chart_data, nights: nights[0]?.is_sample ? undefined : nights },
    samples: { ...sampleTable(), nights, history: histories },
    is_first_day: isFirstDay(),
  };
}

/*
 * Draws the dashboard charts next to each other for three kinds of data: full sample data as the
 * user's own, no data of one's own, and fields that are there but empty. The maps and samples are
 * made first, `drawn` puts one chart into a box and fills it once painted, and two helpers arrange
 * those boxes by chart or by state. Loading the module waits for the body maps, so importers get
 * the section when they are there.
 */
import { QVApp } from '../../app';
import type { AnyChart } from '../../dashboard/charts/chart';
import { chartBox, fillBox } from '../../dashboard/charts/chart_box';
import { chart_list } from '../../dashboard/charts/chart_list';
import { heart_rate } from '../../dashboard/charts/heart_rate';
import { sleep_band } from '../../dashboard/charts/sleep_band';
import type { DashboardData } from '../../dashboard/dashboard_data';
import { historyBars } from '../../dashboard/history_bars';
import { sampleData } from '../../dashboard/sample_data';
import type { Component, Description } from '../../platform/screen';
import { createPreferenceStore } from '../../preferences';
import type { Section } from '../section';

createPreferenceStore();
await QVApp.bodymaps.loadMaps();

const samples = sampleData();
const history = historyBars(samples, { today: '2025-03-17', is_first_day: true });
/**
 * `nights` is put last so that the history's sleep wins over a field of that name in the samples.
 */
const full = { ...samples, nights: history.sleep };

const states: Record<string, DashboardData> = {
  own: full,
  samples: {},
  'nothing yet': {
    radar_data: [],
    muscle_grades: undefined,
    planar_vol: {},
    exercise_types: '[]',
    nutrition_pie: '',
    nutrition_stacked: [],
    weight_and_body_fat: { dataByTopic: [{ dates: [] }] },
    nights: [],
    heart_rate: {},
    sleep_cycles: [],
    nutrition_probable_starburst: '{"name": "nutrients", "children": []}',
    exercise_types_hierarchical: '{"name": "exercise_types", "id": "all"}',
    exercise_totals_by_class: '{}',
    time_series_pure_json: '{}',
    name_values_all_ex_array: {},
    nutrient_totals_by_food: '{}',
  },
};

function drawn(item: string, chart: AnyChart, tier: 3 | 4, state: string): Description {
  return {
    cls: 'chart_card',
    width: 'fit-content',
    margin: 8,
    content: chartBox(item, chart, tier),
    listeners: {
      painted: (box: Component) => {
        // Of the state's name the first word is enough: 'nothing yet' ends the id in `_nothing`,
        // without a space.
        const holder = box.query('.dashboard_chart_seed')!;
        // The same chart stands on this page several times.
        holder.id += `_${state.split(' ')[0]}`;
        // Own data change with the state, while samples and history are the same for all three.
        fillBox(holder, chart, tier, {
          own: states[state]!,
          samples: { ...full, history },
          is_first_day: false,
        });
      },
    },
  };
}

/**
 * One entry per chart, with the states in its title: `heart_rate` becomes 'heart rate: own,
 * samples, nothing yet'.
 */
function inAllStates(charts: Record<string, AnyChart>, tier: 3 | 4): Section {
  return Object.fromEntries(
    Object.entries(charts).map(([item, chart]) => [
      `${item.replaceAll('_', ' ')}: ${Object.keys(states).join(', ')}`,
      {
        cls: 'side_by_side',
        items: Object.keys(states).map(state => drawn(item, chart, tier, state)),
      },
    ]),
  );
}

/** Large charts of a tab lead into each other, so each state has them all. */
function togetherInAllStates(title: string, charts: Record<string, AnyChart>): Section {
  return Object.fromEntries(
    Object.keys(states).map(state => [
      `${title}: ${state}`,
      {
        cls: 'side_by_side dashboard_large_charts',
        items: Object.entries(charts).map(([item, chart]) => drawn(item, chart, 4, state)),
      },
    ]),
  );
}

const { train, calories, steps } = chart_list;

export const section: Section = {
  ...inAllStates({ ...train.small, ...calories.small, ...steps.small }, 3),
  ...togetherInAllStates('exercises', train.large),
  ...togetherInAllStates('nutrients', calories.large),
  ...inAllStates({ ...steps.large, heart_rate, sleep_band }, 4),
};

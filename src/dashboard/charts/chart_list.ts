import './large_charts.css';
import type { TextEnd } from '../../res';
import type { ChartCategory } from '../category_page';
import { muscle_map, planar_map } from './body_pictures';
import type { AnyChart } from './chart';
import { exercise_bubble } from './exercise_bubble';
import { exercise_type_bubble } from './exercise_type_bubble';
import { exercise_type_radar } from './exercise_type_radar';
import { flat_nutrition_circles_container } from './flat_nutrition_circles_container';
import { nutrients_pie } from './nutrients_pie';
import { nutrients_starburst } from './nutrients_starburst';
import { sleep } from './sleep';
import { exercise_type_stacked_bars, nutrients_stacked } from './stacked_bars';
import { time_series_chart } from './time_series_chart';
import { weight_and_body_fat } from './weight_and_body_fat';

/** By their items, each of which has its title in the catalogue. */
type Charts = { readonly [Item in TextEnd<'dashboard_'> | 'time_series_chart']?: AnyChart };

/** The charts of each tab in their order: small ones, and below them large ones. */
export const chart_list: Record<ChartCategory, { small: Charts; large: Charts }> = {
  train: {
    small: { muscle_map, exercise_type_radar, planar_map, exercise_type_stacked_bars },
    large: { exercise_type_bubble, exercise_bubble, time_series_chart },
  },
  calories: {
    small: { nutrients_pie, nutrients_stacked },
    large: { nutrients_starburst, flat_nutrition_circles_container },
  },
  steps: { small: { sleep, weight_and_body_fat }, large: {} },
};

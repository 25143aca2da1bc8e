import { type Markup, markup } from '../platform/markup';
import { find } from '../platform/screen';
import { type AnyChart, type Chart, showPicture } from './charts/chart';
import { chooseData } from './charts/chart_data';
import { exercise_type_radar, radarShapes } from './charts/exercise_type_radar';
import { nutrients_starburst, ringShapes } from './charts/nutrients_starburst';
import { barShapes } from './charts/sleep';
import { has_charts, histories } from './dashboard_data';
import { chartSource } from './history_data';

const side = 44;
const size = { width: side, height: side };

/** Draws the small charts on the tabs from what the server has sent; the signs stand there until then. */
export function drawTabCharts(): void {
  if (!has_charts) return;
  draw('category_number_train', radar());
  draw('category_number_calories', rings());
  draw('category_number_steps', steps());
}

function draw(tab: string, shapes: Markup): void {
  const place = find(tab)?.query('.tab_chart');
  if (place) showPicture(place, size, shapes);
}

function radar(): Markup {
  const areas = shownBy(exercise_type_radar);
  return radarShapes(areas, { x: side / 2, y: side / 2 }, side / 2 - 1);
}

function rings(): Markup {
  return markup`<g transform="translate(${side / 2}, ${side / 2})">${ringShapes(shownBy(nutrients_starburst), side / 2)}</g>`;
}

function steps(): Markup {
  const { steps: bars } = histories;
  return barShapes(bars.slice(-7), size, Math.max(...bars.map(bar => bar.value)));
}

function shownBy<Data>(chart: Chart<Data>): Data {
  return chooseData(chart as AnyChart, chartSource()).data as Data;
}

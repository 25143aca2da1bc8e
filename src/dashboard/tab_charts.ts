import { type Markup, markup } from '../platform/markup';
import { find } from '../platform/screen';
import { type AnyChart, type Chart, showPicture } from './charts/chart';
import { chooseData } from './charts/chart_data';
import { barShapes } from './charts/day_bars';
import { exercise_type_radar, radarShapes } from './charts/exercise_type_radar';
import { nutrients_starburst, ringShapes } from './charts/nutrients_starburst';
import { has_charts, histories } from './dashboard_data';
import { chartSource } from './history_data';

/** The disc in which a tab's picture stands, and what of it a chart takes. */
const disc = 40;
const radius = 15;
const size = { width: disc, height: disc };
const centre = { x: disc / 2, y: disc / 2 };

/** Draws the small charts on the tabs from what the server has sent; the signs stand there until then. */
export function drawTabCharts(): void {
  if (!has_charts) return;
  draw('category_number_train', radarShapes(shownBy(exercise_type_radar), centre, radius));
  draw('category_number_calories', placed(ringShapes(shownBy(nutrients_starburst), radius), centre));
  draw('category_number_steps', steps());
}

/** What was drawn last in each of them. */
const drawn = new WeakMap<Element, string>();

/** Each makes its entrance once; newer data take its place at once. */
function draw(tab: string, shapes: Markup): void {
  const holder = find(tab)?.query('.tab_chart');
  if (!holder || drawn.get(holder) === shapes.text) return;
  holder.classList.toggle('has_come', drawn.has(holder));
  drawn.set(holder, shapes.text);
  showPicture(holder, size, shapes);
}

function placed(shapes: Markup, { x, y }: typeof centre): Markup {
  return markup`<g transform="translate(${x}, ${y})">${shapes}</g>`;
}

function steps(): Markup {
  const bars = histories.steps.slice(-5);
  const area = { width: 1.4 * radius, height: 1.2 * radius };
  const shapes = barShapes(bars, area, Math.max(...bars.map(bar => bar.value)));
  return placed(shapes, { x: centre.x - area.width / 2, y: centre.y - area.height / 2 });
}

function shownBy<Data>(chart: Chart<Data>): Data {
  return chooseData(chart as AnyChart, chartSource()).data as Data;
}

import './history.css';
import { current_day } from '../common/days';
import * as stored from '../common/stored';
import { type Content, type Markup, markup, richText, trusted } from '../platform/markup';
import { type Component, find, type Items, the } from '../platform/screen';
import { text } from '../res';
import { letChooseBar, nameMarkedBar } from './bar_choice';
import type { ChartCategory } from './category_page';
import { spokenFigures, wordsOfFigure } from './charts/figures';
import { roundValues, weekdayLetter } from './charts/scale';
import { has_charts, histories } from './dashboard_data';
import { type Bar, type Cause, causes } from './history_bars';
import { barLabel, signOf, spokenBar, valueText } from './history_label';

/** The title and the holder of a history, at the top of its tab. */
export function historyHolder(): Items {
  return [
    {
      cls: 'chart_card',
      items: [
        { id: 'longitudinal_meta_bar_chart_title' },
        {
          id: 'longitudinal_meta_bar_chart_container',
          listeners: {
            painted: ({ element }: Component) =>
              letChooseBar(
                element,
                () => element.querySelectorAll('.history_day'),
                place => explain(element, place),
              ),
          },
        },
      ],
    },
  ];
}

let shown: { category: ChartCategory; bars: Bar[] } = { category: 'train', bars: [] };

/** Draws the days of a category side by side; grey ones as long as the server hasn't answered. */
export function drawHistory(category: ChartCategory): void {
  const bars = histories[category];
  const holder = find('longitudinal_meta_bar_chart_container');
  if (!holder) return;
  the('longitudinal_meta_bar_chart_title').setContent(titleOf(category, bars));
  const before = holder.content;
  const chosen = category === shown.category ? chosenBar(holder.element) : -1;
  holder.setContent(has_charts || bars.length > 0 ? days(category, bars) : waitingDays());
  shown = { category, bars };
  if (before === holder.content || bars.length === 0) return;
  // What the user reads stays, also when newer data come.
  if (bars[chosen]) return explain(holder.element, chosen);
  explain(holder.element, placeToOpenAt(bars), 'is_latest');
}

/** The latest day with a value. On the first day it is one that shows what can be asked of a history, if there is one. */
function placeToOpenAt(bars: readonly Bar[]): number {
  const is_first_day = [undefined, current_day].includes(stored.dashboard_showed_tooltip.get());
  if (is_first_day) stored.dashboard_showed_tooltip.set(current_day);
  const telling = is_first_day
    ? bars.findLastIndex(bar => bar.value > 0 && Object.keys(bar.adaptations).length > 0)
    : -1;
  const latest = bars.findLastIndex(bar => bar.value > 0);
  return [telling, latest].find(place => place >= 0) ?? bars.length - 1;
}

/** The place of the day whose note is shown, -1 without one. */
function chosenBar(holder: HTMLElement): number {
  return [...holder.querySelectorAll('.history_day')].findIndex(day => day.matches('.is_chosen'));
}

function titleOf(category: ChartCategory, bars: Bar[]): Markup {
  const title = markup`<h1 class="heading">${richText(`dashboard_my_history_${category}`)}</h1>`;
  if (!bars.some(bar => bar.is_sample)) return title;
  return markup`${title} <span id="longitudinal_meta_bar_chart_sample_data" class="dashboard_sample_data_flag">${text('basic_phrases_sample_data')}</span>
    ${richText('dashboard_my_history_sample_disclaimer')}`;
}

function days(category: ChartCategory, bars: Bar[]): Content {
  const highest = Math.max(...bars.map(bar => bar.value), 0) || 1;
  const is_sample = bars.some(bar => bar.is_sample);
  const shares = bars.map(bar => bar.value / highest);
  return markup`<div class="chart_figures">${spokenFigures({ days: bars.map(bar => spokenBar(bar, category)) })}</div>
    <div id="longitudinal_meta_bar_chart" class="history ${category} ${is_sample && 'sample_data'}">
      ${bars.length > 0 && noteRoom(category, bars)}${scale(highest, category)}${growingBars(shares)}<div class="history_days">${bars.map(column)}</div>
    </div>`;
}

/** Where a day is told of. Unseen, the longest note keeps the room for all. */
function noteRoom(category: ChartCategory, bars: Bar[]): Markup {
  const changes = (bar: Bar) => Object.keys(bar.adaptations).length;
  const fullest = bars.reduce((most, bar) => (changes(bar) > changes(most) ? bar : most));
  return markup`<div class="history_note"></div>
    <div class="history_note_room">${barLabel(fullest, category)}</div>`;
}

/** Lines behind the bars, with their values on the right. */
function scale(highest: number, category: ChartCategory): Markup {
  // The other values are long enough as they are.
  const unit = category === 'train' && text('measurements_min');
  const lines = roundValues(0, highest).map(value => {
    const style = trusted(`style="height: ${(100 * value) / highest}%"`);
    return markup`<i ${style}></i><span ${style}>${valueText(value, category)} ${value > 0 && unit}</span>`;
  });
  return markup`<div class="history_scale">${lines}</div>`;
}

/** They grow as one: each by itself would cost every frame more in which a chart is drawn. */
function growingBars(shares: number[]): Markup {
  const bars = shares.map(share => markup`<i ${trusted(`style="--share: ${share.toFixed(3)}"`)}></i>`);
  return markup`<div class="history_bars">${bars}</div>`;
}

/** What stands below a day's bar. */
function column({ day, adaptations }: Pick<Bar, 'day' | 'adaptations'>): Markup {
  const known = causes.filter((cause: Cause) => adaptations[cause]);
  return markup`<div class="history_day">
      <span>${weekdayLetter(day)}</span><div class="graph_flags">${known.map(signOf)}</div>
    </div>`;
}

function waitingDays(): Markup {
  const shares = Array.from({ length: 15 }, (_, place) => 0.35 + ((place * 7) % 5) / 10);
  const columns = shares.map(() => column({ day: '', adaptations: {} }));
  return markup`<div id="longitudinal_meta_bar_chart" class="history is_waiting" aria-busy="true">${growingBars(shares)}<div class="history_days">${columns}</div></div>`;
}

/** Marks a day, and puts its words over the bars. */
function explain(holder: HTMLElement, place: number, mark: 'is_latest' | 'is_chosen' = 'is_chosen'): void {
  const { bars, category } = shown;
  const bar = bars[place];
  if (!bar) return;
  for (const row of [holder.querySelectorAll('.history_day'), holder.querySelectorAll('.history_bars i')]) {
    for (const each of row) each.classList.remove('is_latest', 'is_chosen');
    row[place]!.classList.add(mark);
  }
  holder.querySelector('.history_note')!.innerHTML = barLabel(bar, category).text;
  const drawing = holder.querySelector('#longitudinal_meta_bar_chart')!;
  const words = bars.map(bar => wordsOfFigure(spokenBar(bar, category)));
  nameMarkedBar(drawing, text(`dashboard_my_history_${category}`), place, words);
}

import { QVApp } from '../../../app';
import { type Markup, markup, richText } from '../../../platform/markup';
import { formatNumber } from '../../../platform/numbers';
import { type Description, find, setShown } from '../../../platform/screen';

const fields = ['whisker_min', 'floor', 'median', 'ceiling', 'whisker_max'] as const;
/** What the user could lift once, in their unit, as far as it can be predicted. */
export type OneRmRange = Record<(typeof fields)[number], number | string>;

/** So wide an interval without any width is drawn, in the unit of the range. */
const least_interval = 0.25;

/** What the user can probably lift once: a strip with the likely weights in its middle. */
export function rangeSection(): Description[] {
  return [
    { id: 'one_rm_max_header', cls: 'information_section', content: '', hidden: true },
    { id: 'one_rm_max', cls: 'information_card', content: '', hidden: true },
  ];
}

function title(): Markup {
  const unit = QVApp.preferences.weightUnit();
  return markup`<h2>${richText('exercise_one_rm_weight')} (${unit}) <span class="parenthetical">(${richText('basic_words_predicted_value')})</span></h2>`;
}

/** The share of each of the four intervals in the strip, and its labels; undefined when there is nothing to draw. */
export function rangeStrip(range: OneRmRange): { shares: number[]; labels: number[] } | undefined {
  const values = fields.map(field => Number.parseFloat(String(range[field])));
  const [least, most] = [values[0]!, values[4]!];
  const span = most - least;
  if (!(span > 0) || values.some(Number.isNaN)) return undefined;
  const intervals = values.slice(1).map((value, place) => value - values[place]!);
  return {
    shares: intervals.map(interval => (interval || least_interval) / span),
    labels: [least, least + span / 2, most],
  };
}

/** Keeps the place of a range that is on its way, so that nothing moves when it comes. */
export function awaitOneRmRange(): void {
  showOneRmRange({ whisker_min: 1, floor: 2, median: 3, ceiling: 4, whisker_max: 5 });
  find('one_rm_max')?.addClass('range_awaited');
}

/** Draws the range of the exercise on the information page, or takes it away. It may come when the page has gone. */
export function showOneRmRange(range: OneRmRange | undefined): void {
  const drawn = range && rangeStrip(range);
  find('one_rm_max')?.removeClass('range_awaited');
  for (const id of ['one_rm_max_header', 'one_rm_max']) setShown(id, drawn !== undefined);
  if (!drawn) return;
  const segments = ['line', 'block', 'block', 'line'].map((kind, place) => {
    // Room for the ticks at the ends, and for the gap at the median.
    const room = kind === 'line' ? 3 : 1;
    return markup`<div class="range_graph range_graph_${kind}" style="width: max(3px, ${100 * drawn.shares[place]!}% - ${room}px)"></div>`;
  });
  const end = markup`<div class="range_graph range_graph_end"></div>`;
  const numbers = drawn.labels.map(
    label => markup`<span class="range_graph_number">${formatNumber(label, 1)}</span>`,
  );
  find('one_rm_max')?.setContent(
    markup`<div class="range_graph_container" aria-hidden="true">${end}${segments}${end}</div><div class="range_graph_numbers_container">${numbers}</div>`,
  );
  // On a new phone the user's units come later than the page.
  find('one_rm_max_header')?.setContent(title());
}

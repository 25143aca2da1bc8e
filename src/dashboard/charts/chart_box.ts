import './charts.css';
import { QVApp } from '../../app';
import { type Markup, markup, trusted } from '../../platform/markup';
import { text } from '../../res';
import { box_frame, chartSize, type Size, type Tier } from '../chart_sizes';
import type { AnyChart } from './chart';
import { type Chosen, chooseData, type Source } from './chart_data';

interface Drawn {
  chart: AnyChart;
  size: Size;
  data: unknown;
  /** The data as they were read, to see whether others have come. */
  read: string;
}

const drawn = new WeakMap<Element, Drawn>();

/** The title of a chart and its empty box. */
export function chartBox(item: string, chart: AnyChart, tier: Tier): Markup {
  const { width, height } = sizeOf(chart, tier);
  const box = trusted(`style="width: ${width + box_frame}px; height: ${height + box_frame}px"`);
  return markup`<h2 id="dashboard_${item}_title" class="dashboard_tier${tier}_chart_title">${!chart.has_own_title && titleOf(item)}</h2>
    <div id="dashboard_chart_seed_${item}" class="dashboard_chart_seed_container" ${box}>
      <div id="dashboard_${item}" class="dashboard_tier${tier}_chart_seed dashboard_chart_seed dashboard_${item}"></div>
      <div class="dashboard_sample_data_flag">${text('basic_phrases_sample_data')}</div>
    </div>`;
}

function sizeOf(chart: AnyChart, tier: Tier): Size {
  return chartSize(tier, chart.is_long ? 'long' : undefined);
}

function titleOf(item: string): Markup {
  return trusted(
    text(`dashboard_${item}`).replaceAll('[label_lbs]', QVApp.preferences.getMeasurementUnit('weight')),
  );
}

/** Draws a chart into its box; one that already shows the same stays as the user left it. */
export function fillBox(place: HTMLElement, chart: AnyChart, tier: Tier, source: Source): void {
  const chosen = chooseData(chart, source);
  const read = JSON.stringify(chosen);
  if (drawn.get(place)?.read === read) return;
  const size = sizeOf(chart, tier);
  const show = ({ data, is_sample }: Chosen) => {
    drawn.set(place, { chart, size, data, read });
    place.parentElement!.classList.toggle('sample_data', is_sample);
    namePlace(place, chart, is_sample);
    place.replaceChildren();
    chart.draw(place, data, size);
  };
  try {
    show(chosen);
  } catch (error) {
    // Data of a wrong form cost the user this chart at most.
    if (chosen.is_sample) reportError(error);
    else show({ data: chart.read(source.samples), is_sample: true });
  }
}

function namePlace(place: HTMLElement, chart: AnyChart, is_sample: boolean): void {
  const title = place.parentElement!.previousElementSibling?.firstChild?.textContent ?? '';
  place.role = chart.can_be_tapped ? 'group' : 'img';
  place.ariaLabel = is_sample ? `${title}, ${text('basic_phrases_sample_data')}` : title;
}

/** Draws a chart of the open tab anew, from what it shows and a change of that. */
export function changeChart<Data>(item: string, change: (data: Data) => Data): void {
  const place = document.getElementById(`dashboard_${item}`);
  const shown = place && drawn.get(place);
  if (!shown) return;
  shown.data = change(shown.data as Data);
  place.replaceChildren();
  shown.chart.draw(place, shown.data, shown.size);
}

import './charts.css';
import { QVApp } from '../../app';
import { type Markup, markup, trusted } from '../../platform/markup';
import { type TextEnd, text } from '../../res';
import { chartSize, type Size, type Tier } from '../chart_sizes';
import type { AnyChart, Choice } from './chart';
import { type Chosen, chooseData, type Source } from './chart_data';
import { spokenFigures } from './figures';
import { dot } from './keys';

interface Drawn {
  chart: AnyChart;
  size: Size;
  data: unknown;
  /** What was there to be shown, as text: also what was broken, with samples in its place. */
  given: string;
}

const drawn = new WeakMap<Element, Drawn>();
/** What was chosen in a chart, for when newer data come. */
export const choices = new WeakMap<Element, Choice>();

/** The title of a chart and its empty holder, for a card. */
export function chartBox(item: string, chart: AnyChart, tier: Tier): Markup {
  const { width, height } = chartSize(tier, chart.shape);
  const box = trusted(
    `style="min-width: ${width}px; --room: calc(${height}px + ${chart.extra_height ?? 0}rem)"`,
  );
  // A title that it writes itself is a choice, and no heading.
  const title = chart.has_own_title
    ? markup`role="none">`
    : markup`>${titleOf(item as TextEnd<'dashboard_'>)}`;
  return markup`<h2 id="dashboard_${item}_title" class="dashboard_tier${tier}_chart_title" ${title}</h2>
    <div id="dashboard_chart_seed_${item}" class="dashboard_chart_seed_container" ${box}>
      <div class="dashboard_sample_data_flag">${text('basic_phrases_sample_data')}</div>
      <div class="chart_figures"></div>
      <div id="dashboard_${item}" class="dashboard_tier${tier}_chart_seed dashboard_chart_seed dashboard_${item}"></div>
    </div>`;
}

function titleOf(item: TextEnd<'dashboard_'>): Markup {
  return trusted(text(`dashboard_${item}`).replaceAll('[label_lbs]', QVApp.preferences.weightUnit()));
}

/** Draws a chart into its box; one that already shows the same stays as the user left it. */
export function fillBox(holder: HTMLElement, chart: AnyChart, tier: Tier, source: Source): void {
  const chosen = chooseData(chart, source);
  const given = JSON.stringify(chosen);
  if (drawn.get(holder)?.given === given) return;
  const size = chartSize(tier, chart.shape);
  const show = ({ data, is_sample }: Chosen) => {
    drawn.set(holder, { chart, size, data, given });
    holder.parentElement!.classList.toggle('sample_data', is_sample);
    nameHolder(holder, chart);
    redraw(holder);
  };
  try {
    show(chosen);
  } catch (error) {
    // Data of a wrong form cost the user this chart at most.
    if (chosen.is_sample) reportError(error);
    else show({ data: chart.read(source.samples), is_sample: true });
  }
}

/** Readers come to the buttons in a drawing; all else they are told by its figures. */
function nameHolder(holder: HTMLElement, chart: AnyChart): void {
  if (!chart.can_be_tapped) {
    holder.ariaHidden = 'true';
    return;
  }
  holder.role = 'group';
  holder.ariaLabel = titleOver(holder).firstChild?.textContent ?? '';
}

function redraw(holder: HTMLElement): void {
  const { chart, data, size } = drawn.get(holder)!;
  holder.replaceChildren();
  chart.draw(holder, data, size, choices.get(holder));
  tellFigures(holder);
}

function tellFigures(holder: HTMLElement): void {
  const { chart, data } = drawn.get(holder)!;
  holder.previousElementSibling!.innerHTML = spokenFigures(chart.figures(data, choices.get(holder))).text;
}

/** Another large chart of the same tab. */
export function otherChart(holder: HTMLElement, item: string): HTMLElement | null | undefined {
  return holder.closest('.dashboard_large_charts')?.querySelector<HTMLElement>(`.dashboard_${item}`);
}

/** Draws a chart anew for a choice. */
export function choose(holder: HTMLElement, choice: Choice): void {
  choices.set(holder, choice);
  if (drawn.has(holder)) redraw(holder);
}

/** Remembers a choice that the chart shows by itself. */
export function keepChoice(holder: HTMLElement, choice: Choice): void {
  choices.set(holder, choice);
  tellFigures(holder);
}

/** The title over a chart. */
export function titleOver(holder: HTMLElement): HTMLElement {
  return holder.parentElement!.previousElementSibling as HTMLElement;
}

/** Says below the title what a chart shows of its data; nothing brings back the note that stood there. */
export function nameChoice(holder: HTMLElement, choice?: Omit<Choice, 'id'>): void {
  const title = titleOver(holder);
  title.querySelector('.chart_choice')?.remove();
  if (!choice) return;
  const { name, colour } = choice;
  title.insertAdjacentHTML(
    'beforeend',
    markup`<span class="in_row chart_choice">${colour && dot(colour)}<span class="capital_first">${name}</span></span>`
      .text,
  );
}

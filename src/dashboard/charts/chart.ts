/**
 * How a chart plugs in. It is an object of the form `Chart`, and `chart_list.ts` names it under its item: "sleep" has
 * the title `dashboard_sleep` of the catalogue.
 *
 *   export const exercise_type_radar: Chart<Area[]> = {
 *     read: data => data.radar_data?.length ? data.radar_data : undefined,
 *     draw: (holder, areas, size) => showPicture(holder, size, markup`<path d="${outline(areas)}"/>`),
 *     figures: areas => ({ parts: areas.map(({ area, value }) => ({ name: area, amount: value, words: `${value}%` })) }),
 *   };
 *
 * Data that no chart had yet are described in `protocol/charts.ts`; the simulated server makes them, and
 * `sample_data.ts` shows them to a new user.
 *
 * Box, title and the flag of samples come by themselves (`chart_box.ts`). The holder is empty and has room for the given
 * size. A chart that runs from left to right takes its lines, values and days from `frameOf` of `scale.ts`, and its bars from
 * `day_bars.ts`. `colourOf('strength')` gives each kind of exercise and each group of nutrients the same colour in all charts.
 *
 * Screen readers get a sentence and a list, both made of the chart's `figures`, in place of the drawing. What can be
 * tapped is there for them, too: a button, `role="button" tabindex="0"`, whose `<title>` has its name and its figure.
 * Then the chart sets `can_be_tapped`, and hides the other words of its drawing by `aria-hidden`. Listen on what is drawn
 * and never on the holder, which is used again: `onTap` does. Where a tap leads to another large chart,
 * `choose(otherChart(holder, 'exercise_bubble'), { id, name })` draws that one anew.
 */
import { type Markup, markup } from '../../platform/markup';
import { placeAfterKey } from '../bar_choice';
import type { Shape, Size } from '../chart_sizes';
import type { DashboardData } from '../dashboard_data';
import type { Figures } from './figures';
import { smallest } from './words';

/** What the user chose to see of a chart's data. */
export interface Choice {
  id: string;
  name: string;
  colour?: string;
}

export interface Chart<Data> {
  /**
   * What the chart shows of all the data; nothing when there is none. The samples come in its place then, and also
   * when this throws: a reply may be broken, so decode it here.
   */
  read(all: DashboardData): Data | null | undefined;
  draw(holder: HTMLElement, data: Data, size: Size, choice?: Choice): void;
  /** The same for users who can't see it. */
  figures(data: Data, choice?: Choice): Figures;
  /** Large charts are square unless their shape says otherwise. */
  shape?: Shape;
  /** What its key or its words take at least besides the drawing, in heights of the page's letters. */
  extra_height?: number;
  can_be_tapped?: boolean;
  /** Writes its title itself, into the element `dashboard_<item>_title`. */
  has_own_title?: boolean;
  /** Shows the user's own data from the first day on. */
  has_no_first_day?: boolean;
}

// biome-ignore lint/suspicious/noExplicitAny: each chart knows what its own data are
export type AnyChart = Chart<any>;

/** Puts a drawing of that size into the holder; texts in it are escaped. */
export function showPicture(holder: HTMLElement, { width, height }: Size, shapes: Markup): void {
  holder.innerHTML =
    markup`<svg width="${width}" height="${height}" viewBox="0 0 ${width} ${height}" font-size="${smallest(width)}">${shapes}</svg>`.text;
}

/** The value of a text that holds JSON; nothing without a text. */
export function decoded<Value>(json: string | null | undefined): Value | undefined {
  return json ? JSON.parse(json) : undefined;
}

/** The same for a text that holds entries by name; nothing when there are none. */
export function decodedEntries<Value>(json: string | null | undefined): Record<string, Value> | undefined {
  const entries = decoded<Record<string, Value>>(json);
  return entries && Object.keys(entries).length > 0 ? entries : undefined;
}

/** The same for a text that holds a tree; nothing when it has only its root. */
export function decodedTree<Node extends { children?: Node[] }>(
  json: string | null | undefined,
): Node | undefined {
  const tree = decoded<Node>(json);
  return tree?.children?.length ? tree : undefined;
}

/** An amount as a number; whatever can't be one counts as nothing. */
export function amountOf(size: unknown): number {
  return Math.max(Number(size) || 0, 0);
}

/** Answers a tap on one of the buttons in a drawing, or a press by keys. */
export function onTap(holder: HTMLElement, answer: (button: SVGElement) => void): void {
  const drawing = holder.firstElementChild!;
  const tap = ({ target }: Event) => {
    const button = (target as Element).closest<SVGElement>('[role="button"]');
    if (button) answer(button);
  };
  drawing.addEventListener('click', tap);
  onPress(drawing, tap);
  leadByArrows(drawing);
}

/** All buttons of a drawing are one stop for the tab key: from there arrows lead to the others that are seen. */
export function leadByArrows(drawing: Element): void {
  drawing.addEventListener('keydown', event => {
    const buttons = [...drawing.querySelectorAll<SVGElement>('[role="button"]')];
    // It leaves the drawing, and comes back to the same button.
    if ((event as KeyboardEvent).key === 'Tab') {
      for (const button of buttons) button.tabIndex = button === event.target ? 0 : -1;
    }
    const seen = buttons.filter(button => getComputedStyle(button).visibility === 'visible');
    const next = placeAfterKey(event, seen.indexOf(event.target as SVGElement), seen.length);
    if (next !== undefined) seen[next]?.focus();
  });
}

/** Answers the keys that press a button, of which one would scroll the page. */
export function onPress(drawing: Element, answer: (event: Event) => void): void {
  drawing.addEventListener('keydown', event => {
    if (!['Enter', ' '].includes((event as KeyboardEvent).key)) return;
    event.preventDefault();
    answer(event);
  });
}

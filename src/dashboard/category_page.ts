import './category_page.css';
import { QVApp } from '../app';
import { type Container, type Description, find } from '../platform/screen';
import type { Tier } from './chart_sizes';
import type { AnyChart } from './charts/chart';
import { chartBox, fillBox } from './charts/chart_box';
import { chart_list } from './charts/chart_list';
import { drawInNextFrame } from './charts/drawing_steps';
import { has_charts } from './dashboard_data';
import { drawHistory, historyHolder } from './history';
import { chartSource } from './history_data';

export type ChartCategory = 'train' | 'calories' | 'steps';

interface Box {
  item: string;
  chart: AnyChart;
  tier: Tier;
}

/** The boxes of a category's charts: small ones and below them large ones, in pairs where there is room. */
function boxesOf(category: ChartCategory): (Description & { id: string })[] {
  const { small, large } = chart_list[category];
  return [
    {
      id: 'dashboard_tier3_charts',
      items: rowsOfTwo(Object.entries(small)).map((cells, row) => ({
        id: `dashboard_tier3_charts_row${row + 1}`,
        cls: 'chart_row',
        items: cells.map(([item, chart], cell) => ({
          id: `dashboard_tier3_charts_row${row + 1}_item${cell + 1}`,
          cls: `${cardClasses(chart)} dashboard_tier3_chart`,
          content: chartBox(item, chart, 3),
          listeners: { tap: () => reportTap(item) },
        })),
      })),
    },
    {
      id: 'dashboard_tier4_charts',
      cls: 'chart_row dashboard_large_charts',
      items: Object.entries(large).map(([item, chart], row) => ({
        id: `dashboard_tier4_charts_row${row + 1}`,
        cls: cardClasses(chart),
        content: chartBox(item, chart, 4),
      })),
    },
  ];
}

function cardClasses({ shape }: AnyChart): string {
  return shape === 'strip' ? 'chart_card has_whole_row' : 'chart_card';
}

function rowsOfTwo<Cell>(cells: Cell[]): Cell[][] {
  return cells.flatMap((_, place) => (place % 2 === 0 ? [cells.slice(place, place + 2)] : []));
}

function reportTap(item: string): void {
  QVApp.net.reportUsage('dashboard', `tapped_dashboard_${item}`, undefined, true);
}

/** What the page shows, and how wide the screen was when it was drawn. */
let drawn: { category: ChartCategory; width: number } | undefined;

/** Draws the charts anew on a tablet that was turned: they are as wide as it was. */
function followTurn(page: Container): void {
  const observer = new ResizeObserver(() => {
    const is_seen = page.element.clientWidth > 0;
    if (is_seen && drawn && drawn.width !== innerWidth) openCategory(page, drawn.category);
  });
  observer.observe(page.element);
}

/** Shows a category in place of what the page showed before. */
export function openCategory(page: Container, category: ChartCategory): void {
  drawn = { category, width: innerWidth };
  page.replaceItems(historyHolder());
  refreshCategory(page, category);
}

/** Shows newer data: what has stayed the same isn't touched, and nothing moves. */
export function refreshCategory(page: Container, category: ChartCategory): void {
  drawHistory(category);
  drawCharts(page, category);
}

let newest_turn = 0;

/** Draws one chart a frame, those on the screen first, once there are data. A later call ends an earlier one. */
function drawCharts(page: Container, category: ChartCategory): void {
  const turn = ++newest_turn;
  if (!has_charts) return;
  const source = chartSource();
  const { small, large } = chart_list[category];
  const waiting: Box[] = [
    ...Object.entries(small).map(([item, chart]) => ({ item, chart, tier: 3 as const })),
    ...Object.entries(large).map(([item, chart]) => ({ item, chart, tier: 4 as const })),
  ];
  const holderOf = ({ item }: Box) => page.query(`#dashboard_${item}`);
  let missing: Description[] | undefined;
  const drawNext = () => {
    if (turn !== newest_turn || page.isDestroyed || waiting.length === 0) return;
    drawInNextFrame(drawNext);
    // First the grid, then the rows: the boxes of all charts at once would hold up the screen.
    missing ??= boxesOf(category).filter(({ id }) => !find(id));
    const boxes = missing.shift();
    if (boxes) {
      page.add(boxes);
      page.scrollTo({ top: 0 });
      return;
    }
    const { top, bottom } = page.bounds();
    const seen = waiting.findIndex(box => {
      const bounds = holderOf(box)?.getBoundingClientRect();
      return bounds && bounds.bottom > top && bounds.top < bottom;
    });
    const [box] = waiting.splice(Math.max(seen, 0), 1);
    const holder = holderOf(box!);
    if (holder) fillBox(holder, box!.chart, box!.tier, source);
  };
  // The history has the first frame to itself.
  requestAnimationFrame(() => requestAnimationFrame(drawNext));
}

/** The page of all categories, empty at first. It reports how far it is scrolled. */
export function chartsPage(): Description {
  let furthest = 0;
  return {
    id: 'dashboard_charts',
    flex: 1,
    layout: 'vertical',
    scroll: 'vertical',
    items: [],
    listeners: {
      initialize: followTurn,
      scroll: (page: Container) => {
        furthest = Math.max(furthest, page.scrollOffset.top);
      },
      scrollend: (page: Container) => {
        QVApp.net.reportScroll(
          `dashboard_${drawn!.category}`,
          page.scrollOffset.top,
          furthest,
          page.greatestOffset.top,
        );
        furthest = 0;
      },
    },
  };
}

export interface Size {
  width: number;
  height: number;
}

/** The column of all pages, as `--gutter` of the tokens leaves it. */
const page_edge = 16;
const widest_column = 528;
/** Between two small cards, and from a card's edge to its chart; `category_page.css` has the same. */
const card_gap = 12;
const card_padding = 8;

/** The small charts of the grid are tier 3, those that have a row to themselves tier 4. */
export type Tier = 3 | 4;

export function chartWidth(tier: Tier): number {
  const column = Math.min(innerWidth - 2 * page_edge, widest_column);
  const card = tier === 4 ? column : (column - card_gap) / 2;
  return card - 2 * card_padding;
}

/** How high a chart of each shape is for its width. The key to its colours has three lines at most. */
const heights = {
  square: (width: number) => width,
  with_key: (width: number) => width + 72,
  long: (width: number) => 0.72 * width,
  low: (width: number) => 0.42 * width,
};
export type Shape = keyof typeof heights;

/** Small charts are lower than wide, large ones square unless their shape says otherwise. */
export function chartSize(tier: Tier, shape: Shape = tier === 3 ? 'long' : 'square'): Size {
  const width = chartWidth(tier);
  return { width, height: heights[shape](width) };
}

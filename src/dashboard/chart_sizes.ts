export interface Size {
  width: number;
  height: number;
}

/** The page's edges and columns, and from a card's edge to its chart; `category_page.css` has the same. */
const one_column = { edge: 16, widest: 528 };
const two_columns = { from: 720, edge: 32, widest: 1000 };
const card_gap = 16;
const card_padding = 16;

/** The small charts are tier 3, the large ones below them tier 4. */
export type Tier = 3 | 4;

function chartWidth(has_whole_row: boolean): number {
  const has_two = innerWidth >= two_columns.from;
  const { edge, widest } = has_two ? two_columns : one_column;
  const row = Math.min(innerWidth - 2 * edge, widest);
  const card = has_two && !has_whole_row ? (row - card_gap) / 2 : row;
  return card - 2 * card_padding;
}

/** How high a chart of each shape is for its width. A strip has a row to itself, also where there are two columns. */
const heights = {
  square: (width: number) => width,
  long: (width: number) => 0.66 * width,
  low: (width: number) => 0.52 * width,
  strip: (width: number) => Math.min(0.52 * width, 220),
};
export type Shape = keyof typeof heights;

/** On a lying tablet a large chart is in view as a whole, with its title and its key. Upright phones have less room anyway. */
function largestSquare(): number {
  return innerWidth < two_columns.from ? Infinity : Math.max(Math.round(0.43 * innerHeight), 300);
}

/** Small charts are lower than wide, large ones square unless their shape says otherwise. */
export function chartSize(tier: Tier, shape: Shape = tier === 3 ? 'low' : 'square'): Size {
  const room = chartWidth(shape === 'strip');
  const width = tier === 4 && shape === 'square' ? Math.min(room, largestSquare()) : room;
  return { width, height: Math.round(heights[shape](width)) };
}

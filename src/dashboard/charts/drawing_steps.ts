import { type Markup, markup } from '../../platform/markup';

const steps: (() => void)[] = [];

/** Gives a step of drawing a frame of its own. The newest goes first, so that a chart is whole before the next begins. */
export function drawInNextFrame(step: () => void): void {
  steps.push(step);
  if (steps.length === 1) requestAnimationFrame(takeStep);
}

function takeStep(): void {
  const step = steps.pop()!;
  if (steps.length > 0) requestAnimationFrame(takeStep);
  step();
}

/** Where shapes come in a drawing, and how many with each frame. */
interface Portions {
  where?: InsertPosition;
  at_once?: number;
}

/** Adds shapes to a drawing, a few with each frame: dozens at once would hold up the screen. */
export function addShapes<Item>(
  drawing: Element,
  items: Item[],
  shapeOf: (item: Item) => Markup,
  portions: Portions = {},
): void {
  if (items.length === 0) return;
  const { where = 'beforeend', at_once = 6 } = portions;
  drawInNextFrame(() => {
    if (!drawing.isConnected) return;
    drawing.insertAdjacentHTML(where, markup`${items.slice(0, at_once).map(shapeOf)}`.text);
    addShapes(drawing, items.slice(at_once), shapeOf, portions);
  });
}

// Which pieces are near each place of a dish, so that the shader asks only those.
import { boxOf, type Piece } from './pieces';
import { mapped, type Triple, turned } from './turns';

const CELL = 0.05;
const LOW: Triple = [-1.2, 0, -1.2];

/**
 * A grid over the dish. A cell lists the pieces that lie within a cell's width of it, each with its place, and its
 * number and reach in one; where there are none, it says how far off the next one is at least.
 */
export function gridOver(parts: Piece[]) {
  const top = Math.max(...parts.map(part => part.at[1] + Math.hypot(...boxOf(part))));
  const cellsTo = (end: number, low: number) => Math.ceil((end - low) / CELL);
  const size: Triple = [cellsTo(1.2, LOW[0]), cellsTo(top, LOW[1]), cellsTo(1.2, LOW[2])];
  const [width, height, depth] = size;
  const near = Array.from({ length: width * height * depth }, (): number[] => []);
  const each = (from: Triple, to: Triple, use: (index: number, cell: Triple) => void) => {
    const first = mapped(from, n => Math.max(0, n));
    const last = mapped(to, (n, i) => Math.min(size[i] - 1, n));
    for (let y = first[1]; y <= last[1]; y++)
      for (let z = first[2]; z <= last[2]; z++)
        for (let x = first[0]; x <= last[0]; x++) use(x + width * (z + depth * y), [x, y, z]);
  };
  parts.forEach((part, i) => {
    const half = boxOf(part);
    const reach = Math.hypot(...half);
    const cellAt = (far: number) => mapped(part.at, (v, k) => Math.floor((v + far - LOW[k]) / CELL));
    each(cellAt(-reach - 2 * CELL), cellAt(reach + 2 * CELL), (index, cell) => {
      const centre = mapped(cell, (n, k) => LOW[k] + (n + 0.5) * CELL);
      const gap = gapTo(part, half, centre) - (CELL * Math.sqrt(3)) / 2;
      if (gap < CELL) near[index]!.push(...part.at, i * 4 + reach);
    });
  });
  // how many cells away the next piece is
  const steps: number[] = near.map(list => (list.length ? 0 : 99));
  for (let far = 1; far < 12; far++)
    each([0, 0, 0], size, (index, cell) => {
      if (steps[index] !== far - 1) return;
      const around = (way: number) => mapped(cell, n => n + way);
      each(around(-1), around(1), other => {
        steps[other] = Math.min(steps[other]!, far);
      });
    });
  const cells: number[] = [];
  const lists: number[] = [];
  near.forEach((list, index) => {
    cells.push(lists.length / 4, list.length / 4, Math.max(1, Math.min(steps[index]!, 12)) * CELL, 0);
    for (const number of list) lists.push(number);
  });
  return { cell: CELL, low: LOW, high: LOW.map((start, i) => start + size[i]! * CELL), size, cells, lists };
}

function gapTo({ at, turn: [x, y, z, w] }: Piece, half: number[], p: Triple): number {
  const q = turned([-x, -y, -z, w], [p[0] - at[0], p[1] - at[1], p[2] - at[2]]);
  return Math.hypot(...q.map((v, i) => Math.max(0, Math.abs(v) - half[i]!)));
}

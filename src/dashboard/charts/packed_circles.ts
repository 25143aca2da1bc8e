import { hierarchy, pack } from 'd3-hierarchy';
import { amountOf } from './chart';

export interface Amount {
  id: string;
  name: string;
  size: number | string;
}

interface Circle<Entry> {
  entry: Entry;
  x: number;
  y: number;
  r: number;
}

/** Side by side in a square, the largest first; the area of each circle tells its amount. */
export function packCircles<Entry extends Amount>(entries: Entry[], side: number): Circle<Entry>[] {
  const amounts = entries.filter(({ size }) => amountOf(size) > 0);
  if (amounts.length === 0) return [];
  const root = hierarchy<{ entry?: Entry; children?: { entry: Entry }[] }>({
    children: amounts.map(entry => ({ entry })),
  })
    .sum(({ entry }) => amountOf(entry?.size))
    .sort((one, other) => other.value! - one.value!);
  const packed = pack<typeof root.data>()
    .size([side - 2, side - 2])
    .padding(3)(root);
  return packed.leaves().map(({ data, x, y, r }) => ({ entry: data.entry!, x: x + 1, y: y + 1, r }));
}

// Turns a served dish into what page.js draws.
import { linear, type Piece, tablesOf } from './pieces';
import { VESSELS } from './serving';

const GROUND = '#f1f7fc';
const CERAMIC = { plate: ['#dfe5ea', '#5b93c0'], bowl: ['#3f7cb0', '#7fb0d6'] };
/** How steeply one looks down at the table, in degrees. */
const PITCH = 54;
const WIDTH = 2.2;

/** Food on what it is served in. */
export interface Dish {
  dish: 'plate' | 'bowl';
  pieces: Piece[];
}

interface PictureSize {
  size: number;
  samples: number;
  type?: string;
  quality?: number;
}

export function pictureOf(
  { dish, pieces }: Dish,
  { size, samples, type = 'image/jpeg', quality = 0.86 }: PictureSize,
) {
  const pitch = (PITCH * Math.PI) / 180;
  const [sin, cos] = [Math.sin(pitch), Math.cos(pitch)];
  const form = VESSELS[dish];
  const [radius, lip, thick] = form;
  const wide = Math.sqrt(radius ** 2 - lip ** 2);
  const height = radius + lip + thick;
  // the back of the lip is the highest, its front or the foot the lowest
  const top = Math.max(height * cos + wide * sin, ...pieces.map(({ at }) => at[1] * cos - at[2] * sin));
  const bottom = Math.min(height * cos - wide * sin, -wide * 0.5 * sin);
  const [outside, rim] = CERAMIC[dish].map(linear);
  return {
    ...{ size, samples, type, quality },
    ...tablesOf(pieces),
    view: { width: WIDTH, bottom: (top + bottom) / 2 - WIDTH / 2, up: [0, cos, -sin], viewer: [0, sin, cos] },
    vessel: { form, outside, rim },
    ground: linear(GROUND),
  };
}

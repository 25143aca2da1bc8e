// Turns a served dish into what page.js draws.
import { gridOver } from './grid';
import { linear, numbersOf } from './pieces';
import type { Dish } from './serving';

const GROUND = '#f1f7fc';
/** How steeply one looks down at the table, in degrees. */
const PITCH = 54;
const WIDTH = 2.2;

export function pictureOf({ vessel, pieces }: Dish, { size, samples }: { size: number; samples: number }) {
  const pitch = (PITCH * Math.PI) / 180;
  const [sin, cos] = [Math.sin(pitch), Math.cos(pitch)];
  const { form, wooden = 0 } = vessel;
  const [radius, lip, thick] = form;
  const wide = Math.sqrt(radius ** 2 - lip ** 2);
  const height = radius + lip + thick;
  // the back of the lip is the highest, its front or the foot the lowest
  const top = Math.max(height * cos + wide * sin, ...pieces.map(({ at }) => at[1] * cos - at[2] * sin));
  const bottom = Math.min(height * cos - wide * sin, -wide * 0.5 * sin);
  const [inside, outside, rim] = [vessel.inside, vessel.outside, vessel.rim].map(linear);
  return {
    ...{ size, samples },
    grid: gridOver(pieces),
    pieces: pieces.flatMap(numbersOf),
    view: { width: WIDTH, bottom: (top + bottom) / 2 - WIDTH / 2, up: [0, cos, -sin], viewer: [0, sin, cos] },
    vessel: { form, inside, outside, rim, wooden },
    ground: linear(GROUND),
  };
}

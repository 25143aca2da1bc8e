// The picture of the moment after a workout: a figure that leaps for joy, between falling confetti. It stands on a dark
// ground.
import { portrait } from '../figure/portrait';

const leap = {
  end: {
    hip: [0, 1.12, 0],
    lean: 3,
    bend: -6,
    nod: -12,
    feet: [
      { thigh: 78, bend: 84, point: 30 },
      { thigh: -18, bend: 62, out: 6, point: 40 },
    ],
    hands: { chest: [0.48, 0.8, 0.05], bar: [0, 0, 1], elbow: [1, -0.2, -0.3] },
  },
  view: [-38, 5],
  floor: false,
};

const shape = { width: 720, height: 720, margins: [36, 36] };

const COLOURS = ['#ff8b0b', '#64abdb', '#ffffff', '#ffc27a'];

/** Place, turn and colour of each piece of confetti. */
const CONFETTI: [x: number, y: number, turn: number, colour: number][] = [
  [34, 92, 24, 0],
  [58, 38, -30, 1],
  [22, 168, 60, 2],
  [52, 222, -18, 3],
  [96, 18, 42, 3],
  [226, 30, -24, 0],
  [250, 84, 36, 2],
  [264, 150, -52, 1],
  [238, 214, 18, 0],
  [186, 14, 70, 1],
  [140, 8, -12, 2],
  [78, 66, 12, 2],
  [212, 66, 50, 3],
  [44, 132, -64, 1],
  [240, 122, 8, 3],
];

/** The whole picture as an SVG text, 280 wide and high. */
export async function triumph(): Promise<string> {
  const figure = await portrait({ figure: leap, build: 'woman', shape });
  const pieces = CONFETTI.map(
    ([x, y, turn, colour], place) =>
      `<rect x="-5" y="-2.500" width="${place % 3 ? 10 : 6}" height="${place % 3 ? 5 : 6}" rx="${place % 3 ? 1.5 : 3}" fill="${COLOURS[colour]}" transform="translate(${x} ${y}) rotate(${turn})"/>`,
  );
  return `<svg xmlns="http://www.w3.org/2000/svg" viewBox="0 0 280 280">
<circle cx="140" cy="146" r="104" fill="#fff" fill-opacity=".1"/>${pieces.join('')}<image href="${figure}" width="280" height="280"/></svg>`;
}

// The first thing that a new user sees: training and food in a calm ring around a free middle, where a button sits.
import { tablerPath } from './drawings';

/** A drawing's colour, and that of the disc it stands on. */
export interface Colours {
  line: string;
  ground: string;
}

export const TRAINING: Colours = { line: '#2978ae', ground: '#e3f0f9' };
export const FOOD: Colours = { line: '#e08a2e', ground: '#fff1e0' };

// From the top, clockwise: what to draw, how large its disc is and how far from the middle it lies.
const RING: [drawing: string, colours: Colours, radius: number, distance: number][] = [
  ['barbell', TRAINING, 31, 118],
  ['apple', FOOD, 23, 122],
  ['run', TRAINING, 31, 117],
  ['egg', FOOD, 20, 124],
  ['salad', FOOD, 30, 117],
  ['stopwatch', TRAINING, 22, 123],
  ['yoga', TRAINING, 31, 117],
  ['carrot', FOOD, 23, 122],
  ['heartbeat', TRAINING, 29, 118],
  ['fish', FOOD, 22, 122],
];

function disc([drawing, colours, radius, distance]: (typeof RING)[number], index: number): string {
  const angle = ((index / RING.length) * 2 - 0.5) * Math.PI;
  const x = (155 + distance * Math.cos(angle)).toFixed(1);
  const y = (155 + distance * Math.sin(angle)).toFixed(1);
  const scale = (radius / 21).toFixed(3);
  return `<circle cx="${x}" cy="${y}" r="${radius}" fill="${colours.ground}"/>
<path transform="translate(${x} ${y}) scale(${scale}) translate(-12 -12)" d="${tablerPath(drawing)}" stroke="${colours.line}" stroke-width="1.5"/>`;
}

/** The ring, 310 px wide, around what stands in its middle of 160 px. */
export const ring = (middle: string): string =>
  `<svg xmlns="http://www.w3.org/2000/svg" viewBox="0 0 310 310" fill="none" stroke-linecap="round" stroke-linejoin="round">
<circle cx="155" cy="155" r="119" stroke="#d8e6f1" stroke-width="1.5" stroke-dasharray="1 6"/>${RING.map(disc).join('')}${middle}</svg>`;

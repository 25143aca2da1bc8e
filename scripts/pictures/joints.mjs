// The joints, each as a close view of the body with a mark on it.
import { readFileSync } from 'node:fs';

const drawing = readFileSync(
  new URL('../../src/bodymaps/drawings/male.generated.svg', import.meta.url),
  'utf8',
);
const shapes = Object.fromEntries(
  [...drawing.matchAll(/id="(\w+)" d="([^"]+)"/g)].map(([, id, path]) => [id, path]),
);
const body = Object.keys(shapes).filter(name => !name.startsWith('tap_') && !['skin', 'hair'].includes(name));

/** Where each is in the drawing: the middle of the view, the joint, and how much is to be seen around it. */
const JOINTS = {
  shoulder: { view: [166, 108], joint: [184, 99], width: 110 },
  elbows: { view: [206, 164], joint: [209, 161], width: 110 },
  wrists: { view: [226, 232], joint: [231, 233], width: 110 },
  hips: { view: [144, 214], joint: [160, 211], width: 130 },
  knees: { view: [160, 342], joint: [165, 341], width: 120 },
  ankles: { view: [166, 438], joint: [168, 438], width: 110 },
};

function picture({ view: [x, y], joint: [jx, jy], width }) {
  const unit = width / 56;
  const ring = (radius, style) => `<circle cx="${jx}" cy="${jy}" r="${radius * unit}" ${style}/>`;
  return `<svg xmlns="http://www.w3.org/2000/svg" viewBox="${x - width / 2} ${y - width / 2} ${width} ${width}">
<rect x="0" y="0" width="529" height="495" fill="#e3f0f9"/><path d="${shapes.skin}" fill="#fff"/><path d="${body.map(name => shapes[name]).join('')}" fill="#a9c8de"/>
${ring(10, 'fill="#d52000" fill-opacity=".25"')}${ring(5, `fill="#d52000" stroke="#fff" stroke-width="${1.5 * unit}"`)}</svg>`;
}

/** By the names of their files. */
export const joints = Object.fromEntries(
  Object.entries(JOINTS).map(([name, place]) => [name, picture(place)]),
);

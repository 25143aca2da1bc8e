// The joints, each as a view of the body with a mark on it.
import { readFileSync } from 'node:fs';

const drawing = readFileSync(
  new URL('../../src/bodymaps/drawings/male.generated.svg', import.meta.url),
  'utf8',
);
const body = ['skin', 'head', 'hair', 'limbs']
  .map(name => new RegExp(`id="${name}" d="([^"]+)"`).exec(drawing)![1])
  .join('');
/** Behind this line the back view begins. */
const end_of_front = 257;

/** Where each is in the drawing: the middle of the view, the joint, and how much is to be seen around it. */
interface Place {
  view: [x: number, y: number];
  joint: [x: number, y: number];
  width: number;
}

const JOINTS = {
  shoulder: { view: [150, 80], joint: [183, 100], width: 165 },
  elbows: { view: [184, 146], joint: [208, 160], width: 165 },
  wrists: { view: [212, 222], joint: [231, 234], width: 150 },
  hips: { view: [130, 216], joint: [160, 208], width: 190 },
  knees: { view: [130, 338], joint: [164, 342], width: 165 },
  ankles: { view: [148, 441], joint: [167, 446], width: 108 },
} satisfies Record<string, Place>;

function picture({ view: [x, y], joint: [jx, jy], width }: Place): string {
  const unit = width / 56;
  const ring = (radius: number, style: string) =>
    `<circle cx="${jx}" cy="${jy}" r="${radius * unit}" ${style}/>`;
  return `<svg xmlns="http://www.w3.org/2000/svg" viewBox="${x - width / 2} ${y - width / 2} ${width} ${width}">
<rect x="-100" y="-100" width="700" height="700" fill="#e3f0f9"/><path d="${body}" fill="#8fb9d8"/><rect x="${end_of_front}" y="-100" width="300" height="700" fill="#e3f0f9"/>
${ring(9, 'fill="#d52000" fill-opacity=".25"')}${ring(5, `fill="#d52000" stroke="#fff" stroke-width="${1.5 * unit}"`)}</svg>`;
}

/** By the names of their files. */
export const joints = Object.fromEntries(
  Object.entries(JOINTS).map(([name, place]) => [name, picture(place)]),
) as Record<keyof typeof JOINTS, string>;

// The product's mark, a plate with the Q's tail as the bar that sticks out below, and the name set in its strokes.

const mark =
  '<circle cx="40" cy="42" r="30" fill="none" stroke-width="9"/><circle cx="40" cy="42" r="2.5" stroke-width="5"/><path d="M54 56l16 16" stroke-width="9"/>';

const letters =
  'M96 33v21a17 17 0 0 0 34 0v-21M130 54v18M168 33a19.5 19.5 0 1 0 .1 0zM209 33v39M209 52c0-12 7-19 18-18.5M240 33l17 38l17-38M303 33a19.5 19.5 0 1 0 .1 0zM322.5 33v39';

const strokes = (colour: string) => `stroke="${colour}" stroke-linecap="round" stroke-linejoin="round"`;

/** The name with the mark as its first letter. */
export const logo = (colour: string) =>
  `<svg xmlns="http://www.w3.org/2000/svg" viewBox="0 4 332 76" ${strokes(colour)}>${mark}<path d="${letters}" fill="none" stroke-width="8"/></svg>`;

/** The mark alone, white on a deep blue tile. */
export const appIcon = () => tile('-12 -10 108 108', 24);

/** The same without corners of its own, and with room for the phone to cut any shape out of it. */
export const homeScreenIcon = () => tile('-20 -18 124 124', 0);

function tile(area: string, corner: number): string {
  const [x, y, width, height] = area.split(' ');
  return `<svg xmlns="http://www.w3.org/2000/svg" viewBox="${area}"><rect x="${x}" y="${y}" width="${width}" height="${height}" rx="${corner}" fill="#004276"/><g ${strokes('#fff')}>${mark}</g></svg>`;
}

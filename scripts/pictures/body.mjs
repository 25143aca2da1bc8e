// The human figure, front and back, as muscles that can be lit one by one.
//
// Each path draws the half to the right of the middle line (x = 0); the other half is its mirror image. The figure
// is about 125 wide and 375 high. Paths without a muscle of their own stand under 'body'.

const head = 'M0 3c10 0 16 8 16 18c0 12-8 23-16 23z';
const arm_end = {
  forearms: ['M44 137c4 2 8 1 10-3c6 9 8 22 8 42l-6 1c-3-11-12-25-12-40z'],
  body: ['M57 181l6-1c3 7 4 14 2 21c-2 5-7 4-8-1c-1-6-1-12 0-19z'],
};
const deltoid = 'M35 64c11-2 19 5 20 17c0 7-1 12-3 16c-5-5-11-10-13-17c-1-5-2-11-4-16z';

export const front = {
  body: [
    head,
    'M0 47c4 0 7-1 9-3c0 6 2 10 5 13c-4 3-9 4-14 4z',
    'M19 263c5-3 11-3 15 0c1 6-1 12-5 13h-5c-4-1-6-7-5-13z',
    'M20 350h10c4 7 9 12 9 17c0 4-4 5-8 5h-9c-4 0-4-4-4-8c0-5 2-9 2-14z',
    ...arm_end.body,
  ],
  trapezius: ['M12 50c4 6 12 9 20 11c-6 0-12 0-16 1c-3-3-4-7-4-12z'],
  deltoids: [deltoid],
  chest: ['M2 66c9-3 22-3 30 1c4 7 4 17-2 24c-7 7-21 7-28 2z'],
  biceps: ['M41 90c5 4 9 9 10 14c3 11 3 21 1 27c-2 4-7 4-8-1c-3-11-5-27-3-40z'],
  forearms: arm_end.forearms,
  core: [
    'M2 98c5 2 10 3 15 2v12h-15z',
    'M2 115h15v13h-15z',
    'M2 131h15v14h-15z',
    'M2 148h15c0 11-4 21-9 28h-6z',
    'M20 99c5-1 9-3 12-6c2 13-3 27-3 40c0 9 3 16 4 23c-4 4-8 8-12 11c-1-23-1-45-1-68z',
  ],
  adductors: ['M9 182c3-1 5-3 7-6c0 16 0 28-2 44c-4-11-7-24-5-38z'],
  quadriceps: [
    'M20 173c5-6 10-11 14-13c9 27 11 60 4 89c-2 10-9 11-11 2c-6-27-9-54-7-78z',
    'M17 214c3 14 7 27 8 39c0 8-8 9-10 1c-3-13-1-27 2-40z',
  ],
  calves: ['M18 277c-4 13-3 28 3 44c2-15 2-30-1-44z', 'M34 275c5 15 3 32-3 46c-1-15-1-32 0-46z'],
  shins: ['M23 279h6c1 22 1 45-1 67h-5c-1-22-1-45 0-67z'],
};

export const back = {
  body: [
    head,
    'M17 263c5 3 12 3 17 0c1 3 1 5 0 7c-5-2-12-2-17 0c-1-2-1-4 0-7z',
    'M20 322c4-2 8-2 12-2c-2 9-3 18-3 27h-6c0-9-1-17-3-25z',
    'M22 350h8c3 6 8 12 8 17c0 4-3 5-7 5h-8c-4 0-5-3-5-7c0-6 3-10 4-15z',
    ...arm_end.body,
  ],
  trapezius: ['M2 47c4 0 6-1 8-3c0 11 11 16 22 19c-9 7-17 16-20 28c-2 11-5 22-10 31z'],
  deltoids: [deltoid],
  latissimus_dorsi: [
    'M34 68c3 7 5 14 4 22c-7 2-15 1-21-3c3-8 10-15 17-19z',
    'M15 91c7 4 15 5 23 3c0 14-6 26-8 39c-5 7-12 11-18 13c-3-17-1-37 3-55z',
  ],
  low_back: ['M9 115c-1 13 0 24 2 33c2 6 5 10 8 13c-7 2-13 5-17 9v-42c3-4 5-8 7-13z'],
  core: ['M30 138c1 7 3 13 4 20c-4-1-8 0-11 1c-4-3-7-6-8-10c6-2 11-6 15-11z'],
  triceps: [
    'M41 89c4 3 7 7 8 12c-1 10-1 20 0 29c-3 2-5 0-5-3c-3-12-5-25-3-38z',
    'M52 100c4 10 4 21 2 31c-1 2-2 3-3 2c-1-11-1-22 1-33z',
  ],
  forearms: arm_end.forearms,
  glutes: ['M2 175c8-9 23-14 32-11c7 12 8 27 1 35c-9 8-25 7-33 0z'],
  adductors: ['M3 206c2 2 4 3 6 3c0 10 1 20 2 29c-5-9-8-20-8-32z'],
  hamstrings: [
    'M12 210c4 1 8 1 11 0c0 15 0 30-2 45c-1 7-5 7-6 1c-3-15-4-31-3-46z',
    'M26 209c4-1 8-3 11-6c4 18 2 37-3 54c-2 5-6 4-6-1c-2-15-3-31-2-47z',
  ],
  calves: [
    'M16 273c3-2 7-1 8 4c1 13 1 26-3 38c-7-9-10-28-5-42z',
    'M35 273c-3-2-7-1-8 4c0 13 0 25 3 37c7-9 10-27 5-41z',
  ],
};

// Closes the gaps between the muscles where limbs meet the trunk and the knees.
const under =
  'M0 44h10v20h-10zM0 80h30v100h-30zM0 172h18l14 90l-3 92h-8l-7-92l-11-62l-3-3zM36 80h16l8 60l2 42h-6l-12-46z';

/** A figure as SVG: `light` gives the fill of each lit muscle; what it leaves out is drawn in `rest`, on `skin`. */
export function figure(side, { light, rest, skin }) {
  const half = Object.entries(side)
    .flatMap(([muscle, paths]) => paths.map(d => `<path d="${d}" fill="${light[muscle] ?? rest}"/>`))
    .join('');
  const outline = under + Object.values(side).flat().join('');
  const both = content => `<g>${content}</g><g transform="scale(-1 1)">${content}</g>`;
  return (
    both(`<path d="${outline}" fill="${skin}" stroke="${skin}" stroke-width="7" stroke-linejoin="round"/>`) +
    both(half)
  );
}

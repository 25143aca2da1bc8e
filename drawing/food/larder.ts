// Single foods, each made of a few pieces around its own middle; y is up.
import { look, moved, type Piece, piece, type Triple } from './pieces';
import { dice, type Kind, turn } from './serving';

const looks = {
  almond: look('#c07c42', '#a8652f', { pattern: ['spots', 16], gloss: 0.15 }),
  avocado: look('#eeea92', '#6f9a30', { pattern: ['rim', 1.14, 0.14], gloss: 0.25 }),
  banana: look('#fde88f', '#c99a4a', { gloss: 0.2, pattern: ['seeds', 6, 0.26] }),
  black_bean: look('#2b1b20', '#3d2a2e', { gloss: 0.6 }),
  blueberry: look('#414c80', '#7483b4', { pattern: ['spots', 9], gloss: 0.2 }),
  bread: look('#f8e0b0', '#a9672c', { pattern: ['crust'], rough: [0.004, 26] }),
  broccoli: look('#3f8f2c', '#79b844', { pattern: ['spots', 22], rough: [0.02, 24], gloss: 0.1 }),
  broccoli_stem: look('#a8cf6c', '#c4e08e'),
  chickpea: look('#eec27a', '#d9a352', { gloss: 0.25 }),
  corn: look('#ffcf33', '#f5b41f', { gloss: 0.4 }),
  cucumber: look('#dff0b4', '#2f7a2c', { gloss: 0.35, pattern: ['rim', 0.86, 0.04] }),
  egg_white: look('#fffdf6', '#f3d9a0', { gloss: 0.35, pattern: ['rim', 1.02, 0.1], rough: [0.006, 8] }),
  feta: look('#fdfbf3', '#f1ead8', { rough: [0.008, 14] }),
  green_bean: look('#5aa02c', '#7cbf45', { gloss: 0.35 }),
  kidney_bean: look('#8a2320', '#a53a30', { gloss: 0.55 }),
  leaf: look('#3c8a2e', '#86bf55', { pattern: ['veins', 9], gloss: 0.1 }),
  lemon: look('#fff3b0', '#ffd83d', { gloss: 0.4, pattern: ['chambers', 9] }),
  lemon_wedge: look('#ffdf4a', '#ffe97a', { gloss: 0.4 }),
  onion: look('#a8407c', '#e7c6de', { gloss: 0.3 }),
  pea: look('#62b02f', '#7cc443', { gloss: 0.35 }),
  potato: look('#f7d67a', '#d8923a', { gloss: 0.3, pattern: ['browned', 6], rough: [0.008, 8] }),
  red_pepper: look('#e02f1c', '#f0533a', { gloss: 0.5 }),
  rice: look('#fdfaf0', '#efe6d2', { gloss: 0.2 }),
  shrimp: look('#fb8e62', '#ffd9c2', { gloss: 0.45, pattern: ['stripes', 52, 0.62] }),
  shrimp_tail: look('#ee6a45', '#f58a62', { gloss: 0.4 }),
  toast: look('#eebd72', '#9a5a24', { pattern: ['crust'], rough: [0.007, 26] }),
  strawberry: look('#d3202a', '#ea4a40', { gloss: 0.5, pattern: ['spots', 9], rough: [0.008, 30] }),
  tofu: look('#f8e6b8', '#d08a34', { pattern: ['browned', 7], rough: [0.008, 9], gloss: 0.3 }),
  tomato: look('#e3341f', '#f0603f', { gloss: 0.5 }),
  tomato_slice: look('#d62a16', '#f0603a', { gloss: 0.2, pattern: ['chambers', 6] }),
  tortilla: look('#f8e2b0', '#c98a45', { pattern: ['browned', 5], rough: [0.004, 9] }),
  walnut: look('#b5763c', '#84501f', { pattern: ['spots', 9], rough: [0.03, 14] }),
  yolk: look('#ffb01a', '#ffa200', { gloss: 0.8 }),
  zucchini: look('#f3f3b8', '#3f8a34', { gloss: 0.3, pattern: ['rim', 0.87, 0.04] }),
};

type Options = Parameters<typeof piece>[5];
const one = (form: Piece['form'], size: number[], name: keyof typeof looks, options?: Options) => () => [
  piece(form, size, looks[name], [0, 0, 0], undefined, options),
];

/** Each makes the pieces of one of its kind; `seed` lets them differ. */
export const larder = {
  almond: one('ellipsoid', [0.1, 0.035, 0.058], 'almond'),
  avocado: one('arc', [0.24, 0.035, 0.05, 1.1], 'avocado', { bend: 0.7 }),
  banana: (seed: number) => [
    piece('disc', [0.2, 0.05, 0, 0.022], looks.banana, [0, 0, 0], undefined, { seed }),
  ],
  black_bean: one('ellipsoid', [0.062, 0.042, 0.044], 'black_bean'),
  blueberry: one('ellipsoid', [0.085, 0.08, 0.085], 'blueberry'),
  chickpea: one('ellipsoid', [0.07, 0.062, 0.066], 'chickpea'),
  corn: one('ellipsoid', [0.042, 0.034, 0.036], 'corn'),
  cucumber: one('disc', [0.2, 0.03, 0, 0.012], 'cucumber'),
  feta: one('block', [0.1, 0.08, 0.09, 0.018], 'feta'),
  green_bean: one('rod', [0.3, 0.034, 0.008], 'green_bean'),
  kidney_bean: one('ellipsoid', [0.078, 0.048, 0.052], 'kidney_bean'),
  leaf: (seed: number) => [
    piece('leaf', [0.25, 0.17, 0.012, 0.22], looks.leaf, [0, 0, 0], undefined, { seed, bend: 0.25 }),
  ],
  lemon: one('disc', [0.18, 0.022, 0, 0.01], 'lemon'),
  onion: one('arc', [0.15, 0.016, 0.016, 1.3], 'onion'),
  pea: one('ellipsoid', [0.05, 0.048, 0.05], 'pea'),
  potato: (seed: number) => [
    piece('ellipsoid', [0.17, 0.12, 0.13], looks.potato, [0, 0, 0], undefined, { seed }),
  ],
  red_pepper: one('block', [0.06, 0.022, 0.05, 0.015], 'red_pepper'),
  rice: one('rod', [0.032, 0.014, 0.006], 'rice'),
  strawberry: one('ellipsoid', [0.15, 0.1, 0.115], 'strawberry'),
  toast: (seed: number) => [
    piece('loaf', [0.42, 0.05, 0.4, 0.03], looks.toast, [0, 0, 0], undefined, { seed }),
  ],
  bread: (seed: number) => [
    piece('loaf', [0.42, 0.06, 0.4, 0.06], looks.bread, [0, 0, 0], undefined, { seed }),
  ],
  tofu: (seed: number) => [
    piece('block', [0.125, 0.1, 0.11, 0.025], looks.tofu, [0, 0, 0], undefined, { seed }),
  ],
  tomato: one('wedge', [0.26, 0.5, 1, 0.02], 'tomato'),
  tomato_bit: one('block', [0.07, 0.05, 0.06, 0.03], 'tomato'),
  tomato_slice: (seed: number) => [
    piece('disc', [0.23, 0.03, 0, 0.014], looks.tomato_slice, [0, 0, 0], undefined, { seed }),
  ],
  tortilla: (seed: number) => [
    piece('slab', [0.5, 0.018, 0.5, 0.016], looks.tortilla, [0, 0, 0], undefined, { seed, bend: 0.02 }),
  ],
  walnut: (seed: number) => [
    piece('ellipsoid', [0.12, 0.07, 0.09], looks.walnut, [0, 0, 0], undefined, { seed }),
  ],
  zucchini: one('disc', [0.15, 0.025, 0, 0.01], 'zucchini'),

  broccoli(seed: number) {
    const random = dice(seed + 40);
    const buds = Array.from({ length: 13 }, (_, i) => {
      const far = i && (i < 6 ? 0.1 : 0.17);
      const angle = i * 2.4;
      const size = random(0.07, 0.095);
      const at: Triple = [Math.cos(angle) * far, 0.1 - far * far * 2.4, Math.sin(angle) * far];
      return piece('ellipsoid', [size, size * 0.9, size], looks.broccoli, at, undefined, { seed: seed + i });
    });
    return [piece('rod', [0.12, 0.06, 0], looks.broccoli_stem, [0, -0.08, 0], turn(0, 0, 90)), ...buds];
  },
  fried_egg: (seed: number) => [
    piece('slab', [0.36, 0.028, 0.33, 0.026], looks.egg_white, [0, 0, 0], undefined, { seed, bend: 0.1 }),
    piece('ellipsoid', [0.2, 0.035, 0.19], looks.egg_white, [0.02, 0.02, 0]),
    piece('ellipsoid', [0.14, 0.08, 0.14], looks.yolk, [0.02, 0.045, 0]),
  ],
  half_egg: () => [
    piece('wedge', [0.17, Math.PI / 2, 1.25, 0.015], looks.egg_white, [0, 0, 0], turn(0, 180)),
    piece('ellipsoid', [0.105, 0.03, 0.105], looks.yolk, [0.02, 0.004, 0]),
  ],
  lemon_wedge: () => [piece('wedge', [0.2, 0.5, 1.2, 0.02], looks.lemon_wedge, [0, 0, 0])],
  shrimp: () => [
    piece('arc', [0.125, 0.04, 0.075, 1.9], looks.shrimp, [0, 0, 0], undefined, { bend: 0.12 }),
    piece('leaf', [0.07, 0.045, 0.012, 0.1], looks.shrimp_tail, [-0.1, 0, -0.09], turn(-60)),
  ],
};

/** For strewn: makes one of this kind where it falls. */
export const some = (
  count: number,
  room: number,
  name: keyof typeof larder,
  options?: Partial<Kind>,
): Kind => ({
  count,
  room,
  ...options,
  make: (at, turned, random) => moved(larder[name](Math.floor(random(0, 99))), at, turned),
});

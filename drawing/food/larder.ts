// Single foods around their own middle, one line for each piece of them.
//
// A line says the form and its measures (as the shader of page.js has them; a plate has a radius of 1), the colour, a
// second one and where it is: a pattern of pieces.ts with its numbers. Then, if need be: `gloss`, `rough` (how far it
// rises and sinks, how often), `bend`, `at` and `turn` for a part of something larger, `size`, and the `room` it takes
// where it is strewn. A line that begins with another food changes that one: 'rice #d8b078' is rice of another colour.
// What has no form of its own is a `paste`, a `liquid` or a `thread` with its thickness.
//
// Each group is in alphabetical order.
import type { Dice } from './dice';

/**
 * A tail for a larder line, not a whole one: it has no form or measures, so it must come after
 * them, as in `slab .36 .028 .33 .026` of the fried egg. It ends inside the list of `rough`, whose
 * two numbers are .006 and 8. Whatever is added behind it has to start with a word such as `bend`,
 * `at` or `turn`, since a bare number would join that list. Fried egg and half egg share it, so a
 * new tint here changes both.
 */
const egg_white = '#fffdf6 #f3d9a0 gloss .35 rim 1.02 .1 rough .006 8';
/**
 * Also a tail, with two colours and a gloss of .8 against .35 for the white. In the fried egg the
 * white mound reaches .02 + .035 = .055 above the middle and the yolk .045 + .08 = .125, so the
 * yolk stands out. Without that difference in height it would sink into the white, whatever its
 * colour.
 */
const yolk = '#ffb01a #ffa200 gloss .8';

/**
 * The peel comes first because natureOf takes kind, room and piece from the first line. The inside
 * shows because it reaches .16 + .14 = .30 up, while the peel stops at .26. Neither argument may
 * begin with a number, which would join the measures, but it may go on after its colours: `#ffeeb4
 * #f8dc8c gloss .2` works, as `rough` then opens a list of its own. The larder's key `potato` is a
 * separate food and doesn't call this.
 */
const potato = (peel: string, inside: string) => [
  `ellipsoid .78 .26 .44 ${peel} spots 7 rough .012 10`,
  `ellipsoid .66 .14 .32 ${inside} rough .024 12 at 0 .16 .02`,
];

/**
 * Body, rim and filling, in that order, so the body answers for the cup when natureOf reads the
 * first line. The rim is an arc with a half angle of 3.1416, which closes it to a full ring. The
 * filling has a radius of .32 and stays inside the ring's .335. Pass only colours as the filling:
 * a `gloss` in it would be replaced by the .5 that follows, because a repeated word starts its
 * list anew.
 */
const cup = (filling: string) => [
  'disc .36 .16 0 .1 #f7f7f8 gloss .5',
  'arc .335 .03 .03 3.1416 #7fb0d6 gloss .5 at 0 .15 0',
  `ellipsoid .32 .05 .32 ${filling} gloss .5 at 0 .14 0`,
];

/**
 * The keys are the type Food, and `satisfies` checks the values without widening them, so a
 * misspelt name is a type error where a Food is asked for. An array is fixed when the module
 * loads; a function runs again for each piece served and may differ each time. In a food of
 * several lines, put `room` in the first, the only one natureOf reads it from. Before renaming a
 * key, look for lines that begin with it: 'green_pepper_strip' takes measures, gloss and room from
 * 'pepper_strip', and would silently become a plain lump without it.
 */
export const larder = {
  // fruit, nuts, spices
  almond: 'ellipsoid .1 .035 .058 #c07c42 #a8652f spots 16',
  apple_peel: 'grated_apple #e0402c #b8302a',
  apple_wedge: ['wedge .36 .36 1.2 .02 #d2302c gloss .5', 'wedge .335 .42 1.2 .02 #fff0b0 #f8dc90 gloss .3'],
  apricot: 'ellipsoid .14 .05 .11 #ff9d1f #f07a1a spots 6 gloss .4',
  banana: 'disc .2 .05 0 .022 #fde88f #c99a4a seeds 6 .26 gloss .2',
  blueberry: 'ellipsoid .085 .08 .085 #414c80 #7483b4 spots 9 gloss .2',
  cashew: 'arc .105 .045 .065 1.2 #fbe4b4 #e2bf83 room .11',
  cinnamon: 'ellipsoid .018 .008 .015 #b05c22 #c87c3c room .012',
  ginger: 'rod .08 .014 0 #f8e6a0 #e8cc74 room .05',
  grated_apple: 'rod .07 .014 0 #fbf2cc #eedda0 room .045',
  lemon: 'disc .18 .022 0 .01 #fff3b0 #ffd83d chambers 9 gloss .4',
  lemon_wedge: 'wedge .2 .5 1.2 .02 #ffdf4a #ffe97a gloss .4',
  lime: 'lemon #eaf5b4 #7db43a',
  mango_half: [
    'ellipsoid .4 .14 .3 #f09a14',
    ...Array.from({ length: 24 }, (_, i) => [((i % 6) - 2.5) / 2.5, (Math.floor(i / 6) - 1.5) / 1.5])
      .filter(([x = 0, z = 0]) => x * x + z * z < 1.9)
      .map(([x = 0, z = 0]) => {
        // The grid has six columns, x from -1 to 1 in steps of .4, and four rows, z at -1, -1/3,
        // 1/3 and 1. The filter drops the four corners, where x * x + z * z is 2, and leaves 20
        // cubes. The height falls towards the edge to follow the curved flesh: at x = .2, z = 1/3
        // it is .1 - .151 * .07 = .089, at x = 1, z = 1/3 only .022. The factors .38 and .24
        // stretch the grid to the oval below, which measures .4 by .3.
        const place = `at ${x * 0.38} ${0.1 - (x * x + z * z) * 0.07} ${z * 0.24}`;
        // Each cube leans outwards with its distance from the middle, by up to 24 for z and 30 for
        // x, so the cuts seem to fan open. These are degrees, unlike the angles among the measures
        // of an arc or a sector, which are radians. The place may stand between `gloss` and `turn`
        // because each of these words opens its own list.
        return `block .065 .1 .065 .02 #ffb01e #ffc850 gloss .4 ${place} turn 0 ${z * 24} ${x * 30}`;
      }),
  ],
  mango_slice: 'wedge .24 .5 1.9 .03 #ffc62e #ff9a1a gloss .45 turn 0 55',
  orange: 'lemon #ffc04a #ff9420',
  paprika: 'ellipsoid .022 .01 .022 #d8401c',
  peach: [
    'wedge .31 .4 1.2 .02 #ff8a3c #e8482c spots 5 gloss .3 size 1.4',
    'wedge .292 .46 1.2 .02 #ffc04a #ffa838 gloss .4 size 1.4',
  ],
  peanut: 'ellipsoid .065 .042 .042 #c9803a #a8622a gloss .3 room .06',
  pear: [
    ...[0, 0.02].flatMap(y => [
      `slab ${0.2 - y} .025 ${0.19 - y} .006 ${y ? '#fffae0 #fbf0c0' : '#b9bd2e'} gloss .2 at 0 ${y} .06`,
      `slab ${0.12 - y} .025 ${0.2 - y} .006 ${y ? '#fffae0 #fbf0c0' : '#b9bd2e'} gloss .2 at 0 ${y} -.12`,
    ]),
    'rod .05 .016 0 #6a4a2a at 0 0 -.34 turn 80',
  ],
  pumpkin_seed: 'ellipsoid .055 .016 .03 #6f8f3c #4f6f28 gloss .3 room .05',
  raisin: 'ellipsoid .08 .052 .06 #6c3022 #94523a rough .012 14 room .07',
  raspberry: 'ellipsoid .095 .085 .09 #d8284c #ee6a80 spots 26 rough .014 26 gloss .2',
  strawberry: 'ellipsoid .15 .1 .115 #d3202a #ea4a40 spots 9 gloss .5 rough .008 30',
  strawberry_half: [
    'leaf .21 .17 .05 0 #dc1c28 #f04a40 gloss .5',
    'leaf .15 .11 .02 0 #ff8c7c #ff9a8a gloss .4 at .01 .045 0',
    'ellipsoid .07 .012 .03 #fff0e8 at .03 .065 0',
  ],
  walnut: 'ellipsoid .12 .07 .09 #b5763c #84501f spots 9 rough .03 14',
  // A function, so that the seeds lie elsewhere on each cube. Their height of .13 is the block's
  // second measure, which puts them on its upper face, and .11 and .1 keep them within its .16 and
  // .15. Each seed takes two draws, x before z. Another draw put in between would shift all that
  // come later from the same dice.
  watermelon_cube: (random: Dice) => [
    'block .16 .13 .15 .02 #f23a4c #ff6a78 spots 7 gloss .5',
    ...[0, 1].map(
      () => `ellipsoid .024 .012 .015 #2a1418 gloss .6 at ${random(-0.11, 0.11)} .13 ${random(-0.1, 0.1)}`,
    ),
  ],

  // vegetables
  asparagus: [
    'rod .6 .05 .006 #7ab648 #a4cf70 gloss .3',
    'ellipsoid .15 .066 .066 #4c7f34 spots 20 rough .014 20 at .55 0 0',
  ],
  avocado: 'arc .24 .035 .05 1.1 #eeea92 #6f9a30 rim 1.14 .14 gloss .25 bend .7 at -.2 0 0 turn 84',
  avocado_cube: 'block .1 .07 .09 .03 #d4e468 #8fb83a spots 6 gloss .3',
  avocado_half: [
    'wedge .27 1.5708 1.35 .02 #3f5a26 #56742f turn 0 180',
    'slab .35 .02 .26 .015 #e8e88c #8fb43e rim .8 .12 gloss .25',
  ],
  basil: 'spinach size .5 room .08',
  boiled_potato: 'block .13 .1 .12 .06 #ffe383 #f6c85c rough .012 9 gloss .3',
  // The stalk has to stay first, since its `room .2` is then used for the whole floret and
  // natureOf needn't estimate one. The turn of 90 stands the rod upright, and -.08 lowers it below
  // the crown. The crown is 13 ellipsoids: one in the middle, five around it and seven outside.
  // Each takes one draw, so a piece of broccoli uses 13 after its seed.
  broccoli: (random: Dice) => [
    'rod .12 .06 0 #a8cf6c #c4e08e room .2 at 0 -.08 0 turn 0 0 90',
    ...Array.from({ length: 13 }, (_, i) => {
      // For i = 0 the `&&` gives 0 itself, which is the distance wanted for the middle one.
      // Numbers 1 to 5 get .1 and 6 to 12 get .17. If the length of the array changes, the outer
      // ring grows or shrinks while the inner one stays at five.
      const far = i && (i < 6 ? 0.1 : 0.17);
      // Drawn once and kept, because three measures below depend on it. Drawing anew for each
      // would give lopsided lumps. The height is nine tenths of the width, so a size of .08 makes
      // an ellipsoid of .08, .072 and .08.
      const size = random(0.07, 0.095);
      // The angle grows by 2.4 radians, close to the golden angle, so neighbours in number land
      // far apart and the ring doesn't line up in spokes. The height makes a dome: .1 in the
      // middle, .1 - .01 * 2.4 = .076 on the inner ring and .1 - .0289 * 2.4 = .031 on the outer.
      // A larger factor than 2.4 there would make the crown steeper.
      const place = `at ${Math.cos(i * 2.4) * far} ${0.1 - far * far * 2.4} ${Math.sin(i * 2.4) * far}`;
      // The numbers are written into the text in full and read back by lineOf. That also works for
      // very small ones, such as 1e-17, because Number understands the exponent. A `room` here
      // would have no effect on serving, as this is never the first line.
      return `ellipsoid ${size} ${size * 0.9} ${size} #3f8f2c #79b844 spots 22 rough .02 24 gloss .1 ${place}`;
    }),
  ],
  cabbage: 'carrot_strip #e2f0a4 #9ccc58 size 1.2',
  carrot: 'disc .11 .035 0 .012 #f98a20 #ffae4e rim .5 .2 gloss .35',
  carrot_cube: 'potato_cube #f98a20 #ffae4e size .7',
  carrot_stick: 'rod .2 .05 .02 #f98a20 #e0701a browned 5 gloss .35 room .1',
  carrot_strip: 'rod .11 .018 0 #f98a20 #ffae4e gloss .3 room .05',
  celery: 'arc .06 .025 .025 1.1 #a8d070 #7fb04a gloss .3 room .07',
  corn: 'ellipsoid .042 .034 .036 #ffcf33 #f5b41f gloss .4',
  corn_cob: [
    'rod .44 .1 .025 #f0a01c',
    ...Array.from({ length: 70 }, (_, i) => {
      // The 70 kernels are 14 along the cob in five rows. Along it, x runs from -6.5 * .073 =
      // -.4745 to .4745, slightly past the rod's .44, so the ends are covered. The rows stand at
      // -1.2, -.6, 0, .6 and 1.2 radians from the top, which leaves the underside bare. If 14
      // changes, it has to change in both expressions, and 6.5 must remain half of one less than
      // it to keep the cob centred.
      const [x, angle] = [((i % 14) - 6.5) * 0.073, (Math.floor(i / 14) - 2) * 0.6];
      // The distance of a kernel from the axis, smaller towards the ends so that the cob tapers.
      // Near the middle, at x = .0365, it is .1348; at the ends it is .135 - .2252 * .15 = .1012.
      // That is still just outside the rod's .1, so no kernel centre sinks into the core. A
      // stronger taper than .15 would soon bury the last ones.
      const far = 0.135 - x * x * 0.15;
      // The cosine gives the height and the sine the way to the side, so angle 0 is the top row.
      // The first kernel, with x = -.4745 and an angle of -1.2, comes to a height of .1012 * .362
      // = .037 and .094 to one side. The rod is listed before the kernels because the first line
      // gives the cob its kind and its piece.
      return `ellipsoid .04 .04 .04 #ffd23a gloss .5 at ${x} ${far * Math.cos(angle)} ${far * Math.sin(angle)}`;
    }),
  ],
  cucumber: 'disc .2 .03 0 .012 #dff0b4 #2f7a2c rim .86 .04 gloss .35',
  cucumber_strip: 'carrot_strip #a8d860 #4f9a34',
  edamame: 'pea #7cc038 #a4d862 size 1.6',
  eggplant: 'disc .2 .045 0 .02 #dfae62 #4a2348 rim .88 .04 gloss .35 rough .008 9 size 1.35',
  eggplant_cube: 'sector .33 .09 .8 .03 #ecbc70 #5c2a68 rim .68 .04 gloss .5 at 0 0 -.16 room .16',
  fried_onion: 'onion #d98a2c #b8641c',
  fries: 'block .2 .032 .032 .01 #ffd765 #e0a03a browned 7 room .08',
  green_bean: 'rod .3 .034 .008 #5aa02c #7cbf45 gloss .35 room .07',
  green_olive: 'olive #a4b040 #c8d068 size 1.3',
  green_pepper_cube: 'pepper_cube #4f9a2c #78bf45',
  green_pepper_strip: 'pepper_strip #4f9a2c #78bf45',
  herb: 'leaf .07 .045 .008 .2 #3f8f2e #6db64a room .05',
  kale: 'leaf .16 .07 .012 .3 #2f7a2c #5a9f40 veins 9 gloss .2 bend .3 room .07',
  leek_ring: 'arc .12 .04 .04 3.14 #a4d45c #eaf6c0 gloss .3 room .13',
  lettuce: 'spinach #7cc043 #c9e88e',
  lettuce_leaf: 'slab .52 .03 .44 .025 #7cc043 #c9e88e veins 4 gloss .2 bend .12 rough .03 6',
  mushroom: [
    'sector .27 .05 1.57 .025 #f4d09a #8a4c22 rim .8 .06 gloss .35 turn 180 room .17',
    'block .065 .045 .11 .025 #f0c88e #d8a060 at 0 0 .07',
  ],
  olive: 'arc .05 .034 .034 3.14 #3a2a3c #5a4258 gloss .6 room .07',
  onion: 'arc .15 .016 .016 1.3 #a8407c #e7c6de gloss .3 room .09',
  pea: 'ellipsoid .05 .048 .05 #62b02f #7cc443 gloss .35',
  pepper_bit: 'slab .12 .03 .1 .025 #e02f1c #f0533a gloss .5 bend .15',
  pepper_cube: 'block .06 .022 .05 .015 #e02f1c #f0533a gloss .5',
  pepper_half: [
    ...[-0.13, 0.13].map(z => `ellipsoid .46 .2 .19 #e02f1c #f0533a gloss .5 at 0 0 ${z}`),
    'rod .07 .04 0 #5a9a3a gloss .3 at -.5 .06 0 turn 0 0 -20',
  ],
  pepper_strip: 'arc .24 .034 .034 .75 #e02f1c #f0533a gloss .5 room .1',
  plantain: 'slab .26 .05 .16 .04 #ffc03a #b8631e browned 6 gloss .4',
  potato: 'ellipsoid .17 .12 .13 #f7d67a #d8923a browned 6 gloss .3 rough .008 8 room .12',
  potato_cube: 'block .11 .09 .1 .03 #f8d980 #d8923a browned 7 gloss .25 rough .008 9',
  potato_open: potato('#b07a45 #8a5a30', '#ffeeb4 #f8dc8c gloss .2'),
  potato_pancake: 'slab .34 .05 .32 .04 #f8cf68 #a85c1c rim .8 .18 rough .03 16 bend .08',
  pumpkin: 'potato_cube #f5862a #ffab52 size 1.6',
  red_cabbage: 'arc .11 .022 .022 .9 #8d4aa4 #c99ad6 spots 14 gloss .25 room .05',
  scallion: 'arc .035 .014 .014 3.14 #5aa02c #b9dc8a gloss .3 room .045',
  spiced_potato: 'boiled_potato #ffcf48 #c47a1a browned 4',
  spinach: 'leaf .25 .17 .012 .22 #3c8a2e #86bf55 veins 9 gloss .1 bend .25 room .13',
  stuffed_tomato: 'ellipsoid .33 .27 .33 #e3341f #f0603f gloss .5',
  sweet_potato: 'potato_cube #f5862a #ffa64a size 1.1',
  sweet_potato_open: potato('#a8552f #7d3a20', '#f58a2a #ffa64a gloss .3'),
  tomato: 'wedge .26 .5 1 .02 #e3341f #f0603f gloss .5 room .13',
  tomato_bit: 'block .07 .05 .06 .03 #e3341f #f0603f gloss .5',
  tomato_lid: [
    'ellipsoid .2 .08 .2 #e3341f #f0603f gloss .5',
    'rod .05 .018 0 #5a8f34 at 0 .09 0 turn 0 0 80',
  ],
  tomato_slice: 'disc .23 .03 0 .014 #d62a16 #f0603a chambers 6 gloss .2',
  zucchini: 'disc .15 .025 0 .01 #f3f3b8 #3f8a34 rim .87 .04 gloss .3',

  // grains, beans, bread and what is made of it
  bagel: [
    'arc .29 .15 .15 3.1416 #e09a48 #b8702c spots 5 gloss .3',
    'arc .29 .1 .1 3.1416 #fffdf6 gloss .3 at 0 .085 0',
    ...[0, 1.57, 3.14, 4.71].map(
      a => `tomato_slice size .8 at ${0.29 * Math.sin(a)} .2 ${0.29 * Math.cos(a)}`,
    ),
  ],
  bagel_top: [
    'arc .29 .17 .17 3.1416 #e09a48 #b8702c browned 4 gloss .45 at 0 .04 0',
    'arc .31 .1 .1 3.1416 #fffdf6 gloss .3 at 0 -.08 0',
  ],
  baked_bean: 'kidney_bean #f6a04a #e8843a',
  black_bean: 'ellipsoid .062 .042 .044 #2b1b20 #3d2a2e gloss .6 room .05',
  black_eyed_pea: ['white_bean size 1.5 room .08', 'ellipsoid .028 .04 .036 #3a2224 at .01 .05 .055'],
  bread: 'loaf .42 .06 .4 .06 #f8e0b0 #a9672c crust rough .004 26',
  brown_rice: 'rice #d8b078 #e6c693',
  burger: [
    'ellipsoid .46 .12 .46 #eaa850 #cc843a browned 3 gloss .3',
    'slab .5 .09 .5 .07 #8a4c2c #5a2c18 browned 7 rough .014 14 at 0 .15 0',
    'slab .46 .03 .46 .02 #d8200c gloss .7 bend .1 at 0 .25 0',
    ...[-0.2, 0.2].map(x => `tomato_slice size 1.2 at ${x} .29 .24`),
    'ellipsoid .48 .26 .46 #eaa850 #cc843a browned 3 gloss .35 at 0 .42 -.14 turn 0 -14',
  ],
  burrito: [
    'disc .36 .5 0 .05 #f8e3b8 #d39a55 spots 5 rough .006 7',
    'ellipsoid .36 .2 .36 #f8e3b8 #d39a55 spots 5 at 0 -.46 0',
    'ellipsoid .29 .07 .29 #f4e6c8 at 0 .46 0',
  ],
  butter_bean: 'kidney_bean #f8e8be #ead09a size 1.75 room .12',
  chickpea: 'ellipsoid .07 .062 .066 #eec27a #d9a352 gloss .25 room .058',
  corn_pancake: 'slab .5 .06 .48 .05 #ffc440 #c0702a browned 6 rough .012 16 bend .04 gloss .25',
  couscous: 'quinoa #f4d78e #e8bf62',
  empanada: [
    'sector .5 .05 1.5708 .04 #f2b850 #c8782a browned 5 gloss .3',
    'ellipsoid .4 .2 .22 #f5bd55 #c06c22 browned 4 gloss .4 at 0 .03 .2',
    ...Array.from({ length: 17 }, (_, i) => {
      // Spreads 17 crimps evenly around the curved edge. With i from 0 to 16 the angle runs from
      // -1.56 to 1.56, just inside the sector's half angle of 1.5708, and i = 8 is the middle of
      // the edge. For another number of crimps, change 8 to the new middle and .195 so that their
      // product stays below 1.5708.
      const angle = (i - 8) * 0.195;
      // Sine for x and cosine for z, as in the corners of a sector, so angle 0 points along z. The
      // crimps sit at .47, slightly inside the sector's radius of .5, and cover its rim. The turn
      // is the same angle in degrees: .195 radians are about 11.2, rounded here to 11, so the
      // outermost is turned by 88. Change the two steps together, or the crimps no longer follow
      // the edge.
      return `ellipsoid .04 .055 .05 #ffd070 #d08a34 browned 5 at ${0.47 * Math.sin(angle)} .02 ${0.47 * Math.cos(angle)} turn ${(i - 8) * 11}`;
    }),
  ],
  flat_noodle: 'thread .045 #fbe3a0 #f3d080 gloss .35',
  french_toast: 'toast #ffc850 #a8602a browned 6 gloss .4 rough .012 9 size 1.5',
  fried_noodle: 'spaghetti #eebb62 #d9a048',
  fried_rice: 'rice #f7dfa8 #f0cd85',
  // Scatters five green shreds on the cake. Their x is fixed in steps of .09, so they can't all
  // gather in one spot; only z and the turn are drawn, in that order, ten draws in all. The height
  // of .085 is just above the slab's .08, which leaves the shreds half sunk in its uneven surface.
  // With the fixed dice of natureOf they all get the same z and turn, so its answer doesn't vary.
  fritter: (random: Dice) => [
    'slab .3 .08 .28 .06 #eec052 #a8622a browned 6 rough .022 14 bend .08 gloss .25',
    ...[-0.18, -0.09, 0, 0.09, 0.18].map(
      x => `rod .06 .018 0 #55a02c at ${x} .085 ${random(-0.16, 0.16)} turn ${random(0, 180)}`,
    ),
  ],
  grilled_cheese: [
    ...[0, 0.26].map(y => `triangle .72 .06 0 .04 #f8c468 #b8702a browned 4 rough .006 20 at 0 ${y} 0`),
    'triangle .76 .08 0 .05 #ffae18 #ffc640 gloss .6 rough .015 8 at 0 .13 .07',
  ],
  kidney_bean: 'ellipsoid .078 .048 .052 #8a2320 #a53a30 gloss .55 room .056',
  lentil: 'ellipsoid .046 .022 .046 #8f5a2e #a9713c gloss .3 room .03',
  macaroni: 'arc .08 .038 .038 1.3 #ffb92a #ffd05a gloss .5 room .08',
  oat_flake: 'oats #f0c070 #d89c48 size 1.5',
  oats: 'ellipsoid .05 .014 .034 #f6e6c6 #e2c48f spots 6',
  orzo: 'rice #ffb45c #f28a40 size 1.8 room .05',
  pancake: 'slab .66 .055 .64 .05 #e0a050 #f6d890 rim .86 .06 bend .03 rough .004 9',
  penne: [
    'disc .068 .2 0 .015 #ffd670 #f6b44e gloss .35 turn 0 0 90 room .1',
    'disc .045 .204 0 .005 #b8702c turn 0 0 90',
  ],
  pesto_noodle: 'spaghetti #dcdc74 #a4b83e',
  pinto_bean: 'kidney_bean #c98052 #a8603c',
  pita: 'sector .72 .05 .62 .045 #f6dfae #d39a52 browned 4 rough .006 8',
  pizza: [
    'slab .92 .06 .9 .055 #e6b064 #b8702c browned 5 bend .03',
    'slab .8 .07 .78 .03 #d8341c bend .05',
    'slab .76 .08 .74 .03 #ffe08c #ee9838 spots 4 gloss .35 bend .09 rough .01 7',
  ],
  quesadilla: [
    ...[0, 0.17].map(y => `sector .8 .025 .5 .02 #f8dc9c #b8641e browned 6 at 0 ${y} 0`),
    'sector .86 .055 .5 .05 #ffac1e #ffc95a gloss .5 rough .04 9 at 0 .085 .02',
  ],
  quinoa: 'ellipsoid .028 .024 .028 #f5e3b8 #ead09a room .025',
  red_lentil: 'lentil #ffb84e #f59a34',
  red_rice: 'rice #f08a4a #e0703a',
  rice: 'rod .032 .014 .006 #fdfaf0 #efe6d2 gloss .2 room .028',
  rice_noodle: 'thread .023 #fffaf0 #f2e8d4 gloss .35',
  risotto: 'rice #ffe99a #f8d470 size 1.8 room .05',
  roll: 'slab .46 .1 .26 .08 #f6dcaa #b8702c crust rough .005 24',
  rye: 'bread #9a6a40 #5c3a20',
  sandwich: [
    ...[0, 0.45].flatMap(y => [
      `triangle .66 .07 0 .03 #f6dcaa rough .006 26 at 0 ${y} 0`,
      `triangle .69 .052 0 .03 #b87a3c #a4662e rough .004 20 at 0 ${y} -.012`,
    ]),
    ...[0.1, 0.36].map(
      y => `triangle .67 .024 0 .016 #7cc043 #a6da68 spots 8 gloss .25 rough .035 8 at 0 ${y} .033`,
    ),
    ...[0.15, 0.205].map(y => `triangle .65 .03 0 .02 #f3cdb2 #e3a988 spots 9 rough .014 9 at 0 ${y} .015`),
    ...[-0.34, 0, 0.34].map(x => `tomato_slice at ${x} .262 -.2`),
    'triangle .62 .03 0 .02 #cfdc6c #a9c650 gloss .3 rough .01 8 at 0 .31 .012',
  ],
  scallion_pancake: 'slab .5 .035 .48 .03 #f9d47c #b8681f browned 5 rough .006 9 bend .04 gloss .3',
  soft_taco: [
    'fold .6 .2 .02 .5 #ffdc88 #d08a34 browned 6 rough .004 9',
    'ellipsoid .46 .14 .2 #8a4630 #a65a3c rough .02 12 at 0 .06 0',
  ],
  spaghetti: 'thread .023 #fbd97c #f3c860 gloss .35',
  taco_shell: [
    'fold .62 .14 .018 .1 #ffd36a #dc9738 spots 6 rough .004 9',
    'ellipsoid .5 .16 .15 #9ccf52 #c9e88e gloss .25 at 0 .24 0',
  ],
  toast: 'loaf .42 .05 .4 .03 #eebd72 #9a5a24 crust rough .007 26',
  tortilla: 'slab .5 .018 .5 .016 #f8e2b0 #c98a45 browned 5 rough .004 9 bend .02',
  tortilla_chip: 'triangle .3 .018 0 .012 #ffcf5a #dc9028 browned 6 room .12',
  tortilla_strip: 'block .2 .014 .05 .01 #ffcf5a #dc9028 browned 6 room .06',
  tostada: 'tortilla #ffc850 #d98a30',
  white_bean: 'kidney_bean #f6e8c6 #e8d2a0',

  // egg, cheese, fish, meat, tofu
  bacon: 'slab .34 .02 .09 .015 #b8402c #f4c8a4 stripes 40 .5 gloss .4 bend .12',
  beef_slice: 'block .05 .17 .27 .04 #cf7262 #6a3820 seared .72 gloss .3 rough .006 12',
  beef_strip: 'block .16 .03 .055 .02 #8a4c2c #5a2c18 gloss .4 rough .01 14 room .1',
  butter: 'block .08 .04 .07 .02 #ffd94a gloss .6',
  cheddar: 'rod .06 .022 0 #ffab2e #ffbe4a gloss .3 room .045',
  chicken: 'slab .64 .14 .34 .12 #efc281 #8f4f20 stripes 27 .72 gloss .35 rough .012 9 bend .12',
  chicken_bit: 'block .12 .07 .09 .035 #f0c486 #b87434 browned 6 gloss .25 rough .012 12',
  chicken_skewer: [
    'rod .84 .02 0 #d9b070',
    ...[-0.52, -0.18, 0.16, 0.5].map(
      x => `block .14 .09 .105 .04 #f0a850 #8a4218 browned 7 gloss .4 rough .014 12 at ${x} 0 0`,
    ),
  ],
  chicken_strip: 'block .2 .05 .075 .035 #ffd08a #b8622a browned 5 gloss .35 rough .012 10 room .09',
  cod: 'salmon #fffcf2 #f6e6c4',
  cottage_cheese: 'paste #fffef6 #f6ecd4 spots 12 gloss .3 rough .05 13',
  drumstick: [
    'ellipsoid .34 .2 .22 #d08a3c #9a541e browned 5 gloss .45 rough .01 9',
    'rod .3 .05 0 #f3e2c4 at .36 0 0',
    'ellipsoid .08 .07 .09 #f3e2c4 at .64 0 0',
  ],
  egg_curd: 'ellipsoid .15 .06 .1 #ffcc3e #ffdc70 spots 7 gloss .3 rough .014 13 room .1',
  feta: 'block .1 .08 .09 .018 #fdfbf3 #f1ead8 rough .008 14',
  fish_bit: 'ellipsoid .13 .07 .085 #f4c983 #bf6f24 browned 6 rough .01 12 gloss .25',
  fried_cod: 'salmon #ffd484 #b8661c browned 5',
  fried_egg: [
    `slab .36 .028 .33 .026 ${egg_white} bend .1`,
    `ellipsoid .2 .035 .19 ${egg_white} at .02 .02 0`,
    `ellipsoid .14 .08 .14 ${yolk} at .02 .045 0`,
  ],
  frittata: 'sector .86 .15 .5 .05 #ffdf70 #e0953a browned 3.4 rough .012 8 gloss .25',
  glazed_chicken: 'chicken_bit #dc8a34 #9a4c1a gloss .5 size 1.15',
  ground_meat: 'ellipsoid .07 .05 .055 #95552f #6e3a1c rough .014 16 room .06',
  half_egg: [
    `wedge .17 1.5708 1.25 .015 ${egg_white} turn 0 180`,
    `ellipsoid .105 .03 .105 ${yolk} at .02 .004 0`,
  ],
  meatball: 'ellipsoid .16 .15 .16 #9a552e #6e3a1c browned 7 gloss .3 rough .012 14',
  melted_cheddar: 'slab .34 .03 .2 .025 #ffb832 #ffd060 spots 6 gloss .5 bend .12',
  melted_mozzarella: 'slab .3 .03 .28 .025 #fffdf0 #fff4cc spots 5 gloss .5 bend .16 size .45',
  mozzarella: 'disc .21 .04 0 .03 #fffdf6 #fffaf0 gloss .3 rough .005 9',
  mozzarella_slice: 'block .25 .025 .22 .02 #fffdf0 #ffe6a4 browned 4 gloss .5 rough .02 6',
  omelet: 'sector .72 .13 1.5708 .11 #ffd95e #e0953a browned 4 gloss .3 rough .008 7',
  parmesan: 'rod .035 .01 0 #fff6d6 #fff0c0 room .03',
  parmesan_shaving: 'slab .13 .012 .07 .01 #fff4cc #ffeaa8 gloss .3 bend .2 room .09',
  patty: 'slab .225 .07 .21 .05 #b06a40 #6e3a1c browned 7 gloss .2 rough .014 14 bend .06',
  pork_chop: [
    'slab .62 .12 .42 .08 #d98a48 #8a441a browned 4 gloss .5 rough .012 10 bend .12',
    'slab .66 .08 .46 .06 #fbe8c4 #f0d09a gloss .3 bend .12 at 0 -.02 -.03',
  ],
  salmon: 'slab .74 .13 .33 .1 #f58a5b #ffc9a3 stripes 24 .62 gloss .4 rough .006 9 bend .09',
  shrimp: [
    'arc .125 .04 .075 1.9 #fb8e62 #ffd9c2 stripes 52 .62 gloss .45 bend .12 room .17',
    'leaf .07 .045 .012 .1 #ee6a45 #f58a62 gloss .4 at -.1 0 -.09 turn -60',
  ],
  smoked_salmon: 'slab .24 .035 .13 .03 #f98a58 #ffc9a3 stripes 30 .6 gloss .4 bend .2',
  spiced_chicken: 'chicken_bit #e87a34 #7a2a12 size 1.35',
  spinach_pie: [
    'block .4 .025 .34 .02 #e8b050 #b8702c browned 5 gloss .3',
    'block .385 .15 .325 .03 #2f7a28 #fbf6e6 spots 13 rough .03 12 at 0 .17 0',
    ...[0.32, 0.37, 0.42].map(
      y => `block .41 .018 .35 .015 #ffcf6c #c87c2c browned 7 gloss .3 rough .018 8 at 0 ${y} 0`,
    ),
  ],
  steak: [
    'slab .66 .1 .42 .08 #8c4a2e #4a2212 stripes 30 .66 gloss .45 rough .014 13 bend .1',
    'slab .69 .07 .45 .06 #f2d9b0 #e9c590 gloss .3 bend .1 at -.01 -.02 -.015',
  ],
  tofu: 'block .125 .1 .11 .025 #f8e6b8 #d08a34 browned 7 rough .008 9 gloss .3',
  tofu_crumb: 'block .075 .055 .06 .025 #f9d978 #efc04e spots 9 rough .008 12',
  tofu_slice: 'block .115 .18 .28 .025 #fffcf2 #f8f0dc gloss .3',
  tuna: 'block .075 .035 .055 .02 #f6dcc0 #e2b893 spots 12 rough .01 12',
  tuna_chunk: 'block .17 .06 .12 .035 #eeb492 #b87858 browned 6 rough .02 13 gloss .2',

  // what takes the form of its place
  avocado_mash: 'paste #a4cc3c #c4de6c gloss .3 rough .02 12',
  baked_oats: 'paste #e8b468 #b06e2c browned 5 gloss .15 rough .035 11',
  bean_mash: 'paste #7a3f30 #985440 gloss .35 rough .02 12',
  bean_soup: 'liquid #4a2c28 #5c3a34 gloss .5',
  broth: 'liquid #f2bd54 #f6cc74 gloss .6',
  cheese_sauce: 'paste #ffc62e #ffd75a gloss .6',
  chili: 'liquid #a8321c #c9482a gloss .5 rough .02 9',
  coconut_stew: 'liquid #f9a844 #fcc87a gloss .5',
  cream_soup: 'liquid #ffe088 #ffeaa8 gloss .4',
  curry: 'liquid #e09a2c #efb64e gloss .5 rough .02 7',
  dal: 'paste #f7b733 #fcc95a gloss .5 rough .015 9',
  green_soup: 'liquid #cfe08a #dceaa8 gloss .4',
  honey: 'paste #f0a01e #e08a10 gloss .9',
  hummus: 'paste #ecd19a #f4e0b4 gloss .3 rough .02 7',
  lentil_soup: 'liquid #ee8a2c #f4a24c gloss .5',
  mash: 'paste #ffeaa4 #ffde84 gloss .25 rough .025 7',
  melted_butter: 'paste #ffe07a #ffd24a gloss .6',
  peanut_butter: 'paste #b8702c #a86024 gloss .5 rough .012 9',
  pesto: 'paste #6f9a30 #8fb84a gloss .4 rough .02 14',
  polenta: 'paste #ffd659 #ffe07c gloss .3 rough .012 8',
  porridge: 'paste #ecd3a4 #f8ead0 spots 9 gloss .25 rough .016 9',
  rice_porridge: 'paste #fff6dc #f6e8c0 gloss .3 rough .016 12',
  salsa: 'paste #d8321c #f0603a spots 12 gloss .6 rough .02 14',
  scrambled_egg: 'paste #ffcc3e #ffdc70 spots 7 gloss .3 rough .04 7',
  semolina: 'paste #fde9b4 #f6d898 spots 4 gloss .3 rough .012 7',
  soy_sauce: 'liquid #6e3616 #5a2a10 gloss .5',
  sweet_mash: 'mash #f8892a #ffa850',
  tomato_sauce: 'paste #d9341a #ee5a2c spots 9 gloss .6 rough .03 9',
  tomato_soup: 'liquid #e04a22 #ea6236 gloss .6',
  yogurt: 'paste #fffdf8 #fffaf0 gloss .3 rough .03 3.2',

  // cups of what is served beside
  applesauce_cup: cup('#fff0b0 #fff6cc'),
  soy_sauce_cup: cup('#4a2412 #5c3018'),
  tomato_cup: cup('#e04a22 #ea6236'),
  yogurt_cup: cup('#fffdf8 #fffaf0'),

  pan_handle: 'rod .3 .07 .01 #2d3238 #3d444c gloss .3 turn 40',
} satisfies Record<string, string | string[] | ((random: Dice) => string[])>;

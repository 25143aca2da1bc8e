// Single foods around their own middle, one line for each piece of them.
//
// A line says the form and its measures (as the shader of page.js has them; a plate has a radius of 1), the colour, a
// second one and where it is: a pattern of pieces.ts with its numbers. Then, if need be: `gloss`, `rough` (how far it
// rises and sinks, how often), `bend`, `at` and `turn` for a part of something larger, `size`, and the `room` it takes
// where it is strewn. A line that begins with another food changes that one: 'rice #d8b078' is rice of another colour.
// What has no form of its own is a `paste`, a `liquid` or a `thread` with its thickness.
import type { Dice } from './turns';

const egg_white = '#fffdf6 #f3d9a0 gloss .35 rim 1.02 .1 rough .006 8';
const yolk = '#ffb01a #ffa200 gloss .8';

const floret =
  (stem: string, buds: string) =>
  (random: Dice): string[] => [
    `rod .12 .06 0 ${stem} room .2 at 0 -.08 0 turn 0 0 90`,
    ...Array.from({ length: 13 }, (_, i) => {
      const far = i && (i < 6 ? 0.1 : 0.17);
      const size = random(0.07, 0.095);
      const at = [Math.cos(i * 2.4) * far, 0.1 - far * far * 2.4, Math.sin(i * 2.4) * far];
      return `ellipsoid ${size} ${size * 0.9} ${size} ${buds} at ${at.join(' ')}`;
    }),
  ];

const potato = (peel: string, inside: string) => [
  `ellipsoid .78 .26 .44 ${peel} spots 7 rough .012 10`,
  `ellipsoid .66 .14 .32 ${inside} rough .024 12 at 0 .16 .02`,
];

export const larder = {
  // fruit and nuts
  almond: 'ellipsoid .1 .035 .058 #c07c42 #a8652f spots 16',
  apple: 'sector .3 .035 .5 .02 #fbf0c4 #d2402c rim .93 .03 gloss .25',
  applesauce: 'paste #f2d37c #f8e2a0 gloss .4 rough .02 8',
  banana: 'disc .2 .05 0 .022 #fde88f #c99a4a seeds 6 .26 gloss .2',
  blueberry: 'ellipsoid .085 .08 .085 #414c80 #7483b4 spots 9 gloss .2',
  cashew: 'arc .07 .03 .045 1.2 #f3dcae #e2bf83 room .08',
  coconut: 'rod .05 .012 0 #ffffff #f4efe4 room .04',
  grated_apple: 'rod .07 .014 0 #fbf2cc #eedda0 room .045',
  lemon: 'disc .18 .022 0 .01 #fff3b0 #ffd83d chambers 9 gloss .4',
  lemon_wedge: 'wedge .2 .5 1.2 .02 #ffdf4a #ffe97a gloss .4',
  lime: 'lemon #eaf5b4 #7db43a',
  lime_wedge: 'lemon_wedge #8fc046 #a9d45e',
  mango: 'block .11 .08 .1 .03 #ffb52e #ffc95a gloss .4',
  orange: 'lemon #ffc04a #ff9420',
  orange_wedge: 'lemon_wedge #ff9c24 #ffb44a',
  peach: 'arc .2 .03 .055 1.1 #ffb03c #e8602c rim 1.2 .12 gloss .4 bend .7 room .13',
  peanut: 'ellipsoid .055 .035 .036 #dfa860 #c98a45 room .055',
  pear: 'sector .3 .03 .42 .02 #fbf6d2 #a8b84a rim .93 .03 gloss .3',
  pumpkin_seed: 'ellipsoid .055 .016 .03 #6f8f3c #4f6f28 gloss .3 room .05',
  raisin: 'ellipsoid .055 .035 .04 #5a2c20 #7a4030 rough .008 20',
  raspberry: 'ellipsoid .095 .085 .09 #d8284c #ee6a80 spots 26 rough .014 26 gloss .2',
  strawberry: 'ellipsoid .15 .1 .115 #d3202a #ea4a40 spots 9 gloss .5 rough .008 30',
  walnut: 'ellipsoid .12 .07 .09 #b5763c #84501f spots 9 rough .03 14',
  watermelon: 'sector .5 .07 .5 .02 #ee3f4a #3f9a3a rim .9 .02 gloss .4',

  // vegetables
  asparagus: [
    'rod .5 .04 .006 #7ab648 #a4cf70 gloss .3',
    'ellipsoid .13 .055 .055 #4c7f34 spots 20 rough .014 20 at .46 0 0',
  ],
  avocado: 'arc .24 .035 .05 1.1 #eeea92 #6f9a30 rim 1.14 .14 gloss .25 bend .7 at -.2 0 0 turn 84 room .14',
  avocado_cube: 'block .08 .06 .07 .025 #d8e07c #a4c24a gloss .25',
  avocado_half: [
    'wedge .27 1.5708 1.35 .02 #3f5a26 #56742f turn 0 180',
    'slab .35 .02 .26 .015 #e8e88c #8fb43e rim .8 .12 gloss .25',
  ],
  basil: 'spinach size .5 room .08',
  bell_pepper_half: [
    'wedge .3 1.5708 1.4 .03 #e02f1c #f0533a gloss .5 turn 0 180',
    'slab .4 .03 .28 .02 #f0533a #b82414 rim .5 .3',
  ],
  broccoli: floret('#a8cf6c #c4e08e', '#3f8f2c #79b844 spots 22 rough .02 24 gloss .1'),
  cup: [
    'disc .36 .16 0 .1 #f7f7f8 gloss .5',
    'arc .335 .03 .03 3.1416 #7fb0d6 gloss .5 at 0 .15 0',
    'disc .32 .02 0 .01 #e04a22 #ea6236 gloss .5 at 0 .145 0',
  ],
  cabbage: 'arc .11 .022 .022 .9 #8d4aa4 #c99ad6 spots 14 gloss .25 room .05',
  carrot: 'disc .11 .035 0 .012 #f98a20 #ffae4e rim .5 .2 gloss .35',
  cauliflower: floret('#f0ead0', '#fbf5e0 #eadfb8 spots 22 rough .02 24 gloss .1'),
  celery: 'arc .06 .025 .025 1.1 #a8d070 #7fb04a gloss .3 room .07',
  coleslaw: 'cabbage #fbf8e2 #e2ecb4',
  corn: 'ellipsoid .042 .034 .036 #ffcf33 #f5b41f gloss .4',
  corn_cob: 'rod .36 .12 .025 #ffcf33 #f0a01c spots 26 gloss .4 rough .016 22',
  cucumber: 'disc .2 .03 0 .012 #dff0b4 #2f7a2c rim .86 .04 gloss .35',
  eggplant: 'disc .2 .045 0 .02 #e6cf94 #4a2348 rim .88 .04 gloss .35 rough .008 9',
  eggplant_open: potato('#4a2348 #6a3a64', '#e0c084 #b98a4a gloss .3'),
  fries: 'block .2 .032 .032 .01 #ffd765 #e0a03a browned 7 room .08',
  ginger: 'rod .08 .014 0 #f8e6a0 #e8cc74 room .05',
  green_bean: 'rod .3 .034 .008 #5aa02c #7cbf45 gloss .35 room .07',
  herb: 'leaf .07 .045 .008 .2 #3f8f2e #6db64a room .05',
  leek: 'onion #cfe39a #8fbf55 size .7',
  lettuce: 'spinach #7cc043 #c9e88e',
  lettuce_cup: 'slab .52 .03 .44 .025 #7cc043 #c9e88e veins 4 gloss .2 bend .12 rough .03 6',
  mushroom: [
    'sector .15 .03 1.57 .015 #f3e2c4 #9a6a40 rim .84 .05 gloss .25 turn 180 room .12',
    'block .05 .03 .08 .015 #f3e2c4 #e0c49a at 0 0 .05',
  ],
  olive: 'arc .05 .034 .034 3.14 #3a2a3c #5a4258 gloss .6 room .07',
  onion: 'arc .15 .016 .016 1.3 #a8407c #e7c6de gloss .3 room .09',
  palm_heart: 'disc .11 .06 0 .02 #fffaea #ecdcb0 rim .45 .12 gloss .3 room .12',
  pea: 'ellipsoid .05 .048 .05 #62b02f #7cc443 gloss .35',
  pepper_strip: 'arc .2 .03 .03 .7 #e02f1c #f0533a gloss .5 room .1',
  plantain: 'slab .25 .04 .12 .03 #f8b93a #b8631e browned 6 gloss .35',
  potato: 'ellipsoid .17 .12 .13 #f7d67a #d8923a browned 6 gloss .3 rough .008 8 room .12',
  potato_cube: 'block .11 .09 .1 .03 #f8d980 #d8923a browned 7 gloss .25 rough .008 9',
  potato_open: potato('#b07a45 #8a5a30', '#ffeeb4 #f8dc8c gloss .2'),
  pumpkin: 'potato_cube #f58a2a #ffab52 spots 6',
  red_pepper: 'block .06 .022 .05 .015 #e02f1c #f0533a gloss .5',
  scallion: 'arc .035 .014 .014 3.14 #5aa02c #b9dc8a gloss .3 room .045',
  spinach: 'leaf .25 .17 .012 .22 #3c8a2e #86bf55 veins 9 gloss .1 bend .25 room .13',
  stuffed_tomato: 'ellipsoid .29 .24 .29 #e3341f #f0603f gloss .5',
  sweet_potato: 'potato_cube #f5862a #ffa64a',
  sweet_potato_open: potato('#a8552f #7d3a20', '#f58a2a #ffa64a gloss .3'),
  tomato: 'wedge .26 .5 1 .02 #e3341f #f0603f gloss .5 room .13',
  tomato_bit: 'block .07 .05 .06 .03 #e3341f #f0603f gloss .5',
  tomato_slice: 'disc .23 .03 0 .014 #d62a16 #f0603a chambers 6 gloss .2',
  zucchini: 'disc .15 .025 0 .01 #f3f3b8 #3f8a34 rim .87 .04 gloss .3',

  // grains, beans, bread
  arepa: 'patty #ffd867 #d9963c bend .03 size 1.3',
  bagel: [
    'arc .26 .15 .15 3.1416 #d08a40 #a8602c spots 5 gloss .3',
    'arc .26 .1 .1 3.1416 #fffdf6 gloss .3 at 0 .085 0',
  ],
  black_bean: 'ellipsoid .062 .042 .044 #2b1b20 #3d2a2e gloss .6 room .05',
  bread: 'loaf .42 .06 .4 .06 #f8e0b0 #a9672c crust rough .004 26',
  brown_rice: 'rice #d8b078 #e6c693',
  bun: ['ellipsoid .46 .26 .46 #dd9848 #b8702c spots 4 gloss .35'],
  chickpea: 'ellipsoid .07 .062 .066 #eec27a #d9a352 gloss .25 room .058',
  couscous: 'quinoa #f4d78e #e8bf62',
  empanada: [
    'sector .46 .05 1.5708 .04 #e8b460 #b8702c browned 5 gloss .3',
    'ellipsoid .36 .17 .2 #ecb964 #c07a30 browned 5 gloss .3 at 0 .03 .2',
  ],
  flat_noodle: 'thread .045 #fbe3a0 #f3d080 gloss .35',
  french_toast: 'toast #f8c860 #9a5a24 browned 5 rough .01 9',
  fried_rice: 'rice #f7dfa8 #f0cd85',
  fritter: 'patty #e2a64a #9a6426 size 1.2',
  kidney_bean: 'ellipsoid .078 .048 .052 #8a2320 #a53a30 gloss .55 room .056',
  lentil: 'ellipsoid .046 .022 .046 #8f5a2e #a9713c gloss .3 room .03',
  macaroni: 'arc .07 .034 .034 1.3 #ffc23e #ffd367 gloss .4 room .07',
  noodle: 'thread .023 #fbe3a0 #f3d080 gloss .35',
  oats: 'ellipsoid .05 .014 .034 #f6e6c6 #e2c48f spots 6',
  orzo: 'rice #f8e0a2 #ecca80 size 1.8 room .05',
  pancake: 'slab .66 .055 .64 .05 #e0a050 #f6d890 rim .86 .06 bend .03 rough .004 9',
  penne: 'rod .13 .04 0 #fbd97c #f0c45c gloss .35 room .085',
  pesto_noodle: 'spaghetti #b4c858 #8fae3c',
  pita: 'sector .72 .05 .62 .045 #f6dfae #d39a52 browned 4 rough .006 8',
  pizza: [
    'slab .92 .06 .9 .055 #e6b064 #b8702c browned 5 bend .03',
    'slab .8 .07 .78 .03 #d8341c bend .05',
    'slab .76 .08 .74 .03 #ffe08c #ee9838 spots 4 gloss .35 bend .09 rough .01 7',
  ],
  quesadilla: [
    ...[0, 0.13].map(y => `sector .74 .03 .8 .025 #f2cf8c #b8702c browned 5 at 0 ${y} 0`),
    'sector .77 .04 .82 .035 #ffac2e #ffc95a gloss .4 rough .02 9 at 0 .065 .01',
  ],
  quinoa: 'ellipsoid .028 .024 .028 #f5e3b8 #ead09a room .025',
  red_rice: 'rice #f08a4a #e0703a',
  rice: 'rod .032 .014 .006 #fdfaf0 #efe6d2 gloss .2 room .028',
  roll: 'slab .46 .1 .26 .08 #f6dcaa #b8702c crust rough .005 24',
  rye_bread: 'bread #9a6a40 #5c3a20',
  soba: 'spaghetti #a8845c #8c6a48',
  spaghetti: 'thread .023 #fbd97c #f3c860 gloss .35',
  taco_shell: [
    'fold .62 .14 .018 .1 #ffd36a #dc9738 spots 6 rough .004 9',
    'ellipsoid .5 .16 .15 #9ccf52 #c9e88e gloss .25 at 0 .24 0',
  ],
  toast: 'loaf .42 .05 .4 .03 #eebd72 #9a5a24 crust rough .007 26',
  tortilla: 'slab .5 .018 .5 .016 #f8e2b0 #c98a45 browned 5 rough .004 9 bend .02',
  tortilla_chip: 'triangle .22 .018 0 .012 #f7c864 #d08c34 browned 6 room .13',
  white_bean: 'kidney_bean #f6e8c6 #e8d2a0',

  burger: [
    'ellipsoid .46 .1 .46 #dd9848 #b8702c spots 4 gloss .3',
    'slab .5 .03 .5 .02 #7cc043 #a6da68 gloss .25 bend .08 rough .03 8 at 0 .1 0',
    'slab .47 .08 .47 .06 #8a4c2c #5a2c18 browned 7 rough .014 14 at 0 .19 0',
    'block .38 .02 .38 .01 #ffb02e gloss .4 at 0 .28 0 turn 40',
    'disc .42 .03 0 .02 #e3341f gloss .5 at 0 .33 0',
    'ellipsoid .48 .27 .48 #dd9848 #b8702c spots 4 gloss .35 at 0 .4 0',
  ],
  burrito: [
    'disc .36 .5 0 .05 #f8e3b8 #d39a55 spots 5 rough .006 7',
    'ellipsoid .36 .2 .36 #f8e3b8 #d39a55 spots 5 at 0 -.46 0',
    'ellipsoid .29 .07 .29 #f4e6c8 at 0 .46 0',
  ],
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

  // egg, cheese, fish, meat, tofu
  bacon: 'slab .34 .02 .09 .015 #b8402c #f4c8a4 stripes 40 .5 gloss .4 bend .12',
  beef_slice: 'block .05 .17 .27 .04 #cf7262 #6a3820 seared .72 gloss .3 rough .006 12',
  beef_strip: 'block .16 .03 .055 .02 #8a4c2c #5a2c18 gloss .4 rough .01 14 room .1',
  butter: 'block .08 .04 .07 .02 #ffd94a gloss .6',
  cheddar: 'rod .06 .022 0 #ffab2e #ffbe4a gloss .3 room .045',
  chicken: 'slab .64 .14 .34 .12 #efc281 #8f4f20 stripes 27 .72 gloss .35 rough .012 9 bend .12',
  chicken_bit: 'block .12 .07 .09 .035 #f0c486 #b87434 browned 6 gloss .25 rough .012 12',
  cod: 'salmon #fffaf0 #e6c890 browned 4',
  cottage_cheese: 'ellipsoid .055 .045 .05 #fffef8 #f6f0e0 gloss .3 room .045',
  drumstick: [
    'ellipsoid .34 .2 .22 #d08a3c #9a541e browned 5 gloss .45 rough .01 9',
    'rod .3 .05 0 #f3e2c4 at .36 0 0',
    'ellipsoid .08 .07 .09 #f3e2c4 at .64 0 0',
  ],
  feta: 'block .1 .08 .09 .018 #fdfbf3 #f1ead8 rough .008 14',
  fish_bit: 'ellipsoid .13 .07 .085 #f4c983 #bf6f24 browned 6 rough .01 12 gloss .25',
  fried_egg: [
    `slab .36 .028 .33 .026 ${egg_white} bend .1`,
    `ellipsoid .2 .035 .19 ${egg_white} at .02 .02 0`,
    `ellipsoid .14 .08 .14 ${yolk} at .02 .045 0`,
  ],
  frittata: 'sector .86 .15 .5 .05 #ffdf70 #e0953a browned 3.4 rough .012 8 gloss .25',
  ground_meat: 'ellipsoid .07 .05 .055 #95552f #6e3a1c rough .014 16 room .06',
  half_egg: [
    `wedge .17 1.5708 1.25 .015 ${egg_white} turn 0 180`,
    `ellipsoid .105 .03 .105 ${yolk} at .02 .004 0`,
  ],
  meatball: 'ellipsoid .16 .15 .16 #9a552e #6e3a1c browned 7 gloss .3 rough .012 14',
  mozzarella: 'disc .21 .04 0 .03 #fffdf6 #fffaf0 gloss .3 rough .005 9',
  omelet: 'sector .72 .13 1.5708 .11 #ffd95e #e0953a browned 4 gloss .3 rough .008 7',
  parmesan: 'rod .035 .01 0 #fff6d6 #fff0c0 room .03',
  patty: 'slab .225 .07 .21 .05 #b06a40 #6e3a1c browned 7 gloss .2 rough .014 14 bend .06',
  salmon: 'slab .74 .13 .33 .1 #f58a5b #ffc9a3 stripes 24 .62 gloss .4 rough .006 9 bend .09',
  shrimp: [
    'arc .125 .04 .075 1.9 #fb8e62 #ffd9c2 stripes 52 .62 gloss .45 bend .12 room .17',
    'leaf .07 .045 .012 .1 #ee6a45 #f58a62 gloss .4 at -.1 0 -.09 turn -60',
  ],
  smoked_salmon: 'slab .24 .035 .13 .03 #f98a58 #ffc9a3 stripes 30 .6 gloss .4 bend .2',
  skewer: [
    'rod .78 .016 0 #d9b070',
    ...[-0.5, -0.17, 0.17, 0.5].map(x => `chicken_bit size 1.25 #e8aa5c #8f4f20 at ${x} 0 0`),
    ...[-0.335, 0, 0.335].map(x => `block .025 .1 .1 .02 #e02f1c gloss .5 at ${x} 0 0`),
  ],
  spinach_pie: [
    ...[0, 0.1].map(y => `block .36 .06 .3 .02 #4f7f34 #f1ead8 spots 9 rough .01 14 at 0 ${y} 0`),
    ...[-0.08, 0.05, 0.18].map(y => `block .38 .025 .32 .02 #e8b050 #b8702c browned 5 gloss .3 at 0 ${y} 0`),
  ],
  steak: [
    'slab .66 .1 .42 .08 #8c4a2e #4a2212 stripes 30 .66 gloss .45 rough .014 13 bend .1',
    'slab .69 .07 .45 .06 #f2d9b0 #e9c590 gloss .3 bend .1 at -.01 -.02 -.015',
  ],
  tofu: 'block .125 .1 .11 .025 #f8e6b8 #d08a34 browned 7 rough .008 9 gloss .3',
  tofu_block: 'block .42 .17 .3 .03 #fffaea #f4ead0 gloss .3',
  tofu_crumb: 'block .075 .055 .06 .025 #f9d978 #efc04e spots 9 rough .008 12',
  tuna: 'block .075 .035 .055 .02 #f6dcc0 #e2b893 spots 12 rough .01 12',

  // what takes the form of its place
  bean_soup: 'liquid #4a2c28 #5c3a34 gloss .5',
  broth: 'liquid #f2bd54 #f6cc74 gloss .6',
  chili: 'liquid #a8321c #c9482a gloss .5 rough .02 9',
  coconut_soup: 'liquid #fbe8c0 #f6d490 gloss .5',
  cream_soup: 'liquid #f6e3a4 #faeebc gloss .4',
  curry: 'liquid #e09a2c #efb64e gloss .5 rough .02 7',
  egg_curd: 'ellipsoid .15 .06 .1 #ffcc3e #ffdc70 spots 7 gloss .3 rough .014 13 room .1',
  green_soup: 'liquid #bccf7c #cfdd98 gloss .4',
  honey: 'paste #f0a01e #e08a10 gloss .9',
  hummus: 'paste #ecd19a #f4e0b4 gloss .3 rough .02 7',
  lentil_soup: 'liquid #ee8a2c #f4a24c gloss .5',
  mash: 'paste #fbe9b4 #f6dc94 gloss .25 rough .025 7',
  peanut_butter: 'paste #c98a45 #b8763a gloss .4 rough .012 9',
  pesto: 'paste #6f9a30 #8fb84a gloss .4 rough .02 14',
  polenta: 'paste #ffd659 #ffe07c gloss .3 rough .012 8',
  porridge: 'paste #ecd3a4 #f8ead0 spots 9 gloss .25 rough .016 9',
  rice_porridge: 'paste #fdf8ea #f4ead0 gloss .3 rough .016 12',
  salsa: 'paste #d8321c #f0603a spots 12 gloss .6 rough .02 14',
  scrambled_egg: 'paste #ffcc3e #ffdc70 spots 7 gloss .3 rough .04 7',
  tomato_sauce: 'paste #d9341a #ee5a2c spots 9 gloss .6 rough .03 9',
  tomato_soup: 'liquid #e04a22 #ea6236 gloss .6',
  yogurt: 'paste #fffdf8 #fffaf0 gloss .3 rough .03 3.2',

  pan_handle: 'rod .3 .07 .01 #2d3238 #3d444c gloss .3 turn 40',
} satisfies Record<string, string | string[] | ((random: Dice) => string[])>;

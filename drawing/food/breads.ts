// Dishes of eggs and of bread: toast, sandwiches, tortillas.
import { larder, some } from './larder';
import type { Dish } from './picture';
import { type Look, look, moved, piece, type Triple, type Turn } from './pieces';
import { type Dice, dice, heap, type Kind, mass, on_plate, several, strewn, turn } from './serving';

const scrambled = look('#ffcc3e', '#ffdc70', { gloss: 0.3, pattern: ['spots', 7], rough: [0.04, 7] });
const salsa = look('#d8321c', '#f0603a', { gloss: 0.6, pattern: ['spots', 12], rough: [0.02, 14] });
/**
 * Colours, gloss and pattern are those of the egg mass underneath, so that curds and mass look
 * like one food; rough stands after the spread because it must win.
 */
const curd_look: Look = { ...scrambled, rough: [0.014, 13] };
/**
 * Fits the make of a strewn kind. One size drives all three measures, so a curd keeps its
 * proportions: 0.1 gives 0.11, 0.05 and 0.07. It is set 0.02 lower than the spot it is given, to
 * sit in the egg and not on it. Size is drawn before seed; swapping the two would change every
 * picture with curds.
 */
const curd = (at: Triple, q: Turn, random: Dice) => {
  const size = random(0.1, 0.17);
  return piece(
    'ellipsoid',
    [size * 1.1, size * 0.5, size * 0.7],
    curd_look,
    [at[0], at[1] - 0.02, at[2]],
    q,
    { seed: random(0, 9) },
  );
};

function eggsOnToast(): Dish {
  // Both toasts draw from these dice, the left one first, so their curds fall differently. The
  // dice are made inside the function, so that each call begins the same sequence again.
  const random = dice(4);
  const toast = (x: number, z: number, spin: number, tip: number) => {
    // The heap is placed in the toast's own frame, near 0, because bread, egg mass and curds are
    // moved to the plate together afterwards. Giving it the toast's x and z would shift the egg
    // twice.
    const on = heap({ x: 0, z: 0.02, radius: 0.36, base: 0.03, rise: 0.17 });
    const eggs = strewn(on, [{ count: 16, room: 0.1, make: curd }], random, { tilt: 30, inside: 0.85 });
    return moved(
      [...larder.toast(x), mass(on, scrambled), ...eggs],
      [x, on_plate(x, z) + 0.09, z],
      turn(spin, tip),
    );
  };
  // The tomato slices run from x -0.42 to 0.46 in steps of 0.22. All take the plate's height at
  // one place, and each lies 0.008 above the one before, so that they overlap without cutting into
  // each other.
  return {
    dish: 'plate',
    pieces: [
      ...toast(-0.36, -0.12, 10, 6),
      ...toast(0.42, -0.2, -8, 6),
      ...several(5, i =>
        moved(
          larder.tomato_slice(i),
          [-0.42 + i * 0.22, on_plate(0.2, 0.6) + 0.05 + i * 0.008, 0.62 + 0.05 * Math.sin(i * 0.8)],
          turn(i * 30, 10, -12),
        ),
      ),
    ],
  };
}

function sandwich(): Dish {
  const crumb = look('#f6dcaa', '#f6dcaa', { rough: [0.006, 26] });
  const crust = look('#b87a3c', '#a4662e', { rough: [0.004, 20] });
  const lettuce = look('#7cc043', '#a6da68', { gloss: 0.25, pattern: ['spots', 8], rough: [0.035, 8] });
  const turkey = look('#f3cdb2', '#e3a988', { gloss: 0.25, pattern: ['spots', 9], rough: [0.014, 9] });
  const avocado = look('#cfdc6c', '#a9c650', { gloss: 0.3, rough: [0.01, 8] });
  // The height is that of the layer's middle, and half is half its thickness: the lower bread at 0
  // with 0.07 ends at 0.07, and the lettuce at 0.1 with 0.025 begins at 0.075. The last measure is
  // capped at 0.03 and is smaller for thin layers: 0.0175 for that lettuce.
  const layer = (height: number, half: number, wide: number, colour: Look, out = 0) =>
    piece('triangle', [wide, half, 0, Math.min(half * 0.7, 0.03)], colour, [0, height, out]);
  // Built flat from the bottom up and tipped as a whole later. Heights are written out, so a
  // thicker layer means raising all those above it. Each crust shares the height of its crumb but
  // is wider and thinner, so it shows round the edge while the crumb keeps the faces. Being a
  // function, it makes new pieces for each half.
  const half = () => [
    layer(0, 0.07, 0.66, crumb),
    layer(0, 0.052, 0.69, crust, -0.012),
    layer(0.1, 0.025, 0.67, lettuce, 0.03),
    layer(0.15, 0.03, 0.64, turkey, 0.012),
    layer(0.205, 0.03, 0.65, turkey, 0.02),
    ...several(3, i => moved(larder.tomato_slice(i), [-0.34 + i * 0.34, 0.262, -0.2 + (i % 2) * 0.01])),
    layer(0.31, 0.03, 0.62, avocado, 0.012),
    layer(0.36, 0.022, 0.67, lettuce, 0.035),
    layer(0.45, 0.07, 0.66, crumb),
    layer(0.45, 0.052, 0.69, crust, -0.012),
  ];
  return {
    dish: 'plate',
    pieces: [
      ...moved(half(), [-0.12, 0.2, -0.1], turn(16, -22)),
      ...moved(half(), [0.14, 0.16, 0.52], turn(-12, -26)),
    ],
  };
}

function eggsOnTortillas(): Dish {
  // Used in turn by the salsa of the left egg, that of the right egg and the beans; a change to an
  // earlier one can move the later ones.
  const random = dice(7);
  // Kept in a variable because the dark mass and the beans strewn on it must share one surface.
  const beans = heap({ x: 0.02, z: -0.54, radius: 0.28, long: 1.9, base: 0.14, rise: 0.16 });
  // Tortilla, egg and salsa are all measured from the plate at the same x and z, so they stay
  // stacked wherever the egg goes. The lean of -x * 12 changes sign with the side: about 5 degrees
  // at -0.42 and -5.3 at 0.44. The seed also sets the spin, so the two do not look alike.
  const egg = (x: number, z: number, seed: number) => [
    ...moved(larder.tortilla(seed), [x, on_plate(x, z) + 0.06, z], turn(seed * 40, 4, -x * 12)),
    ...moved(larder.fried_egg(seed), [x, on_plate(x, z) + 0.12, z], turn(seed * 70, 4, -x * 12)),
    ...strewn(
      heap({ x, z: z + 0.3, radius: 0.1, long: 2.6, base: on_plate(x, z) + 0.1, rise: 0.02 }),
      [
        {
          count: 9,
          room: 0.05,
          make: (at, q, r) => piece('ellipsoid', [0.075, 0.04, 0.06], salsa, at, q, { seed: r(0, 9) }),
        },
      ],
      random,
    ),
  ];
  return {
    dish: 'plate',
    pieces: [
      ...egg(-0.42, 0.14, 1),
      ...egg(0.44, 0.18, 4),
      mass(beans, look('#1d1216', '#2a1a1e', { gloss: 0.5 })),
      ...strewn(beans, [some(80, 0.05, 'black_bean', { tilted: 30 })], random),
    ],
  };
}

function burrito(): Dish {
  const random = dice(8);
  const wrap = look('#f8e3b8', '#d39a55', { pattern: ['spots', 5], rough: [0.006, 7] });
  const chicken = look('#eec892', '#cf9450', { rough: [0.014, 12] });
  const cheddar = look('#ffab2e', '#ffbe4a', { gloss: 0.3 });
  const filling = () => {
    // Fits the cut end of the wrap, whose disc has radius 0.36 and reaches 0.5: a radius of 0.29
    // leaves a rim of 0.07, and the heap goes from 0.46, just under the cut, to 0.53, just over
    // it.
    const on = heap({ radius: 0.29, base: 0.46, rise: 0.07 });
    return [
      mass(on, look('#f4e6c8')),
      ...strewn(
        on,
        [
          {
            count: 4,
            room: 0.085,
            lift: 0.02,
            make: (at, q) => piece('block', [0.09, 0.05, 0.065, 0.03], chicken, at, q),
          },
          {
            count: 6,
            room: 0.06,
            lift: 0.03,
            make: (at, q, r) => piece('ellipsoid', [0.07, 0.045, 0.06], salsa, at, q, { seed: r(0, 9) }),
          },
          some(8, 0.05, 'black_bean', { lift: 0.03 }),
          {
            count: 9,
            room: 0.045,
            lift: 0.03,
            make: (at, q) => piece('rod', [0.06, 0.022, 0], cheddar, at, q),
          },
          some(50, 0.026, 'rice', { lift: 0.01 }),
        ],
        random,
      ),
    ];
  };
  // a half stands along its own upright, the cut on top
  const half = (seed: number) => [
    piece('disc', [0.36, 0.5, 0, 0.05], wrap, [0, 0, 0], undefined, { seed }),
    piece('ellipsoid', [0.36, 0.2, 0.36], wrap, [0, -0.46, 0], undefined, { seed }),
    ...filling(),
  ];
  // The halves lean to opposite sides, with their cuts tipped towards the viewer. Their wraps
  // differ by seed, their fillings because both draw from the same dice.
  return {
    dish: 'plate',
    pieces: [
      ...moved(half(1), [-0.34, 0.5, -0.16], turn(0, 48, -26)),
      ...moved(half(3), [0.38, 0.5, 0.02], turn(0, 52, 24)),
    ],
  };
}

function fishTacos(): Dish {
  const random = dice(9);
  const shell = look('#ffd36a', '#dc9738', { pattern: ['spots', 6], rough: [0.004, 9] });
  const fish = look('#f4c983', '#bf6f24', { pattern: ['browned', 6], rough: [0.01, 12], gloss: 0.25 });
  const cabbage = look('#8d4aa4', '#c99ad6', { pattern: ['spots', 14], gloss: 0.25 });
  const lettuce = look('#9ccf52', '#c9e88e', { gloss: 0.25 });
  const yogurt = look('#fffef9', '#fffef9', { gloss: 0.35 });
  const taco = (seed: number) => {
    // Long and narrow, to lie in the fold: 0.15 * 3.3 is 0.495, which stays within the shell's
    // 0.62.
    const on = heap({ radius: 0.15, long: 3.3, base: 0.24, rise: 0.16 });
    const shreds = (colour: Look, count: number): Kind => ({
      ...{ count, room: 0.04, lift: 0.03 },
      make: (at, q) => piece('arc', [0.11, 0.022, 0.022, 0.9], colour, at, q),
    });
    // Room and lift are given for each food because the lifts order the filling: fish at 0.05,
    // salsa at 0.07, yogurt on top at 0.09.
    const lumps = (count: number, room: number, lift: number, size: number[], colour: Look): Kind => ({
      ...{ count, room, lift },
      make: (at, q, r) => piece('ellipsoid', size, colour, at, q, { seed: r(0, 9) }),
    });
    return [
      piece('fold', [0.62, 0.14, 0.018, 0.1], shell, [0, 0, 0], undefined, { seed }),
      mass(on, lettuce),
      ...strewn(
        on,
        [
          lumps(4, 0.11, 0.05, [0.13, 0.07, 0.085], fish),
          lumps(7, 0.055, 0.07, [0.06, 0.05, 0.055], salsa),
          lumps(4, 0.05, 0.09, [0.07, 0.035, 0.05], yogurt),
          shreds(cabbage, 14),
          shreds(lettuce, 16),
        ],
        random,
        { tilt: 30 },
      ),
    ];
  };
  // each leans back on the one behind it
  return {
    dish: 'plate',
    pieces: [-0.38, 0.06, 0.5].flatMap((z, i) => moved(taco(i), [-0.06 + i * 0.06, 0.28, z], turn(-8, -34))),
  };
}

function frittata(): Dish {
  const random = dice(10);
  const egg = look('#ffdf70', '#e0953a', { pattern: ['browned', 3.4], rough: [0.012, 8], gloss: 0.25 });
  const cheese = look('#fff6d6', '#fff0c0');
  const slice = (i: number) => {
    // The toppings lie in the slice's own frame, halfway out along z, and start at 0.145, just
    // under the egg's 0.15, so that they rest in its surface.
    const on = heap({ z: 0.5, radius: 0.27, base: 0.145, rise: 0.01 });
    return [
      piece('sector', [0.86, 0.15, 0.5, 0.05], egg, [0, 0, 0], undefined, { seed: i }),
      ...strewn(
        on,
        [
          some(2, 0.13, 'zucchini', { lift: -0.005, tilted: 6 }),
          some(3, 0.075, 'red_pepper', { lift: 0, tilted: 8 }),
          { count: 5, room: 0.03, lift: 0.01, make: (at, q) => piece('rod', [0.04, 0.01, 0], cheese, at, q) },
        ],
        random,
        { tilt: 6 },
      ),
    ];
  };
  return {
    dish: 'plate',
    pieces: several(6, i => {
      // Six slices, 60 degrees apart, from 30 to 330. The same angle turns the slice and gives the
      // direction it is pushed in, so each moves straight out from the middle.
      const angle = 30 + i * 60;
      // The first slice is drawn out as if being served, the others only enough to show the cuts.
      // For the first, 0.16 at 30 degrees gives x 0.08 and z about 0.14, and it is also raised by
      // 0.03.
      const out = i === 0 ? 0.16 : 0.015;
      const [x, z] = [Math.sin((angle * Math.PI) / 180) * out, Math.cos((angle * Math.PI) / 180) * out];
      return moved(slice(i), [x, 0.16 + (i ? 0 : 0.03), z], turn(angle));
    }),
  };
}

function eggsWithTomato(): Dish {
  const random = dice(19);
  // Shared by the egg mass and all that is strewn on it. It stands in front of the two tortillas,
  // whose z is below -0.4, so that they show behind the eggs.
  const on = heap({ x: 0.12, z: 0.08, radius: 0.6, long: 1.15, base: 0.08, rise: 0.3 });
  const onion = look('#fbeef2', '#d9a0c0', { gloss: 0.3 });
  return {
    dish: 'plate',
    pieces: [
      ...moved(larder.tortilla(1), [-0.36, 0.16, -0.42], turn(0, 8, 10)),
      ...moved(larder.tortilla(5), [0.2, 0.17, -0.46], turn(50, 14, -6)),
      mass(on, scrambled),
      ...strewn(
        on,
        [
          some(22, 0.065, 'tomato_bit', { lift: 0.05, tilted: 40 }),
          { count: 30, room: 0.1, make: curd },
          {
            count: 18,
            room: 0.05,
            lift: 0.08,
            make: (at, q) => piece('arc', [0.08, 0.014, 0.014, 1], onion, at, q),
          },
        ],
        random,
        { tilt: 30 },
      ),
    ],
  };
}

export const breads = {
  4: eggsOnToast,
  5: sandwich,
  7: eggsOnTortillas,
  8: burrito,
  9: fishTacos,
  10: frittata,
  19: eggsWithTomato,
};

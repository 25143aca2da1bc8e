// Dishes that lie on a plate.
import { larder, some } from './larder';
import type { Dish } from './picture';
import { look, moved, piece, type Triple, type Turn } from './pieces';
import { type Dice, dice, heap, mass, on_plate, several, strewn, thread, turn } from './serving';

/**
 * Takes a height above the plate, not above the table: `on_plate` adds how high the plate is at
 * that point, so a food can be moved in x and z without sinking in. The seed goes to the larder's
 * recipe.
 */
const place = (name: keyof typeof larder, x: number, z: number, lift: number, turned: Turn, seed = 0) =>
  moved(larder[name](seed), [x, on_plate(x, z) + lift, z], turned);

/**
 * Stripes follow a sine over x: 30 makes one about every 2π / 30 = 0.21, some six along a steak
 * 1.32 long. Only where the sine passes 0.66 does the dark second colour begin, which keeps them
 * narrow.
 */
const steak = look('#8c4a2e', '#4a2212', { gloss: 0.45, pattern: ['stripes', 30, 0.66], rough: [0.014, 13] });
const fat = look('#f2d9b0', '#e9c590', { gloss: 0.3 });

/**
 * The beans lie six to a row, in layers: number 13 is the second of the third layer, at z = -0.44
 * + 0.085 = -0.355 and lift 0.04 + 2 * 0.06 = 0.16. Beans and potatoes draw from the same dice, so
 * another draw for the beans changes the potatoes too.
 */
function salmon(): Dish {
  const fish = look('#f58a5b', '#ffc9a3', { gloss: 0.4, pattern: ['stripes', 24, 0.62], rough: [0.006, 9] });
  const random = dice(3);
  return {
    dish: 'plate',
    pieces: [
      piece('slab', [0.74, 0.13, 0.33, 0.1], fish, [-0.05, on_plate(0, 0.3) + 0.12, 0.3], turn(12, 6), {
        bend: 0.09,
        seed: 2,
      }),
      ...several(16, i =>
        place(
          'green_bean',
          0.44 + random(-0.04, 0.04),
          -0.44 + (i % 6) * 0.085,
          0.04 + 0.06 * Math.floor(i / 6),
          turn(random(-12, 12) - 20, 0, random(-4, 4)),
        ),
      ),
      ...strewn(
        heap({ x: -0.42, z: -0.38, radius: 0.4, base: 0.14, rise: 0.2 }),
        [some(11, 0.12, 'potato')],
        random,
        { tilt: 25 },
      ),
      ...moved(larder.lemon(), [0.2, 0.39, 0.24], turn(0, 20, 6)),
    ],
  };
}

/**
 * The fat is a slab 0.03 larger than the steak with the same turn, bend and seed, so that both
 * wavy edges run side by side; change them together. Its top is 0.05 lower, which leaves it as a
 * rim. The potato's inside is an ellipsoid that rises to 0.52, out of a peel that ends at 0.48.
 * The broccoli's lists of places must be as long as its count.
 */
function steakWithPotato(): Dish {
  const peel = look('#b07a45', '#8a5a30', { pattern: ['spots', 7], rough: [0.012, 10] });
  const inside = look('#ffeeb4', '#f8dc8c', { rough: [0.024, 12], gloss: 0.2 });
  const butter = look('#ffd94a', '#ffd94a', { gloss: 0.6 });
  return {
    dish: 'plate',
    pieces: [
      piece('slab', [0.66, 0.1, 0.42, 0.08], steak, [-0.12, on_plate(0, 0.3) + 0.1, 0.3], turn(-14, 4), {
        bend: 0.1,
        seed: 4,
      }),
      piece('slab', [0.69, 0.07, 0.45, 0.06], fat, [-0.13, on_plate(0, 0.3) + 0.08, 0.285], turn(-14, 4), {
        bend: 0.1,
        seed: 4,
      }),
      piece('ellipsoid', [0.38, 0.2, 0.26], peel, [-0.4, 0.28, -0.42], turn(18)),
      piece('ellipsoid', [0.29, 0.1, 0.14], inside, [-0.4, 0.42, -0.4], turn(18)),
      piece('block', [0.08, 0.04, 0.07, 0.02], butter, [-0.38, 0.53, -0.38], turn(30, 12)),
      ...several(4, i =>
        place(
          'broccoli',
          [0.2, 0.6, 0.36, 0.74][i]!,
          [-0.6, -0.48, -0.2, -0.06][i]!,
          0.2,
          turn(i * 70, 22, i * 9 - 14),
          i,
        ),
      ),
    ],
  };
}

/** Spaghetti under tomato sauce, and where more can lie on it. */
export function spaghettiWithSauce(random: Dice) {
  const noodle = look('#fbd97c', '#f3c860', { gloss: 0.35 });
  const sauce = look('#d9341a', '#ee5a2c', { gloss: 0.6, pattern: ['spots', 9], rough: [0.03, 9] });
  const on = heap({ radius: 0.96, base: 0, rise: 0.42 });
  // Where toppings go. It has to match the dome of sauce below: 0.44 + 0.13 = 0.57, against its
  // top at 0.46 + 0.12 = 0.58.
  const top = heap({ radius: 0.42, base: 0.44, rise: 0.13 });
  // Each strand is an arc around its own middle, a little off that of the plate, so that the
  // strands cross.
  const strands = several(96, () => {
    const [x, z] = [random(-0.2, 0.2), random(-0.2, 0.2)];
    const [far, start, waves, lift] = [random(0.12, 0.74), random(0, 6.3), random(2, 4), random(0, 0.05)];
    const points = Array.from({ length: 12 }, (_, i): Triple => {
      // Dividing by 11 lets the last of 12 points reach the full 3.6, a bit more than half a
      // circle.
      const angle = start + (i / 11) * 3.6;
      const out = far + 0.05 * Math.sin(i * 0.9 + start);
      const [a, b] = [x + Math.cos(angle) * out, z + Math.sin(angle) * out];
      // Follows the heap under this very point. The lift of the strand and its ripple of 0.018
      // keep crossing strands from all lying at one height.
      return [a, on.height(a, b) + lift + 0.018 * Math.sin(angle * waves), b];
    });
    return thread(points, 0.023, noodle);
  });
  // The mass is smaller and lower than the heap that the strands follow, so it stays beneath them
  // and gaps show noodle colour instead of the plate.
  const pieces = [
    mass({ ...on, radius: 0.8, rise: 0.4 }, noodle),
    ...strands,
    piece('slab', [0.52, 0.07, 0.47, 0.065], sauce, [0, 0.44, 0], turn(20), { bend: 0.16, seed: 5 }),
    piece('ellipsoid', [0.34, 0.12, 0.32], sauce, [0, 0.46, 0]),
  ];
  return { top, pieces };
}

function spaghetti(): Dish {
  const random = dice(11);
  const tuna = look('#f6dcc0', '#e2b893', { pattern: ['spots', 12], rough: [0.01, 12] });
  const cheese = look('#fff6d6', '#fff0c0');
  // Draws from the dice before the toppings do; swapping the two would change both.
  const { top, pieces } = spaghettiWithSauce(random);
  return {
    dish: 'plate',
    pieces: [
      ...pieces,
      ...strewn(
        top,
        [
          {
            count: 8,
            room: 0.085,
            lift: 0.03,
            within: 0.8,
            // Its own seed gives each lump other spots and dents. The cheese below is smooth and
            // of one pattern, so it needs none.
            make: (at, q, r) => piece('block', [0.075, 0.035, 0.055, 0.02], tuna, at, q, { seed: r(0, 9) }),
          },
          {
            count: 30,
            room: 0.03,
            lift: 0.03,
            within: 1,
            make: (at, q) => piece('rod', [0.035, 0.01, 0], cheese, at, q),
          },
        ],
        random,
      ),
    ],
  };
}

function chickenWithMozzarella(): Dish {
  const chicken = look('#efc281', '#8f4f20', {
    gloss: 0.35,
    pattern: ['stripes', 27, 0.72],
    rough: [0.012, 9],
  });
  const mozzarella = look('#fffdf6', '#fffaf0', { gloss: 0.3, rough: [0.005, 9] });
  return {
    dish: 'plate',
    pieces: [
      ...place('bread', 0.5, -0.42, 0.08, turn(-24, 12, -6)),
      // slices of tomato and cheese by turns, each on the one before
      ...several(6, i => {
        // From one slice to the next it is about 0.15, less than their radius of 0.21, so that
        // they overlap.
        const [x, z] = [-0.58 + i * 0.135, -0.18 - i * 0.075];
        const at: Triple = [x, on_plate(x, z) + 0.12, z];
        // Only the spin differs, so that the slices don't all show the same side; the tilt stays
        // equal, or they would cut into each other.
        const turned = turn(i * 40, 10, -13);
        return i % 2
          ? piece('disc', [0.21, 0.04, 0, 0.03], mozzarella, at, turned)
          : moved(larder.tomato_slice(i), at, turned);
      }),
      piece('slab', [0.64, 0.14, 0.34, 0.12], chicken, [0.02, on_plate(0, 0.36) + 0.19, 0.38], turn(-8, 6), {
        bend: 0.12,
        seed: 8,
      }),
    ],
  };
}

/**
 * The couscous is a solid mass with grains of the same look over it, so that few gaps stand out.
 * The patties stand at x = -0.58, -0.19, 0.2 and 0.59, the middle two 0.16 nearer to the eater.
 */
function lambPatties(): Dish {
  const random = dice(15);
  const patty = look('#b06a40', '#6e3a1c', { gloss: 0.2, pattern: ['browned', 7], rough: [0.014, 14] });
  const couscous = look('#f4d78e', '#e8bf62');
  const yogurt = look('#fffef9', '#fffef9', { gloss: 0.3, rough: [0.014, 6] });
  const on = heap({ x: -0.2, z: -0.36, radius: 0.46, long: 1.3, base: 0.1, rise: 0.3 });
  return {
    dish: 'plate',
    pieces: [
      mass(on, couscous),
      ...strewn(
        on,
        [
          {
            count: 330,
            room: 0.024,
            make: (at, q) => piece('ellipsoid', [0.028, 0.025, 0.028], couscous, at, q),
          },
        ],
        random,
      ),
      ...several(4, i =>
        piece(
          'slab',
          [0.225, 0.07, 0.21, 0.05],
          patty,
          [-0.58 + i * 0.39, 0.24, 0.34 + [0, 0.16, 0.16, 0][i]!],
          turn(i * 50, 14, 8 - i * 5),
          { bend: 0.06, seed: i },
        ),
      ),
      piece('ellipsoid', [0.29, 0.13, 0.27], yogurt, [0.6, 0.2, -0.24]),
      ...several(3, i =>
        moved(
          larder.cucumber(),
          [0.5 + i * 0.12, 0.34 - 0.01 * i, -0.42 + i * 0.05],
          turn(0, 40, -20 + i * 14),
        ),
      ),
    ],
  };
}

function steakWithBeans(): Dish {
  const random = dice(21);
  // Brown begins at about 0.72 of the half height or half depth. Thickness doesn't count, so the
  // cut faces stay pink with a dark border.
  const slice = look('#cf7262', '#6a3820', { gloss: 0.3, pattern: ['seared', 0.72], rough: [0.006, 12] });
  const rice = look('#fbf6e8');
  // each leans on the one before
  const slices = several(7, i => {
    const x = -0.58 + i * 0.2;
    // Deepest near the middle of the row, as if cut from one piece: 0.24 for the first, 0.296 for
    // the fourth, 0.23 for the last.
    const deep = 0.3 - Math.abs(i - 2.8) * 0.022;
    return piece(
      'block',
      [0.05, 0.17, deep, 0.04],
      slice,
      [x, on_plate(x, 0.4) + 0.13, 0.4],
      turn(-14, 0, -56),
    );
  });
  const parsley = look('#4d9a35', '#6db64a');
  const on = heap({ x: -0.4, z: -0.34, radius: 0.42, base: 0.13, rise: 0.34 });
  const beans = heap({ x: 0.42, z: -0.34, radius: 0.44, base: 0.13, rise: 0.16 });
  return {
    dish: 'plate',
    pieces: [
      mass(on, rice),
      ...strewn(on, [some(190, 0.028, 'rice', { tilted: 40 })], random),
      mass(beans, look('#6e1c18', '#7e2a20', { gloss: 0.5 })),
      ...strewn(beans, [some(60, 0.056, 'kidney_bean', { tilted: 30 })], random),
      ...slices,
      ...strewn(
        heap({ x: 0, z: 0.42, radius: 0.2, long: 2.8, base: 0.28, rise: 0.02 }),
        [
          {
            count: 14,
            room: 0.03,
            make: (at, q) => piece('leaf', [0.045, 0.028, 0.008, 0.2], parsley, at, q),
          },
        ],
        random,
      ),
    ],
  };
}

/**
 * Holds functions, not dishes: nothing is built before one is called.
 */
export const plates = {
  3: salmon,
  6: steakWithPotato,
  11: spaghetti,
  12: chickenWithMozzarella,
  15: lambPatties,
  21: steakWithBeans,
};

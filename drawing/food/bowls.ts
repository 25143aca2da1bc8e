// Dishes that are served in a bowl.
import { larder, some } from './larder';
import type { Dish } from './picture';
import { type Look, look, moved, type Piece, piece, type Triple, type Turn } from './pieces';
import { dice, type Heap, heap, type Kind, mass, type Spot, strewn, thread, turn, widthAt } from './serving';

/** How high a bowl is filled. */
export const LEVEL = 0.57;

/** A bowl filled with one thing, its top ready for others. */
export function filled(filling: Look, rise: number): { on: Heap; pieces: Piece[] } {
  // The same 0.2 is taken from base and added to rise, so the two still add up to LEVEL + rise
  // while the heap begins below the fill line. Oatmeal's 0.08 gives base 0.37 and rise 0.28,
  // together 0.65. Change one 0.2 and the other has to follow. The radius goes 15 % past the width
  // at LEVEL, so that the filling reaches the side.
  const on = heap({ radius: widthAt(LEVEL) * 1.15, base: LEVEL - 0.2, rise: 0.2 + rise });
  // The heap is handed back with the piece made from it, so that callers measure heights and strew
  // on the very surface that is drawn.
  return { on, pieces: [mass(on, filling)] };
}

/** Over all of it, up to the side of the bowl. */
export const all_over = { inside: 0.86 };

const honey = look('#f0a01e', '#e08a10', { gloss: 0.9 });
/**
 * x and z are the middle of the thread and width its whole span, but depth is the swing to either
 * side of z. One of the turns is a single crossing from front to back or the reverse, not a full
 * to and fro. It must be above 0: with 0 the only spot would divide 0 by 0 and its place would be
 * NaN.
 */
interface Drizzle {
  x: number;
  z: number;
  width: number;
  depth: number;
  turns: number;
}

/** Honey that ran off a spoon moved to and fro, from the left to the right. */
export function drizzled(on: Heap, { x, z, width, depth, turns }: Drizzle): Piece[] {
  // Eight steps for each crossing and one more spot to close the last: 9 turns give 73 spots, with
  // t running from 0 to 1.
  const spots = Array.from({ length: turns * 8 + 1 }, (_, i) => {
    const t = i / (turns * 8);
    // The cosine swings between the two sides; the sine of the step number shrinks each swing by a
    // factor between 0.6 and 1, so the loops look uneven yet come out the same each time. In
    // oatmeal the first spot has way 0.8, hence x = -0.55 + 0.08 = -0.47 and z = -0.34 + 0.176 =
    // -0.164.
    const way = Math.cos(t * turns * Math.PI) * (0.8 + 0.2 * Math.sin(i));
    return [x + (t - 0.5) * width + 0.1 * way, z + way * depth] as const;
  });
  // The height is read anew at each spot, so the thread follows the heap; 0.006 keeps it just
  // above the surface.
  return thread(
    spots.map(([a, b]) => [a, on.height(a, b) + 0.006, b]),
    0.018,
    honey,
  );
}

function oatmeal(): Dish {
  const porridge = look('#ecd3a4', '#f8ead0', { gloss: 0.25, pattern: ['spots', 9], rough: [0.016, 9] });
  const { on, pieces } = filled(porridge, 0.08);
  const oats = look('#f6e6c6', '#e2c48f', { pattern: ['spots', 6] });
  // Five slices 0.28 apart in a shallow bow: the middle one has z 0.24, the outer two about 0.38.
  // The same places are used again for taken, so moving a slice also moves the spot kept free of
  // oats and walnuts.
  const slices = [-0.62, -0.34, -0.06, 0.22, 0.5].map((x, i) => [x, 0.34 - 0.1 * Math.cos(i - 2)] as const);
  pieces.push(
    ...slices.flatMap(([x, z], i) =>
      moved(larder.banana(i), [x, on.height(x, z) + 0.05 + i * 0.006, z], turn(i * 50, 10, -16)),
    ),
    ...drizzled(on, { x: 0, z: -0.34, width: 1.1, depth: 0.22, turns: 9 }),
    ...strewn(
      on,
      [
        some(8, 0.11, 'walnut', { lift: 0.04, within: 0.72 }),
        { count: 60, room: 0.04, make: (at, q) => piece('ellipsoid', [0.05, 0.014, 0.034], oats, at, q) },
      ],
      dice(1),
      { ...all_over, taken: slices.map(([x, z]) => ({ x, z, room: 0.19 })) },
    ),
  );
  return { dish: 'bowl', pieces };
}

function lentils(): Dish {
  const lentil = look('#8f5a2e', '#a9713c', { gloss: 0.3 });
  const { on, pieces } = filled(look('#6d4422'), 0.12);
  const eggs: Triple[] = [
    [-0.3, 0.32, 20],
    [0.12, 0.44, -20],
    [0.5, 0.22, -50],
  ];
  // Made from the eggs' own places and given to both the leaves and the lentils, so that neither
  // is strewn through an egg.
  const taken = eggs.map(([x, z]) => ({ x, z, room: 0.2 }));
  pieces.push(
    ...eggs.flatMap(([x, z, spin]) =>
      moved(larder.half_egg(), [x, on.height(x, z) + 0.11, z], turn(spin, 16)),
    ),
    ...moved(larder.lemon_wedge(), [-0.66, LEVEL + 0.06, 0.16], turn(70, 0, 20)),
    ...strewn(
      heap({ x: -0.1, z: -0.42, radius: 0.42, long: 1.6, base: LEVEL + 0.1, rise: 0.14 }),
      [some(15, 0.13, 'leaf', { tilted: 34 })],
      dice(2),
      { taken },
    ),
    ...strewn(
      on,
      [{ count: 330, room: 0.03, make: (at, q) => piece('ellipsoid', [0.046, 0.022, 0.046], lentil, at, q) }],
      dice(3),
      { ...all_over, tilt: 35, taken },
    ),
  );
  return { dish: 'bowl', pieces };
}

function yogurt(): Dish {
  // The honey lies at the back, while berries and almonds get small heaps of their own, standing
  // on LEVEL at the right and the left.
  const { on, pieces } = filled(look('#fffdf8', '#fffaf0', { gloss: 0.3, rough: [0.03, 3.2] }), 0.05);
  pieces.push(
    ...drizzled(on, { x: -0.22, z: -0.4, width: 1, depth: 0.22, turns: 8 }),
    ...strewn(
      heap({ x: 0.34, z: 0.16, radius: 0.47, base: LEVEL, rise: 0.12 }),
      [some(26, 0.078, 'blueberry', { lift: 0.05 })],
      dice(13),
    ),
    ...strewn(
      heap({ x: -0.4, z: 0.28, radius: 0.34, base: LEVEL, rise: 0.07 }),
      [some(12, 0.08, 'almond', { lift: 0.04, tilted: 25 })],
      dice(14),
    ),
  );
  return { dish: 'bowl', pieces };
}

function villageSalad(): Dish {
  // All the kinds below share one dice, so changing the count of one can shift the pieces of the
  // others.
  const { on, pieces } = filled(look('#b4c77c', '#8fae55'), 0.1);
  pieces.push(
    ...strewn(
      on,
      [
        some(11, 0.13, 'tomato', { lift: -0.05, tilted: 40, within: 0.76 }),
        some(12, 0.1, 'feta', { lift: 0.09, tilted: 30, within: 0.78 }),
        some(14, 0.13, 'cucumber', { lift: 0.03, tilted: 30, within: 0.8 }),
        some(26, 0.055, 'chickpea', { lift: 0.05 }),
        some(10, 0.09, 'onion', { lift: 0.1 }),
      ],
      dice(14),
      all_over,
    ),
  );
  return { dish: 'bowl', pieces };
}

const rice = look('#f4ecd9');
const brown_rice = look('#d8b078', '#e6c693', { gloss: 0.2 });
/**
 * The colour's make comes second and so replaces the one from some, while count and tilt stay.
 * Without a colour, undefined is spread, which adds nothing, and the rice keeps its own look.
 */
const grains = (count: number, colour?: Look): Kind => ({
  ...some(count, 0.028, 'rice', { tilted: 40 }),
  ...(colour && { make: (at: Triple, q: Turn) => piece('rod', [0.032, 0.014, 0.006], colour, at, q) }),
});

function riceWithEgg(): Dish {
  const { on, pieces } = filled(rice, 0.12);
  const eggs: Triple[] = [
    [-0.22, 0.28, 0],
    [0.4, 0.1, 120],
  ];
  // A fried egg needs more room than the 0.2 of a half egg in lentils. Each egg also leans by x *
  // 14, about -3 degrees on the left and 5.6 on the right, so the two tip opposite ways.
  const taken = eggs.map(([x, z]) => ({ x, z, room: 0.27 }));
  pieces.push(
    ...eggs.flatMap(([x, z, spin], i) =>
      moved(larder.fried_egg(i * 2 + 1), [x, on.height(x, z) + 0.06, z], turn(spin, 8, x * 14)),
    ),
    ...strewn(
      heap({ x: -0.2, z: -0.5, radius: 0.32, long: 1.9, base: LEVEL + 0.08, rise: 0.12 }),
      [some(14, 0.13, 'leaf', { tilted: 34 })],
      dice(16),
      { taken },
    ),
    ...strewn(on, [grains(420)], dice(17), { ...all_over, taken }),
  );
  return { dish: 'bowl', pieces };
}

function tofuWithBroccoli(): Dish {
  // LEVEL + 0.1 is 0.67, and the heap of broccoli and tofu has its base at that same height. Raise
  // the one and the other should go along.
  const { on, pieces } = filled(look('#b98d58'), 0.1);
  pieces.push(
    ...strewn(
      heap({ x: 0.06, z: -0.04, radius: 0.68, base: LEVEL + 0.1, rise: 0.14 }),
      [
        some(7, 0.2, 'broccoli', { lift: 0.08, tilted: 25 }),
        some(11, 0.13, 'tofu', { lift: 0.08, tilted: 30 }),
      ],
      dice(21),
    ),
    ...strewn(on, [grains(420, brown_rice)], dice(18), all_over),
  );
  return { dish: 'bowl', pieces };
}

function friedRice(): Dish {
  const { on, pieces } = filled(look('#eac98c'), 0.2);
  const golden = look('#f7dfa8', '#f0cd85', { gloss: 0.25 });
  const egg = look('#ffd34d', '#ffe38a', { rough: [0.02, 12], gloss: 0.2 });
  const taken: Spot[] = [];
  pieces.push(
    ...strewn(
      on,
      [
        some(9, 0.17, 'shrimp', { lift: 0.06, within: 0.85, tilted: 22 }),
        {
          count: 12,
          room: 0.08,
          lift: 0.02,
          // The seed comes from the dice that make is handed, so the lumps of egg differ from each
          // other but not from one drawing to the next.
          make: (at, q, r) => piece('ellipsoid', [0.09, 0.04, 0.07], egg, at, q, { seed: r(0, 9) }),
        },
        some(34, 0.05, 'pea', { lift: 0.03 }),
      ],
      dice(19),
      { ...all_over, taken },
    ),
    ...strewn(on, [grains(420, golden)], dice(20), all_over),
  );
  return { dish: 'bowl', pieces };
}

function quinoaSalad(): Dish {
  const { on, pieces } = filled(look('#e2c48c'), 0.08);
  const quinoa = look('#f5e3b8', '#ead09a');
  // A fan that runs right and away from the eater, from (0.02, 0.36) to (0.54, 0.16). Each slice
  // lies 0.006 higher than the last and is spun 6 degrees less. These places are the ones measured
  // and kept free; the pieces themselves are set 0.16 further left.
  const avocado = [0, 1, 2, 3, 4].map(i => [0.02 + i * 0.13, 0.36 - i * 0.05] as const);
  const taken = avocado.map(([x, z]) => ({ x, z, room: 0.15 }));
  pieces.push(
    ...avocado.flatMap(([x, z], i) =>
      moved(larder.avocado(), [x - 0.16, on.height(x, z) + 0.07 + i * 0.006, z], turn(78 - i * 6, 6, -14)),
    ),
    ...moved(larder.lemon_wedge(), [-0.56, LEVEL + 0.08, 0.36], turn(40, 0, 10)),
    ...strewn(
      on,
      [
        some(38, 0.055, 'black_bean', { lift: 0.03 }),
        some(30, 0.06, 'red_pepper', { lift: 0.04, tilted: 30 }),
        some(60, 0.042, 'corn', { lift: 0.03 }),
      ],
      dice(20),
      { ...all_over, taken },
    ),
    ...strewn(
      on,
      [
        {
          count: 380,
          room: 0.026,
          make: (at, q) => piece('ellipsoid', [0.028, 0.024, 0.028], quinoa, at, q),
        },
      ],
      dice(22),
      all_over,
    ),
  );
  return { dish: 'bowl', pieces };
}

/**
 * The functions themselves are listed, so a bowl is built only when its entry is called.
 */
export const bowls = {
  1: oatmeal,
  2: lentils,
  13: yogurt,
  14: villageSalad,
  16: riceWithEgg,
  17: tofuWithBroccoli,
  18: friedRice,
  20: quinoaSalad,
};

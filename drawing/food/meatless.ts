// Dishes of plants alone.
import { all_over, drizzled, filled, LEVEL } from './bowls';
import { larder, some } from './larder';
import type { Dish } from './picture';
import { type Look, look, moved, type Piece, piece, type Triple } from './pieces';
import { spaghettiWithSauce } from './plates';
import { dice, heap, mass, on_plate, several, strewn, turn } from './serving';

/**
 * Made once at load and shared by each call of potatoWithBeans, which lays it under its kidney
 * beans and corn as a mass.
 */
const beans_in_sauce = look('#a8321c', '#c9482a', { gloss: 0.5, rough: [0.02, 9] });

/**
 * filled gives both the surface, on, and the list of pieces. The toppings are pushed onto that
 * same list, so the filling comes first in it. The drizzle is centred at z -0.36 and the berries
 * at z 0.2, which keeps the two apart.
 */
function oatmealWithBerries(): Dish {
  const porridge = look('#ecd9b4', '#f8ead0', { gloss: 0.25, pattern: ['spots', 9], rough: [0.016, 9] });
  const { on, pieces } = filled(porridge, 0.08);
  pieces.push(
    ...drizzled(on, { x: 0, z: -0.36, width: 1.1, depth: 0.2, turns: 9 }),
    ...strewn(
      heap({ x: 0.04, z: 0.2, radius: 0.42, long: 1.5, base: LEVEL + 0.02, rise: 0.14 }),
      [some(34, 0.078, 'blueberry', { lift: 0.05 })],
      dice(22),
    ),
  );
  return { dish: 'bowl', pieces };
}

/**
 * Both slices draw from the one random, the left slice first, so swapping the two calls or
 * changing a count in toast alters the toppings of both.
 */
function tofuOnToast(): Dish {
  const random = dice(23);
  const crumb = look('#f9d978', '#efc04e', { pattern: ['spots', 9], rough: [0.02, 12] });
  // A slice is built around its own origin, which is why its heap has no x, and is moved to its
  // place as a whole at the end.
  const toast = (x: number, z: number, spin: number) => {
    const on = heap({ z: 0.02, radius: 0.36, base: 0.03, rise: 0.15 });
    const tofu = strewn(
      on,
      [
        some(3, 0.1, 'leaf', { lift: 0.02, tilted: 30, within: 0.8 }),
        some(6, 0.06, 'tomato_bit', { lift: 0.05, tilted: 40 }),
        {
          count: 40,
          room: 0.06,
          lift: 0.05,
          make: (at, q) => piece('block', [0.075, 0.055, 0.06, 0.025], crumb, at, q),
        },
      ],
      random,
      { tilt: 30, inside: 0.9 },
    );
    // x goes to larder.toast as well as to the placing, so shifting a slice also changes what that
    // call is given. The mass and the strewn blocks share the look crumb and the heap on, so the
    // blocks seem to grow out of the mass.
    const parts = [...larder.toast(x), mass(on, crumb), ...tofu];
    return moved(parts, [x, on_plate(x, z) + 0.09, z], turn(spin, 6));
  };
  return { dish: 'plate', pieces: [...toast(-0.4, -0.12, 10), ...toast(0.42, 0.1, -8)] };
}

/** A potato that was cut open, lying across the plate. */
function openPotato(peel: Look, inside: Look): Piece[] {
  // The inside is smaller in each direction but centred 0.16 higher, at 0.44 against 0.28, so it
  // shows above the peel with the peel as a rim. Both need the same turn, or the two ovals would
  // lie askew.
  return [
    piece('ellipsoid', [0.78, 0.26, 0.44], peel, [0, 0.28, 0], turn(14)),
    piece('ellipsoid', [0.66, 0.14, 0.32], inside, [0, 0.44, 0.02], turn(14)),
  ];
}

function sweetPotato(): Dish {
  const peel = look('#a8552f', '#7d3a20', { pattern: ['spots', 7], rough: [0.012, 10] });
  const inside = look('#f58a2a', '#ffa64a', { rough: [0.024, 12], gloss: 0.3 });
  // Each step of i goes 0.2 along x and takes 6 off the turn, which fans the slices. The plate's
  // height is asked at one place for the whole row.
  const avocado = several(5, i =>
    moved(larder.avocado(), [-0.42 + i * 0.2, on_plate(0.3, 0.66) + 0.07, 0.68], turn(80 - i * 6, 6, -14)),
  );
  return {
    dish: 'plate',
    pieces: [
      ...openPotato(peel, inside),
      ...strewn(
        heap({ z: 0.02, radius: 0.25, long: 2, base: 0.54, rise: 0.1 }),
        [
          some(8, 0.06, 'tomato_bit', { lift: 0.05, tilted: 40 }),
          some(70, 0.05, 'black_bean', { lift: 0.02 }),
        ],
        dice(24),
      ),
      ...avocado,
      ...moved(larder.lemon_wedge(), [0.62, on_plate(0.62, -0.5) + 0.1, -0.5], turn(40, 0, 10)),
    ],
  };
}

function potatoWithBeans(): Dish {
  const peel = look('#b07a45', '#8a5a30', { pattern: ['spots', 7], rough: [0.012, 10] });
  const inside = look('#ffeeb4', '#f8dc8c', { rough: [0.024, 12], gloss: 0.2 });
  // The base of 0.4 lies below the centre of the potato's inside, at 0.44, so the sauce sinks into
  // it; sweetPotato starts its topping higher, at 0.54. The mass and the beans share this heap, so
  // the beans follow the sauce.
  const on = heap({ z: 0.14, radius: 0.42, long: 1.35, base: 0.4, rise: 0.2 });
  return {
    dish: 'plate',
    pieces: [
      ...openPotato(peel, inside),
      mass(on, beans_in_sauce),
      ...strewn(
        on,
        [some(46, 0.062, 'kidney_bean', { lift: 0.03, tilted: 30 }), some(40, 0.042, 'corn', { lift: 0.03 })],
        dice(28),
      ),
    ],
  };
}

function fruitBowl(): Dish {
  const { on, pieces } = filled(look('#c8323a', '#e8606a', { gloss: 0.4 }), 0.06);
  // Each triple is x, z and a turn, not a point in space: the height is asked of the filling
  // later.
  const slices: Triple[] = [
    [-0.5, 0.3, 0],
    [-0.24, 0.42, 40],
    [0.04, 0.46, 80],
    [0.32, 0.42, 120],
    [0.56, 0.28, 160],
  ];
  // The banana places are used twice: for the slices and, with a room of 0.17, as taken ground for
  // the strewing. The first gives x -0.5, z 0.3, turn 0 and a taken spot at the same x and z.
  // taken stands after all_over so that it wins over a field of that name.
  pieces.push(
    ...slices.flatMap(([x, z, spin], i) =>
      moved(larder.banana(i), [x, on.height(x, z) + 0.08, z], turn(spin, 14, -16)),
    ),
    ...strewn(
      on,
      [
        some(15, 0.13, 'strawberry', { lift: 0.06, tilted: 30 }),
        some(26, 0.078, 'blueberry', { lift: 0.08 }),
        some(18, 0.07, 'almond', { lift: 0.12, tilted: 30 }),
      ],
      dice(25),
      { ...all_over, taken: slices.map(([x, z]) => ({ x, z, room: 0.17 })) },
    ),
  );
  return { dish: 'bowl', pieces };
}

function pitaWithHummus(): Dish {
  const pita = look('#f6dfae', '#d39a52', { pattern: ['browned', 4], rough: [0.006, 8] });
  const hummus = look('#ecd19a', '#f4e0b4', { gloss: 0.3, rough: [0.02, 7] });
  const on = heap({ x: 0.3, z: 0.26, radius: 0.36, base: 0.12, rise: 0.2 });
  // The three pieces of bread overlap, so each has its own lift, 0.08, 0.16 or 0.15, to keep them
  // out of one plane.
  const bread = (x: number, z: number, spin: number, lift: number) =>
    piece('sector', [0.72, 0.05, 0.62, 0.045], pita, [x, on_plate(x, z) + lift, z], turn(spin, 6));
  return {
    dish: 'plate',
    pieces: [
      bread(-0.1, -0.2, 200, 0.08),
      bread(-0.24, -0.1, 250, 0.16),
      bread(-0.1, -0.16, 150, 0.15),
      mass(on, hummus),
      ...strewn(on, [some(7, 0.07, 'chickpea', { lift: 0.05, within: 0.5 })], dice(26)),
      ...several(5, i =>
        moved(larder.cucumber(), [-0.62 + i * 0.13, 0.2 + i * 0.01, 0.36 + i * 0.09], turn(i * 30, 12, -16)),
      ),
      ...several(3, i =>
        moved(larder.tomato(), [0.56 + i * 0.08, 0.24, -0.42 + i * 0.17], turn(30 + i * 30, 10)),
      ),
    ],
  };
}

function chickpeaCurry(): Dish {
  const sauce = look('#e09a2c', '#efb64e', { gloss: 0.5, rough: [0.02, 7] });
  const { on, pieces } = filled(sauce, 0.06);
  const rice = heap({ x: -0.36, z: -0.3, radius: 0.44, long: 1.2, base: LEVEL, rise: 0.26 });
  // Repeats the x, z and radius of the rice heap, so that the strewing in the sauce leaves that
  // ground to the rice. Change both together.
  const taken = [{ x: -0.36, z: -0.3, room: 0.44 }];
  // Rice and sauce have dice of their own, so another count of grains does not shift the
  // chickpeas.
  pieces.push(
    mass(rice, look('#f4ecd9')),
    ...strewn(rice, [some(220, 0.028, 'rice', { tilted: 40 })], dice(27)),
    ...strewn(
      on,
      [
        some(9, 0.13, 'leaf', { lift: 0.03, tilted: 24 }),
        some(9, 0.07, 'tomato_bit', { lift: 0.03, tilted: 30 }),
        some(46, 0.062, 'chickpea', { lift: 0.03 }),
      ],
      dice(29),
      { ...all_over, taken },
    ),
  );
  return { dish: 'bowl', pieces };
}

function spaghettiWithZucchini(): Dish {
  // The spaghetti draws from random first and the toppings go on with it, so a change in the first
  // moves the second.
  const random = dice(30);
  const { top, pieces } = spaghettiWithSauce(random);
  return {
    dish: 'plate',
    pieces: [
      ...pieces,
      ...strewn(
        top,
        [
          some(9, 0.12, 'zucchini', { lift: 0.05, tilted: 26 }),
          some(8, 0.09, 'walnut', { lift: 0.06, tilted: 30 }),
        ],
        random,
      ),
    ],
  };
}

/**
 * The values are the functions themselves, so a dish is built only when one is called. The keys
 * are not tied to the numbers given to dice: spaghettiWithZucchini stands under 29 but uses 30,
 * and chickpeaCurry uses both 27 and 29.
 */
export const meatless = {
  22: oatmealWithBerries,
  23: tofuOnToast,
  24: sweetPotato,
  25: fruitBowl,
  26: pitaWithHummus,
  27: chickpeaCurry,
  28: potatoWithBeans,
  29: spaghettiWithZucchini,
};

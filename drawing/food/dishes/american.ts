/*
 * Sets out a group of meals as a table from meal number to a function that gives the dish. Each
 * entry names its container and then its parts, and these calls run when the module is loaded. The
 * order of the parts is the order of laying, so it decides what rests on what: in meal 6 the
 * butter must come after the potato.
 */
import {
  board,
  bowl,
  drizzle,
  heap,
  lay,
  made,
  over,
  pan,
  plate,
  row,
  stack,
  strewn,
  toasts,
} from '../serving';

/**
 * Declared before the table, which uses it at once for meal 57. The upper bread lies 0.4 further
 * from the eater than the lower one, so the filling stays in view at the front.
 */
const chickpea_sandwich = made(
  lay([0.1, 0, -20], 'bread'),
  lay([0, 0.02], 'lettuce_leaf', 0.9),
  row([-0.2, 0, 0.2, 0], '2 tomato_slice'),
  heap([0, 0.14, 0.3, 1.2, 0.12], 'chickpea'),
  lay([-0.1, -0.4, 10, 10], 'bread'),
);

/**
 * Tables spread after this one replace entries with the same number, so a number should be used
 * once among them all. A row begins with its two ends: in meal 4 five slices go from x -0.42 to
 * 0.46, both at z 0.62.
 */
export const american = {
  4: plate(
    toasts('toast', heap([0, 0.02, 0.34, 1, 0.16], '16 egg_curd', 'scrambled_egg')),
    row([-0.42, 0.62, 0.46, 0.62, 0.05], '5 tomato_slice'),
  ),
  5: plate(row([-0.12, 0, 0.14, 0.6, 0, -24, 72], '2 sandwich')),
  6: plate(
    lay([-0.12, 0.3, -14], 'steak'),
    lay([-0.4, -0.42, 18], 'potato_open', 0.55),
    lay([-0.4, -0.4, 30], 'butter'),
    over([0.46, -0.42, 0.4], '4 broccoli'),
  ),
  23: plate(toasts('toast', heap([0, 0.02, 0.34, 1, 0.14], '4 basil', '6 tomato_bit', 'tofu_crumb'))),
  28: plate(lay([0, 0, 14], 'potato_open'), heap([0, 0.1, 0.36, 1.5], '40 corn', 'kidney_bean')),
  45: plate(
    stack([0, 0], '4 pancake'),
    drizzle([0, 0.1, 0.9, 0.3], 'honey'),
    heap([0, 0, 0.34], 'blueberry'),
  ),
  46: board(
    toasts('toast', heap([0, 0, 0.42, 1, 0.06], 'peanut_butter'), row([0.2, 0.2, -0.2, -0.2], '3 banana')),
  ),
  47: pan(
    'sweet_potato',
    heap([0, 0, 0.8, 1, 0.2], '8 pepper_bit', '24 black_bean', '6 onion', 'sweet_potato'),
  ),
  48: plate(lay([-0.32, -0.36], 'bagel_top', 1.25), lay([0.34, 0.22], 'bagel', 1.25)),
  49: plate(
    stack([0, 0], '3 french_toast'),
    drizzle([0, 0.1, 0.9, 0.3], 'honey'),
    over([0, 0, 0.4], '6 strawberry_half'),
  ),
  50: bowl(
    'broth',
    heap([0.3, 0.1, 0.46, 1, 0.1], 'flat_noodle'),
    heap([-0.42, 0, 0.36, 1, 0.12], 'chicken_strip'),
    strewn('14 carrot', '16 celery'),
  ),
  51: bowl(
    'lettuce',
    row([-0.46, 0.4, 0.44, 0.4, 0.14], '4 half_egg'),
    heap([-0.32, -0.24, 0.32, 1.1, 0.14], 'chicken_strip'),
    row([0.2, -0.24, 0.62, -0.24, 0, 8, 90], '4 bacon'),
  ),
  52: plate(
    lay([0.45, -0.4], 'tomato_cup', 1.35),
    lay([-0.42, -0.05, 14], 'grilled_cheese', 0.85),
    lay([0.05, 0.6, -6], 'grilled_cheese', 0.85),
  ),
  53: plate(lay([-0.32, 0], 'burger', 1.1), heap([0.56, 0.15, 0.4, 0.9, 0.24], '16 carrot_strip', 'cabbage')),
  54: bowl('macaroni', over([0, 0, 0.6], '4 broccoli')),
  55: bowl(
    'chili',
    heap([0, 0, 0.3], 'cheddar'),
    strewn('36 kidney_bean', '40 ground_meat', '14 green_pepper_cube'),
  ),
  56: bowl(
    'cream_soup',
    heap([0, 0, 0.4, 1.15, 0.1], 'corn'),
    strewn('9 boiled_potato', '14 celery', '40 corn', '20 paprika'),
  ),
  57: board(lay([0, 0.1], chickpea_sandwich, 1.4)),
  58: plate(
    heap([-0.4, -0.36, 0.42, 1.1, 0.2], 'sweet_mash'),
    row([0.14, -0.46, 0.68, -0.24, 0, 52, -90], '4 apple_wedge'),
    lay([0, 0.36, -8], 'pork_chop', 1.1),
  ),
};

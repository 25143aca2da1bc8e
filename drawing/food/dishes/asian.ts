/*
 * Builds a table of numbered dishes: each entry is a vessel call such as bowl, plate or pan, with
 * placing calls such as heap, row and lay inside it. A string names an entry of the larder, often
 * with a number before it, as in '9 shrimp'. The small composites built first stand where such a
 * string could, paired with a count. Everything runs once, when the module loads, so a composite
 * must be declared above the table that uses it.
 */
import { board, bowl, heap, lay, made, over, pan, plate, ring, row, soupPlate, strewn } from '../serving';

/**
 * The noodles and the filling are listed after the leaf they lie on. Dish 110 takes this as [3,
 * filled_leaf], so a change here shows on three leaves.
 */
const filled_leaf = made(
  lay([0, 0], 'lettuce_leaf'),
  heap([0, -0.06, 0.25, 1.4, 0.06], 'rice_noodle'),
  heap([0, 0.03, 0.23, 1.3, 0.12], '9 carrot_strip', '5 scallion', 'ground_meat'),
);
/**
 * Dish 114 asks for four of these in one row.
 */
const scallion_pancake = made(lay([0, 0], 'scallion_pancake'), over([0, 0, 0.42], '20 scallion'));
/**
 * The tofu slice carries its own scallions, so a row in dish 102 can repeat both together.
 */
const tofu_with_scallions = made(lay([0, 0], 'tofu_slice'), over([0, 0, 0.13, 0.7], '6 scallion'));

/**
 * Where one food lies on another, the calls repeat the same first two numbers: in dish 106 the
 * sauce, the chicken and the cashews are all at -0.16, 0.16. Move all three together. The third
 * number shrinks from 0.58 to 0.56 to 0.5.
 */
export const asian = {
  16: bowl(
    'rice',
    lay([-0.24, 0.28], 'fried_egg'),
    lay([0.4, 0.12, 120], 'fried_egg'),
    heap([-0.2, -0.5, 0.3, 1.9, 0.14], '14 spinach'),
  ),
  17: bowl('brown_rice', heap([0.06, -0.04, 0.66, 1, 0.2], '6 broccoli', '9 tofu')),
  18: bowl('fried_rice', strewn('9 shrimp', '8 egg_curd', '34 pea')),
  27: bowl(
    'curry',
    heap([-0.36, -0.3, 0.42, 1.2, 0.26], 'rice'),
    strewn('9 spinach', '9 tomato_bit', '46 chickpea'),
  ),
  101: bowl(
    'rice_porridge',
    row([-0.56, 0, 0.56, 0, 0, 0], '3 mushroom'),
    strewn('7 tofu', '50 scallion', '20 ginger'),
  ),
  102: plate(
    heap([0, -0.24, 0.42, 1.5, 0.04], 'soy_sauce'),
    row([-0.39, -0.26, 0.39, -0.26, 0, 0], [4, tofu_with_scallions]),
    row([-0.66, 0.22, 0.2, 0.6, 0.14], '9 cucumber'),
    heap([0.58, 0.3, 0.26], 'edamame'),
  ),
  103: soupPlate(
    'pea',
    heap([0, 0, 0.5, 1.2, 0.3], 'spiced_potato'),
    lay([0.6, 0.3, 40], 'lemon_wedge', 1.2),
  ),
  104: plate(heap([-0.3, -0.24, 0.54, 1.1, 0.4], 'rice'), lay([0.22, 0.32, 16, 10], 'mango_half', 1.3)),
  105: pan(
    'soy_sauce',
    heap([0, 0, 0.86, 1, 0.36], 'fried_noodle'),
    heap([0, 0, 0.5, 1.2, 0.1], '9 egg_curd', '14 scallion', 'cabbage'),
  ),
  106: plate(
    heap([0.42, -0.34, 0.46], 'rice'),
    heap([-0.16, 0.16, 0.58, 1.1, 0.2], 'soy_sauce'),
    over([-0.16, 0.16, 0.56, 1.1], '8 glazed_chicken', '8 pepper_bit'),
    over([-0.16, 0.16, 0.5, 1.1], '9 cashew'),
  ),
  107: plate(
    heap([0, 0, 0.88, 1, 0.36], 'fried_noodle'),
    heap([0, 0, 0.52, 1.2, 0.1], 'beef_strip'),
    over([0, 0, 0.56, 1.2], '11 pepper_strip', '11 green_pepper_strip'),
  ),
  108: bowl(
    'fried_noodle',
    heap([-0.34, -0.04, 0.34, 1, 0.14], 'carrot_strip'),
    heap([0.36, -0.04, 0.34, 1, 0.14], 'cucumber_strip'),
    heap([0, 0.42, 0.24, 1.3, 0.1], 'peanut'),
  ),
  109: bowl('dal', heap([0, -0.06, 0.44, 1.2, 0.26], 'rice'), strewn('20 tomato_bit', '16 fried_onion')),
  110: plate(ring([0, 0, 0.4], [3, filled_leaf])),
  111: bowl(
    'rice',
    lay([0, -0.24, 8], 'salmon', 0.92),
    row([-0.56, 0.28, 0, 0.5, 0.1], '6 cucumber'),
    row([0.2, 0.5, 0.6, 0.2], '5 avocado'),
  ),
  112: bowl(
    'cream_soup',
    heap([0, 0, 0.62, 1.1, 0.26], 'rice_noodle'),
    heap([-0.1, -0.4, 0.24, 1.7, 0.1], '6 spinach'),
    over([0, 0.2, 0.5, 1.4], '8 shrimp', '7 pepper_strip'),
  ),
  113: plate(
    heap([0, 0, 0.86, 1, 0.3], 'rice'),
    heap([0.5, 0.36, 0.24, 1.2, 0.2], 'yogurt'),
    over([-0.1, -0.1, 0.56, 1.1], '12 spiced_chicken', '8 pepper_strip', '9 onion'),
  ),
  114: board(row([0.4, -0.24, -0.34, 0.06], [4, scallion_pancake]), lay([0.5, 0.5], 'soy_sauce_cup', 0.75)),
  115: bowl(
    'rice',
    heap([0.06, 0.06, 0.58, 1.1, 0.16], 'soy_sauce'),
    over([0.06, 0.06, 0.6, 1.1], '3 tofu', '13 eggplant_cube', '12 pepper_cube'),
  ),
};

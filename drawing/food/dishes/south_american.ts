/*
 * Gives South American dishes their numbers and contents, in the same form as the other dish
 * tables: a vessel call around placed foods. Three composites come first and are used by one dish
 * each, with a count in a row or ring, or laid singly with a factor. The later calls in a dish are
 * meant for what lies on the earlier ones, so their order should be kept when a dish is edited.
 */
import { bowl, heap, lay, made, over, plate, ring, row, soupPlate, strewn, toasts } from '../serving';

/**
 * The mozzarella follows the corn and has its own 30. Dish 116 repeats the whole stack three times
 * on a slanting row.
 */
const corn_pancake = made(
  lay([0, 0], 'corn_pancake'),
  over([0, 0, 0.42], '18 corn'),
  lay([0, 0, 30], 'mozzarella_slice'),
);
/**
 * Not the larder's 'avocado', which is a thin slice: '5 avocado' in dish 20 means those slices,
 * while dish 120 lays this filled half twice, with 1.35.
 */
const avocado = made(lay([0, 0], 'avocado_half'), heap([0, 0, 0.2, 1.3, 0.14], '6 pepper_cube', 'tuna'));
/**
 * Brings the cod down to 0.65, so that dish 123 can put three in a ring of 0.36.
 */
const piece_of_cod = made(lay([0, 0], 'cod', 0.65));

/**
 * In dish 124 the tomatoes, onions and herbs repeat the 0.34, 0.1 and the 0.9 of the beef heap,
 * with 0.5 against its 0.56. If the beef moves, they must move as well. Dishes 21 and 118 pair
 * their toppings with a place in the same way.
 */
export const south_american = {
  19: plate(
    lay([-0.36, -0.42], 'tortilla'),
    lay([0.2, -0.46, 50], 'tortilla'),
    heap([0.1, 0.1, 0.58, 1.2, 0.3], '24 tomato_bit', '12 egg_curd', '14 onion', 'scrambled_egg'),
  ),
  20: bowl(
    'quinoa',
    row([0, 0.4, 0.54, 0.14], '5 avocado'),
    lay([-0.56, 0.36, 40], 'lemon_wedge'),
    strewn('38 black_bean', '30 pepper_cube', '50 corn'),
  ),
  21: plate(
    heap([-0.4, -0.34, 0.42, 1, 0.34], 'rice'),
    heap([0.42, -0.34, 0.44, 1, 0.18], 'kidney_bean'),
    row([-0.58, 0.4, 0.62, 0.4, 0, -56], '7 beef_slice'),
    over([0, 0.42, 0.2, 2.6], '10 herb'),
  ),
  116: plate(row([-0.4, -0.3, 0.4, 0.3], [3, corn_pancake])),
  117: soupPlate(
    'kidney_bean',
    heap([0, 0, 0.6, 1.15, 0.16], 'rice'),
    row([-0.28, 0.1, 0.3, -0.08, 0, 0], '2 fried_egg'),
  ),
  118: plate(
    heap([0, -0.34, 0.44, 1.5, 0.2], 'black_bean'),
    over([0, -0.34, 0.3, 1.5], '6 onion'),
    row([0.64, 0.3, -0.64, 0.3, 0.2, 14, 90], '8 plantain'),
  ),
  119: bowl(
    'porridge',
    row([-0.46, 0, 0.46, 0, 0.1, 52, -90], '6 apple_wedge'),
    over([0, 0, 0.8], '80 cinnamon'),
    strewn('70 quinoa'),
  ),
  120: plate(
    over([0, 0, 0.66], '9 lettuce'),
    lay([-0.4, -0.1, 80], avocado, 1.35),
    lay([0.4, 0.1, 80], avocado, 1.35),
  ),
  121: plate(
    toasts('bread', heap([0, 0.02, 0.38, 1, 0.1], 'avocado_mash'), lay([0, 0.04], 'tomato_slice', 1.2)),
  ),
  122: plate(
    heap([-0.42, -0.34, 0.4, 1, 0.3], 'rice'),
    heap([0.42, -0.3, 0.42, 1, 0.2], 'black_bean'),
    heap([-0.4, 0.4, 0.34, 1.2], '14 kale'),
    row([0.24, 0.46, 0.64, 0.3], '3 orange'),
  ),
  123: bowl(
    'coconut_stew',
    ring([0, 0, 0.36], [3, piece_of_cod]),
    strewn('9 tomato_bit', '9 pepper_strip', '14 herb'),
  ),
  124: plate(
    heap([-0.42, -0.1, 0.5, 0.9, 0.3], 'fries'),
    heap([0.34, 0.1, 0.56, 0.9, 0.16], 'beef_strip'),
    over([0.34, 0.1, 0.5, 0.9], '5 tomato', '9 onion', '12 herb'),
  ),
  125: plate(
    row([0, -0.6, 0, -0.24, 0, 0, 90], '2 corn_cob'),
    lay([0, 0.38, 6], 'chicken', 1.1),
    heap([0, 0.38, 0.16, 2.8, 0.05], 'pesto'),
  ),
  126: plate(
    lay([-0.32, -0.52, 14], 'empanada', 1.1),
    lay([0.4, -0.3, -14], 'empanada', 1.1),
    lay([-0.12, 0.2], 'empanada', 1.1),
  ),
  127: bowl('lentil_soup', strewn('9 pumpkin', '30 pinto_bean', '40 corn', '9 basil')),
  128: plate(
    heap([0, 0.06, 0.76, 1.15, 0.1], 'cheese_sauce'),
    heap([0, -0.62, 0.2, 2.4, 0.06], '7 lettuce'),
    over([0, -0.1, 0.5, 1.4], '12 potato', '5 olive'),
    row([-0.5, 0.42, 0.5, 0.42, 0.12], '4 half_egg'),
  ),
  129: bowl('broth', strewn('7 boiled_potato', '12 carrot', '50 pea', '14 herb', '60 quinoa')),
  130: bowl(
    'white_bean',
    row([-0.5, -0.2, 0.5, -0.2], '7 avocado'),
    row([-0.4, 0.3, 0.4, 0.3, 0.1], '4 orange'),
    strewn('9 onion', '14 herb'),
  ),
};

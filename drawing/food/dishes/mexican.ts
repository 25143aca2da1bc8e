/*
 * Sets out Mexican dishes by number, most of the work being in the composites above the table:
 * filled or topped pieces that plates and boards then repeat. Each composite is centred on [0, 0],
 * and the dish decides where it goes and how many there are. They are built while the module
 * loads, before the table reads them.
 */
import { board, bowl, heap, lay, made, over, pan, plate, ring, row, strewn } from '../serving';

/**
 * The salsa comes last and off the middle, at 0.3.
 */
const egg_on_tortilla = made(
  lay([0, 0], 'tortilla'),
  lay([0, 0], 'fried_egg'),
  over([0, 0.3, 0.12, 2.4], '9 salsa'),
);
/**
 * The 0.29 matches the radius of the open end of the burrito in the larder, an ellipsoid of .29 at
 * a height of .46. Change both together, or the filling no longer fits the end.
 */
const burrito = made(lay([0, 0], 'burrito'), over([0, 0, 0.29], '2 chicken_bit', '4 salsa', '9 black_bean'));
/**
 * 4 + 7 + 4 + 14 makes 29 small pieces for each taco, and dish 9 shows three tacos, so 87.
 */
const fish_taco = made(
  lay([0, 0], 'taco_shell'),
  over([0, 0, 0.16, 3], '4 fish_bit', '7 salsa', '4 yogurt', '14 red_cabbage'),
);
/**
 * The bean mash is a paste in the larder and lies under the rest. Lettuce, avocado and salsa have
 * second coordinates of -0.16, 0.1 and 0.34, which keeps them in bands side by side.
 */
const tostada = made(
  lay([0, 0], 'tostada'),
  heap([0, 0, 0.36, 1, 0.06], 'bean_mash'),
  over([0, -0.16, 0.2, 1.6], '5 lettuce'),
  row([-0.2, 0.1, 0.22, 0.1], '4 avocado'),
  over([0, 0.34, 0.1, 2.4], '5 salsa'),
);
/**
 * Beans, cheese and tomato follow the roll in the order they are stacked. Dish 61 needs two rows
 * of two for its four.
 */
const bean_roll = made(
  lay([0, 0], 'roll'),
  heap([0, 0, 0.2, 1.8, 0.05], 'bean_mash'),
  lay([0, 0], 'melted_cheddar'),
  over([0, 0, 0.14, 2], '5 tomato_bit'),
);
/**
 * Dish 63 repeats it three times in a row.
 */
const potato_taco = made(lay([0, 0], 'soft_taco'), over([0, 0, 0.16, 3], '4 potato_cube', '12 pepper_cube'));
/**
 * Beans and scallions have counts; the melted cheddar has none.
 */
const pepper = made(
  lay([0, 0], 'pepper_half'),
  heap([0, 0, 0.25, 1.5, 0.12], '9 black_bean', '5 scallion', 'melted_cheddar'),
);
/**
 * Unlike the mushroom of the same name in the global dishes, this one adds 180 and uses 0.9.
 */
const slice_of_mushroom = made(lay([0, 0, 180], 'mushroom', 0.9));

/**
 * Dish 8 lays its burritos with five numbers instead of two or three, so the filled ends can be
 * tipped differently, by 48, -26 and 52, 24.
 */
export const mexican = {
  7: plate(
    lay([-0.42, 0.16], egg_on_tortilla),
    lay([0.44, 0.2, 20], egg_on_tortilla),
    heap([0, -0.54, 0.28, 1.9], 'black_bean'),
  ),
  8: plate(lay([-0.34, -0.48, 0, 48, -26], burrito), lay([0.34, -0.34, 0, 52, 24], burrito)),
  9: plate(row([-0.06, -0.38, 0.06, 0.5, 0, -34, 90], [3, fish_taco])),
  24: plate(
    lay([0, -0.08, 14], 'sweet_potato_open'),
    heap([0, -0.08, 0.24, 2, 0.1], '8 tomato_bit', 'black_bean'),
    row([-0.42, 0.66, 0.42, 0.66], '5 avocado'),
    lay([0.62, -0.5, 40], 'lemon_wedge'),
  ),
  59: plate(lay([-0.4, -0.1], tostada, 1.1), lay([0.42, 0.14, 20], tostada, 1.1)),
  60: plate(
    heap([0, 0, 0.74, 1.1, 0.2], 'tortilla_chip'),
    heap([0, 0, 0.46, 1.2, 0.1], 'salsa'),
    row([-0.28, -0.1, 0.28, 0.12, 0, 0], '2 fried_egg'),
  ),
  61: plate(
    row([-0.42, -0.32, 0.42, -0.32, 0, 0], [2, bean_roll]),
    row([-0.42, 0.34, 0.42, 0.34, 0, 0], [2, bean_roll]),
  ),
  62: plate(
    row([0.62, 0, -0.62, 0, 0, 14, 70], '9 mango_slice'),
    lay([0.5, 0.56], 'lime'),
    strewn('30 pumpkin_seed'),
  ),
  63: board(row([-0.5, -0.1, 0.5, 0.1, 0, 0, 80], [3, potato_taco])),
  64: bowl(
    'bean_soup',
    heap([0, 0, 0.44, 1.2, 0.1], '18 avocado_cube'),
    strewn('12 tomato_bit', '30 black_bean'),
  ),
  65: board(ring([0, 0, 0.05], '6 quesadilla'), ring([0, 0, 0.5], [6, slice_of_mushroom])),
  66: pan(
    'salsa',
    heap([0, 0, 0.8, 1, 0.1], 'chicken_strip'),
    over([0, 0, 0.76], '26 pepper_strip', '9 onion'),
  ),
  67: plate(
    heap([-0.46, 0, 0.5, 0.84, 0.3], 'rice'),
    heap([0.36, 0, 0.62, 0.84, 0.2], '9 potato_cube', '11 carrot_cube', '7 tomato_bit', 'ground_meat'),
  ),
  68: bowl(
    'tomato_soup',
    row([-0.36, 0.42, 0.36, 0.42, 0.1], '5 avocado'),
    heap([0, -0.2, 0.4, 1.2, 0.2], 'tortilla_strip'),
    strewn('8 chicken_bit', '24 corn'),
  ),
  69: plate(
    heap([-0.1, 0.15, 0.62, 1.2, 0.06], 'tomato_sauce'),
    lay([-0.05, 0.15, 12], 'cod'),
    heap([0.3, -0.5, 0.3, 1.5], '8 potato'),
    over([0, 0.3, 0.4, 1.6], '9 green_olive'),
  ),
  70: plate(row([-0.57, 0, 0.57, 0, 0, 0, -90], [3, pepper])),
  71: plate(heap([0, 0, 0.7, 1.05, 0.5], '12 carrot_cube', '30 pea', 'red_rice')),
  72: pan(
    'scrambled_egg',
    heap([0, 0, 0.78, 1, 0.12], '14 potato_cube', '16 egg_curd', 'scrambled_egg'),
    heap([0, 0, 0.4, 1.2, 0.12], 'salsa'),
  ),
};

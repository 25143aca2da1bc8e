/*
 * Holds Italian dishes by number, with the composites that some of them repeat declared first. A
 * composite is passed to ring with a count, or to lay with a place of its own, and it is built
 * once and shared by each use. The foods inside come from the larder by name, so a new colour or
 * measure there changes the dishes here without an edit.
 */
import { board, bowl, heap, lay, made, over, plate, ring, row, soupPlate, strewn, toasts } from '../serving';

/**
 * The larder's frittata is a sector with a half angle of 0.5, so the six in dish 10 fill 6 of the
 * 6.28 radians of a circle and leave narrow gaps. A seventh would overlap.
 */
const frittata = made(
  lay([0, 0], 'frittata'),
  over([0, 0.5, 0.27], '2 zucchini', '3 pepper_cube', '5 parmesan'),
);
/**
 * Dish 74 lays this three times with different places, so the topping belongs here and not in the
 * dish.
 */
const bean_toast = made(
  lay([0, 0], 'bread'),
  heap([0, 0.02, 0.34, 1, 0.08], 'hummus'),
  over([0, 0.02, 0.3], '2 basil', '14 tomato_bit'),
);
/**
 * Shares the numbers 14 and 1.2 with the mozzarella below. Dish 79 rings seven of each together,
 * so change both or the slices stop matching.
 */
const slice_of_tomato = made(lay([0, 0, 0, 0, 14], 'tomato_slice', 1.2));
/**
 * Keep in step with the tomato slice above.
 */
const slice_of_mozzarella = made(lay([0, 0, 0, 0, 14], 'mozzarella', 1.2));
/**
 * The larder's basil is spinach with a `size` of .5; 1.6 is passed to lay on top of that.
 */
const leaf_of_basil = made(lay([0, 0, 90], 'basil', 1.6));

/**
 * Dishes 11 and 29 give their pasta and topping heaps the same numbers and differ only in the food
 * on top. An adjustment to one is probably wanted in the other.
 */
export const italian = {
  10: plate(ring([0, 0, 0.02], [6, frittata])),
  11: plate(
    heap([0, 0, 0.88, 1, 0.42], 'spaghetti'),
    heap([0, 0, 0.5, 1.1, 0.13], '8 tuna', '30 parmesan', 'tomato_sauce'),
  ),
  12: plate(
    lay([0.5, -0.42, -24], 'bread'),
    row([0.08, -0.52, -0.58, -0.16], '3 mozzarella', '3 tomato_slice'),
    lay([0, 0.38, -8], 'chicken'),
  ),
  29: plate(
    heap([0, 0, 0.88, 1, 0.42], 'spaghetti'),
    heap([0, 0, 0.5, 1.1, 0.13], '8 zucchini', '6 walnut', 'tomato_sauce'),
  ),
  73: plate(
    toasts('toast', heap([0, 0, 0.38, 1, 0.03], 'yogurt'), row([-0.18, 0, 0.18, 0, 0, 0], '2 pear')),
    over([0, 0.72, 0.1, 5], '7 walnut'),
  ),
  74: board(
    lay([-0.42, -0.28, 10], bean_toast),
    lay([0.42, -0.3, -8], bean_toast),
    lay([0.02, 0.42], bean_toast),
  ),
  75: bowl(
    'polenta',
    heap([0, 0, 0.56, 1.15, 0.04], 'polenta'),
    over([0, 0, 0.52, 1.2], '9 mushroom', '12 herb'),
  ),
  76: bowl('polenta', heap([0, 0.05, 0.5, 1.2, 0.2], 'raspberry')),
  77: bowl('tomato_soup', strewn('9 zucchini', '12 carrot', '16 white_bean', '14 macaroni')),
  78: plate(
    heap([0, 0, 0.78, 1.1, 0.16], 'tomato_sauce'),
    over([0, 0, 0.76, 1.1], '28 penne', '24 chickpea', '12 herb'),
  ),
  79: plate(
    ring([0, 0, 0.54], [7, slice_of_tomato], [7, slice_of_mozzarella]),
    ring([0, 0, 0.17], [3, leaf_of_basil]),
  ),
  80: plate(
    heap([0, 0, 0.74, 1.1, 0.16], '16 herb', '7 onion', 'butter_bean'),
    ring([0, 0, 0.6], '5 tomato'),
    heap([0, 0, 0.34, 1.2, 0.14], 'tuna_chunk'),
  ),
  81: plate(
    row([0, -0.62, 0, 0.54, 0, 0, 90], '10 asparagus'),
    heap([0, 0.1, 0.42, 1.7, 0.18], 'melted_butter'),
    row([-0.34, 0.1, 0.34, 0.1, 0, 0], '2 fried_egg'),
    over([0, 0.1, 0.36, 2], '30 parmesan'),
  ),
  82: plate(
    heap([0, 0, 0.88, 1, 0.4], 'pesto_noodle'),
    heap([0, 0, 0.44, 1.2, 0.08], '8 potato_cube', '14 green_bean', 'pesto'),
  ),
  83: soupPlate('risotto', strewn('6 parmesan_shaving', '64 pea')),
  84: plate(
    heap([0, 0.1, 0.72, 1.15, 0.08], 'tomato_sauce'),
    lay([0, 0.1, 14], 'chicken', 0.85),
    heap([0, -0.5, 0.22, 2], 'potato'),
    over([0, 0.5, 0.22, 2.8], '7 pepper_strip', '9 olive'),
  ),
  85: plate(
    lay([0.4, -0.5, -20], 'bread'),
    heap([0, 0.12, 0.66, 1.15, 0.1], 'tomato_sauce'),
    over([0, 0.12, 0.6, 1.15], '8 meatball', '24 parmesan'),
  ),
  86: board(lay([0, 0], 'pizza'), over([0, 0, 0.6], '11 pepper_strip', '8 melted_mozzarella', '12 herb')),
};

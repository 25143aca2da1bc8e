/*
 * Describes everyday dishes as a table from a number to a vessel call with its placed foods. The
 * vessels bowl and pan take a food name first, while plate and board begin directly with what lies
 * on them. Two helpers come before the table: a mushroom that can be repeated as a unit, and a
 * function that wraps toppings into a bowl of porridge. The table calls both while the module
 * loads, so they have to stay above it.
 */
import {
  board,
  bowl,
  drizzle,
  heap,
  lay,
  made,
  over,
  type Part,
  pan,
  plate,
  ring,
  row,
  strewn,
  toasts,
} from '../serving';

/**
 * Binds the mushroom to 0.75, so that dish 30 can ask for [4, slice_of_mushroom]. A plain '4
 * mushroom' has no place for that number.
 */
const slice_of_mushroom = made(lay([0, 0], 'mushroom', 0.75));

/**
 * The honey goes in before the toppings, which follow in the order given. Called without toppings,
 * it still gives porridge with honey.
 */
const oatmeal = (...topping: Part[]) => bowl('porridge', drizzle([0, -0.36, 1.1, 0.2], 'honey'), ...topping);

/**
 * The name hides Node's own `global` in this module and in one that imports it unrenamed. The
 * numbers are the keys: these don't overlap with the other dish tables, and a new dish needs a
 * number that is free in all of them.
 */
export const global = {
  1: oatmeal(
    row([-0.6, 0.3, 0.5, 0.3, 0.1], '5 banana'),
    over([0, -0.2, 0.5, 1.4], '8 walnut'),
    strewn('40 oats'),
  ),
  2: bowl(
    'lentil',
    row([-0.3, 0.34, 0.5, 0.26, 0.14], '3 half_egg'),
    lay([-0.66, 0.16, 70], 'lemon_wedge'),
    heap([-0.1, -0.42, 0.4, 1.6, 0.16], '15 spinach'),
  ),
  3: plate(
    lay([-0.05, 0.3, 12], 'salmon'),
    heap([0.44, -0.3, 0.24, 1.4, 0.1], '16 green_bean'),
    heap([-0.42, -0.38, 0.38], '11 potato'),
    lay([0.2, 0.24], 'lemon'),
  ),
  22: bowl('baked_oats', strewn('22 blueberry', '9 almond')),
  25: bowl(
    'raspberry',
    row([-0.5, 0.3, 0.56, 0.28, 0.16], '5 banana'),
    strewn('15 strawberry', '26 blueberry', '18 almond'),
  ),
  30: plate(
    row([-0.62, 0.3, 0.62, 0.3, 0.3], '9 spinach'),
    lay([0, -0.42], 'omelet', 1.15),
    row([-0.44, -0.12, 0.44, -0.12, 0.14, 0], [4, slice_of_mushroom]),
  ),
  31: bowl(
    'yogurt',
    heap([-0.1, -0.12, 0.56, 1.25, 0.14], '9 almond', '12 raisin', 'oat_flake'),
    heap([0.1, 0.34, 0.34, 1.5, 0.16], '20 apple_peel', 'grated_apple'),
  ),
  32: bowl('lentil_soup', lay([0.1, 0.1], 'lemon', 1.7), strewn('90 red_lentil', '9 herb')),
  33: plate(
    heap([0, 0, 0.8, 1.1, 0.3], 'couscous'),
    over([0, 0, 0.6, 1.2], '7 zucchini', '12 pepper_bit', '6 onion', '16 chickpea'),
    lay([0.66, 0.5, 30], 'lemon_wedge', 1.2),
  ),
  34: plate(
    over([-0.36, -0.3, 0.44, 1.1], '3 tomato', '9 lettuce'),
    heap([0.42, -0.3, 0.32, 1.1, 0.14], '20 green_bean'),
    row([-0.45, 0.5, 0.56, 0.44, 0.14], '4 half_egg'),
    heap([0, 0.04, 0.32, 1.3], 'tuna'),
  ),
  35: bowl('chili', heap([0, 0, 0.64, 1.1, 0.14], '12 apricot', '9 carrot', '16 herb', 'chickpea')),
  36: pan(
    'tomato_sauce',
    heap([0, 0, 0.8, 1, 0.04], 'tomato_sauce'),
    over([0, 0, 0.7], '16 pepper_strip'),
    ring([0, 0, 0.4], '3 fried_egg'),
  ),
  37: bowl(
    'cottage_cheese',
    row([-0.52, 0.14, 0.42, 0.14, 0.1, 72, -90], '5 peach'),
    strewn('36 pumpkin_seed'),
  ),
  38: plate(
    lay([-0.1, 0.3, 10], 'drumstick', 1.4),
    heap([-0.4, -0.4, 0.38], '11 potato'),
    heap([0.45, -0.3, 0.34], '12 carrot_stick'),
  ),
  39: plate(
    heap([-0.1, -0.42, 0.42, 1.3, 0.26], 'mash'),
    heap([0.04, 0.3, 0.5, 1.5, 0.1], 'pea'),
    lay([0.02, 0.34, -8], 'fried_cod'),
    lay([0.2, 0.34], 'lemon'),
  ),
  40: pan(
    'yogurt',
    heap([0, 0, 0.84, 1, 0.26], 'flat_noodle'),
    heap([0, 0, 0.5, 1.15, 0.12], '9 mushroom', '50 parmesan', 'yogurt'),
  ),
  41: board(
    toasts('rye', row([-0.2, -0.2, 0.2, -0.2], '4 cucumber'), row([-0.2, 0, 0.2, 0], '3 smoked_salmon')),
  ),
  42: bowl('green_soup', over([0, 0, 0.5, 1.2], '11 leek_ring'), strewn('9 boiled_potato', '9 white_bean')),
  43: plate(
    toasts('toast', heap([0, 0, 0.4, 1, 0.1], '26 baked_bean', 'tomato_sauce'), lay([0, 0], 'mushroom')),
  ),
  44: plate(
    lay([0.36, -0.36], 'applesauce_cup'),
    row([0.72, 0.24, -0.56, -0.36, 0.42, 17], '6 potato_pancake'),
  ),
};

import { heap, lay, made, over, plate, row } from '../serving';

const egg_on_tortilla = made(
  lay([0, 0], 'tortilla'),
  lay([0, 0], 'fried_egg'),
  over([0, 0.3, 0.12, 2.4], '9 salsa'),
);
const burrito = made(lay([0, 0], 'burrito'), over([0, 0, 0.29], '2 chicken_bit', '4 salsa', '9 black_bean'));
const fish_taco = made(
  lay([0, 0], 'taco_shell'),
  over([0, 0, 0.16, 3], '4 fish_bit', '7 salsa', '4 yogurt', '14 cabbage'),
);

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
};

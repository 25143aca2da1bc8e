import { bowl, heap, lay, over, plate, row, strewn } from '../serving';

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
    strewn('38 black_bean', '30 red_pepper', '50 corn'),
  ),
  21: plate(
    heap([-0.4, -0.34, 0.42, 1, 0.34], 'rice'),
    heap([0.42, -0.34, 0.44, 1, 0.18], 'kidney_bean'),
    row([-0.58, 0.4, 0.62, 0.4, 0, -56], '7 beef_slice'),
    over([0, 0.42, 0.2, 2.6], '10 herb'),
  ),
};

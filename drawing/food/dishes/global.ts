import { bowl, drizzle, heap, lay, over, plate, row, strewn } from '../serving';

export const global = {
  1: bowl(
    'porridge',
    row([-0.6, 0.3, 0.5, 0.3, 0.1], '5 banana'),
    drizzle([0, -0.36, 1.1, 0.2], 'honey'),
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
  22: bowl('porridge', drizzle([0, -0.36, 1.1, 0.2], 'honey'), heap([0.04, 0.2, 0.42, 1.5], '34 blueberry')),
  25: bowl(
    'raspberry',
    row([-0.5, 0.3, 0.56, 0.28, 0.16], '5 banana'),
    strewn('15 strawberry', '26 blueberry', '18 almond'),
  ),
};

import { bowl, heap, lay, strewn } from '../serving';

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
};

import { heap, lay, over, plate, row, toasts } from '../serving';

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
};

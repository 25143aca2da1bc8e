import { bowl, drizzle, heap, lay, plate, row, strewn } from '../serving';

export const greek = {
  13: bowl(
    'yogurt',
    drizzle([-0.22, -0.4, 1, 0.22], 'honey'),
    heap([0.34, 0.16, 0.46, 1, 0.14], '26 blueberry'),
    heap([-0.4, 0.28, 0.32, 1, 0.08], '12 almond'),
  ),
  14: bowl('lettuce', strewn('11 tomato', '12 feta', '14 cucumber', '26 chickpea', '10 onion')),
  15: plate(
    heap([-0.2, -0.36, 0.46, 1.3, 0.3], 'couscous'),
    row([-0.58, 0.36, 0.6, 0.36, 0.18], '4 patty'),
    heap([0.6, -0.24, 0.28, 1, 0.14], 'yogurt'),
    row([0.5, -0.42, 0.74, -0.32], '3 cucumber'),
  ),
  26: plate(
    lay([-0.1, -0.2, 200], 'pita'),
    lay([-0.2, -0.1, 255], 'pita'),
    lay([-0.1, -0.16, 150], 'pita'),
    heap([0.3, 0.26, 0.36, 1, 0.2], '7 chickpea', 'hummus'),
    row([-0.1, 0.72, -0.62, 0.36], '5 cucumber'),
    row([0.5, -0.4, 0.72, -0.06, 0, 14, 60], '3 tomato'),
  ),
};

/*
 * Lists Greek dishes under their numbers, each made by a vessel call that receives the placed
 * foods in order. A bare name like 'hummus' may stand for a paste in the larder or for single
 * pieces, so the same helpers serve both. One composite is prepared first and repeated by a ring,
 * and one dish computes two of its rings from a list of radii.
 */
import {
  bowl,
  drizzle,
  heap,
  lay,
  made,
  over,
  pan,
  plate,
  ring,
  row,
  soupPlate,
  strewn,
  toasts,
} from '../serving';

/**
 * Shell, rice and lid are listed from the bottom up. This constant isn't the larder's 'tomato':
 * the string '3 tomato' in dishes 26 and 93 means plain wedges, while [3, tomato] in dish 92 means
 * three of these stuffed ones.
 */
const tomato = made(
  lay([0, 0], 'stuffed_tomato'),
  heap([0, 0, 0.28, 1, 0.1], 'rice'),
  lay([0, -0.03], 'tomato_lid'),
);

/**
 * In dish 95 the spread puts two rings, at 0.46 and 0.36, between the sauce and the yogurt. Each
 * has 17 pieces of meat, 34 in all; another radius in that list adds a ring of 17.
 */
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
  87: plate(toasts('toast', heap([0, 0.02, 0.35, 1, 0.1], '4 olive', '3 feta', 'tomato_bit'))),
  88: bowl('semolina', drizzle([0, -0.3, 1.1, 0.24], 'cinnamon'), heap([0, 0.3, 0.3, 1.7, 0.08], 'raisin')),
  89: plate(lay([-0.36, -0.3, 38], 'spinach_pie'), lay([0.32, 0.22, 38], 'spinach_pie')),
  90: soupPlate('tomato_sauce', strewn('26 butter_bean', '16 herb')),
  91: plate(
    heap([0, 0, 0.75, 1.1, 0.14], 'tomato_sauce'),
    over([0, 0, 0.7, 1.1], '8 potato', '20 green_bean'),
  ),
  92: plate(ring([0, 0.02, 0.52], [3, tomato])),
  93: plate(
    lay([-0.25, -0.4], 'tortilla', 1.2),
    row([0, -0.06, 0, 0.6, 0, 0, 90], '3 chicken_skewer'),
    row([0.38, -0.6, 0.7, -0.34, 0, 14, 60], '3 tomato'),
    over([-0.25, -0.5, 0.3, 1.5], '6 onion'),
  ),
  94: bowl(
    'orzo',
    heap([0, 0, 0.6, 1.1, 0.14], '60 ground_meat', 'tomato_sauce'),
    over([0, 0, 0.5, 1.1], '7 feta'),
  ),
  95: plate(
    ring([0, 0, 0.54], '8 eggplant'),
    heap([0, 0, 0.52, 1, 0.22], 'tomato_sauce'),
    ...[0.46, 0.36].map(radius => ring([0, 0, radius], '17 ground_meat')),
    heap([0, 0, 0.3, 1, 0.11], 'yogurt'),
  ),
  96: pan(
    'tomato_sauce',
    heap([0, 0, 0.76, 1, 0.05], 'tomato_sauce'),
    over([0, 0, 0.74], '10 shrimp', '9 feta', '12 herb'),
  ),
  97: plate(
    heap([0, 0, 0.84, 1.06, 0.26], 'rice'),
    heap([0, -0.12, 0.46, 1.3, 0.1], '9 chickpea', '14 spinach'),
    row([0.4, 0.5, -0.4, 0.5, 0.1], '4 lemon'),
  ),
  98: bowl('black_eyed_pea', strewn('6 tomato', '24 scallion', '20 herb')),
  99: plate(ring([0, 0, 0.58], '6 fritter'), lay([0, 0], 'yogurt_cup', 0.85)),
  100: bowl('watermelon_cube', strewn('12 feta', '8 basil', '8 almond')),
};

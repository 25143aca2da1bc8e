import { heap, lay, made, over, plate, ring, row } from '../serving';

const frittata = made(
  lay([0, 0], 'frittata'),
  over([0, 0.5, 0.27], '2 zucchini', '3 red_pepper', '5 parmesan'),
);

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
};

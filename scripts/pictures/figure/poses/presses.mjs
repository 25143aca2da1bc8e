/*
 * Presses lying and standing, with hands placed in the world so that a bar can be followed by its
 * numbers. The dumbbell variants restate the hands, because two separate weights can take another
 * path than one bar.
 */
import { barbell, bench, dumbbells } from '../gear.mjs';
import { like, stand } from './stances.mjs';

const bar = [1, 0, 0];
const lying = {
  hip: [0, 0.52, 0],
  lean: -90,
  feet: { ball: [0.24, 0.03, 0.34], yaw: 10, knee: [0.2, 1, 0.3] },
};

/**
 * The fists rise 37 cm and drift 8 cm towards the head; their 0.3 to the side stays, as hands
 * don't slide along a bar.
 */
const bench_press = {
  start: { ...lying, hands: { at: [0.3, 0.7, -0.3], bar, elbow: [0.6, -1, 0.3] } },
  end: { ...lying, hands: { at: [0.3, 1.07, -0.38], bar, elbow: [1, -0.3, 0.3] } },
  gear: [bench(), barbell({ half: 0.68, plate: 0.16 })],
  view: [-38, 20],
  arrow: 'hand',
};

const standing = { hip: [0, 0.93, 0], feet: stand(0.14) };

const shoulder_press = {
  start: { ...standing, hands: { at: [0.27, 1.41, 0.15], bar, elbow: [0.3, -1, 0.2] } },
  end: { ...standing, hands: { at: [0.29, 1.97, 0], bar, elbow: [1, -0.2, 0.2] } },
  gear: [barbell({ half: 0.62, plate: 0.15 })],
  view: [-32, 6],
  above: 0.62,
  arrow: 'hand',
};

export const presses = {
  bench_press,
  shoulder_press,
  'Barbell Bench Press': bench_press,
  'Dumbbell Bench Press': like(bench_press, {
    start: { hands: { at: [0.36, 0.68, -0.3], bar, elbow: [0.6, -1, 0.3] } },
    end: { hands: { at: [0.2, 1.1, -0.36], bar, elbow: [1, -0.3, 0.3] } },
    gear: [bench(), dumbbells({ radius: 0.06 })],
  }),
  'Barbell Shoulder Press': shoulder_press,
  'Dumbbell Shoulder Press': like(shoulder_press, {
    start: { hands: { at: [0.3, 1.5, 0.05], bar, elbow: [0.6, -1, 0.2] } },
    end: { hands: { at: [0.15, 2, 0], bar, elbow: [1, -0.2, 0.2] } },
    gear: [dumbbells({ radius: 0.055 })],
  }),
};

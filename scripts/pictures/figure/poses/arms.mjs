/*
 * Poses for standing arm exercises, in which hips and feet keep the same numbers from start to end
 * and the hands alone move. Curl and raise place the hands from the shoulder, the pushdown places
 * them in the world. Each movement is exported under its own name and again under exercise names.
 */
import { barbell, cable, dumbbells } from '../gear.mjs';
import { like, stand } from './stances.mjs';

const bar = [1, 0, 0];
const standing = { hip: [0, 0.93, 0], feet: stand(0.12) };

/**
 * The fist rises from 0.6 to 0.06 below the shoulder while the palm turns from ahead to back.
 */
const curl = {
  start: { ...standing, hands: { hang: [0.08, 0.6, 0.05], bar, palm: [0, 0, 1], elbow: [0.2, 0, -1] } },
  end: { ...standing, hands: { hang: [0.05, 0.06, 0.27], bar, palm: [0, 0, -1], elbow: [0.12, -1, -0.1] } },
  gear: [dumbbells()],
  view: [-38, 6],
  above: 0.62,
  arrow: 'hand',
};

const beside = [0, 0, 1];
const lateral_raise = {
  start: { ...standing, hands: { hang: [0.06, 0.6, 0.05], bar: beside, elbow: [0.2, 0, -1] } },
  end: { ...standing, hands: { hang: [0.6, 0, 0.08], bar: beside, palm: [0, -1, 0], elbow: [0, 0.2, -1] } },
  gear: [dumbbells()],
  view: [-18, 6],
  above: 0.62,
  arrow: 'right hand',
};

const leaning = { hip: [0, 0.92, 0], lean: 8, feet: stand(0.12) };
/**
 * The hands go down 34 cm, from 1.2 to 0.86, under a cable that starts at 1.92.
 */
const pushdown = {
  start: { ...leaning, hands: { at: [0.08, 1.2, 0.34], bar, palm: [0, -1, 0], elbow: [0.15, -1, -0.4] } },
  end: { ...leaning, hands: { at: [0.1, 0.86, 0.28], bar, palm: [0, 0, -1], elbow: [0.15, -0.3, -1] } },
  gear: [cable({ from: [0, 1.92, 0.42], post: [0, 0.62] })],
  view: [-62, 7],
  above: 0.62,
  arrow: 'right hand',
};

export const arms = {
  curl,
  lateral_raise,
  pushdown,
  'Dumbbell Bicep Curl': curl,
  'Barbell Curl': like(curl, { gear: [barbell({ half: 0.6, plate: 0.12 })] }),
  'Lateral Raise': lateral_raise,
  'Triceps Pushdown': pushdown,
};

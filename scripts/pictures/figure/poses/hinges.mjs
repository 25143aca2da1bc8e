/*
 * Bending at the hips, which go 24 cm back and 8 down over fixed feet.
 */
import { barbell, dumbbells } from '../gear.mjs';
import { hangingAcross, like, stand } from './stances.mjs';

const feet = stand(0.11);

const hinge = {
  start: { hip: [0, 0.93, 0], feet, hands: hangingAcross },
  end: {
    hip: [0, 0.85, -0.24],
    lean: 74,
    bend: -4,
    nod: -28,
    feet,
    hands: { ...hangingAcross, hang: [0.04, 0.6, -0.04] },
  },
  gear: [barbell()],
  view: [-72, 8],
  arrow: 'head',
};

export const hinges = {
  hinge,
  'Romanian Deadlift': hinge,
  'Stiff-Legged Dumbbell Deadlift': like(hinge, { gear: [dumbbells()] }),
};

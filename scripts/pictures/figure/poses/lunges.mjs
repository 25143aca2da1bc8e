/*
 * Lunges in which the hips sink 40 cm between feet 94 cm apart, the left one behind on its toes.
 */
import { dumbbells } from '../gear.mjs';
import { hangingBeside, like, onHips, stand } from './stances.mjs';

const lunge = {
  start: { hip: [0, 0.93, 0], feet: stand(0.1), hands: hangingBeside },
  end: {
    hip: [0, 0.53, -0.02],
    lean: 4,
    feet: [
      { ball: [0.1, 0.03, -0.47], pitch: 58, yaw: 0 },
      { ball: [-0.1, 0.03, 0.47], yaw: 0 },
    ],
    hands: hangingBeside,
  },
  gear: [dumbbells()],
  view: [-62, 8],
  arrow: 'head',
};

/**
 * The empty gear takes the dumbbells away, as the hands are on the hips.
 */
const free = like(lunge, { both: { hands: onHips }, gear: [] });

export const lunges = { lunge: free, 'Dumbbell Lunge': lunge, 'Bodyweight Walking Lunge': free };

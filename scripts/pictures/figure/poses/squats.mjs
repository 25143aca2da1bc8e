/*
 * Squats and a jump, built from one barbell squat whose variants change hands, gear and sometimes
 * the depth. The feet are shared by start and end except in the jump, which leaves the floor.
 */
import { barbell, dumbbells, kettlebell } from '../gear.mjs';
import { hangingBeside, like, stand } from './stances.mjs';

const feet = stand(0.19, { yaw: 22 });
/**
 * Given as the chest lies, so the bar stays on the shoulders while the trunk leans from 4 to 40
 * degrees.
 */
const onShoulders = { chest: [0.31, 0.225, -0.11], bar: [1, 0, 0], elbow: [0.25, -1, -0.35] };
const inFront = { chest: [0.055, 0.13, 0.24], bar: [0, 1, 0], elbow: [0.35, -1, 0] };
const stretchedOut = { hang: [-0.08, 0.02, 0.6], open: [0, -1, 0], elbow: [0.6, -1, 0] };

const squat = {
  start: { hip: [0, 0.925, -0.02], lean: 4, feet, hands: onShoulders },
  end: { hip: [0, 0.44, -0.25], lean: 40, bend: -6, nod: -22, feet, hands: onShoulders },
  gear: [barbell()],
  view: [-48, 9],
  arrow: 'hand',
};

/**
 * Both hands are given by hang, so between swings the arms forward about the shoulder.
 */
const free = like(squat, {
  start: { hands: { hang: [0.06, 0.6, 0.05], open: [-1, 0, 0], elbow: [0.2, 0, -1] } },
  end: { hands: stretchedOut },
  gear: [],
  arrow: 'head',
});

/**
 * The ball of the foot ends at 0.22, 19 cm above its floor height of 0.03.
 */
const jump = {
  start: {
    hip: [0, 0.5, -0.22],
    lean: 38,
    nod: -16,
    feet: stand(0.15),
    hands: { hang: [0.04, 0.42, -0.3], open: [-1, 0, 0], elbow: [0.3, 0, -1] },
  },
  end: {
    hip: [0, 1.2, 0],
    lean: 4,
    feet: { ball: [0.12, 0.22, 0.04], pitch: 52, pointed: true, yaw: 6 },
    hands: { hang: [0.1, -0.52, 0.24], open: [-1, 0, 0], fingers: [0, 1, 0.2], elbow: [0.5, 0, -1] },
  },
  view: [-50, 7],
  arrow: 'head',
};

export const squats = {
  squat: free,
  'Barbell Squat': squat,
  'Bodyweight Squat': free,
  'Dumbbell Squat': like(squat, { both: { hands: hangingBeside }, gear: [dumbbells()], arrow: 'head' }),
  'Goblet Squat': like(squat, {
    both: { hands: inFront },
    end: { hip: [0, 0.42, -0.2], lean: 24, nod: -10 },
    gear: [kettlebell()],
    view: [-42, 9],
    arrow: 'head',
  }),
  'Freehand Jump Squat': jump,
};

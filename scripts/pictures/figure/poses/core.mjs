/*
 * Trunk exercises: a hold, a curl of the chest and a diagonal pull. The plank has no start because
 * nothing moves in it; the other two go from start to end with the feet in place.
 */
import { cable } from '../gear.mjs';
import { behindHead, palmDown, stand } from './stances.mjs';

const plank = {
  end: {
    hip: [0, 0.29, -0.03],
    lean: 81,
    nod: -22,
    feet: { ball: [0.08, 0.03, -0.9], pitch: 78, yaw: 0 },
    hands: { ...palmDown(0.15, 0.62, [0, -1, -0.35]), fingers: [-0.12, 0, 1] },
  },
  view: [-66, 3],
};

const lying = { hip: [0, 0.105, 0], feet: { ball: [0.11, 0.03, 0.56], yaw: 0, knee: [0, 1, 0] } };
/**
 * The pelvis tips by just 4 degrees; the bend of 46 is what lifts the chest.
 */
const crunch = {
  start: { ...lying, lean: -90, hands: behindHead },
  end: { ...lying, lean: -86, bend: 46, nod: 12, hands: behindHead },
  view: [-54, 15],
  arrow: 'head',
};

const feet = stand(0.2, { yaw: 14 });
/**
 * Both hands share one grip, so their places must move together: they are about 7 cm apart in the
 * start and in the end.
 */
const wood_chop = {
  start: {
    hip: [0, 0.9, 0],
    twist: 42,
    yaw: 15,
    feet,
    hands: [
      { at: [0.42, 1.59, 0.31], bar: [0, 1, 0], elbow: [0.3, -1, 0] },
      { at: [0.37, 1.54, 0.32], bar: [0, 1, 0], elbow: [-0.3, -1, 0] },
    ],
  },
  end: {
    hip: [0, 0.84, -0.04],
    lean: 14,
    twist: -38,
    yaw: -16,
    bend: 10,
    feet,
    hands: [
      { at: [-0.3, 0.84, 0.36], bar: [0, 1, 0], elbow: [0.3, -1, 0] },
      { at: [-0.34, 0.79, 0.33], bar: [0, 1, 0], elbow: [-0.4, -1, -0.4] },
    ],
  },
  gear: [cable({ from: [0.62, 1.8, 0.2], post: [0.69, 0.2], handle: 'grip', hand: 'left' })],
  view: [-28, 8],
  arrow: 'hand',
};

export const core = { plank, crunch, Plank: plank, Crunch: crunch, 'Standing Cable Wood Chop': wood_chop };

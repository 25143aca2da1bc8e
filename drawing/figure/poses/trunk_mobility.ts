/*
 * Slow movements that bend, roll and twist the trunk between a start and an end pose. Places given
 * in the room stay put while the angles change, and places given from the chest are carried along
 * by it. `rightOf` turns a hand written for the left side into one for the right.
 */
import { roundAbout, straight } from '../arrow';
import type { Both, Hand } from '../figure';
import { allFours, behindHead, palmDown, rightOf, stand } from './stances';

const up = [0, 1, 0];

/**
 * Bend adds to lean: the chest goes from 100 - 34 = 66 to 60 + 56 = 116 degrees, while hands and
 * feet keep their places.
 */
const cat_camel = {
  start: { ...allFours, lean: 100, bend: -34, nod: -26 },
  end: { ...allFours, hip: [0, 0.48, 0.02], lean: 60, bend: 56, nod: 30 },
  view: [-80, 8],
  arrow: straight([0, 0.74, 0.14], [0, 0.98, 0.14]),
  listArrow: true,
};

const loose = (x: number, z: number) => ({
  chest: [x, 0.0, z],
  open: [0, 0, -1],
  fingers: [-1, -0.4, 0],
  elbow: [1, -1, 0.2],
});
const turned = (twist: number, hands: Both<Hand>) => ({ hip: [0, 0.92, 0], twist, feet: stand(0.2), hands });
/**
 * The end mirrors the start, so the hand in front and the hand behind the back change sides. The
 * right elbow is set after `rightOf`, so its x is written negative by hand.
 */
const rotation = {
  start: turned(-48, [loose(-0.12, 0.26), { ...rightOf(loose(-0.02, -0.22)), elbow: [-1, -0.6, -0.6] }]),
  end: turned(48, [{ ...loose(-0.02, -0.22), elbow: [1, -0.6, -0.6] }, rightOf(loose(-0.12, 0.26))]),
  view: [-12, 10],
  above: 0.62,
  arrow: roundAbout([0, 1.86, 0], up, [-0.32, 1.86, 0.14], 130),
  listArrow: true,
};

const reaching_up = {
  start: { ...allFours, twist: 14, hands: [allFours.hands, rightOf(behindHead)] },
  end: {
    ...allFours,
    twist: -66,
    look: -24,
    hands: [allFours.hands, rightOf(behindHead)],
  },
  view: [-68, 12],
  arrow: roundAbout([-0.1, 0.56, 0.5], [0, 0, 1], [-0.52, 0.46, 0.5], -84),
  listArrow: true,
};

const on_side = { hip: [0, 0.12, 0], roll: 90, side: -6, feet: { thigh: 84, bend: 88 } };
const under = { chest: [0.2, 0.2, 0.53], open: [-1, 0, 0], fingers: [0, 0, 1], elbow: [0, 0, -1] };
/**
 * Measured along the room's axes from the shoulder, so unlike `under` its direction does not turn
 * with the chest.
 */
const lower = { hang: [0, 0.1, 0.54], open: [0, 1, 0], fingers: [0, 0, 1], elbow: [1, 0, 0] };
const open_book = {
  start: { ...on_side, hands: [lower, rightOf(under)] },
  end: {
    ...on_side,
    twist: -66,
    look: -20,
    hands: [lower, { chest: [-0.72, 0.2, 0.02], open: [0, 0, 1], elbow: [0, -1, 0] }],
  },
  view: [-24, 32],
  arrow: 'right hand',
};

const spread = { at: [0.73, 0.045, -0.42], open: [0, -1, 0], fingers: [1, 0, 0], elbow: [0, 0, 1] };
/**
 * On the back, a roll of 40 and a twist of -40 cancel out: the chest keeps facing the ceiling
 * while the legs go over, to the figure's left for 1.
 */
const dropped = (side: number) => ({
  hip: [0, 0.13, 0],
  lean: -90,
  roll: 40 * side,
  twist: -40 * side,
  feet: { thigh: 62, bend: 104 },
  hands: spread,
});
const knee_drops = { start: dropped(-1), end: dropped(1), view: [-28, 38], arrow: 'foot' };

const prone = {
  hip: [0, 0.125, 0],
  lean: 90,
  look: 60,
  hands: { at: [0.72, 0.035, 0.4], open: [0, -1, 0], fingers: [1, 0, 0], elbow: [0, 1, 0] },
};
/**
 * Face down, roll and twist need the same sign to keep the chest level, here 34 and 34. The
 * negative `out` takes the right leg across the middle.
 */
const scorpion = {
  start: { ...prone, feet: { thigh: 0, point: 60 } },
  end: {
    ...prone,
    hip: [0, 0.17, 0],
    roll: 34,
    twist: 34,
    feet: [
      { thigh: 0, point: 60 },
      { thigh: -34, bend: 84, out: -28, point: 20 },
    ],
  },
  view: [-40, 30],
  worked: -1,
  arrow: 'foot',
};

const lying = {
  feet: { ball: [0.11, 0.03, 0.5], yaw: 0, knee: [0, 1, 0] },
  hands: palmDown(0.27, 0.08, [1, 0, 0], 0.04),
};
/**
 * The pelvis turns by 22 degrees, the chest by 8: from -82 - 16 = -98 to -104 + 14 = -90.
 */
const pelvic_tilt = {
  start: { ...lying, hip: [0, 0.115, 0], lean: -82, bend: -16 },
  end: { ...lying, hip: [0, 0.13, 0], lean: -104, bend: 14 },
  view: [-76, 8],
  arrow: roundAbout([0, 0.12, 0], [1, 0, 0], [0, 0.34, 0.18], -70),
  listArrow: true,
};

export const trunk_mobility = {
  cat_camel,
  trunk_rotation: rotation,
  pelvic_tilt,
  'Thoracic Rotation on All Fours': reaching_up,
  'Open Book': open_book,
  'Lying Knee Drops': knee_drops,
  Scorpion: scorpion,
};

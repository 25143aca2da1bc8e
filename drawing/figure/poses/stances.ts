// Ways to stand, hold and lean that many exercises share.
import type { Figure, Foot, Hand, Pose } from '../figure';
import { bothSides } from '../skeleton';
import type { Point } from '../vectors';

/** Both feet on the floor, `width` from the middle, toes turned out by `yaw`. */
export const stand = (width = 0.12, { z = 0.11, yaw = 10 } = {}) => ({ ball: [width, 0.03, z], yaw });

/** A hand flat on the floor or on something at the height `y`. */
export const palmDown = (x: number, z: number, elbow: Point, y = 0.035) => ({
  at: [x, y, z],
  open: [0, -1, 0],
  fingers: [0, 0, 1],
  elbow,
});

/** Arms that hang down with a bar across, or with one weight in each hand beside the thighs. */
export const hangingAcross = { hang: [0.04, 0.61, 0.09], bar: [1, 0, 0], elbow: [0.3, 0, -1] };
export const hangingBeside = { hang: [0.07, 0.61, 0.02], bar: [0, 0, 1], elbow: [0.2, 0, -1] };

/** Hands on a barbell that lies on the shoulders behind the neck. */
export const onShoulders = { chest: [0.31, 0.225, -0.11], bar: [1, 0, 0], elbow: [0.25, -1, -0.35] };

/** Arms straight ahead, for balance. */
export const stretchedOut = { hang: [-0.06, 0.02, 0.55], open: [0, -1, 0], elbow: [0.6, -1, 0] };

/** Open hands at the back of the head. */
export const behindHead = {
  chest: [0.1, 0.41, 0.0],
  open: [-0.6, 0, 1],
  fingers: [-1, 0.3, -0.6],
  elbow: [1, 0, 0.1],
  turns: true,
};

/** On hands and knees. */
export const allFours = {
  hip: [0, 0.49, 0],
  lean: 84,
  nod: -24,
  feet: { ball: [0.1, 0.085, -0.56], pitch: 165, yaw: 0, knee: [0, -1, 0.6] },
  hands: { at: [0.17, 0.035, 0.42], open: [0, -1, 0], fingers: [0, 0, 1], elbow: [0.4, 0, -1] },
};

/** The hand of the right side that is given for the left one. */
export const rightOf = <Limb extends Hand | Foot>(hand: Limb): Limb => bothSides(hand)[1];

/** Hands on the hips, for exercises of the legs alone. */
export const onHips = {
  chest: [0.17, -0.1, 0.03],
  open: [-1, 0, 0],
  fingers: [-0.2, -0.5, 1],
  elbow: [1, 0, -0.5],
};

/** On the back on a flat bench, feet on the floor. */
export const lyingOnBench = {
  hip: [0, 0.52, 0],
  lean: -90,
  feet: { ball: [0.24, 0.03, 0.34], yaw: 10, knee: [0.2, 1, 0.3] },
};

/** On the left side, the head on that hand. */
export const onSide = { hip: [0, 0.12, 0], roll: 90, side: -8 };
export const underHead = {
  chest: [0.1, 0.42, 0.06],
  open: [-1, 0, 0],
  fingers: [-0.3, 0.2, -1],
  elbow: [0.3, 1, 0.4],
};

/** The left knee and hand on a bench, back level; the right arm is free. */
export const kneelingOnBench = {
  hip: [0, 0.8, -0.16],
  lean: 74,
  nod: -22,
  feet: [
    { ball: [0.13, 0.485, -0.418], pitch: 150, yaw: 0, knee: [0, -0.6, 1] },
    { ball: [-0.17, 0.03, -0.12], yaw: 0 },
  ],
};
export const handOnBench = palmDown(0.17, 0.36, [1, 0, -0.2], 0.475);

interface Changes extends Partial<Figure> {
  /** Changes the start and the end alike. */
  both?: Pose;
}

/** A figure like another, but with changes; `start` and `end` are changed part by part. */
export const like = (figure: Figure, { start, end, both, ...changes }: Changes): Figure => ({
  ...figure,
  ...changes,
  ...(figure.start && { start: { ...figure.start, ...both, ...start } }),
  end: { ...figure.end, ...both, ...end },
});

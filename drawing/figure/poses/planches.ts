// Balances on the hands; the shoulders lean out before them.
import type { Pose } from '../figure';
import type { Point } from '../vectors';

/**
 * Hands flat on the floor with fingers forward; the elbow direction is left to the caller because
 * bent and straight arms differ in it.
 */
const onPalms = (x: number, z: number, elbow: Point) => ({
  at: [x, 0.035, z],
  open: [0, -1, 0],
  fingers: [0.15, 0, 1],
  elbow,
});
const straight = onPalms(0.2, 0, [0.4, 0, -1]);
/**
 * Shared level body for the planches. The hips are at z -0.22, behind the hands at z 0, and the
 * variants replace mainly the feet.
 */
const level = { hip: [0, 0.57, -0.22], lean: 92, nod: -34, hands: straight };
const hold = (pose: Pose, view = [-38, 3]) => ({ end: pose, view });

const frog_stand = hold({
  hip: [0, 0.5, -0.27],
  lean: 104,
  bend: 10,
  nod: -38,
  hands: onPalms(0.2, 0, [0.9, 0.2, -1]),
  feet: { ball: [0.07, 0.32, -0.42], pitch: 120, yaw: 0, knee: [0.62, -0.5, 1], free: true },
});

const planche = hold({ ...level, feet: { ball: [0.05, 0.5, -1.3], pitch: 168, yaw: 0, free: true } });

/**
 * The planches differ in how far the feet reach back: z -0.42 when tucked, -1.05 in the straddle
 * and -1.3 in full. The advanced frog stand raises hips and feet alike by 0.18 and straightens the
 * arms.
 */
export const planches = {
  planche,
  'Frog Stand': frog_stand,
  'Advanced Frog Stand': hold({
    hip: [0, 0.68, -0.24],
    lean: 102,
    bend: 10,
    nod: -38,
    hands: straight,
    feet: { ball: [0.07, 0.5, -0.42], pitch: 120, yaw: 0, knee: [0.62, -0.5, 1], free: true },
  }),
  'Tuck Planche': hold({
    ...level,
    lean: 84,
    bend: 16,
    feet: { ball: [0.06, 0.36, -0.42], pitch: 130, yaw: 0, knee: [0, -0.3, 1], free: true },
  }),
  'Straddle Planche': hold(
    { ...level, feet: { ball: [0.72, 0.5, -1.05], pitch: 168, yaw: 24, free: true } },
    [-14, 10],
  ),
  'Half Planche': hold({
    ...level,
    feet: { ball: [0.06, 1.05, -0.68], pitch: 200, yaw: 0, knee: [0, -1, -0.6], free: true },
  }),
};

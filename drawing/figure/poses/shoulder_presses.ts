/*
 * Describes overhead presses, each as a low and a high pose with gear, view and arrow. The barbell
 * version fixes its hands at points in space, and the dumbbell version derived from it measures
 * them from the shoulders instead. That change lets the seated presses reuse the same hands at a
 * lower hip. The handstand is separate: there the hands stay on the floor and the body moves.
 */
import { backRest, bandUnderFeet, barbell, cable, dumbbells, kettlebell } from '../gear';
import { levers, wall, weightStack } from '../room';
import { like, stand } from './stances';

const bar = [1, 0, 0];
const standing = { hip: [0, 0.93, 0], feet: stand(0.14) };

/**
 * The hands keep x 0.27 at both ends because a grip doesn't slide along a bar; they rise from y
 * 1.41 to 1.99.
 */
const barbell_press = {
  start: { ...standing, hands: { at: [0.27, 1.41, 0.15], bar, elbow: [0.3, -1, 0.2] } },
  end: { ...standing, hands: { at: [0.27, 1.99, 0], bar, elbow: [1, -0.2, 0.2] } },
  gear: [barbell({ half: 0.62, plate: 0.15 })],
  view: [-32, 6],
  above: 0.62,
  arrow: 'hand',
};
/**
 * `hang` counts downwards from the shoulder, so a negative second number puts the hand above it:
 * 0.17 here and 0.668 in `overhead`.
 */
const beside_ears = { hang: [0.12, -0.17, 0.05], bar, elbow: [0.6, -1, 0.2] };
const overhead = { hang: [-0.03, -0.668, 0.01], bar, elbow: [1, -0.2, 0.2] };
const dumbbell_press = like(barbell_press, {
  start: { hands: beside_ears },
  end: { hands: overhead },
  gear: [dumbbells({ radius: 0.055 })],
});

/**
 * The lean of -8 goes with the back rest's angle of 8, so the two have to change together.
 */
const sitting = {
  hip: [0, 0.53, 0],
  lean: -8,
  feet: { ball: [0.2, 0.03, 0.44], yaw: 10, knee: [0.2, 1, 0.4] },
};
/**
 * `above` is set to undefined to cancel the value inherited from the standing press.
 */
const seated_press = like(dumbbell_press, {
  both: sitting,
  gear: [backRest({ angle: 8, long: 0.66 }), dumbbells({ radius: 0.055 })],
  above: undefined,
  view: [-40, 9],
});

const before_face = { chest: [0.1, 0.27, 0.2], bar, palm: [0, 0, -1], elbow: [0.25, -1, 0.3] };
const hanging = { hang: [0.1, 0.53, 0.02], open: [1, 0, 0], elbow: [0.2, 0, -1] };

/**
 * The foot target is 1.53 above the lowered hip and 1.19 above the raised one, further than the
 * 0.93 of a standing hip, so it serves to point the legs straight up.
 */
const upside_down = {
  nod: -18,
  feet: { ball: [0.06, 2.2, 0.02], pitch: -80, yaw: 0, knee: [0, 0, -1], free: true },
};
/**
 * The fingers point to -z because a body turned by 180 degrees faces that way. The height of 0.035
 * is constant, keeping the palms on the floor while the hips rise from 0.67 to 1.01.
 */
const onPalms = (out: number, z: number) => ({
  at: [out, 0.035, z],
  open: [0, -1, 0],
  fingers: [0, 0, -1],
  elbow: [0.6, 0.2, 1],
});
const handstand = {
  start: { ...upside_down, hip: [0, 0.67, 0.03], lean: 180, hands: onPalms(0.28, -0.06) },
  end: { ...upside_down, hip: [0, 1.01, 0], lean: 180, hands: onPalms(0.24, 0) },
  view: [152, 6],
  arrow: 'hips',
};

/**
 * In the push press both hip and hands start 0.13 lower than in the strict press, 0.93 to 0.8 and
 * 1.41 to 1.28, so the bar dips together with the body. The handstand's wall is at positive z,
 * which is behind the inverted figure's back.
 */
export const shoulder_presses = {
  shoulder_press: dumbbell_press,
  handstand_press: handstand,
  'Barbell Shoulder Press': barbell_press,
  'Seated Dumbbell Shoulder Press': seated_press,
  'Arnold Press': like(seated_press, { start: { hands: before_face }, listed: 'start', view: [-34, 9] }),
  'Seated Cable Shoulder Press': like(seated_press, {
    gear: [
      backRest({ angle: 8, long: 0.66 }),
      ...(['left', 'right'] as const).map((hand, i) =>
        cable({
          from: [i ? -0.62 : 0.62, 0.12, 0.1],
          post: [i ? -0.74 : 0.74, 0.1],
          handle: 'grip',
          hand,
          height: 1.2,
        }),
      ),
    ],
    view: [-28, 9],
  }),
  'Machine Shoulder Press': like(seated_press, {
    start: { hands: { ...beside_ears, hang: [0.14, -0.12, 0.1] } },
    end: { hands: { ...overhead, hang: [0.06, -0.64, 0.06] } },
    gear: [
      backRest({ angle: 8, long: 0.66 }),
      levers([
        [0.42, 1.2, -0.45],
        [0.16, 1.2, -0.5],
      ]),
      weightStack({ z: -0.55, height: 1.45 }),
    ],
    view: [-48, 9],
  }),
  'Band Shoulder Press': like(dumbbell_press, { gear: bandUnderFeet, above: undefined, view: [-24, 6] }),
  'One-Arm Kettlebell Press': like(dumbbell_press, {
    start: { hands: [hanging, { chest: [-0.17, 0.2, 0.15], bar, palm: [1, 0, 0], elbow: [-0.3, -1, 0.1] }] },
    end: { hands: [hanging, { ...overhead, hang: [-0.02, -0.668, 0.01], elbow: [-1, -0.2, 0.2] }] },
    gear: [kettlebell({ hand: 'right', down: [-0.6, -0.7, -0.35] })],
    view: [-22, 6],
    worked: -1,
    arrow: 'right hand',
  }),
  'Barbell Push Press': like(barbell_press, {
    start: { hip: [0, 0.8, -0.08], lean: 6, hands: { at: [0.27, 1.28, 0.1], bar, elbow: [0.3, -1, 0.4] } },
    listed: 'start',
    above: undefined,
    view: [-52, 7],
  }),
  'Handstand Push-Up': like(handstand, {
    gear: [wall({ z: 0.2, height: 2 })],
    listed: 'start',
    view: [-112, 8],
  }),
};

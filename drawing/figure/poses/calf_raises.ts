/*
 * Builds calf and shin raises, in which the heel or the toes move and the body follows slightly.
 * `rising` makes the standing versions from a choice of hands, while the machine, seated and band
 * versions have their own poses. Pads and the band are functions of the posed body, so they stay
 * in contact as it moves, and fixed frames are plain shapes. Most arrows are given as explicit
 * points beside the foot.
 */
import { straight } from '../arrow';
import type { Both, Hand } from '../figure';
import { band, barbell, block, dumbbells, rod, step } from '../gear';
import { wall } from '../room';
import type { Body } from '../skeleton';
import { add, mix } from '../vectors';
import { hangingBeside, like, onHips, onShoulders, palmDown, stand } from './stances';

// Heel and hip rise together; the ball of the foot stays.
const flat = { ball: [0.1, 0.03, 0.11], yaw: 6 };
const high = { ...flat, pitch: 46 };
/**
 * Between the poses the hip goes up 0.065 and forward 0.06 as the foot pitches to 46. `more` is
 * spread last, so a variant can replace the view or add gear.
 */
const rising = (hands: Both<Hand>, more = {}) => ({
  start: { hip: [0, 0.93, 0], feet: flat, hands },
  end: { hip: [0, 0.995, 0.06], feet: high, hands },
  view: [-128, 6],
  arrow: straight([0.05, 0.06, -0.2], [0.05, 0.3, -0.2]),
  listArrow: true,
  ...more,
});

const STEP = 0.12;
/**
 * The ball of the foot is 0.03 above the step, as it is above the floor in `flat`: 0.12 + 0.03 =
 * 0.15. A negative pitch drops the heel below it, a positive one lifts it.
 */
const onStep = (pitch: number) => ({ ball: [0.1, STEP + 0.03, 0.11], yaw: 6, pitch });
/**
 * One pad and one rod for each shoulder, mirrored by `side`. The offsets are added to the chest's
 * origin along the room's axes, so the pads rise with the body but don't tilt with it.
 */
const shoulder_pads = ({ chest, arms }: Body) =>
  arms.flatMap(({ side }) => {
    const pad = add(chest.o, [0.13 * side, 0.32, 0]);
    return [
      block(pad, [0.05, 0.03, 0.1], 'dark'),
      rod(pad, add(pad, [0.05 * side, 0.02, 0.42]), 0.022, 'frame'),
    ];
  });
/**
 * `machineGrip` is declared further down. A function declaration is hoisted, so calling it while
 * the module loads works; a `const` arrow function there would throw.
 */
const machine = {
  start: { hip: [0, 0.985, 0], feet: onStep(-16), hands: machineGrip(1.42) },
  end: { hip: [0, 1.11, 0.05], feet: onStep(42), hands: machineGrip(1.42) },
  gear: [
    shoulder_pads,
    step({ top: STEP, z: 0.2, half: [0.24, 0.13] }),
    rod([0, 0.03, 0.5], [0, 1.75, 0.5], 0.034, 'frame'),
    rod([-0.22, 0.022, 0.5], [0.22, 0.022, 0.5], 0.026, 'frame'),
  ],
  view: [-118, 8],
  arrow: straight([0.05, 0.14, -0.2], [0.05, 0.4, -0.2]),
  listArrow: true,
};

function machineGrip(y: number) {
  return { at: [0.2, y, 0.26], bar: [0, 1, 0], palm: [-1, 0, 0], elbow: [0.6, -1, 0] };
}

/**
 * Height shared by the seated hip, the hands and the seat, so they move together: the seat is
 * centred at 0.56 - 0.135 = 0.425.
 */
const KNEE = 0.56;
/**
 * The pad sits over the midpoint of the knees and rises with them. The last rod ends at a fixed
 * floor point, so the lever changes slope between the poses.
 */
const knee_pad = ({ legs: [left, right] }: Body) => {
  const at = add(mix(left.knee, right.knee, 0.5), [0, 0.085, -0.06]);
  return [
    block(at, [0.2, 0.03, 0.07], 'dark'),
    rod(at, add(at, [0, 0.06, 0.34]), 0.022, 'frame'),
    rod(add(at, [0, 0.06, 0.34]), [0, 0.03, 0.8], 0.022, 'frame'),
  ];
};
const seated = {
  hip: [0, KNEE, -0.02],
  lean: 4,
  hands: { at: [0.1, KNEE + 0.17, 0.3], open: [0, -1, 0], fingers: [0, 0, 1], elbow: [0.6, -0.4, -0.6] },
};
/**
 * The foot's 0.11 is the step top of 0.08 plus 0.03; change them together.
 */
const seated_raise = {
  start: { ...seated, feet: { ball: [0.11, 0.11, 0.5], pitch: -14, yaw: 0 } },
  end: { ...seated, feet: { ball: [0.11, 0.11, 0.5], pitch: 36, yaw: 0 } },
  gear: [
    knee_pad,
    step({ top: 0.08, z: 0.56, half: [0.22, 0.1] }),
    block([0, KNEE - 0.135, -0.02], [0.17, 0.035, 0.16], 'dark', [0, 0, 1], 0.03),
    rod([0, KNEE - 0.16, 0], [0, 0.03, 0], 0.03, 'frame'),
    rod([0, 0.022, -0.2], [0, 0.022, 0.8], 0.024, 'frame'),
    rod([-0.2, 0.022, -0.2], [0.2, 0.022, -0.2], 0.024, 'frame'),
  ],
  view: [-108, 8],
  arrow: straight([0, 0.12, 0.24], [0, 0.36, 0.24]),
  listArrow: true,
};

const onWall = { at: [0.16, 1.36, 0.5], open: [0, 0, 1], fingers: [0, 1, 0], elbow: [0.4, -1, 0] };
const bodyweight = rising(onWall, { gear: [wall({ z: 0.55, half: 0.4, height: 1.8 })], below: 1 });

/**
 * The reverse of a calf raise: the hip is still and the front of the foot lifts to 0.115 with a
 * negative pitch.
 */
const toes_up = {
  start: { hip: [0, 0.92, 0], feet: stand(0.1, { z: 0.32 }), hands: onHips },
  end: { hip: [0, 0.92, 0], feet: { ball: [0.1, 0.115, 0.3], pitch: -34, yaw: 6 }, hands: onHips },
  gear: [wall({ z: -0.17, half: 0.4, height: 1.8 })],
  view: [-58, 8],
  below: 0.95,
  arrow: straight([0, 0.1, 0.56], [0, 0.36, 0.5]),
  listArrow: true,
};
const on_floor = {
  hip: [0, 0.105, 0],
  lean: -8,
  hands: { ...palmDown(0.24, -0.28, [0.4, 0, -1]), fingers: [0.4, 0, -1] },
};
const resting = { ball: [0.12, 0.03, 0.42], yaw: 0, knee: [0, 1, 0] };
/**
 * The right foot pulls from pitch -26 to -98 while the left rests. One end of the band is read
 * from the right foot's ball, and the other is fixed close to the post, so the band stretches with
 * the movement.
 */
const band_toes = {
  start: { ...on_floor, feet: [resting, { ball: [-0.1, 0.1, 0.97], pitch: -26, yaw: 0 }] },
  end: { ...on_floor, feet: [resting, { ball: [-0.1, 0.2, 0.85], pitch: -98, yaw: 0 }] },
  gear: [
    band(({ legs }: Body) => add(legs[1].ball.o, [0, 0.02, -0.02]), [-0.1, 0.1, 1.45]),
    rod([-0.1, 0.02, 1.47], [-0.1, 0.5, 1.47], 0.03, 'frame'),
  ],
  view: [-66, 12],
  worked: -1,
  arrow: 'foot',
};

/**
 * The one-leg version reuses `flat` and `high` for the left foot, keeping it in step with the hip
 * heights inherited from `bodyweight`, and folds the right leg back.
 */
export const calf_raises = {
  calf_raise: bodyweight,
  shin_raise: toes_up,
  'Standing Barbell Calf Raise': rising(onShoulders, { gear: [barbell({ half: 0.6 })], view: [-146, 8] }),
  'Standing Dumbbell Calf Raise': rising(hangingBeside, { gear: [dumbbells()], below: 1.1 }),
  'Standing Machine Calf Raise': machine,
  'Seated Calf Raise': seated_raise,
  'One-Leg Calf Raise': like(bodyweight, {
    start: { feet: [flat, { thigh: 8, bend: 84, point: 10 }] },
    end: { feet: [high, { thigh: 8, bend: 84, point: 10 }] },
    worked: 1,
  }),
  'Band Toe Raise': band_toes,
};

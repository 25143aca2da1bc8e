// Finds the joints of the figure from a pose. All in metres; the figure faces +z, y is up, its left is +x.
import type { Both, Build, Foot, Hand, Pose } from './figure';
import {
  add,
  cross,
  direction,
  dot,
  type Frame,
  length,
  type Point,
  point,
  scale,
  squareTo,
  subtract,
  turn,
  turnFrame,
  unit,
  type Vector,
} from './vectors';

/** 1 is the figure's left. */
export type Side = 1 | -1;

/**
 * `front` is the way the knee points, and `missed` the distance in metres between the wanted ankle
 * and the one reached.
 */
export interface Leg {
  side: Side;
  hip: Vector;
  knee: Vector;
  front: Vector;
  ankle: Frame;
  ball: Frame;
  missed: number;
}

/**
 * `rest` is the shoulder before it follows the arm, `shoulder` the place after. `front` points
 * away from the elbow's side, and `hand` holds directions already turned into the room.
 */
export interface Arm {
  side: Side;
  rest: Vector;
  shoulder: Vector;
  elbow: Vector;
  front: Vector;
  wrist: Vector;
  grip: Vector;
  along: Vector;
  hand: Hand;
  missed: number;
}

interface Trunk {
  pelvis: Frame;
  chest: Frame;
  neck: Frame;
  head: Frame;
}

export interface Body extends Trunk {
  legs: [Leg, Leg];
  arms: [Arm, Arm];
  missed: { foot: number; hand: number };
}

/**
 * Bone lengths set the reach: 0.43 + 0.42 = 0.85 for a leg, and 0.29 + 0.255 + 0.075 = 0.62 for an
 * arm with a closed fist.
 */
const THIGH = 0.43;
const SHIN = 0.42;
const UPPER_ARM = 0.29;
const FOREARM = 0.255;
const WRIST_TO_FIST = 0.075;

const WIDTHS = {
  man: { hips: 0.092, shoulders: 0.194 },
  woman: { hips: 0.095, shoulders: 0.177 },
};

const WORLD: Frame = { o: [0, 0, 0], x: [1, 0, 0], y: [0, 1, 0], z: [0, 0, 1] };

/** The joints and frames of a pose (see poses/index.ts), and how far hands and feet miss their places. */
export function skeleton(pose: Pose, build: Build = 'man'): Body {
  const { hips, shoulders } = WIDTHS[build];
  // The order matters: legs hang from the pelvis, and arms need both the chest and the finished
  // legs, because a hand may be placed on a knee, ankle or toes. `across` picks the leg of the
  // other side.
  const trunk = trunkOf(pose);
  const [left, right] = bothSides(pose.feet ?? {});
  const legs: Body['legs'] = [leg(trunk.pelvis, left, 1, hips), leg(trunk.pelvis, right, -1, hips)];
  const [left_hand, right_hand] = bothSides(pose.hands ?? {});
  const arms: Body['arms'] = [
    arm(trunk.chest, left_hand, 1, shoulders, legs[left_hand.across ? 1 : 0]),
    arm(trunk.chest, right_hand, -1, shoulders, legs[right_hand.across ? 0 : 1]),
  ];
  return {
    ...trunk,
    legs,
    arms,
    missed: {
      foot: Math.max(...legs.map(({ missed }) => missed)),
      hand: Math.max(...arms.map(({ missed }) => missed)),
    },
  };
}

/** The left and the right one of a hand or foot; a single one stands for both, mirrored. */
export function bothSides<Limb extends Foot | Hand>(limb: Both<Limb>): [Limb, Limb] {
  // A pair is taken as it is, left first, with no mirroring.
  return Array.isArray(limb) ? [limb[0]!, limb[1]!] : [limb, mirrored(limb)];
}

function mirrored<Limb extends Foot | Hand>(limb: Limb): Limb {
  // Lists are points or directions, so their x changes sign. Plain numbers such as `yaw` or `out`
  // stay, because the leg code multiplies them by the side.
  const mirror = (value: unknown) => (Array.isArray(value) ? [-value[0], ...value.slice(1)] : value);
  // what hangs from the shoulder is measured outwards on either side
  return Object.fromEntries(
    Object.entries(limb).map(([key, value]) => [key, key === 'hang' ? value : mirror(value)]),
  ) as Limb;
}

function trunkOf({
  hip = [0, 0, 0],
  yaw = 0,
  roll = 0,
  lean = 0,
  bend = 0,
  twist = 0,
  side = 0,
  nod = 0,
  look = 0,
  tilt = 0,
}: Pose): Trunk {
  // Each turn is about an axis of the frame that the turns before it have made, so swapping yaw,
  // roll and lean would give another pose.
  let pelvis = turnFrame(WORLD, WORLD.y, yaw);
  pelvis = turnFrame(pelvis, pelvis.z, -roll);
  pelvis = { ...turnFrame(pelvis, pelvis.x, lean), o: add(hip, [0, 0, 0]) };

  // Half of the bend comes before twist and side and half after, which spreads it along the spine.
  // The chest's origin is taken between the halves: 0.1 up the pelvis, then 0.085 along the
  // half-bent back.
  let chest = turnFrame(pelvis, pelvis.x, bend / 2);
  chest = turnFrame(chest, chest.y, twist);
  chest = turnFrame(chest, chest.z, -side);
  const origin = add(point(pelvis, [0, 0.1, 0]), scale(chest.y, 0.085));
  chest = { ...turnFrame(chest, chest.x, bend / 2), o: origin };

  const neck = { ...chest, o: point(chest, [0, 0.285, -0.012]) };
  // With `nod` at 0 the head is tipped back by 2 degrees against the chest.
  let head = turnFrame(chest, chest.x, nod - 2);
  head = turnFrame(head, head.y, look);
  head = turnFrame(head, head.z, -tilt);
  return { pelvis, chest, neck, head: { ...head, o: point({ ...head, o: neck.o }, [0, 0.145, 0.022]) } };
}

/** Two bones that reach from `root` to `target`; the joint between them points to `pole`. */
function reach(root: Vector, target: Vector, first: number, second: number, pole: Point) {
  const way = subtract(target, root);
  const along = unit(way);
  // Two bones of unequal length cannot close up fully. For a leg the limit is 0.01 * 1.05 + 0.02 =
  // 0.0305; the upper limit of 0.9995 keeps a trace of bend in the joint.
  const nearest = Math.abs(first - second) * 1.05 + 0.02;
  const distance = Math.min((first + second) * 0.9995, Math.max(nearest, length(way)));
  // By the law of cosines, how far along the line the joint lies. For a leg over 0.8: (0.1849 -
  // 0.1764 + 0.64) / 1.6 = 0.405, and the knee stands off by sqrt(0.1849 - 0.1643) = 0.144.
  const foot = (first ** 2 - second ** 2 + distance ** 2) / (2 * distance);
  // `pole` is a direction, not a place; just its part square to the limb counts, so its length is
  // free.
  const aside = unit(squareTo(pole, along));
  const joint = add(
    add(root, scale(along, foot)),
    scale(aside, Math.sqrt(Math.max(0, first ** 2 - foot ** 2))),
  );
  // The end stays on the line to the target even when the distance was clamped, so `missed` covers
  // targets too near as well as too far.
  return { joint, end: add(root, scale(along, distance)), aside, missed: Math.abs(length(way) - distance) };
}

function leg(pelvis: Frame, foot: Foot, side: Side, hips: number): Leg {
  // The test is for undefined, so a thigh angle of 0 still selects the posed leg.
  return foot.thigh === undefined
    ? standingLeg(pelvis, foot, side, hips)
    : swungLeg(pelvis, foot, side, hips);
}

/** A leg posed by the angles of its joints. */
function swungLeg(pelvis: Frame, foot: Foot, side: Side, hips: number): Leg {
  const { thigh = 0, bend = 0, out = 0, spin = 0, point: pointed = 0 } = foot;
  const hip = point(pelvis, [hips * side, 0, 0]);
  // Positive `thigh` lifts the leg forwards, 90 being square to the trunk. Each joint turns the
  // frame of the one above, so the whole leg follows the pelvis.
  let upper = turnFrame(pelvis, pelvis.x, -thigh);
  upper = turnFrame(upper, upper.z, out * side);
  upper = turnFrame(upper, upper.y, spin * side);
  const lower = turnFrame(upper, upper.x, bend);
  const knee = add(hip, scale(upper.y, -THIGH));
  const ankle = { ...turnFrame(lower, lower.x, pointed), o: add(knee, scale(lower.y, -SHIN)) };
  return {
    side,
    hip,
    knee,
    front: unit(squareTo(add(upper.z, lower.z), unit(subtract(ankle.o, hip)))),
    ankle,
    ball: { ...ankle, o: point(ankle, [0, -0.06, 0.125]) },
    missed: 0,
  };
}

/** A leg that reaches for the place of its foot. */
function standingLeg(pelvis: Frame, given: Foot, side: Side, hips: number): Leg {
  const { ball = [0, 0, 0], yaw = 8, pitch = 0, roll = 0, knee, free, pointed } = given;
  // Toes are aimed in the room, not from the pelvis, so planted feet stay put when the trunk
  // turns.
  const toes = turn(WORLD.z, WORLD.y, yaw * side);
  const across = unit(cross(WORLD.y, toes));
  const level: Frame = {
    o: WORLD.o,
    x: across,
    y: turn(WORLD.y, across, pitch),
    z: turn(toes, across, pitch),
  };
  const foot = turnFrame(level, level.z, -roll * side);
  // The pose gives the ball of the foot but the bones end at the ankle: 0.125 back and 0.06 up in
  // the foot's own frame. `ball` below undoes this offset, so both must change together.
  const goal = add(ball, add(scale(foot.z, -0.125), scale(foot.y, 0.06)));
  const hip = point(pelvis, [hips * side, 0, 0]);
  const pole = knee ?? add(toes, add(scale(pelvis.z, 0.35), scale(pelvis.x, 0.12 * side)));
  const bones = reach(hip, goal, THIGH, SHIN, pole);
  const ankle = { ...foot, o: bones.end };
  return {
    side,
    hip,
    knee: bones.joint,
    front: bones.aside,
    ankle,
    // the toes stay flat on the floor when the heel is up
    ball: {
      ...(pointed || pitch <= 5 ? foot : { x: across, y: WORLD.y, z: toes }),
      o: point(ankle, [0, -0.06, 0.125]),
    },
    missed: free ? 0 : bones.missed,
  };
}

function arm(chest: Frame, given: Hand, side: Side, shoulders: number, held: Leg): Arm {
  const hand = given.turns ? turnedWith(chest, given) : given;
  const rest = point(chest, [shoulders * side, 0.215, -0.012]);
  // The goal is found from the resting shoulder and the shift from the goal; measuring `hang` from
  // the shifted shoulder would make the two depend on each other.
  const goal = handGoal(chest, rest, hand, side, held);
  const shoulder = add(rest, shoulderShift(chest, unit(subtract(goal, rest)), hand, side));
  // A fist is placed by its grip, so the forearm counts as 0.33 long; an open hand is placed by
  // its wrist.
  const fist = hand.open ? 0 : WRIST_TO_FIST;
  const bones = reach(shoulder, goal, UPPER_ARM, FOREARM + fist, hand.elbow ?? [0, -1, -0.3]);
  const forearm = unit(subtract(bones.end, bones.joint));
  const wrist = add(bones.joint, scale(forearm, FOREARM));
  const along = hand.flex ? bentWrist(forearm, hand) : forearm;
  return {
    side,
    rest,
    shoulder,
    elbow: bones.joint,
    front: scale(bones.aside, -1),
    wrist,
    grip: hand.flex ? add(wrist, scale(along, WRIST_TO_FIST)) : bones.end,
    along,
    hand,
    missed: bones.missed,
  };
}

/** A hand whose directions are given as the chest lies. */
function turnedWith(chest: Frame, hand: Hand): Hand {
  // Missing directions stay undefined, so the default for the elbow still applies.
  const turned = (way?: Point) => way && direction(chest, way);
  const { open, fingers, elbow } = hand;
  return { ...hand, open: turned(open), fingers: turned(fingers), elbow: turned(elbow) };
}

/** Where a fist points whose wrist is bent towards its palm by `flex` degrees. */
function bentWrist(forearm: Vector, { bar = [], palm = [], flex = 0 }: Hand): Vector {
  const axis = unit(squareTo(bar, forearm));
  // A trial turn of 90 degrees shows whether the fist would go towards the palm or away from it,
  // which settles the sign of `flex`.
  const towards = dot(turn(forearm, axis, 90), palm) < 0 ? -1 : 1;
  return turn(forearm, axis, flex * towards);
}

function handGoal(chest: Frame, rest: Vector, hand: Hand, side: Side, { knee, ankle, ball }: Leg): Vector {
  // The first place given wins, in this order, with `at` last. Offsets from knee, ankle and toes
  // run along the room's axes, while `chest` turns with the trunk.
  if (hand.knee) return add(knee, hand.knee);
  if (hand.ankle) return add(ankle.o, hand.ankle);
  if (hand.toes) return add(ball.o, hand.toes);
  if (hand.hang) {
    const [out = 0, down = 0, ahead = 0] = hand.hang;
    return add(rest, [out * side, -down, ahead]);
  }
  return hand.chest ? point(chest, hand.chest) : add(hand.at ?? [], [0, 0, 0]);
}

/** The joint follows the arm: up and inwards when it is raised, forward when it reaches out. */
function shoulderShift(chest: Frame, towards: Vector, hand: Hand, side: Side): Vector {
  const { shrug = 0, forward = 0 } = hand;
  // `towards` has length 1, so these lie between 0 and 1. An arm straight up lifts the shoulder by
  // 0.055 and draws it in by 0.022; halfway, at 0.5, the square leaves a lift of 0.014.
  const up = Math.max(0, dot(towards, chest.y));
  const across = Math.max(0, -dot(towards, chest.x) * side);
  const ahead = dot(towards, chest.z);
  return direction(chest, [
    -side * (0.022 * up + 0.02 * across),
    0.055 * up * up + shrug,
    0.03 * ahead * (1 - up * 0.6) + forward,
  ]);
}

/*
 * Builds start and end poses for turning the right upper arm in and out, against a cable, a band
 * or a dumbbell. Two hand targets, one before the trunk and one out to the side, serve as start
 * and end, and exchanging them turns one rotation into the other. Gear side and arrow angle change
 * sign with them, so that the load pulls against the movement.
 */
import { roundAbout } from '../arrow';
import { band, cable, dumbbells, rod } from '../gear';
import type { Body } from '../skeleton';
import { like, onHips, onSide, stand, underHead } from './stances';

// The right arm works; its elbow stays at the side and bent at a right angle.
const standing = { hip: [0, 0.93, 0], feet: stand(0.12) };
/**
 * Feeds the arrows only. The poses steer the arm through `held`, so a change of hip height or
 * stance means moving this point by hand.
 */
const elbow = [-0.21, 0.95, 0];
const up = [0, 1, 0];
const held = { bar: [0, 1, 0], elbow: [-0.25, -1, -0.3] };
const inwards = { ...held, chest: [0.03, -0.06, 0.26], palm: [0, 0, -1] };
const outwards = { ...held, chest: [-0.48, -0.06, 0.16], palm: [0, 0, 1] };

/**
 * A `side` of 1 puts the post at x 0.8, on the left, so the right hand turns away from it.
 */
const pulley = (side: number) =>
  cable({
    from: [0.7 * side, 1.06, 0.2],
    post: [0.8 * side, 0.2],
    handle: 'grip',
    hand: 'right',
    height: 1.6,
    framed: true,
  });
const tied = (side: number) => [
  band(({ arms }: Body) => arms[1].grip, [0.85 * side, 1.06, 0.2]),
  rod([0.87 * side, 0.03, 0.2], [0.87 * side, 1.7, 0.2], 0.03, 'frame'),
];

const external_rotation = {
  start: { ...standing, hands: [onHips, inwards] },
  end: { ...standing, hands: [onHips, outwards] },
  gear: [pulley(1)],
  view: [-150, 18],
  worked: -1,
  above: 0.62,
  arrow: roundAbout(elbow, up, [-0.1, 0.86, 0.42], -70),
};
const internal_rotation = {
  start: { ...standing, hands: [onHips, outwards] },
  end: { ...standing, hands: [onHips, inwards] },
  gear: [pulley(-1)],
  view: [14, 16],
  worked: -1,
  above: 0.62,
  arrow: roundAbout(elbow, up, [-0.55, 0.95, 0.26], 70),
};

const on_side = {
  ...onSide,
  feet: [
    { ball: [-0.62, 0.05, 0.3], yaw: 90, free: true, knee: [0, 0, 1] },
    { ball: [-0.62, 0.17, 0.3], yaw: 90, free: true, knee: [0, 0, 1] },
  ],
};
/**
 * The body lies along x here, so `bar` and the arrow's axis use x where the standing poses use y.
 */
const side_lying = {
  start: { ...on_side, hands: [underHead, { ...held, bar: [1, 0, 0], chest: [0.0, -0.03, 0.27] }] },
  end: { ...on_side, hands: [underHead, { ...held, bar: [1, 0, 0], chest: [-0.43, -0.03, 0.22] }] },
  worked: -1,
  gear: [dumbbells({ hand: 'right' })],
  view: [160, 16],
  arrow: roundAbout([-0.3, 0.32, 0.02], [1, 0, 0], [-0.3, 0.14, 0.3], -70),
};

export const rotations = {
  external_rotation,
  internal_rotation,
  'Band External Rotation': like(external_rotation, { gear: tied(1) }),
  'Band Internal Rotation': like(internal_rotation, { gear: tied(-1) }),
  'Side-Lying External Rotation': side_lying,
};

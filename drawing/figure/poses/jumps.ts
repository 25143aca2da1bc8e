/*
 * Describes jumping exercises as data: the poses a movement runs between, with the view, arrow and
 * gear that go with them. Points are x, y, z with y up, z forwards and positive x on the figure's
 * left; feet or hands given once serve both sides, while a pair lists left, then right. Fragments
 * such as the crouch feed several poses, so changing one changes each exercise that uses it, and a
 * constant must stand above those that read it.
 */
import { straight } from '../arrow';
import { through } from '../between';
import type { Figure, Pose } from '../figure';
import { rod, step } from '../gear';
import type { Body } from '../skeleton';
import { add } from '../vectors';
import { like, onHips, palmDown, stand } from './stances';

const swungBack = { hang: [0.04, 0.42, -0.3], open: [-1, 0, 0], elbow: [0.3, 0, -1] };
/**
 * The middle number of hang counts downwards: -0.52 puts the hands above the shoulders, where 0.42
 * in swungBack puts them below.
 */
const overhead = { hang: [0.1, -0.52, 0.24], open: [-1, 0, 0], fingers: [0, 1, 0.2], elbow: [0.5, 0, -1] };
const crouched = { hip: [0, 0.5, -0.22], lean: 38, nod: -16, feet: stand(0.15), hands: swungBack };

const jump = {
  start: crouched,
  end: {
    hip: [0, 1.2, 0],
    lean: 4,
    feet: { ball: [0.12, 0.22, 0.04], pitch: 52, pointed: true, yaw: 6 },
    hands: overhead,
  },
  view: [-50, 7],
  arrow: 'head',
};

const TOP = 0.46;
const box_jump: Figure & { start: Pose } = {
  start: { ...crouched, hip: [0, 0.52, -0.5], feet: stand(0.14, { z: -0.18 }) },
  end: {
    hip: [0, TOP + 0.62, 0.24],
    lean: 36,
    nod: -18,
    feet: { ball: [0.14, TOP + 0.03, 0.4], yaw: 8 },
    hands: { hang: [0, 0.24, 0.5], open: [-1, 0, 0], elbow: [0.4, -1, 0] },
  },
  gear: [step({ top: TOP, z: 0.36, half: [0.3, 0.24] })],
  view: [-62, 9],
  arrow: 'head',
};
/**
 * The balls pass 0.18 above TOP and well behind the step's middle at z = 0.36, so the toes clear
 * its edge. This height is a plain number and has to be moved along with TOP.
 */
const over_edge = {
  hip: [0, 1.16, -0.26],
  lean: 24,
  feet: { ball: [0.14, 0.64, -0.02], pitch: 24, yaw: 8, pointed: true },
  hands: { hang: [0.02, 0.3, 0.44], open: [-1, 0, 0], elbow: [0.4, -1, 0] },
};
/**
 * One pose serves both the way up and the way down. The easing below has zero speed at t = 0, 0.5
 * and 1: t = 0.125 gives about 0.045, while 0.25 stays 0.25.
 */
const upAndDown = through(box_jump.start, over_edge, box_jump.end, over_edge, box_jump.start);
/** Stays a moment on the floor and on the box. */
box_jump.path = (t: number) => upAndDown(t - Math.sin(4 * Math.PI * t) / (4 * Math.PI));

const tuck_jump = {
  start: crouched,
  end: {
    hip: [0, 0.95, 0],
    lean: 14,
    bend: 14,
    feet: { thigh: 132, bend: 128, point: 24 },
    hands: { knee: [0.05, -0.06, 0.06], open: [-0.3, 0, -1], fingers: [-0.6, -1, 0], elbow: [1, -0.4, 0] },
  },
  view: [-62, 7],
  arrow: 'head',
};

const ankle_hop = {
  start: { hip: [0, 0.92, 0], feet: stand(0.08), hands: onHips },
  end: {
    hip: [0, 1.06, 0],
    feet: { ball: [0.08, 0.1, 0.07], pitch: 55, pointed: true, yaw: 6 },
    hands: onHips,
  },
  view: [-58, 6],
  below: 1,
  arrow: 'head',
};

const on_floor = {
  hip: [0, 0.4, -0.26],
  lean: 72,
  nod: -30,
  feet: { ball: [0.13, 0.03, -0.12], pitch: 36, yaw: 10, knee: [0.4, 0.4, 1] },
  hands: palmDown(0.2, 0.26, [0.5, 0, -1]),
};
/**
 * The hands keep nearly the same place on the floor from start to crouch, while the feet come in
 * from z = -0.87 to -0.12.
 */
const burpee = {
  start: {
    hip: [0, 0.39, -0.06],
    lean: 74,
    nod: -25,
    feet: { ball: [0.08, 0.03, -0.87], pitch: 78, yaw: 0 },
    hands: palmDown(0.2, 0.33, [0.5, 0.2, -1]),
  },
  end: jump.end,
  crouch: on_floor,
  listed: 'crouch',
  view: [-64, 7],
  arrow: straight([0, 0.75, 0.62], [0, 1.5, 0.62]),
};

const swungOut = { hang: [0.2, 0.46, 0.04], open: [-1, 0, 0], elbow: [0.3, 0, -1] };
const jumping_jack = {
  start: { hip: [0, 0.93, 0], feet: stand(0.06), hands: swungOut },
  end: {
    hip: [0, 0.9, 0],
    feet: { ball: [0.36, 0.05, 0.05], pitch: 22, yaw: 12 },
    hands: { hang: [0.12, -0.52, 0.03], open: [-1, 0, 0], fingers: [-0.4, 1, 0], elbow: [1, 0.2, -0.2] },
  },
  view: [-10, 6],
  arrow: 'hand',
};

/** A rope from hand to hand, below the feet. */
const rope = ({ arms: [left, right] }: Body) => {
  const dots = Array.from({ length: 17 }, (_, i) => {
    const angle = (Math.PI * i) / 16;
    const wide = 0.36 + 0.1 * Math.sin(angle);
    // The height is the left hand's at both ends and 0.06 in the middle. The power 0.7 fills out
    // the loop: at 45 degrees it is 78% of the way down, against 71% for the bare sine. The angle
    // must stay within 0 to pi, as a negative sine to that power gives NaN.
    return [wide * Math.cos(angle), left.grip[1] - (left.grip[1] - 0.06) * Math.sin(angle) ** 0.7, 0.06];
  });
  // With the grips added, the rope meets both hands wherever they are: 19 points give 18 rods,
  // each from ends[i] to the point after it.
  const ends = [left.grip, ...dots, right.grip];
  return [
    ...ends.slice(1).map((dot, i) => rod(ends[i]!, dot, 0.007, 'dark')),
    ...[left, right].map(({ grip, side }) =>
      rod(add(grip, [-0.06 * side, 0.01, 0]), add(grip, [0.1 * side, -0.01, 0]), 0.016, 'dark'),
    ),
  ];
};
const turning = {
  hang: [0.16, 0.4, 0.16],
  bar: [1, 0, 0],
  palm: [0, -1, 0],
  elbow: [0.3, 0, -1],
};
const jump_rope = {
  end: {
    hip: [0, 1.06, 0],
    feet: { ball: [0.07, 0.15, 0.06], pitch: 40, yaw: 4, pointed: true },
    hands: turning,
  },
  gear: [rope],
  view: [-32, 8],
};

export const jumps = {
  jump,
  burpee,
  jumping_jack,
  jump_rope,
  'Box Jump': box_jump,
  'Tuck Jump': tuck_jump,
  'Ankle Hops': ankle_hop,
  'Alternate-Foot Jump Rope': like(jump_rope, {
    end: {
      feet: [
        { ball: [0.07, 0.15, 0.06], pitch: 40, yaw: 4, pointed: true },
        { thigh: 74, bend: 96, point: 20 },
      ],
    },
  }),
};

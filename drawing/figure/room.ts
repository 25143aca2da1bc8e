// What stands in the room: walls, water, posts, and the parts that machines are made of. See gear.ts.

import type { Shape } from './figure';
import { block, disc, ring, rod, X, Z } from './gear';
import type { Body } from './skeleton';
import { add, cross, type Point, scale, subtract, unit, type Vector } from './vectors';

interface Wall {
  z?: number;
  x?: number;
  height?: number;
  half?: number;
  at?: number;
}

/** A wall behind or before the figure at `z`, or beside it at `x`. */
export const wall = ({ z = 0, x, height = 2.05, half = 0.55, at = 0 }: Wall): Shape[] => [
  x === undefined
    ? block([at, height / 2, z], [half, height / 2, 0.02], 'wall', Z, 0.008)
    : block([x, height / 2, at], [half, height / 2, 0.02], 'wall', X, 0.008),
];

/** Two posts with a bar between them at the height `y`, as in a rack. */
export const rack = ({ y, z, half = 0.6 }: { y: number; z: number; half?: number }): Shape[] => [
  rod([-half, y, z], [half, y, z], 0.016, 'dark'),
  ...[-half, half].flatMap(x => [
    rod([x, 0.03, z], [x, y + 0.25, z], 0.026, 'frame'),
    rod([x, 0.022, z - 0.2], [x, 0.022, z + 0.2], 0.024, 'frame'),
  ]),
];

interface BenchAcross {
  z: number;
  top?: number;
  half?: number;
  depth?: number;
}

/** A bench that stands across, to put the hands or feet on. */
export const benchAcross = ({ z, top = 0.44, half = 0.5, depth = 0.15 }: BenchAcross): Shape[] => [
  block([0, top - 0.035, z], [half, 0.035, depth], 'dark', Z, 0.03),
  ...[-half + 0.12, half - 0.12].flatMap(x => [
    rod([x, top - 0.07, z], [x, 0.03, z], 0.024, 'frame'),
    rod([x, 0.022, z - 0.17], [x, 0.022, z + 0.17], 0.022, 'frame'),
  ]),
];

/** Gymnastic rings in the fists, on straps from `anchor` (of the left one). */
export const rings =
  ({ anchor: [x = 0, y = 0, z = 0] = [0.25, 2.5, 0], axis }: { anchor?: Point; axis?: Point } = {}) =>
  ({ arms }: Body): Shape[] =>
    arms.flatMap(({ grip, side }) => {
      const from = [x * side, y, z];
      const up = unit(subtract(from, grip));
      const top = add(grip, scale(up, 0.19));
      return [
        ring(add(grip, scale(up, 0.095)), axis ? unit(cross(cross(up, axis), up)) : X, 0.095, 0.014),
        rod(top, from, 0.009, 'steel', { loose: true }),
      ];
    });

/** The arms of a machine: a handle in each fist, then rods through `joints` (of the left one). */
export const levers =
  (joints: Point[], { bar = X, half = 0.07 }: { bar?: Point; half?: number } = {}) =>
  ({ arms }: Body): Shape[] =>
    arms.flatMap(({ grip, side }) => {
      const chain = [grip, ...joints.map(([x = 0, y = 0, z = 0]): Vector => [x * side, y, z])];
      const along = scale(unit(bar), half);
      return [
        rod(subtract(grip, along), add(grip, along), 0.017, 'dark'),
        ...chain.slice(1).map((joint, i) => rod(chain[i]!, joint, 0.02, 'frame')),
      ];
    });

/** The stack of weights of a machine between its two posts. */
export const weightStack = ({
  x = 0,
  z,
  height = 1.5,
}: {
  x?: number;
  z: number;
  height?: number;
}): Shape[] => [
  ...[-0.16, 0.16].map(off => rod([x + off, 0.03, z], [x + off, height, z], 0.022, 'frame')),
  rod([x - 0.16, height, z], [x + 0.16, height, z], 0.022, 'frame'),
  block([x, 0.32, z], [0.12, 0.27, 0.06], 'dark', Z, 0.01),
];

/** A trap bar around the figure, held at its sides. */
export const trapBar = ({ arms }: Body): Shape[] => {
  const [x, y, z] = arms[0].grip;
  const corners = [
    [x, y, z + 0.13],
    [0.16, y, z + 0.32],
    [-0.16, y, z + 0.32],
    [-x, y, z + 0.13],
    [-x, y, z - 0.13],
    [-0.16, y, z - 0.32],
    [0.16, y, z - 0.32],
    [x, y, z - 0.13],
  ];
  return [
    ...corners.map((corner, i) => rod(corner, corners[(i + 1) % 8]!, 0.015)),
    ...[1, -1].flatMap(side => [
      rod([x * side, y, z], [(x + 0.24) * side, y, z], 0.016),
      disc([(x + 0.14) * side, y, z], X, 0.165, 0.042),
      disc([(x + 0.19) * side, y, z], X, 0.165 * 0.78, 0.034),
    ]),
  ];
};

/** A strip of water with its surface at the height `y`, turned to a viewer at `yaw`. */
export const water = ({ y, yaw, deep = 0.16 }: { y: number; yaw: number; deep?: number }): Shape[] => {
  const to_viewer: Vector = [Math.sin((yaw * Math.PI) / 180), 0, Math.cos((yaw * Math.PI) / 180)];
  const across = [to_viewer[2], 0, -to_viewer[0]];
  const at = (right: number, near: number) =>
    add([0, y, 0], add(scale(across, right), scale(to_viewer, near)));
  const ripples: Vector[] = [
    [-0.75, 0.62, 0.2],
    [-0.35, 0.8, 0.13],
    [0.5, 0.75, 0.22],
    [0.85, 0.3, 0.14],
    [-0.8, -0.3, 0.18],
    [0.7, -0.55, 0.2],
    [-0.2, -0.85, 0.15],
  ];
  return [
    block([0, y - deep / 2, 0], [3, deep / 2, 1.1], 'water', to_viewer, 0.02, { loose: true }),
    ...ripples.map(([right, near, half]) =>
      rod(at(right - half, near), at(right + half, near), 0.009, 'wall', { loose: true }),
    ),
  ];
};

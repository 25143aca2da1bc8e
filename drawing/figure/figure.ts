// What a figure is given as: see poses/index.ts for what the numbers mean.
import type { Body } from './skeleton';
import type { Point } from './vectors';

export type Build = 'man' | 'woman';

export interface Foot {
  ball?: Point;
  yaw?: number;
  pitch?: number;
  roll?: number;
  knee?: Point;
  free?: boolean;
  pointed?: boolean;
  thigh?: number;
  bend?: number;
  out?: number;
  spin?: number;
  point?: number;
}

export interface Hand {
  at?: Point;
  chest?: Point;
  hang?: Point;
  knee?: Point;
  ankle?: Point;
  toes?: Point;
  across?: boolean;
  elbow?: Point;
  bar?: Point;
  palm?: Point;
  flex?: number;
  open?: Point;
  fingers?: Point;
  turns?: boolean;
  shrug?: number;
  forward?: number;
}

/** One for both sides, mirrored, or the left and the right one. */
export type Both<Limb> = Limb | Limb[];

export interface Pose {
  hip?: Point;
  yaw?: number;
  roll?: number;
  lean?: number;
  bend?: number;
  twist?: number;
  side?: number;
  nod?: number;
  look?: number;
  tilt?: number;
  feet?: Both<Foot>;
  hands?: Both<Hand>;
}

/** A shape of the gear, or a muscle: two points with a radius each, or what its kind makes of them. */
export interface Shape {
  name: string;
  kind?: string;
  a: Point;
  b: Point;
  radii: Point;
  normal?: Point;
  flat?: number;
  belly?: number;
  melt?: number;
  loose?: boolean;
}

/** Shapes, or what gives them for a body. */
export type Gear = Shape | ((body: Body) => Gear) | readonly Gear[];

export interface Figure {
  start?: Pose;
  end: Pose;
  gear?: Gear;
  view: Point;
  listView?: Point;
  listed?: string;
  above?: number;
  below?: number;
  arrow?: string | Point[];
  listArrow?: boolean;
  around?: boolean;
  path?: (t: number) => Pose;
  worked?: number;
  floor?: boolean;
  build?: Build;
  marks_hands?: boolean;
  frame?: { width: number; height: number; margins?: Point };
}

/** Figures by the exercise's name, or by its movement. */
export type Figures = Record<string, Figure>;

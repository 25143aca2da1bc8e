// What a figure is given as: see poses/index.ts for what the numbers mean.
import type { Body } from './skeleton';
import type { Place } from './vectors';

export type Build = 'man' | 'woman';

export interface Foot {
  ball?: Place;
  yaw?: number;
  pitch?: number;
  roll?: number;
  knee?: Place;
  free?: boolean;
  pointed?: boolean;
  thigh?: number;
  bend?: number;
  out?: number;
  spin?: number;
  point?: number;
}

export interface Hand {
  at?: Place;
  chest?: Place;
  hang?: Place;
  knee?: Place;
  ankle?: Place;
  toes?: Place;
  across?: boolean;
  elbow?: Place;
  bar?: Place;
  palm?: Place;
  flex?: number;
  open?: Place;
  fingers?: Place;
  turns?: boolean;
  shrug?: number;
  forward?: number;
}

/** One for both sides, mirrored, or the left and the right one. */
export type Both<Limb> = Limb | Limb[];

export interface Pose {
  hip?: Place;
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
  a: Place;
  b: Place;
  radii: Place;
  normal?: Place;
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
  view: Place;
  listView?: Place;
  listed?: string;
  above?: number;
  below?: number;
  arrow?: string | Place[];
  listArrow?: boolean;
  around?: boolean;
  path?: (t: number) => Pose;
  worked?: number;
  floor?: boolean;
  build?: Build;
  marks_hands?: boolean;
  frame?: { width: number; height: number; margins?: Place };
}

/** Figures by the exercise's name, or by its movement. */
export type Figures = Record<string, Figure>;

// The joints, each on a close view of the figure that shows the exercises, so that they can be told apart at a glance.
import type { Figure, Hand } from '../figure/figure';
import { portrait } from '../figure/portrait';
import { stand } from '../figure/poses/stances';
import type { Body } from '../figure/skeleton';
import type { Point } from '../figure/vectors';

const standing = { hip: [0, 0.93, 0], feet: stand(0.12) };
const hanging: Hand = { hang: [0.09, 0.53, 0.03], open: [-1, 0, 0], elbow: [0.3, 0, -1] };
const before_chest: Hand = { chest: [0.05, 0.12, 0.2], open: [0, 0, -1], elbow: [1, -0.4, 0] };
/**
 * The later feet replaces the one spread in from standing, so it has to come after the spread.
 * Only its second entry has a bend, and knees takes legs[1] as its place.
 */
const lifted = { ...standing, hands: before_chest, feet: [{ thigh: 0 }, { thigh: 72, bend: 84 }] };

interface Joint {
  end: Figure['end'];
  view: Point;
  /** Where it is, and what the middle of the picture lies beside it: to the right and up. */
  at: (body: Body) => Point;
  /**
   * In metres like width; left out, it counts as [0, 0] and the glow sits in the very middle.
   */
  aside?: [right: number, up: number];
  /** How many metres of the figure are seen. */
  width: number;
}

/**
 * Checked with satisfies rather than annotated, so the keys stay literal and joints can be typed
 * by them.
 */
const JOINTS = {
  shoulder: {
    end: { ...standing, hands: hanging },
    view: [-16, 6],
    at: ({ arms }) => arms[0].shoulder,
    aside: [-0.12, 0.04],
    width: 0.6,
  },
  elbows: {
    end: {
      ...standing,
      hands: [hanging, { hang: [0.05, 0.08, 0.27], bar: [1, 0, 0], elbow: [-0.12, -1, -0.1] }],
    },
    view: [-76, 6],
    // The first hand just hangs and the second is posed, hence arms[1]; wrists does the same.
    at: ({ arms }) => arms[1].elbow,
    aside: [0.08, 0.08],
    width: 0.5,
  },
  wrists: {
    end: {
      ...standing,
      hands: [hanging, { hang: [0.1, 0, 0.5], open: [0, 0, 1], fingers: [0, 1, -0.15], elbow: [-1, -1, 0] }],
    },
    view: [-84, 4],
    at: ({ arms }) => arms[1].wrist,
    aside: [-0.03, 0.05],
    width: 0.36,
  },
  hips: {
    end: { ...standing, hands: before_chest },
    view: [-16, 6],
    at: ({ legs }) => legs[0].hip,
    aside: [-0.06, 0.02],
    width: 0.66,
  },
  knees: {
    end: lifted,
    view: [-80, 6],
    at: ({ legs }) => legs[1].knee,
    aside: [-0.07, -0.07],
    width: 0.56,
  },
  ankles: {
    end: { ...standing, hands: hanging },
    view: [-64, 10],
    at: ({ legs }) => legs[1].ankle.o,
    aside: [0.05, 0.03],
    width: 0.36,
  },
} satisfies Record<string, Joint>;

/**
 * The same aside and width frame the portrait and place the glow, so the two agree. Nothing is
 * drawn until a function in joints is called, and each call asks for a new portrait.
 */
async function picture({ end, view, at, aside = [0, 0], width }: Joint): Promise<string> {
  const figure = await portrait({
    figure: { end, view, floor: false },
    build: 'man',
    shape: { width: 336, height: 336, margins: [0, 0] },
    closeUp: { at, aside, width },
  });
  // The middle lies aside from the joint, so the joint lies the opposite way from the middle; y is
  // added because SVG counts downwards. For knees, -0.07 / 0.56 * 56 is -7, which gives x 35 and y
  // 21: right of the middle and above it.
  const [x, y] = [28 - (aside[0] / width) * 56, 28 + (aside[1] / width) * 56];
  // The root carries no width or height, since course.ts writes its own into the first svg tag and
  // a repeated attribute would be invalid XML.
  return `<svg xmlns="http://www.w3.org/2000/svg" viewBox="0 0 56 56">
<radialGradient id="glow"><stop offset=".2" stop-color="#d52000" stop-opacity=".95"/><stop offset=".6" stop-color="#d52000" stop-opacity=".55"/><stop offset="1" stop-color="#d52000" stop-opacity="0"/></radialGradient>
<path fill="#e3f0f9" d="M0 0h56v56H0z"/><image href="${figure}" width="56" height="56"/><circle cx="${x}" cy="${y}" r="9" fill="url(#glow)"/></svg>`;
}

/** By the names of their files. */
export const joints = Object.fromEntries(
  Object.entries(JOINTS).map(([name, joint]) => [name, () => picture(joint)]),
) as Record<keyof typeof JOINTS, () => Promise<string>>;

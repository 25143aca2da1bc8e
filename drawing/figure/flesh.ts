// Puts the figure's rounded shapes on its skeleton.
//
// A line of the tables is a muscle (or skin, hair, shoe, sole), then shapes in the order in which they melt together:
//   from radius > to radius, then optionally x y z: flattened along that axis, m: thicker in its middle,
//   k: how far it melts into what is there already.
// A star draws the line for both sides. Small k leaves the grooves that look like muscles. A place is a frame with
// an offset: P pelvis, C chest, H head, N neck, J shoulder, A a little down the upper arm (offsets as the chest
// lies), M(t, x, y) on the belly between pelvis and chest; U upper arm, F forearm, T thigh, S shin as (part of the
// way, towards the front, outwards); K ankle, B ball of the foot.
import type { Build, Shape } from './figure';
import type { Arm, Body, Side } from './skeleton';
import {
  add,
  cross,
  direction,
  dot,
  type Frame,
  mix,
  type Point,
  point,
  scale,
  squareTo,
  subtract,
  unit,
  type Vector,
} from './vectors';

/** A shape of the body. */
export interface Flesh extends Shape {
  side?: Side;
  is_hand?: boolean;
}

type Letter = 'P' | 'C' | 'H' | 'N' | 'J' | 'A' | 'M' | 'U' | 'F' | 'T' | 'S' | 'K' | 'B';
type Axis = 'x' | 'y' | 'z';

const TRUNK = {
  man: `
skin        P(-.058,.03,-.006) .094 > P(.058,.03,-.006) .094 z1.04 k.03 | P(0,.06,0) .124 > C(0,.02,0) .118 z1.34 k.06 | C(0,.03,-.004) .14 > C(0,.17,-.018) .136 z1.32 k.05 | C(-.1,.198,-.016) .052 > C(.1,.198,-.016) .052 k.05 | C(-.07,.17,.026) .064 > C(.07,.17,.026) .064 k.04 | C(0,.2,.03) .05 > C(0,.12,.052) .05 k.03
neck        C(0,.25,-.022) .06 > H(0,-.05,-.02) .054 k.035`,
  woman: `
skin        P(-.064,.03,-.006) .096 > P(.064,.03,-.006) .096 z1.04 k.03 | P(0,.06,0) .118 > C(0,.02,0) .1 z1.3 k.06 | C(0,.04,-.004) .118 > C(0,.16,-.018) .122 z1.3 k.05 | C(-.09,.198,-.016) .046 > C(.09,.198,-.016) .046 k.05 | C(-.06,.17,.026) .06 > C(.06,.17,.026) .06 k.04 | C(0,.2,.026) .046 > C(0,.12,.046) .046 k.03
neck        C(0,.25,-.022) .05 > H(0,-.05,-.02) .044 k.035
skin*       C(.05,.125,.074) .05 > C(.066,.118,.078) .05 k.025`,
};

const FACE = `
skin        H(0,.036,-.02) .08 > H(0,.03,.014) .076 x1.07 k.02 | H(0,0,.036) .05 > H(0,-.074,.05) .03 k.04 | H(0,.016,.09) .006 > H(0,-.02,.1) .0105 k.016
skin*       H(.046,-.02,.012) .026 > H(.024,-.07,.044) .022 k.03 | H(.034,.026,.072) .014 > H(.012,.03,.082) .012 k.02 | H(.076,.012,-.002) .015 > H(.071,-.02,.004) .009 x2 k.006`;

const HAIR = {
  man: `
hair        H(0,.053,-.03) .085 > H(0,.062,-.006) .082 x1.05 k.003 | H(0,-.016,-.046) .055 > H(0,.02,-.04) .07 k.025 | H(-.026,.108,.036) .03 > H(.03,.112,.026) .032 k.035`,
  woman: `
hair        H(0,.05,-.034) .088 > H(0,.062,-.004) .083 x1.04 k.003 | H(0,-.01,-.05) .056 > H(0,.03,-.04) .07 k.025 | H(0,.05,-.11) .03 > H(0,.04,-.135) .034 k.01 | H(0,.04,-.135) .036 > H(0,-.09,-.15) .02 m.006 k.012`,
};

const MUSCLES = `
abdominals* M(.3,.031,-.013) .027 > M(.3,.031,.013) .027 z1.5 k.009 | M(.56,.031,-.008) .029 > M(.56,.031,.008) .029 z1.5 k.009 | M(.8,.031,-.009) .03 > M(.8,.031,.009) .03 z1.5 k.009 | M(.06,.022,0) .022 > M(.2,.03,0) .028 z1.5 k.012
obliques*   P(.09,.085,.026) .034 > C(.104,.04,.026) .036 x1.2 m.004 k.035 | C(.105,.055,.045) .024 > C(.118,.1,.02) .026 x1.4 k.014
low_back*   P(.036,.075,-.074) .036 > C(.036,.07,-.086) .036 m.004 k.016 | C(.034,.05,-.09) .031 > C(.032,.16,-.1) .02 k.016
upper_chest* C(.036,.186,.082) .038 > A(0,.014,.014) .028 z1.2 m.01 k.022
chest*      C(.043,.15,.084) .044 > A(0,-.006,.012) .024 z1.2 m.012 k.026 | C(.062,.122,.084) .036 > A(-.037,-.019,.03) .03 z1.2 m.006 k.026
upper_trapezius* N(.02,.045,0) .026 > J(-.031,.027,-.014) .022 m.01 k.035
middle_trapezius* C(.026,.235,-.088) .026 > J(-.042,0,-.054) .022 z1.3 m.008 k.02
lower_trapezius* C(.014,.06,-.098) .014 > C(.042,.205,-.1) .034 z1.5 m.006 k.016
shoulder_blade* C(.078,.15,-.082) .036 > J(0,-.026,-.03) .028 z1.2 m.008 k.028
latissimus* C(.036,-.03,-.07) .02 > A(-.012,-.012,-.016) .024 z1.3 m.03 k.016 | C(.07,.02,-.068) .03 > A(-.012,-.012,-.016) .024 m.026 k.016 | C(.104,.045,-.03) .028 > A(-.012,-.012,-.016) .024 m.022 k.018
skin*       J(0,0,0) .036 > U(.3,0,0) .034 k.02
front_deltoid* J(-.034,.002,.024) .038 > U(.58,.008,.012) .015 m.021 k.022
side_deltoid* J(-.01,.008,-.002) .047 > U(.66,-.002,.018) .016 m.018 k.02
rear_deltoid* J(-.034,0,-.03) .038 > U(.56,-.012,.012) .015 m.021 k.022
skin*       U(.15,0,0) .037 > U(1,0,0) .033 k.015
biceps*     U(.2,.018,-.004) .02 > U(.95,.016,0) .015 m.0235 k.01
triceps*    U(.16,-.022,-.012) .024 > U(.86,-.016,-.008) .015 m.017 k.01 | U(.26,-.016,.016) .02 > U(.88,-.014,.01) .014 m.017 k.01
skin*       U(1,0,0) .031 > U(1,0,0) .031 k.02 | F(0,0,0) .03 > F(1,0,0) .022 k.016
outer_forearm* F(-.03,.006,.016) .022 > F(.74,.002,.004) .015 m.017 k.012
inner_forearm* F(.03,.006,-.014) .022 > F(.77,.004,-.004) .014 m.016 k.012
skin*       T(0,0,-.005) .078 > T(.92,-.004,0) .034 k.035
glutes*     P(.05,.058,-.062) .05 > T(.16,-.048,.018) .055 m.024 k.016 | P(.066,.04,-.052) .068 > P(.072,-.022,-.04) .072 k.03
side_glutes* P(.08,.085,-.02) .036 > T(.14,-.012,.026) .042 m.008 k.05
quadriceps* T(.08,.044,.012) .036 > T(.93,.026,0) .021 m.024 k.012 | T(.1,.016,.04) .038 > T(.93,.012,.022) .026 m.02 k.012 | T(.34,.018,-.022) .03 > T(.93,.014,-.024) .028 m.016 k.012
adductors*  P(.036,-.015,.005) .038 > T(.66,-.002,-.026) .02 m.018 k.014 | T(.12,.004,-.05) .034 > T(.66,-.002,-.026) .02 m.012 k.014
hamstrings* T(.14,-.04,.012) .034 > T(.98,-.022,.024) .017 m.023 k.01 | T(.14,-.038,-.02) .034 > T(.98,-.022,-.022) .017 m.021 k.01
skin*       S(0,0,0) .043 > S(0,0,0) .043 k.02 | S(-.01,.024,0) .026 > S(.04,.022,0) .024 k.02 | S(0,0,0) .044 > S(1,-.002,0) .029 k.02
shins*      S(.08,.014,.012) .024 > S(.8,.008,.004) .016 m.01 k.012
calves*     S(.04,-.022,-.02) .024 > S(.58,-.018,-.01) .016 m.023 k.01 | S(.04,-.022,.018) .024 > S(.54,-.018,.014) .016 m.021 k.01
soleus*     S(.4,-.012,0) .032 > S(.98,-.026,0) .011 m.004 k.014
shoe*       K(0,-.045,-.035) .036 > K(0,-.052,.05) .034 x1.08 k.015 | K(0,0,0) .034 > K(0,-.045,.12) .03 k.03 | K(0,-.054,.03) .036 > B(0,.004,0) .043 y1.5 k.02 | B(0,.002,0) .043 > B(0,0,.056) .034 y1.55 k.015
sole*       K(0,-.078,-.034) .037 > K(0,-.078,.08) .045 y3.4 k.002 | B(0,-.018,0) .046 > B(0,-.019,.058) .037 y3.4 k.002`;

/** How thick a woman's muscles are beside a man's; the others are alike. */
const WOMAN: Record<string, number> = {
  ...{ upper_chest: 0.84, chest: 0.84, abdominals: 0.86, obliques: 0.86 },
  ...{
    upper_trapezius: 0.8,
    middle_trapezius: 0.8,
    lower_trapezius: 0.8,
    shoulder_blade: 0.84,
    latissimus: 0.84,
  },
  ...{ front_deltoid: 0.84, side_deltoid: 0.84, rear_deltoid: 0.84, biceps: 0.8, triceps: 0.8 },
  ...{ outer_forearm: 0.85, inner_forearm: 0.85, glutes: 1.03 },
};

/** How much thinner or thicker a raised arm makes a muscle. */
const RAISED: Record<string, number> = { upper_chest: -0.06, chest: -0.24 };
/** The same for an arm that is lifted sideways. */
const SPREAD: Record<string, number> = { side_deltoid: 0.12 };
/** The same for a thigh that is lifted sideways, which shortens them. */
const PARTED: Record<string, number> = { side_glutes: 0.55 };

const PLACE = String.raw`([A-Z])\(([^)]*)\)`;
const SHAPE = new RegExp(`${PLACE} (\\S+) > ${PLACE} (\\S+)(.*)`);

function parse(table: string) {
  return table
    .trim()
    .split('\n')
    .flatMap(line => {
      const [, name = '', both, shapes = ''] = line.match(/^(\w+)(\*?) +(.*)$/)!;
      const parsed = shapes.split(' | ').map(text => ({ name, ...parseShape(text) }));
      return (both ? ([1, -1] as const) : ([1] as const)).flatMap(side =>
        parsed.map(shape => ({ ...shape, side })),
      );
    });
}

function parseShape(text: string) {
  const [, from, fromAt = '', fromRadius, to, toAt = '', toRadius, rest = ''] = text.match(SHAPE)!;
  const options: Record<string, number> = Object.fromEntries(
    rest
      .trim()
      .split(' ')
      .map(word => [word[0], Number(word.slice(1))]),
  );
  const axis = (['x', 'y', 'z'] as const).find(name => name in options);
  return {
    from: [from as Letter, fromAt.split(',').map(Number)] as const,
    to: [to as Letter, toAt.split(',').map(Number)] as const,
    radii: [Number(fromRadius), Number(toRadius)],
    axis,
    flat: options[axis ?? ''] ?? 1,
    belly: options.m ?? 0,
    melt: options.k ?? 0.02,
  };
}

const partsOf = (build: Build) => parse(TRUNK[build] + FACE + HAIR[build] + MUSCLES);
const BODIES = { man: partsOf('man'), woman: partsOf('woman') };

/** The shapes of a body in the order in which they melt together, each with the name of its muscle. */
export function flesh(body: Body, build: Build): Flesh[] {
  const places = { 1: placesOf(body, 0), '-1': placesOf(body, 1) };
  const shapes = BODIES[build].map(({ name, side, from, to, radii, axis, flat, belly, melt }) => {
    const place = places[side];
    const posture =
      1 +
      (RAISED[name] ?? 0) * place.raised +
      (SPREAD[name] ?? 0) * place.spread +
      (PARTED[name] ?? 0) * place.parted;
    const size = (build === 'woman' ? (WOMAN[name] ?? 1) : 1) * posture;
    const a = place[from[0]](from[1]);
    const b = place[to[0]](to[1]);
    const along = unit(subtract(b, a));
    return {
      name,
      side,
      a,
      b,
      radii: radii.map(radius => radius * size),
      normal: axis ? unit(squareTo((place.frames[to[0]] ?? body.chest)[axis as Axis], along)) : [0, 0, 1],
      flat,
      belly: belly * size,
      melt,
    };
  });
  return [...shapes, ...body.arms.flatMap(handShapes)];
}

type Finder = (offset: Point) => Vector;

interface Places extends Record<Letter, Finder> {
  raised: number;
  spread: number;
  parted: number;
  frames: Partial<Record<Letter, Frame>>;
}

/** For one side of the body: from the letter of a place to a function that finds a point there. */
function placesOf({ pelvis, chest, neck, head, arms, legs }: Body, index: 0 | 1): Places {
  const arm = arms[index];
  const leg = legs[index];
  const { side } = arm;
  const on =
    (frame: Frame): Finder =>
    ([x = 0, y = 0, z = 0]) =>
      point(frame, [x * side, y, z]);
  const upperArm = bone(arm.shoulder, arm.elbow, arm.front, side);
  const forearm = bone(arm.elbow, arm.wrist, arm.front, side);
  const shin = bone(leg.knee, leg.ankle.o, leg.front, side);
  const belly = (t: number) =>
    add(
      mix(point(pelvis, [0, 0.035, 0.098]), point(chest, [0, 0.125, 0.102]), t),
      scale(chest.z, Math.sin(Math.PI * t) * 0.006 - 0.006),
    );
  const towards = unit(subtract(arm.elbow, arm.shoulder));
  return {
    raised: Math.max(0, dot(towards, chest.y)),
    spread: Math.max(0, dot(towards, chest.x) * side),
    parted: Math.max(0, dot(unit(subtract(leg.knee, leg.hip)), pelvis.x) * side),
    frames: { P: pelvis, C: chest, H: head, K: leg.ankle, B: leg.ball },
    P: on(pelvis),
    C: on(chest),
    H: on(head),
    N: on({ ...head, o: neck.o }),
    J: on({ ...chest, o: arm.shoulder }),
    A: on({ ...chest, o: mix(arm.shoulder, arm.elbow, 0.16) }),
    M: ([t = 0, x = 0, y = 0]) => add(belly(t), direction(chest, [x * side, y, 0])),
    U: upperArm,
    F: forearm,
    T: bone(leg.hip, leg.knee, leg.front, side),
    S: shin,
    K: on(leg.ankle),
    B: on(leg.ball),
  };
}

function bone(from: Vector, to: Vector, bend: Vector, side: Side): Finder {
  const along = unit(subtract(to, from));
  const front = unit(squareTo(bend, along));
  const outwards = scale(cross(along, front), -side);
  return ([t = 0, ahead = 0, out = 0]) =>
    add(mix(from, to, t), add(scale(front, ahead), scale(outwards, out)));
}

function handShapes(arm: Arm): Flesh[] {
  return (arm.hand.open ? openHand(arm) : fist(arm)).map(part => ({ ...part, is_hand: true }));
}

const round = (
  a: Vector,
  from: number,
  b: Vector,
  to: number,
  melt: number,
  more: Partial<Shape> = {},
): Flesh => ({
  name: 'skin',
  a,
  b,
  radii: [from, to],
  normal: [0, 0, 1],
  flat: 1,
  belly: 0,
  melt,
  ...more,
});

function fist({ side, along, front, wrist, grip, hand }: Arm): Flesh[] {
  // unless told otherwise the palm faces the body, and the floor or the back rather than the biceps
  const towards = hand.palm ?? subtract([-0.5 * side, 0, 0], front);
  const bar = unit(squareTo(hand.bar ?? cross(along, front), along));
  const facing = cross(bar, along);
  const palm = scale(facing, dot(facing, towards) < 0 ? -1 : 1);
  const thumb = scale(cross(palm, along), side);
  const at = (x: number, y: number, z: number) =>
    add(grip, add(add(scale(thumb, x), scale(palm, y)), scale(along, z)));
  const fingers = [-0.03, -0.01, 0.01, 0.03].flatMap(x => [
    round(at(x, -0.018, 0.014), 0.0125, at(x, 0.02, 0.016), 0.0125, 0.007),
    round(at(x, 0.02, 0.016), 0.0125, at(x, 0.026, -0.012), 0.011, 0.007),
  ]);
  return [
    round(wrist, 0.023, at(0, 0, -0.005), 0.034, 0.02, { normal: palm, flat: 1.25 }),
    ...fingers,
    round(at(0.02, 0.01, -0.03), 0.014, at(0.036, 0.03, 0.002), 0.011, 0.01),
  ];
}

function openHand({ side, along, wrist, hand }: Arm): Flesh[] {
  const fingers = unit(hand.fingers ?? along);
  const palm = unit(squareTo(hand.open!, fingers));
  const thumb = scale(cross(palm, fingers), side);
  const at = (x: number, y: number, z: number) =>
    add(wrist, add(add(scale(thumb, x), scale(palm, y)), scale(fingers, z)));
  const lengths = [0.135, 0.16, 0.165, 0.148];
  return [
    round(at(0, 0, 0.01), 0.026, at(0, 0, 0.07), 0.04, 0.02, { normal: palm, flat: 1.9 }),
    ...[-0.028, -0.0095, 0.0095, 0.028].map((x, i) =>
      round(at(x, 0, 0.08), 0.011, at(x * 1.25, 0.004, lengths[i]!), 0.0085, 0.006),
    ),
    round(at(0.026, 0, 0.025), 0.015, at(0.062, 0.004, 0.085), 0.01, 0.012),
  ];
}

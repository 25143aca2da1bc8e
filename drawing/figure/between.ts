// Moves a figure from one pose to another.
import type { Foot, Hand, Pose } from './figure';
import { type Body, bothSides, skeleton } from './skeleton';
import { add, dot, length, type Point, scale, subtract, unit, type Vector } from './vectors';

/** A pose between two, for 0 <= t <= 1. */
export function between(start: Pose, end: Pose, t: number): Pose {
  const { feet: feet_before = {}, hands: hands_before = {}, ...trunk_before } = start;
  const { feet: feet_after = {}, hands: hands_after = {}, ...trunk_after } = end;
  const bodies = [skeleton(start), skeleton(end)] as const;
  const limbs = <Limb extends Foot | Hand>(
    [from, to]: [Limb[], Limb[]],
    isAlike: (one: Limb, other: Limb) => boolean,
    measure: (limb: Limb, body: Body, i: 0 | 1) => Limb,
  ) =>
    ([0, 1] as const).map(i => {
      const one = from[i] as Limb;
      const other = to[i] as Limb;
      if (isAlike(one, other)) return blend(one, other, t);
      return blend(measure(one, bodies[0], i), measure(other, bodies[1], i), t);
    });
  return {
    ...blend(trunk_before, trunk_after, t),
    feet: limbs([bothSides<Foot>(feet_before), bothSides<Foot>(feet_after)], isSameKind, measuredFoot),
    hands: limbs([bothSides<Hand>(hands_before), bothSides<Hand>(hands_after)], isSamePlace, measuredHand),
  };
}

/** A film's way through poses, as long from each to the next. */
export const through =
  (...poses: Pose[]) =>
  (t: number): Pose => {
    const i = Math.min(poses.length - 2, Math.floor(t * (poses.length - 1)));
    return between(poses[i]!, poses[i + 1]!, t * (poses.length - 1) - i);
  };

const TO_SHOULDERS = 0.4;

/** A pose that is held, at a moment of quiet breathing: the belly comes out while `t` goes from 0 to 1, the shoulders stay. */
export function breathing(held: Pose, t: number): Pose {
  const out = 0.016 * t;
  const { hip = [0, 0, 0], lean = 0, nod = 0 } = held;
  return {
    ...held,
    hip: add(hip, scale(skeleton(held).pelvis.z, out)),
    lean: lean - (Math.atan(out / TO_SHOULDERS) * 180) / Math.PI,
    nod: nod - 2 * t,
  };
}

const PLACES = ['at', 'chest', 'hang', 'knee', 'ankle', 'toes'] as const;
const placeOf = (hand: Hand) => PLACES.find(place => hand[place]);
const isSamePlace = (a: Hand, b: Hand) => placeOf(a) === placeOf(b) && a.across === b.across;
const isSameKind = (a: Foot, b: Foot) => (a.thigh === undefined) === (b.thigh === undefined);

// Limbs that the two poses give in different ways are given in the same way.

function measuredHand(hand: Hand, { chest, arms }: Body, i: 0 | 1): Hand {
  const off = subtract(arms[i].grip, chest.o);
  const { at, chest: _, hang, knee, ankle, toes, across, ...others } = hand;
  return { ...others, chest: [dot(off, chest.x), dot(off, chest.y), dot(off, chest.z)] };
}

function measuredFoot(foot: Foot, { legs }: Body, i: 0 | 1): Foot {
  const { ball, ankle, front } = legs[i];
  const pitch = foot.pitch ?? (Math.atan2(-ankle.z[1], ankle.z[2]) * 180) / Math.PI;
  return { yaw: foot.yaw ?? 0, pitch, knee: front, ball: ball.o, free: true, pointed: true };
}

function blend<Given extends object>(a: Given, b: Given, t: number): Given {
  const [before, after] = [a, b] as Record<string, unknown>[];
  const value = (key: string) => {
    const [from, to] = [before![key], after![key]];
    if (Array.isArray(from) && Array.isArray(to)) {
      return key === 'hang' ? swing(from, to, t) : from.map((v, i) => v * (1 - t) + to[i] * t);
    }
    if (typeof (from ?? to) === 'number') return Number(from ?? 0) * (1 - t) + Number(to ?? 0) * t;
    return t < 0.5 ? from : to;
  };
  const keys = new Set([...Object.keys(a), ...Object.keys(b)]);
  return Object.fromEntries([...keys].map(key => [key, value(key)])) as Given;
}

/** Turns about the shoulder instead of cutting the corner, as an arm does. */
function swing(a: Point, b: Point, t: number): Vector {
  const angle = Math.acos(Math.min(1, Math.max(-1, dot(unit(a), unit(b)))));
  if (Math.sin(angle) < 0.01) return add(scale(a, 1 - t), scale(b, t));
  const towards = add(scale(unit(a), Math.sin((1 - t) * angle)), scale(unit(b), Math.sin(t * angle)));
  return scale(towards, (length(a) * (1 - t) + length(b) * t) / Math.sin(angle));
}

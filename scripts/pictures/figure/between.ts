// @ts-nocheck
// Moves a figure from one pose to another.
import { bothSides, skeleton } from './skeleton';
import { add, dot, length, scale, subtract, unit } from './vectors';

/** A pose between two, for 0 <= t <= 1. */
export function between(start, end, t) {
  const poses = [start, end];
  // Each side is judged alone. If the two poses give a limb in different ways, both limbs are
  // measured on their own skeletons first, since blend pairs values by key and would fade a
  // missing number to or from 0.
  const limbs = (name, alike) => {
    const [from, to] = poses.map(pose => bothSides(pose[name]));
    return [0, 1].map(i => {
      const pair = [from[i], to[i]];
      const blended = alike(pair) ? pair : pair.map((limb, j) => MEASURED[name](limb, skeleton(poses[j]), i));
      return blend(...blended, t);
    });
  };
  // The zeros stand in for the limbs so that blend doesn't mix them as plain values; they are
  // dropped here and limbs supplies the real ones.
  const {
    feet: _,
    hands: __,
    ...trunk
  } = blend({ ...start, feet: 0, hands: 0 }, { ...end, feet: 0, hands: 0 }, t);
  return { ...trunk, feet: limbs('feet', sameKind), hands: limbs('hands', samePlace) };
}

/** A film's way through poses, as long from each to the next. */
export const through =
  (...poses) =>
  t => {
    // The cap keeps t = 1 in the last pair: of three poses, 1 gives floor 2, cut to 1, with 1 left
    // as the way within it.
    const i = Math.min(poses.length - 2, Math.floor(t * (poses.length - 1)));
    return between(poses[i], poses[i + 1], t * (poses.length - 1) - i);
  };

const PLACES = ['at', 'chest', 'hang', 'knee', 'ankle', 'toes'];
/**
 * The order of PLACES decides if a hand has several places: the first one found counts.
 */
const placeOf = hand => PLACES.find(place => hand[place]);
const samePlace = ([a, b]) => placeOf(a) === placeOf(b) && a.across === b.across;
const sameKind = ([a, b]) => (a.thigh === undefined) === (b.thigh === undefined);

/** Limbs that the two poses give in different ways, given in the same way. */
const MEASURED = {
  hands(hand, { chest, arms }, i) {
    // The old place is dropped and the grip is expressed along the chest's axes, so the hand still
    // travels with the trunk; elbow, bar and the rest stay.
    const off = subtract(arms[i].grip, chest.o);
    const others = Object.entries(hand).filter(([key]) => !PLACES.includes(key) && key !== 'across');
    return {
      ...Object.fromEntries(others),
      chest: [dot(off, chest.x), dot(off, chest.y), dot(off, chest.z)],
    };
  },
  feet(foot, { legs }, i) {
    const { ball, ankle, front } = legs[i];
    // An ankle axis that points level ahead gives 0, one tipped 45 degrees down gives 45.
    const pitch = foot.pitch ?? (Math.atan2(-ankle.z[1], ankle.z[2]) * 180) / Math.PI;
    return { yaw: foot.yaw ?? 0, pitch, knee: front, ball: ball.o, free: true, pointed: true };
  },
};

function blend(a, b, t) {
  const keys = new Set([...Object.keys(a), ...Object.keys(b)]);
  const value = key => {
    const [from, to] = [a[key], b[key]];
    if (key === 'hang' && from && to) return swing(from, to, t);
    // A number that one pose lacks counts as 0: lean 40 against none is 30 at t = 0.25. Other
    // values that can't be mixed switch at the middle.
    if (typeof (from ?? to) === 'number') return (from ?? 0) * (1 - t) + (to ?? 0) * t;
    if (Array.isArray(from) && Array.isArray(to)) return from.map((v, i) => v * (1 - t) + to[i] * t);
    return t < 0.5 ? from : to;
  };
  return Object.fromEntries([...keys].map(key => [key, value(key)]));
}

/** Turns about the shoulder instead of cutting the corner, as an arm does. */
function swing(a, b, t) {
  // Rounding can push the product just past 1, where acos gives NaN.
  const angle = Math.acos(Math.min(1, Math.max(-1, dot(unit(a), unit(b)))));
  // Nearly parallel or opposite arms would divide by almost 0 below, so they are mixed straight.
  if (Math.sin(angle) < 0.01) return add(scale(a, 1 - t), scale(b, t));
  const towards = add(scale(unit(a), Math.sin((1 - t) * angle)), scale(unit(b), Math.sin(t * angle)));
  // Direction and length are blended apart: at halfway, arms of 0.6 and 0.4 give 0.5.
  return scale(towards, (length(a) * (1 - t) + length(b) * t) / Math.sin(angle));
}

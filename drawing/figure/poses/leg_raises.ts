/*
 * Describes leg raises, done lying down or hanging from a bar, as plain data for posing a figure.
 * A moving exercise pairs a start with an end built from the same body and hand fragments, so the
 * change is mostly in the legs; a held one has just an end. The exported table ties names to these
 * entries, and one entry can serve two names.
 */
import { pullUpBar } from '../gear';
import { like, palmDown } from './stances';

const flat = palmDown(0.2, 0.02, [1, 0, 0], 0.04);
const lying = { hip: [0, 0.105, 0], lean: -90, hands: flat };
const lying_raise = {
  start: { ...lying, feet: { thigh: 4, point: 30 } },
  end: { ...lying, feet: { thigh: 86, point: 30 } },
  view: [-72, 10],
  arrow: 'foot',
};

const low = { thigh: 10, point: 44 };
const lifted = { thigh: 32, point: 44 };
/**
 * The two feet entries swap places between start and end, so one thigh drops from 32 to 10 as the
 * other rises.
 */
const flutter = {
  start: { ...lying, bend: 14, nod: 16, feet: [lifted, low] },
  end: { ...lying, bend: 14, nod: 16, feet: [low, lifted] },
  view: [-60, 9],
  arrow: 'foot',
};

const hollow_hold = {
  end: {
    hip: [0, 0.105, 0],
    lean: -88,
    bend: 26,
    nod: 10,
    feet: { thigh: 18, point: 40 },
    hands: { chest: [0.15, 0.74, 0.02], open: [0, 0, 1], elbow: [1, 0, 0] },
  },
  view: [-76, 7],
};

/**
 * Used at both ends of the hanging raise, so the grip stays at height 2.2 while the hips tilt
 * beneath it.
 */
const onBar = { at: [0.24, 2.2, 0.02], bar: [1, 0, 0], palm: [0, 0, 1], elbow: [1, -0.2, 0] };
const hanging_raise = {
  start: { hip: [0, 1.135, 0], feet: { thigh: -2, point: 30 }, hands: onBar },
  end: { hip: [0, 1.145, -0.03], lean: -14, bend: 10, feet: { thigh: 84, point: 30 }, hands: onBar },
  gear: [pullUpBar],
  view: [-64, 6],
  arrow: 'foot',
  floor: false,
};

export const leg_raises = {
  leg_raise: lying_raise,
  hollow_hold,
  'Lying Leg Raise': lying_raise,
  'Flutter Kick': flutter,
  'Hanging Leg Raise': hanging_raise,
  'Hanging Knee Raise': like(hanging_raise, {
    end: { bend: 16, feet: { thigh: 106, bend: 112, point: 20 } },
    view: [-48, 6],
  }),
};

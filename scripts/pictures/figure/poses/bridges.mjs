/*
 * Hip lifts from lying, 25 cm up from 0.105 to 0.355, while the shared feet and hands stay
 * planted.
 */
import { like, palmDown } from './stances.mjs';

const feet = { ball: [0.11, 0.03, 0.5], yaw: 0, knee: [0, 1, 0] };
const hands = palmDown(0.27, 0.08, [1, 0, 0], 0.04);

const bridge = {
  start: { hip: [0, 0.105, 0], lean: -90, feet, hands },
  end: { hip: [0, 0.355, -0.05], lean: -120, bend: 4, nod: 28, feet, hands },
  view: [-70, 8],
  arrow: 'hips',
};

/**
 * Second in the pair, so this is the right leg.
 */
const lifted = { ball: [-0.1, 0.72, 0.74], pitch: -40, yaw: 0, knee: [0, 1, 0] };

export const bridges = {
  bridge,
  'Glute Bridge': bridge,
  'Single Leg Glute Bridge': like(bridge, { both: { feet: [feet, lifted] } }),
};

/*
 * Push-ups on fixed toes and palms: the hips rise from 0.19 to 0.435 and the lean falls from 87 to
 * 71, so trunk and feet must be changed together.
 */
import { like, palmDown } from './stances.mjs';

const toes = { ball: [0.08, 0.03, -0.89], pitch: 78, yaw: 0 };

const push_up = {
  start: {
    hip: [0, 0.19, -0.01],
    lean: 87,
    nod: -25,
    feet: toes,
    hands: palmDown(0.28, 0.33, [0.8, 0.5, -1]),
  },
  end: {
    hip: [0, 0.435, -0.055],
    lean: 71,
    nod: -25,
    feet: toes,
    hands: palmDown(0.28, 0.33, [0.5, 0.2, -1]),
  },
  view: [-58, 4],
  arrow: 'head',
};

export const push_ups = {
  push_up,
  'Push-Up': push_up,
  'Wide Push-Up': like(push_up, {
    start: { hands: palmDown(0.4, 0.33, [1, 0.5, -0.4]) },
    end: { hip: [0, 0.42, -0.05], lean: 72, hands: palmDown(0.4, 0.33, [0.8, 0.2, -0.6]) },
  }),
};

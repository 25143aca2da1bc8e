// Bodies in one straight line from the feet to the shoulders, that lean on their hands or hang from them.
import type { Pose } from '../figure';

const radians = Math.PI / 180;
const HIP_TO_SHOULDER = 0.4;
const LEG = 0.845;
const SHIN = 0.42;

/** From the ball of a foot to its ankle, upwards and forwards. */
function ankle(pitch: number): [up: number, along: number] {
  const [up, along] = [Math.sin(pitch * radians), Math.cos(pitch * radians)];
  return [0.125 * up + 0.06 * along, -0.125 * along + 0.06 * up];
}

interface Leaning extends Pose {
  arm: number;
  height?: number;
  support?: number;
  pitch?: number;
  knees?: boolean;
  apart?: number;
  below?: number;
}

/**
 * Face down, with the hands at the height `height` and z = 0.33. The toes, on something `support` high, or the knees
 * stay where they are while `arm` changes, the distance between hand and shoulder.
 */
export function leaning({
  arm,
  height = 0.035,
  support = 0,
  pitch = 78,
  knees = false,
  apart = 0.08,
  below = 0.15,
  ...pose
}: Leaning): Pose {
  const [up, along] = knees ? [0, 0] : ankle(pitch);
  const legs = knees ? 0.43 : LEG;
  const body = legs + HIP_TO_SHOULDER;
  const pivot = up + support + (knees ? 0.055 : 0.03);
  const to_hand = Math.hypot(body - below, 0.53);
  const far = Math.sqrt(to_hand ** 2 - (height - pivot) ** 2);
  const lean =
    Math.atan2(far, height - pivot) - Math.acos((body ** 2 + to_hand ** 2 - arm ** 2) / (2 * body * to_hand));
  const z = 0.33 - far;
  return {
    hip: [0, pivot + legs * Math.cos(lean), z + legs * Math.sin(lean)],
    lean: lean / radians,
    nod: -25,
    feet: knees ? shinsUp(apart, pivot, z) : { ball: [apart, 0.03 + support, z - along], pitch, yaw: 0 },
    ...pose,
  };
}

function shinsUp(x: number, y: number, z: number) {
  const [angle, pitch] = [42, 185];
  const [up, ahead] = ankle(pitch);
  const [rise, back] = [SHIN * Math.sin(angle * radians), SHIN * Math.cos(angle * radians)];
  return { ball: [x, y + rise - up, z - back - ahead], pitch, yaw: 0, knee: [0, -1, 0.3] };
}

interface Hanging extends Pose {
  arm: number;
  height: number;
  legs?: number;
  far: number;
  apart?: number;
}

/** Face up below the hands at `height` and z = 0, heels on the floor, `arm` between hand and shoulder. */
export function hangingBack({ arm, height, legs = LEG, far, apart = 0.09, ...pose }: Hanging): Pose {
  const body = legs + HIP_TO_SHOULDER;
  const heel = legs === LEG ? 0.11 : 0.46;
  const to_hand = Math.hypot(far, height - heel);
  const lean =
    -Math.atan2(far, height - heel) - Math.acos((body ** 2 + to_hand ** 2 - arm ** 2) / (2 * body * to_hand));
  const hip = [0, heel + legs * Math.cos(lean), far + legs * Math.sin(lean)];
  const straight = { ball: [apart, 0.192, far + 0.112], pitch: -62, yaw: 0, knee: [0, 1, 0.4] };
  const bent = { ball: [apart, 0.03, far + 0.12], yaw: 0, knee: [0, 1, 0.5] };
  return { hip, lean: lean / radians, nod: 10, feet: legs === LEG ? straight : bent, ...pose };
}

// What dishes are served in.
import type { Triple } from './turns';

export interface Vessel {
  /** The radius of its round, the height of the lip over its middle, half its thickness. */
  form: Triple;
  inside: string;
  outside: string;
  rim: string;
  /** How much of its grain shows. */
  wooden?: number;
  /** How high it is filled. */
  level: number;
}

const ceramic = { inside: '#f7f7f8', outside: '#dfe5ea', rim: '#5b93c0' };

export const vessels = {
  plate: { ...ceramic, form: [2.3, -2.055, 0.022], level: 0.2 },
  soup_plate: { ...ceramic, form: [1.5, -1.09, 0.024], level: 0.3 },
  bowl: { ...ceramic, outside: '#3f7cb0', rim: '#7fb0d6', form: [1.12, -0.47, 0.024], level: 0.57 },
  pan: { inside: '#4a5058', outside: '#2d3238', rim: '#666e78', form: [1.9, -1.62, 0.03], level: 0.2 },
  board: {
    ...{ inside: '#e3bd86', outside: '#b98a52', rim: '#cf9f64', wooden: 0.3 },
    ...{ form: [16, -15.968, 0.045], level: 0.112 },
  },
} satisfies Record<string, Vessel>;

/** The height of a vessel's inside over a place. */
export function floorOf({ form: [radius, , thick] }: Vessel, x: number, z: number): number {
  return radius + 2 * thick - Math.sqrt(Math.max(0, radius ** 2 - x ** 2 - z ** 2));
}

/** How wide a vessel is inside where its filling ends. */
export function widthOf({ form: [radius, , thick], level }: Vessel): number {
  return Math.sqrt((radius - thick) ** 2 - (radius + thick - level) ** 2);
}

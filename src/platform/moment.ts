/**
 * A moment of this run of the app. Moments tell what came first, which the phone's clock can't: it may be put back
 * meanwhile.
 */
export interface Moment {
  readonly place: number;
}

let last_place = 0;

/** The present moment, later than all before it. */
export function moment(): Moment {
  return { place: ++last_place };
}

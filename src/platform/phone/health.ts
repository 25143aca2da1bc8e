import { ask } from './layer';

export interface HealthSample {
  type: string;
  value: string | number;
  start: Date;
  end: Date;
  source_name: string;
  source_id: string;
}

const simulated = () => import('./simulated_health');

/** The phone's health platform. Without a grant, reads and writes fail with a text that contains "OAuth consent". */
export const health = {
  /** Whether the platform is on this phone; the flag asks for one without the app that shows its data. */
  available(without_app: boolean, ok?: (available: boolean) => void): void {
    const check = () => simulated().then(platform => platform.isInstalled());
    ask('health.available', [without_app], check, ok);
  },

  /** Has the platform ask the user for these types of data. */
  authorize(types: readonly string[], ok?: () => void, fail?: (text: string) => void): void {
    ask('health.authorize', [types], () => simulated().then(platform => platform.authorize()), ok, fail);
  },

  /** Whether the user has granted these types: `ok` runs if so. */
  isAuthorized(types: readonly string[], ok?: () => void, fail?: (text: string) => void): void {
    const check = () => simulated().then(platform => platform.assureGrant());
    ask('health.isAuthorized', [types], check, ok, fail);
  },

  /** Gives back what the user has granted. */
  withdraw(ok?: () => void, fail?: (text: string) => void): void {
    ask('health.withdraw', [], () => simulated().then(platform => platform.withdraw()), ok, fail);
  },

  /** The steps, or the activities with their milliseconds, of each day as JSON. */
  days(type: 'steps' | 'activity', ok?: (json: string) => void, fail?: (text: string) => void): void {
    ask('health.days', [type], () => simulated().then(platform => platform.days(type)), ok, fail);
  },

  /** The samples of a time, newest first: weight in kg, height in m. */
  samples(
    start: Date,
    end: Date,
    type: string,
    ok?: (samples: HealthSample[]) => void,
    fail?: (text: string) => void,
  ): void {
    const read = () => simulated().then(platform => platform.samples(start, end, type));
    ask('health.samples', [start, end, type], read, ok, fail);
  },

  /** Stores a sample, once the user has granted it. */
  save(sample: HealthSample, ok?: () => void, fail?: (text: string) => void): void {
    ask('health.save', [sample], () => simulated().then(platform => platform.save(sample)), ok, fail);
  },
};

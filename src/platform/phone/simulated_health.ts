/*
 * Plays a health platform on top of the native store. The owner's settings and the app's grant are
 * separate data points: `authorize` and `withdraw` change the grant, while reading days or samples
 * and saving first pass `assureGrant`, which rejects without it.
 */
import type { HealthSample } from './health';
import { inNativeStore } from './native_store';

/** What the phone's owner makes of the platform. A browser has none, so it stands beside the app's data points. */
interface Platform {
  installed: boolean;
  /** Whether the owner says yes when asked. */
  grants: boolean;
  /** By day, "2026-03-09". */
  steps: Record<string, number>;
  /** Minutes by day. */
  sleep: Record<string, number>;
}

/**
 * Stored fields override the defaults one by one: `{ grants: false }` alone still counts as
 * installed, with no steps or sleep.
 */
async function platform(): Promise<Platform> {
  const known = await inNativeStore<Partial<Platform> | undefined>('data_points', points =>
    points.get('health_platform'),
  );
  return { installed: true, grants: true, steps: {}, sleep: {}, ...known };
}

const setGrant = (granted: boolean) =>
  inNativeStore('data_points', points => points.put(granted, 'health_granted'));

export async function isInstalled(): Promise<boolean> {
  return (await platform()).installed;
}

export async function authorize(): Promise<void> {
  const { installed, grants } = await platform();
  if (!installed || !grants) throw new Error('The user has refused');
  await setGrant(true);
}

/**
 * A grant that was never stored counts as refused, and a stored one doesn't help once the platform
 * is gone.
 */
export async function assureGrant(): Promise<void> {
  const granted = await inNativeStore('data_points', points => points.get('health_granted'));
  if (!granted || !(await isInstalled())) throw new Error('The user has not given OAuth consent');
}

export async function withdraw(): Promise<void> {
  if (!(await platform()).grants) throw new Error('The platform keeps the grant');
  await setGrant(false);
}

/**
 * Sleep goes out in ms: 450 minutes become 27,000,000. Steps stay plain numbers.
 */
export async function days(type: 'steps' | 'activity'): Promise<string> {
  await assureGrant();
  const { steps, sleep } = await platform();
  const buckets = Object.entries(type === 'steps' ? steps : sleep).map(([day, amount]) => ({
    startDate: day,
    endDate: day,
    value: type === 'steps' ? amount : { sleep: { duration: amount * 60_000 } },
  }));
  return JSON.stringify(buckets);
}

/**
 * Both ends of the range count, and only a sample's start is compared, so one may end after `end`.
 * The newest comes first.
 */
export async function samples(start: Date, end: Date, type: string): Promise<HealthSample[]> {
  await assureGrant();
  const all = await inNativeStore<HealthSample[]>('health_samples', table => table.getAll());
  return all
    .filter(sample => sample.type === type && sample.start >= start && sample.start <= end)
    .sort((one, other) => other.start.getTime() - one.start.getTime());
}

export async function save(sample: HealthSample): Promise<void> {
  await assureGrant();
  await inNativeStore('health_samples', table => table.add(sample));
}

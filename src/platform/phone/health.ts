import { ask } from './layer';
import { inNativeStore } from './native_store';

export interface HealthSample {
  type: string;
  value: string | number;
  start: Date;
  end: Date;
  source_name: string;
  source_id: string;
}

/** The phone's health platform. */
export const health = {
  /** Stores a sample, once the user has granted it. */
  save(sample: HealthSample, ok?: () => void, fail?: (text: string) => void): void {
    ask('health.save', [sample], () => keep(sample), ok, fail);
  },
};

async function keep(sample: HealthSample): Promise<void> {
  const granted = await inNativeStore('data_points', points => points.get('health_granted'));
  if (!granted) throw new Error('The user has not given OAuth consent');
  await inNativeStore('health_samples', samples => samples.add(sample));
}

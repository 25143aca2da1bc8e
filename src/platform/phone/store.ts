import { ask } from './layer';
import { inNativeStore } from './native_store';

/** What the phone keeps in it, for itself and for a watch. */
export type DataPoint =
  | 'user_id'
  | 'pre_auth_identifier'
  | 'install_date'
  | 'latest_update_date'
  | 'difficulty_level'
  | 'healthkit_authorized'
  | 'timer_rest_disabled'
  | 'timer_performance_disabled'
  | 'trainingLocationDate'
  | 'trainingLocationExercise';

/** Data points: a small memory on the phone that outlives local storage. */
export const store = {
  /** The value, or "NONE". */
  read(name: DataPoint, ok?: (value: string | number) => void): void {
    const read = () => inNativeStore<string | number | undefined>('data_points', points => points.get(name));
    ask('store.read', [name], async () => (await read()) ?? 'NONE', ok);
  },

  write(name: DataPoint, value: string | number, ok?: () => void): void {
    const write = () => inNativeStore('data_points', points => points.put(value, name));
    ask('store.write', [name, value], write, ok);
  },

  remove(name: DataPoint, ok?: () => void): void {
    ask('store.remove', [name], () => inNativeStore('data_points', points => points.delete(name)), ok);
  },
};

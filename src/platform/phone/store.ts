import { ask } from './layer';
import { inNativeStore } from './native_store';

/** Data points: a small memory on the phone that outlives local storage. */
export const store = {
  /** The value, or "NONE". */
  read(name: string, ok?: (value: string | number) => void): void {
    const read = () => inNativeStore<string | number | undefined>('data_points', points => points.get(name));
    ask('store.read', [name], async () => (await read()) ?? 'NONE', ok);
  },

  write(name: string, value: string | number, ok?: () => void): void {
    const write = () => inNativeStore('data_points', points => points.put(value, name));
    ask('store.write', [name, value], write, ok);
  },

  remove(name: string, ok?: () => void): void {
    ask('store.remove', [name], () => inNativeStore('data_points', points => points.delete(name)), ok);
  },
};

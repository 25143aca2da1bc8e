import { ask } from './layer';
import { inNativeStore } from './native_store';

/** Data points: a small memory on the phone that outlives local storage. */
export const store = {
  /** The value, or "NONE". */
  read(name: string, ok?: (value: string | number) => void): void {
    ask(
      'store.read',
      [name],
      async () =>
        (await inNativeStore<string | number | undefined>('data_points', points => points.get(name))) ??
        'NONE',
      ok,
    );
  },

  write(name: string, value: string | number, ok?: () => void): void {
    ask(
      'store.write',
      [name, value],
      () => inNativeStore('data_points', points => points.put(value, name)),
      ok,
    );
  },

  remove(name: string, ok?: () => void): void {
    ask('store.remove', [name], () => inNativeStore('data_points', points => points.delete(name)), ok);
  },
};

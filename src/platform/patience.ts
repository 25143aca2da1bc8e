import { after } from './tasks';

/** Waits for something, but so many ms at most. */
export function atMost(patience: number, coming: Promise<unknown>): Promise<void> {
  return new Promise(resolve => {
    const limit = after(patience, resolve);
    void coming.then(() => {
      limit.cancel();
      resolve();
    });
  });
}

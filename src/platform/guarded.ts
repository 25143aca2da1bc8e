/** Runs what others have given. An error in it stops nothing here: the window's error event reports it. */
export function guarded(run: () => void): void {
  try {
    run();
  } catch (error) {
    queueMicrotask(() => {
      throw error;
    });
  }
}

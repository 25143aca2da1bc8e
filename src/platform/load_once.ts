import { askForMissingFiles, untilThere } from './missing_files';

/**
 * Imports code that the start doesn't need at the first call, for that and all later ones. What they do with it happens
 * in the order of the calls, whereas a second `import()` can overtake one that still waits for its styles. Once the code
 * is there, it comes without leaving the task, so that a screen is there in one step. After a failure the next call
 * tries again.
 */
export function loadOnce<Code>(load: () => Promise<Code>): () => Promise<Code> {
  let loading: Promise<Code> | undefined;
  return () => {
    loading ??= load().catch(error => {
      loading = undefined;
      throw error;
    });
    return loading;
  };
}

/** What is still on its way, or can't be had yet. */
const coming = new WeakMap<() => Promise<unknown>, Promise<unknown>>();

/**
 * Does something with code that may come late, for what opens nothing: it sees to what is there when it runs. Code that
 * can't be had is asked for until it is there; what was to be done with it then happens in the order of the calls, if
 * they share a `loadOnce`. What comes to the screen is described by `later`, or opened by `QVApp.ui.openLate`.
 */
export function withCode<Code>(load: () => Promise<Code>, act: (code: Code) => unknown): void {
  if (coming.has(load)) askForMissingFiles();
  else {
    const arrival = untilThere(load);
    const forget = () => coming.delete(load);
    coming.set(load, arrival);
    arrival.then(forget, forget);
  }
  void (coming.get(load) as Promise<Code>).then(act);
}

/** How code comes that the start doesn't need. */

import { askForMissingFiles, untilThere } from './missing_files';

/** The functions of some code as one can call them before it is there. */
type WhenThere<Code> = {
  readonly [Name in keyof Code]: Code[Name] extends (...given: infer Given) => infer Result
    ? (...given: Given) => Promise<Awaited<Result>>
    : never;
};

/**
 * Code that is imported when it is first needed: `const music = new LateCode(() => import('./music'))`. A component of it
 * is described by `later`, and what a tap asks for is opened by `QVApp.ui.openLate`.
 */
export class LateCode<Code extends object> {
  /** The code, if it has been imported. */
  there: Code | undefined;
  private coming: Promise<Code> | undefined;

  constructor(private readonly importCode: () => Promise<Code>) {}

  /** Imports it, once. Fails if it can't be had now; the next call tries again. */
  readonly load = loadOnce(async () => {
    this.there = await this.importCode();
    return this.there;
  });

  /** Imports it, however often it has to be asked for. */
  bring(): Promise<Code> {
    if (this.coming) askForMissingFiles();
    this.coming ??= untilThere(this.load).finally(() => {
      this.coming = undefined;
    });
    return this.coming;
  }

  /**
   * Its functions, for what opens nothing: each runs once the code is there, in the order of the calls, and sees to what
   * it finds by then.
   */
  readonly whenThere = new Proxy({} as WhenThere<Code>, {
    get:
      (_, name) =>
      (...given: unknown[]) =>
        this.bring().then(code => (code[name as keyof Code] as (...given: unknown[]) => unknown)(...given)),
  });
}

/**
 * Loads something at the first call, for that and all later ones; after a failure the next call tries again. Once it is
 * there, it comes without leaving the task, so that a screen is there in one step.
 */
export function loadOnce<Result>(load: () => Promise<Result>): () => Promise<Result> {
  let loading: Promise<Result> | undefined;
  return () => {
    loading ??= load().catch(error => {
      loading = undefined;
      throw error;
    });
    return loading;
  };
}

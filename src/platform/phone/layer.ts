/** The rules that hold for every member of the phone layer. */

import { for_tests, noteCall, setAnswer, test_settings } from './test_driver';

/** True once the phone's plug-ins are there. A browser has them from the first script on. */
export function pluginsPresent(): boolean {
  if (test_settings.plugins === 'never') return false;
  if (test_settings.plugins === 'late') return performance.now() >= (test_settings.delay ?? 0);
  return true;
}

/** Whether a test asks for the simulated form of this member. */
export function isSimulated(member: string): boolean {
  return test_settings.simulated?.includes(member) ?? false;
}

/** Begins a call that has no answer. False: the plug-ins are missing, and the call is to be ignored. */
export function begin(operation: string, ...details: unknown[]): boolean {
  if (!pluginsPresent()) return false;
  if (for_tests) noteCall(operation, details);
  return true;
}

/**
 * A call that is answered: `ok` or `fail` runs at most once, after the call has returned.
 * Work that never settles leaves the caller without an answer.
 */
export function ask<T>(
  operation: string,
  details: readonly unknown[],
  work: () => T | Promise<T>,
  ok?: (value: T) => void,
  fail?: (text: string) => void,
): void {
  if (!begin(operation, ...details)) return;
  const answer = (for_tests && answerOfTest<T>(operation)) || new Promise<T>(resolve => resolve(work()));
  // In a task of their own the callbacks' errors reach the window's error event.
  answer.then(
    value => queueMicrotask(() => ok?.(value)),
    (error: unknown) => queueMicrotask(() => fail?.(error instanceof Error ? error.message : String(error))),
  );
}

function answerOfTest<T>(operation: string): Promise<T> | undefined {
  const answer = setAnswer(operation);
  if (!answer) return undefined;
  if (answer.kind === 'silent') return new Promise(() => {});
  return answer.kind === 'ok' ? Promise.resolve(answer.value as T) : Promise.reject(answer.value ?? 'failed');
}

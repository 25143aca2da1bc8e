/** What a test sets and sees of the phone. Only builds made for tests carry it. */

import { now } from '../tasks';

export const for_tests: boolean = import.meta.env.MODE === 'test';

interface TestSettings {
  /** When the plug-ins are there: from the start, `delay` ms after it, or never. */
  plugins?: 'now' | 'late' | 'never';
  delay?: number;
  /** Members that take their simulated form although the browser has the thing. */
  simulated?: string[];
}

interface PhoneCall {
  operation: string;
  arguments: readonly unknown[];
  time: number;
}

export type Answer = { kind: 'ok' | 'fail'; value?: unknown } | { kind: 'silent' };

declare global {
  var phone_test_settings: TestSettings | undefined;
  var phone_test: PhoneTest | undefined;
}

/** What the page offers to a test. Operations are named with their member: "google.signIn". */
interface PhoneTest {
  calls(member: string): PhoneCall[];
  answer(operation: string, kind: Answer['kind'], value?: unknown): void;
  raise(event: string, value?: unknown): void;
  reset(): Promise<void>;
}

export const test_settings: TestSettings = (for_tests && globalThis.phone_test_settings) || {};

const calls: PhoneCall[] = [];
const answers = new Map<string, Answer>();

/** Keeps a call for `phone_test.calls`. */
export function noteCall(operation: string, details: readonly unknown[]): void {
  calls.push({ operation, arguments: details, time: now() });
}

/** The answer that a test has set for this operation. */
export function setAnswer(operation: string): Answer | undefined {
  return answers.get(operation);
}

/** Offers the driver to the page's tests. */
export function offerDriver(driver: Pick<PhoneTest, 'raise' | 'reset'>): void {
  globalThis.phone_test = {
    ...driver,
    calls: member => calls.filter(call => call.operation.startsWith(`${member}.`)),
    answer: (operation, kind, value) => void answers.set(operation, { kind, value }),
  };
}

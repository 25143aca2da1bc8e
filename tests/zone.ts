import { afterEach, expect, vi } from 'vitest';

afterEach(() => void vi.unstubAllEnvs());

/** Moves a test to another time zone until it ends. A runner in which that does nothing fails the test. */
export function moveTo(zone: string): void {
  vi.stubEnv('TZ', zone);
  expect(Intl.DateTimeFormat().resolvedOptions().timeZone).toBe(zone);
}

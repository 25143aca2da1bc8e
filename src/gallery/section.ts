import type { Description } from '../platform/screen';

/**
 * One component in its states, by what is to be seen. A state that takes the whole screen is a function that opens
 * it. Each file in `sections/` exports one of these as `section` and is found by itself.
 */
export type Section = Record<string, Description | (() => void)>;

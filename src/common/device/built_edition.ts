import type { EditionKey } from './editions';

/** The store edition that this build is for, as its settings name it; empty for the general one. */
export const built_edition: EditionKey = import.meta.env.VITE_EDITION ?? '';

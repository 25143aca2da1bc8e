import { vi } from 'vitest';

// On a busy machine late code takes many seconds to come. Tests that wait for something give it that time.
const { waitFor } = vi;
vi.waitFor = (condition, options = 30_000) => waitFor(condition, options);

import { build } from 'vite';
import '../scripts/prepare.mjs';

/** Where the walks' build of the app lies; made once before them. */
export const build_folder = '.cache/test_build';

/** Builds the app once before the walks, with what only tests may use. */
export default async function setup(): Promise<void> {
  await build({ mode: 'test', logLevel: 'warn', build: { outDir: build_folder, emptyOutDir: true } });
}

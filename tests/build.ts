import { build } from 'vite';
import { build_folder } from './walk';

/** Builds the app once before the walks, with what only tests may use. */
export default async function setup(): Promise<void> {
  await build({ mode: 'test', logLevel: 'warn', build: { outDir: build_folder, emptyOutDir: true } });
}

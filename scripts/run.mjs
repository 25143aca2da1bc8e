/**
 * Runs a script of this folder by its name: `node scripts/run.mjs render_pictures`. It brings in the packages first, and with them
 * what lets Node 20 read types, and writes the files that aren't kept in the repository.
 */
import { installPackages } from './prepare.mjs';

installPackages();
await import('@oxc-node/core/register');
const { default: writeGenerated } = await import('./generated.ts');
writeGenerated();
const [script] = process.argv.splice(2, 1);
await import(`./${script}.ts`);

/**
 * Runs a script of this folder or of `drawing/` by its name: `node scripts/run.mjs render_pictures`. It brings in the
 * packages first, and with them what lets Node 20 read types, and writes the files that aren't kept in the repository.
 */
import { existsSync } from 'node:fs';
import { installPackages } from './prepare.mjs';

installPackages();
await import('@oxc-node/core/register');
const { default: writeGenerated } = await import('./generated.ts');
writeGenerated();
const [script] = process.argv.splice(2, 1);
const own = new URL(`${script}.ts`, import.meta.url);
await import(existsSync(own) ? own.href : `../drawing/${script}.ts`);

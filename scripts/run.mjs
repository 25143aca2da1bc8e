/**
 * Runs a script of this folder by its name: `node scripts/run.mjs icons`. It brings in the packages first, and with them
 * what lets Node 20 read types.
 */
import { installPackages } from './prepare.mjs';

installPackages();
await import('@oxc-node/core/register');
const [script] = process.argv.splice(2, 1);
await import(`./${script}.ts`);

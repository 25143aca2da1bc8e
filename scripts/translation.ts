/** `node scripts/run.mjs translation fr` tells what French lacks. */
import { translationFaults } from './checks/catalogues';

for (const fault of translationFaults(process.argv[2] ?? '')) console.log(fault);

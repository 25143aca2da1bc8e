/** `npm run check` */
import { check } from './checks';

if (!(await check())) process.exit(1);

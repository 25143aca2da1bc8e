/** `npm run build`: a release in `dist/`, for which `--` brings Vite's options, such as `-- --base=/app/`. */
import { spawnSync } from 'node:child_process';

// Windows starts npx by its shell alone.
const shell = process.platform === 'win32';
const { status } = spawnSync('npx', ['vite', 'build', ...process.argv.slice(2)], { stdio: 'inherit', shell });
process.exit(status ?? 1);

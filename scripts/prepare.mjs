/** Brings in the packages that a fresh machine lacks. It runs before there are any, so it is plain JavaScript. */
import { spawnSync } from 'node:child_process';
import { existsSync, readFileSync, statSync, utimesSync } from 'node:fs';

// Vite bundles its configuration, and would warn how that loads without being bundled.
process.env.VITE_CONFIG_NATIVE_IGNORE_WARNING = 'true';

const installed = 'node_modules/.package-lock.json';

/** Installs the packages when some are missing or the list has changed since. */
export function installPackages() {
  if (areInstalled()) return;
  // Windows starts npm by its shell alone.
  const shell = process.platform === 'win32';
  // Of those that are there it brings only what has changed, and `--no-save` leaves the list as it is.
  const { status } = spawnSync('npm', ['install', '--no-save'], { stdio: 'inherit', shell });
  // It leaves the time of its own list as it was when nothing was missing.
  if (status === 0) return utimesSync(installed, new Date(), new Date());
  console.error('The packages could not be installed.');
  process.exit(1);
}

function areInstalled() {
  if (!existsSync(installed) || statSync(installed).mtimeMs < statSync('package-lock.json').mtimeMs)
    return false;
  // An installation that was interrupted may have written its list already.
  const { packages } = JSON.parse(readFileSync('package-lock.json', 'utf8'));
  return Object.keys(packages).every(path => packages[path].optional || existsSync(path || '.'));
}

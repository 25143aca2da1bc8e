/** Brings in the packages that a fresh machine lacks. It runs before there are any, so it is plain JavaScript. */
import { spawnSync } from 'node:child_process';
import { existsSync, readFileSync, statSync } from 'node:fs';

// Vite bundles its configuration: how that would load without being bundled is no news to anybody.
process.env.VITE_CONFIG_NATIVE_IGNORE_WARNING = 'true';

/** Installs the packages when some are missing or the list has changed since. */
export function installPackages() {
  if (areInstalled()) return;
  // Windows starts npm by its shell alone.
  const shell = process.platform === 'win32';
  // Of those that are there it brings only what has changed, and `--no-save` leaves the list as it is.
  if (spawnSync('npm', ['install', '--no-save'], { stdio: 'inherit', shell }).status === 0) return;
  console.error('The packages could not be installed.');
  process.exit(1);
}

function areInstalled() {
  const installed = 'node_modules/.package-lock.json';
  if (!existsSync(installed) || statSync(installed).mtimeMs < statSync('package-lock.json').mtimeMs)
    return false;
  // An installation that was interrupted may have written its list already.
  const { packages } = JSON.parse(readFileSync('package-lock.json', 'utf8'));
  return Object.keys(packages).every(path => packages[path].optional || existsSync(path || '.'));
}

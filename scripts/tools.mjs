// What the commands share: a fresh clone has only Node.js and npm.
import { spawnSync } from 'node:child_process';
import { existsSync, readFileSync } from 'node:fs';
import { delimiter, join } from 'node:path';
import { fileURLToPath } from 'node:url';

export const root = fileURLToPath(new URL('..', import.meta.url));

export function run(command, args, options = {}) {
  const { status, error } = spawnSync(command, args, { cwd: root, stdio: 'inherit', ...options });
  if (error) console.error(error.message);
  return status === 0;
}

/** Runs a tool of the project's own packages. */
export function tool(name, args, options) {
  return run(process.execPath, [join(root, 'node_modules', binary(name)), ...args], options);
}

function binary(name) {
  const { bin } = JSON.parse(readFileSync(join(root, 'node_modules', name, 'package.json'), 'utf8'));
  return join(name, typeof bin === 'string' ? bin : Object.values(bin)[0]);
}

/** Installs the packages when they are missing or no longer the ones that the lock file names. */
export function installPackages() {
  const wanted = packagesOf('package-lock.json');
  const installed = packagesOf('node_modules/.package-lock.json');
  const complete = Object.entries(wanted).every(
    ([path, { version, optional }]) => !path || optional || installed[path]?.version === version,
  );
  if (complete) return;
  console.log('Installing packages ...');
  // Also where `NODE_ENV` says that nothing is built; without warnings, of which none needs anybody to act.
  const options = ['--include=dev', '--no-audit', '--no-fund', '--loglevel=error'];
  if (!run('npm', ['ci', ...options], { shell: process.platform === 'win32' })) {
    console.error('The packages could not be installed: see above.');
    process.exit(1);
  }
}

function packagesOf(file) {
  const path = join(root, file);
  return existsSync(path) ? (JSON.parse(readFileSync(path, 'utf8')).packages ?? {}) : {};
}

const browsers = ['chromium', 'chromium-browser', 'google-chrome', 'google-chrome-stable'];

/** The Chromium that the journeys run in: `CHROMIUM`, the one on the PATH, or Debian's where it may be installed. */
export function findChromium() {
  if (process.env.CHROMIUM) return process.env.CHROMIUM;
  return onPath() ?? (installChromium() ? onPath() : undefined);
}

function onPath() {
  const folders = (process.env.PATH ?? '').split(delimiter);
  return browsers
    .flatMap((name) => folders.map((folder) => join(folder, name)))
    .find((path) => existsSync(path));
}

function installChromium() {
  if (process.getuid?.() !== 0 || !existsSync('/usr/bin/apt-get')) return false;
  console.log('Installing Chromium ...');
  const quiet = {
    stdio: ['ignore', 'ignore', 'inherit'],
    env: { ...process.env, DEBIAN_FRONTEND: 'noninteractive' },
  };
  return run('apt-get', ['update'], quiet) && run('apt-get', ['install', '-y', 'chromium'], quiet);
}

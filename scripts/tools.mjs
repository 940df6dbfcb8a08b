// Shared by the commands. In a fresh clone, only Node.js and npm are available.
import { spawnSync } from 'node:child_process';
import { existsSync, readFileSync } from 'node:fs';
import { delimiter, join } from 'node:path';
import { fileURLToPath } from 'node:url';

// Vite needs this feature, too.
if (!process.features.require_module) {
  console.error(`This is Node.js ${process.version}. Please install version 24 or later.`);
  process.exit(1);
}

export const root = fileURLToPath(new URL('..', import.meta.url));

export function run(command, args, options = {}) {
  const { status, error } = spawnSync(command, args, { cwd: root, stdio: 'inherit', ...options });
  if (error) console.error(error.message);
  return status === 0;
}

/** Runs a command-line tool from the project's packages. */
export function tool(name, args, options) {
  return run(process.execPath, [toolPath(name), ...args], options);
}

export function toolPath(name) {
  const folder = join(root, 'node_modules', name);
  const { bin } = JSON.parse(readFileSync(join(folder, 'package.json'), 'utf8'));
  return join(folder, typeof bin === 'string' ? bin : Object.values(bin)[0]);
}

/** Installs the packages if they are missing or do not match the lock file. */
export function installPackages() {
  const locked = packagesOf('package-lock.json');
  const installed = packagesOf('node_modules/.package-lock.json');
  const isComplete = Object.entries(locked).every(
    ([path, { version, optional }]) => !path || optional || installed[path]?.version === version,
  );
  if (isComplete) return;
  console.log('Installing packages ...');
  // Includes development packages even if `NODE_ENV` is "production", and hides warnings that need no action.
  const options = ['--include=dev', '--no-audit', '--no-fund', '--loglevel=error'];
  if (!run('npm', ['ci', ...options], { shell: process.platform === 'win32' })) {
    console.error('The packages could not be installed. See the error above.');
    process.exit(1);
  }
}

function packagesOf(file) {
  const path = join(root, file);
  return existsSync(path) ? (JSON.parse(readFileSync(path, 'utf8')).packages ?? {}) : {};
}

/** The headless shells come first: they draw no windows, which saves most of the time for a new profile. */
const browsers = [
  'chromium-headless-shell',
  'chrome-headless-shell',
  'chromium',
  'chromium-browser',
  'google-chrome',
  'google-chrome-stable',
];

/**
 * Returns the path of Chromium for the journeys: `CHROMIUM`, the one on the PATH, or Debian's, which is
 * installed if possible.
 */
export function findChromium() {
  if (process.env.CHROMIUM) return process.env.CHROMIUM;
  return findOnPath() ?? (installChromium() ? findOnPath() : undefined);
}

function findOnPath() {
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
  const install = (name) => run('apt-get', ['install', '-y', name], quiet);
  return run('apt-get', ['update'], quiet) && (install('chromium-headless-shell') || install('chromium'));
}

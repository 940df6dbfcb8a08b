// Runs all checks, also in a fresh clone: format, lint, types, unused exports, unit tests, build, oldest
// browsers, size and journeys.
import { spawn } from 'node:child_process';
import { findChromium, installPackages, root, tool, toolPath } from './tools.mjs';

installPackages();
const chromium = findChromium();
if (!chromium) {
  console.error(
    'The journeys need Chromium. Install it, or set the environment variable CHROMIUM to its path.',
  );
  process.exit(1);
}

const failed = [];

/** Shows the output once the check has finished, because others run at the same time. */
async function check(name, ...command) {
  const output = [];
  const colors = process.stdout.isTTY ? { FORCE_COLOR: '1' } : {};
  const running = spawn(process.execPath, command, { cwd: root, env: { ...process.env, ...colors } });
  for (const stream of [running.stdout, running.stderr]) stream.on('data', (part) => output.push(part));
  const code = await new Promise((resolve) => running.on('close', resolve));
  console.log(`\n== ${name}\n${Buffer.concat(output)}`.trimEnd());
  if (code !== 0) failed.push(name);
  return code === 0;
}

async function checkBuild() {
  if (!(await check('build', toolPath('vite'), 'build', '--logLevel', 'warn'))) return;
  await Promise.all([check('oldest browsers', 'scripts/browsers.mjs'), check('size', 'scripts/size.mjs')]);
}

console.log('Checking the code ...');
await Promise.all([
  check('format and lint', toolPath('@biomejs/biome'), 'check', '--error-on-warnings', '.'),
  check('floors', 'scripts/floors.mjs'),
  check('types', toolPath('typescript'), '--noEmit'),
  // Finds unused exports and files.
  check('exports', toolPath('knip'), '--no-progress'),
  check('unit tests', toolPath('vitest'), 'run'),
  checkBuild(),
]);

if (!failed.length) {
  console.log('\n== journeys');
  const env = { ...process.env, CHROMIUM: chromium };
  if (!tool('vitest', ['run', '--config', 'tests/vitest.config.ts'], { env })) failed.push('journeys');
}
if (failed.length) {
  console.error(`\nFailed: ${failed.join(', ')}`);
  process.exit(1);
}

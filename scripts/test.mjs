// Everything that must hold, from a fresh clone: format, lint, types, no exports without a user, unit tests,
// build, oldest browsers, size, journeys.
import { findChromium, installPackages, run, tool } from './tools.mjs';

installPackages();
const chromium = findChromium();
if (!chromium) {
  console.error('The journeys need Chromium: install it, or name its path in the variable CHROMIUM.');
  process.exit(1);
}

const steps = {
  'format and lint': () => tool('@biomejs/biome', ['check', '--error-on-warnings', '.']),
  floors: () => run(process.execPath, ['scripts/floors.mjs']),
  types: () => tool('typescript', ['--noEmit']),
  // A helper that only its own file needs has no `export`, and one that nobody needs goes.
  exports: () => tool('knip', ['--no-progress']),
  'unit tests': () => tool('vitest', ['run']),
  build: () => tool('vite', ['build', '--logLevel', 'warn']),
  'oldest browsers': () => run(process.execPath, ['scripts/browsers.mjs']),
  size: () => run(process.execPath, ['scripts/size.mjs']),
  journeys: () =>
    tool('vitest', ['run', '--config', 'tests/vitest.config.ts'], {
      env: { ...process.env, CHROMIUM: chromium },
    }),
};

for (const [name, step] of Object.entries(steps)) {
  console.log(`\n== ${name}`);
  if (step()) continue;
  console.error(`\nFailed: ${name}`);
  process.exit(1);
}

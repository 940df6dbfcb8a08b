// Runs all checks, also in a fresh clone: format, lint, types, unused exports, unit tests, build, oldest
// browsers, size and journeys.
import { findChromium, installPackages, run, tool } from './tools.mjs';

installPackages();
const chromium = findChromium();
if (!chromium) {
  console.error(
    'The journeys need Chromium. Install it, or set the environment variable CHROMIUM to its path.',
  );
  process.exit(1);
}

const steps = {
  'format and lint': () => tool('@biomejs/biome', ['check', '--error-on-warnings', '.']),
  floors: () => run(process.execPath, ['scripts/floors.mjs']),
  types: () => tool('typescript', ['--noEmit']),
  // Finds unused exports and files.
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

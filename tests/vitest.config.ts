import { availableParallelism, totalmem } from 'node:os';
import { defineConfig } from 'vitest/config';

// Each file starts a server and a browser, so the number of parallel files depends on the processors and memory.
const atOnce = Math.max(1, Math.min(availableParallelism(), Math.floor(totalmem() / 2e9)));

export default defineConfig({
  test: {
    // The machine may be busy. A step that hangs fails much earlier.
    expect: { poll: { timeout: 30_000 } },
    root: import.meta.dirname,
    silent: 'passed-only',
    include: ['**/*.journey.ts'],
    testTimeout: 300_000,
    hookTimeout: 300_000,
    pool: 'forks',
    // Loads the servers once in each process, not for each file.
    isolate: false,
    maxWorkers: atOnce,
  },
});

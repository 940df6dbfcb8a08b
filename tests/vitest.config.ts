import { availableParallelism, totalmem } from 'node:os';
import { defineConfig } from 'vitest/config';

// Each file starts a server and a browser, so the number of parallel files depends on the processors and memory.
const atOnce = Math.max(1, Math.min(availableParallelism(), Math.floor(totalmem() / 2e9)));

export default defineConfig({
  test: {
    // The machine may be busy.
    expect: { poll: { timeout: 30_000 } },
    root: import.meta.dirname,
    silent: 'passed-only',
    include: ['**/*.journey.ts'],
    testTimeout: 120_000,
    hookTimeout: 120_000,
    pool: 'forks',
    maxWorkers: atOnce,
  },
});

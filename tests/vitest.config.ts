import { availableParallelism, totalmem } from 'node:os';
import { defineConfig } from 'vitest/config';

// Each file has a server and a browser of its own: as many at a time as there are processors, and room in the memory.
const atOnce = Math.max(1, Math.min(availableParallelism(), Math.floor(totalmem() / 2e9)));

export default defineConfig({
  test: {
    // A busy machine is no fault of the application.
    expect: { poll: { timeout: 30_000 } },
    root: import.meta.dirname,
    silent: 'passed-only',
    include: ['**/*.journey.ts'],
    testTimeout: 120_000,
    hookTimeout: 120_000,
    pool: 'forks',
    poolOptions: { forks: { maxForks: atOnce, minForks: 1 } },
  },
});

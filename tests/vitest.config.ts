import { defineConfig } from 'vitest/config';

// Journeys share one machine's processor: a few at a time, each with a server and a browser of its own.
export default defineConfig({
  test: {
    // A busy machine is no fault of the application.
    expect: { poll: { timeout: 30_000 } },
    root: import.meta.dirname,
    include: ['**/*.journey.ts'],
    testTimeout: 120_000,
    hookTimeout: 120_000,
    pool: 'forks',
    poolOptions: { forks: { maxForks: 4 } },
  },
});

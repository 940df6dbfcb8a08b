import { resolve } from 'node:path';
import { tsImport } from 'tsx/esm/api';
import type { Plugin } from 'vite';
import { defineConfig } from 'vitest/config';

// Vite warns about imports without a file extension in the files that it loads itself.
const { plugins }: typeof import('./scripts/plugins') = await tsImport(
  './scripts/plugins.ts',
  import.meta.url,
);

/** The shell's `NODE_ENV` must not decide whether the application uses the demonstration's servers. */
const nodeEnv: Plugin = {
  name: 'node-env',
  config(_config, { command }) {
    process.env.NODE_ENV = command === 'build' ? 'production' : 'development';
  },
};

/** Drawing the login takes longer than everything else, and a busy machine delays other steps. */
const checks = { bundlerTimings: false };

export default defineConfig({
  plugins: [nodeEnv, ...plugins],
  // It loads its binary from its own folder.
  optimizeDeps: { exclude: ['@sqlite.org/sqlite-wasm'] },
  worker: { format: 'es', rolldownOptions: { checks } },
  build: {
    // The oldest supported browsers. scripts/browsers.mjs also reads them from here.
    target: ['chrome108', 'safari16.4'],
    // Keeps the names of files that have not changed since the last release, so that browsers do not download
    // them again.
    chunkImportMap: true,
    // The libraries' licences demand that their notices are delivered, too.
    license: { fileName: 'licenses.md' },
    rolldownOptions: {
      // Only the files that most others import. All would add a kilobyte for each ten screens to the login.
      experimental: { chunkImportMap: { include: ['main', 'icons', 'capture', 'kit'] } },
      checks,
      input: ['index.html', 'android.html', 'ios.html'].map((page) => resolve(import.meta.dirname, page)),
      // jsPDF only needs these for HTML, which the application never passes to it.
      external: ['canvg', 'html2canvas'],
      output: {
        codeSplitting: {
          // By default, each small shared module gets a file, but on a phone every request is slow: one icon
          // takes as long to load as all of them.
          groups: [
            { name: 'main', tags: ['$initial'], priority: 1 },
            { name: 'icons', test: /lucide-static/ },
            { name: 'capture', test: /src[\\/]capture/ },
            // Almost every page loads `kit`, but few need the large library for phone numbers.
            { name: 'kit', test: /src[\\/]kit[\\/](?!controls[\\/]phone-fields)/ },
            { name: 'phones', test: /phone-fields|phone-numbers|libphonenumber-js/ },
          ],
        },
      },
    },
  },
  test: {
    include: ['{src,server,scripts}/**/*.test.ts'],
    environment: 'happy-dom',
    environmentOptions: { happyDOM: { settings: { navigation: { disableChildPageNavigation: true } } } },
    silent: 'passed-only',
    // Prevents failures on a busy machine.
    testTimeout: 60_000,
    hookTimeout: 60_000,
    expect: { poll: { timeout: 30_000 } },
    // Reuses processes, because starting the environment for each file was slow. Each file still has its own
    // context. Objects from Node.js's own modules belong to another context; tests for which this matters use
    // the environment `node`.
    pool: 'vmForks',
    // Far enough from UTC to reveal code that uses the wrong date.
    env: { TZ: 'Asia/Kolkata' },
  },
});

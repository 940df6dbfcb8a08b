import { resolve } from 'node:path';
import type { Plugin } from 'vite';
import { defineConfig } from 'vitest/config';
import { chunkName } from './scripts/chunks';
import { deploymentCheck } from './scripts/deployment-check';
import { firstScreen } from './scripts/first-screen';
import { emitLanguageFiles } from './scripts/language-files';
import { pagePolicy } from './scripts/page-policy';
import { stableFileNames } from './scripts/stable-file-names';

/** The shell's `NODE_ENV` must not decide whether the application uses the demonstration's servers. */
const nodeEnv: Plugin = {
  name: 'node-env',
  config(_config, { command }) {
    process.env.NODE_ENV = command === 'build' ? 'production' : 'development';
  },
};

export default defineConfig({
  plugins: [nodeEnv, deploymentCheck(), pagePolicy(), firstScreen(), stableFileNames(), emitLanguageFiles()],
  // It loads its binary from its own folder.
  optimizeDeps: { exclude: ['@sqlite.org/sqlite-wasm'] },
  worker: { format: 'es' },
  // Older browsers only lack the newest scripts of Unicode. Without this, each use would compile the
  // expression again.
  esbuild: { supported: { 'regexp-unicode-property-escapes': true } },
  build: {
    // The oldest supported browsers. scripts/browsers.mjs also reads them from here.
    target: ['chrome108', 'safari16'],
    rollupOptions: {
      // Hides warnings about comments in libraries.
      onwarn: (warning, warn) => {
        if (warning.code !== 'INVALID_ANNOTATION') warn(warning);
      },
      // jsPDF only needs these for HTML, which the application never passes to it.
      external: ['canvg', 'html2canvas'],
      output: { manualChunks: chunkName, onlyExplicitManualChunks: true },
      input: ['index.html', 'android.html', 'ios.html'].map((page) => resolve(import.meta.dirname, page)),
    },
  },
  test: {
    include: ['{src,server,scripts}/**/*.test.ts'],
    environment: 'happy-dom',
    silent: 'passed-only',
    // Prevents failures on a busy machine.
    testTimeout: 60_000,
    hookTimeout: 60_000,
    // Reuses processes, because starting the environment for each file was slow. Each file still has its own
    // context. Objects from Node.js's own modules belong to another context; tests for which this matters use
    // the environment `node`.
    pool: 'vmForks',
    // Far enough from UTC to reveal code that uses the wrong date.
    env: { TZ: 'Asia/Kolkata' },
  },
});

import { resolve } from 'node:path';
import { defineConfig } from 'vitest/config';
import { chunkOf } from './scripts/chunks';
import { deploymentCheck } from './scripts/deployment-check';
import { firstScreen } from './scripts/first-screen';
import { emitLanguageFiles } from './scripts/language-files';
import { lastingFiles } from './scripts/lasting-files';
import { pagePolicy } from './scripts/page-policy';

export default defineConfig({
  plugins: [deploymentCheck(), pagePolicy(), firstScreen(), lastingFiles(), emitLanguageFiles()],
  // It looks for its binary beside itself.
  optimizeDeps: { exclude: ['@sqlite.org/sqlite-wasm'] },
  worker: { format: 'es' },
  // Only scripts that Unicode added lately are missing in older browsers: no reason to make expressions anew at each use.
  esbuild: { supported: { 'regexp-unicode-property-escapes': true } },
  build: {
    // The oldest browsers that the application serves: scripts/browsers.mjs reads them here.
    target: ['chrome108', 'safari16'],
    rollupOptions: {
      // A library's comment that the bundler passes over is nothing to act on.
      onwarn: (warning, warn) => {
        if (warning.code !== 'INVALID_ANNOTATION') warn(warning);
      },
      // The PDF writer would ask for these to draw markup, which nobody has it do.
      external: ['canvg', 'html2canvas'],
      output: { manualChunks: chunkOf, onlyExplicitManualChunks: true },
      input: ['index.html', 'android.html', 'ios.html'].map((page) => resolve(import.meta.dirname, page)),
    },
  },
  test: {
    include: ['{src,server,scripts}/**/*.test.ts'],
    environment: 'happy-dom',
    silent: 'passed-only',
    // A busy machine is no fault of the application.
    testTimeout: 60_000,
    hookTimeout: 60_000,
    // Processes stay, files get a fresh context each: most of the time went into loading the environment. What Node.js's
    // own libraries make is foreign to that context; a test that minds asks for the environment `node`.
    pool: 'vmForks',
    // Far enough from UTC that a day taken from the wrong calendar shows.
    env: { TZ: 'Asia/Kolkata' },
  },
});

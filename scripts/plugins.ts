/*
 * Collects the Vite plugins of the project in one list and defines one of them here, which appends
 * a library's licence to the list of licences after the normal handlers have run.
 */
import { readFileSync } from 'node:fs';
import { join } from 'node:path';
import type { Plugin } from 'vite';
import { deploymentCheck } from './deployment-check';
import { firstScreen } from './first-screen';
import { emitLanguageFiles } from './language-files';
import { pagePolicy } from './page-policy';
import { root } from './tools.mjs';

/** Vite's list of licences lacks libraries that only a worker uses. */
const workerLicence: Plugin = {
  name: 'worker-licence',
  apply: 'build',
  generateBundle: {
    order: 'post',
    handler(_options, bundle) {
      const list = bundle['licenses.md'];
      const folder = '@sqlite.org/sqlite-wasm';
      // Read before the list is looked up, so a missing licence file stops the build even if no
      // list is emitted.
      const text = readFileSync(join(root, 'node_modules', folder, 'LICENSE.md'), 'utf8');
      if (list?.type === 'asset') list.source = `${list.source}\n## ${folder}\n\n${text}`;
    },
  },
};

export const plugins = [deploymentCheck(), pagePolicy(), firstScreen(), emitLanguageFiles(), workerLicence];

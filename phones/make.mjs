// Builds the application and brings a platform's native project up to date with it: `npm run android`, `npm run ios`.
import { existsSync } from 'node:fs';
import { join } from 'node:path';
import { installPackages, run, tool } from '../scripts/tools.mjs';

const platform = process.argv[2];
const cwd = import.meta.dirname;
const capacitor = (words) =>
  run(process.execPath, [join(cwd, 'node_modules/@capacitor/cli/bin/capacitor'), ...words], { cwd });

installPackages();
if (!tool('vite', ['build', '--mode', 'phone', '--logLevel', 'warn'])) process.exit(1);
process.exit(capacitor([existsSync(join(cwd, platform)) ? 'sync' : 'add', platform]) ? 0 : 1);

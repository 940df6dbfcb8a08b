// Builds the application and brings a platform's native project up to date with it: `npm run android`, `npm run ios`.
import { existsSync } from 'node:fs';
import { join } from 'node:path';
import { installPackages, run, tool } from '../scripts/tools.mjs';

const platform = process.argv[2];
const cwd = import.meta.dirname;
const capacitor = (words, stdio = 'inherit') =>
  run(process.execPath, [join(cwd, 'node_modules/@capacitor/cli/bin/capacitor'), ...words], { cwd, stdio });

installPackages();
if (!tool('vite', ['build', '--mode', 'phone', '--logLevel', 'warn'])) process.exit(1);
if (!existsSync(join(cwd, platform))) {
  // On a new iOS project this command ends with an error of its own making; the next one tells what is really wrong.
  capacitor(['add', platform, ...(platform === 'ios' ? ['--packagemanager', 'SPM'] : [])], 'ignore');
}
process.exit(capacitor(['sync', platform]) ? 0 : 1);

// Builds the application and creates or updates a native project: `npm run android` or `npm run ios`. To
// connect the app to a running demonstration, add its URL: `npm run android http://192.168.1.5:4173`.
import { existsSync, readFileSync } from 'node:fs';
import { join } from 'node:path';
import { installPackages, run, tool } from '../scripts/tools.mjs';

const [platform, demonstration] = process.argv.slice(2);
const cwd = import.meta.dirname;
const capacitor = (words) =>
  run(process.execPath, [join(cwd, 'node_modules/@capacitor/cli/bin/capacitor'), ...words], { cwd });

/** Capacitor copies its settings into the project, but uses the app's id and name only in a new one. */
const copies = { android: 'android/app/src/main/assets', ios: 'ios/App/App' };
const identityIn = (folder) => {
  const file = join(cwd, folder, 'capacitor.config.json');
  if (!existsSync(file)) return undefined;
  const { appId, appName } = JSON.parse(readFileSync(file, 'utf8'));
  return `${appName} (${appId})`;
};
const former = identityIn(copies[platform]);
if (former && former !== identityIn('.')) {
  console.error(
    `The project in phones/${platform} is for ${former}. Delete that folder to create a new one.`,
  );
  process.exit(1);
}

installPackages();
if (demonstration) process.env.DEMONSTRATION = new URL(demonstration).origin;
// This mode also checks the URLs that phones need.
const mode = demonstration ? [] : ['--mode', 'phone'];
if (!tool('typescript', ['--noEmit']) || !tool('vite', ['build', ...mode, '--logLevel', 'warn']))
  process.exit(1);
process.exit(capacitor([existsSync(join(cwd, platform)) ? 'sync' : 'add', platform]) ? 0 : 1);

// Turns a copy of the built application into the app for this platform: uses its start page, and loads the
// bridge to the phone before all other scripts.
import { readFileSync, rmSync, writeFileSync } from 'node:fs';
import { join } from 'node:path';
import { build } from 'vite';

const pages = ['index.html', 'android.html', 'ios.html'];

/** The page's content security policy must allow the demonstration server. */
const withDemonstration = (page: string, server: string) =>
  page
    .replace(/<meta charset[^>]*>/, `$&<meta name="demonstration" content="${server}">`)
    .replace(/(connect|img|media|frame)-src 'self'/g, `$& ${server} ${server.replace('http', 'ws')}`);

/** If `demonstration` is set, the app connects to this URL instead of the deployment's servers. */
export async function installPage(platform: string, folder: string, demonstration?: string): Promise<void> {
  const built = readFileSync(join(folder, `${platform}.html`), 'utf8');
  const page = demonstration ? withDemonstration(built, demonstration) : built;
  for (const name of pages) rmSync(join(folder, name), { force: true });
  const bridge = '<script type="module" src="/bridge/bridge.js"></script>';
  writeFileSync(join(folder, 'index.html'), page.replace('<script type="module"', `${bridge}\n    $&`));
  await build({
    configFile: false,
    root: import.meta.dirname,
    base: '/bridge/',
    publicDir: false,
    logLevel: 'warn',
    build: {
      target: 'es2022',
      outDir: join(folder, 'bridge'),
      emptyOutDir: true,
      modulePreload: false,
      license: { fileName: 'licenses.md' },
      rollupOptions: {
        input: join(import.meta.dirname, 'src/bridge.ts'),
        output: { entryFileNames: '[name].js' },
      },
    },
  });
}

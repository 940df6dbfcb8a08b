// Makes a copy of the built application start as this platform's app: its own start page comes first, and the bridge
// to the phone before everything else in it.
import { readFileSync, rmSync, writeFileSync } from 'node:fs';
import { join } from 'node:path';
import { build } from 'vite';

const pages = ['index.html', 'android.html', 'ios.html'];

/** The page's policy names everybody whom it may talk to. */
const withDemonstration = (page: string, server: string) =>
  page
    .replace(/<meta charset[^>]*>/, `$&<meta name="demonstration" content="${server}">`)
    .replace(/(connect|img|media|frame)-src 'self'/g, `$& ${server} ${server.replace('http', 'ws')}`);

/** With the address of a `demonstration` the app talks to that, whichever deployment was built. */
export async function installPage(platform: string, folder: string, demonstration?: string): Promise<void> {
  const built = readFileSync(join(folder, `${platform}.html`), 'utf8');
  const page = demonstration ? withDemonstration(built, demonstration) : built;
  for (const name of pages) rmSync(join(folder, name), { force: true });
  const bridge = '<script type="module" src="/bridge/bridge.js"></script>';
  writeFileSync(join(folder, 'index.html'), page.replace('<script', `${bridge}\n    <script`));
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
      rollupOptions: {
        input: join(import.meta.dirname, 'src/bridge.ts'),
        output: { entryFileNames: '[name].js' },
      },
    },
  });
}

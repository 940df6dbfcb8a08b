// Renders the login screen and its styles into the start page during the build, so that it appears with the
// first response. The scripts take over once they have loaded.
import { readFile } from 'node:fs/promises';
import { join } from 'node:path';
import { createServer, minify, type Plugin, transformWithOxc } from 'vite';
import { builtinEnvironments } from 'vitest/runtime';
import { root } from './tools.mjs';

export function firstScreen(): Plugin {
  return {
    name: 'first-screen',
    apply: 'build',
    generateBundle: {
      order: 'post',
      // Tells the browser to compile all functions while loading the file, because nearly all of them run
      // immediately. Otherwise each one is compiled on its first call, which delays the first keystroke in
      // the login form.
      handler(_options, bundle) {
        for (const file of Object.values(bundle)) {
          if (file.type === 'chunk' && file.name === 'main')
            file.code = `//# allFunctionsCalledOnLoad\n${file.code}`;
        }
      },
    },
    transformIndexHtml: {
      order: 'post',
      async handler(html, { path, bundle }) {
        if (path !== '/index.html') return html;
        const link = /\s*<link rel="stylesheet"[^>]*href="\/([^"]+)">/;
        const asset = bundle?.[link.exec(html)?.[1] ?? ''];
        if (asset?.type !== 'asset') throw new Error('The start page has no stylesheet to inline');
        const loader = await compileLoader();
        const { login, styles } = await drawLogin(String(asset.source));
        return html
          .replace(
            /<script type="module" crossorigin src="([^"]+)"><\/script>/,
            `<link rel="modulepreload" crossorigin href="$1">${waitForLogin}`,
          )
          .replace(link, (_, file) => `<style data-file="/${file}">${styles}</style>`)
          .replace(/<body.*<\/body>/s, () => login)
          .replace('</body>', () => `<script type="module">${loader}</script></body>`);
      },
    },
  };
}

/** Browsers otherwise draw a first, empty frame before they have parsed the login, which delays it. */
const waitForLogin = '<link rel="expect" href="#footerRegion" blocking="render">';

/** The rules that apply to the current document, in any state. The loader adds the others after the first frame. */
function selectStyles(css: string): string {
  const states = /::?(?:before|after|first-letter|hover|active|focus-visible|focus|disabled|enabled)\b/g;
  const applies = (selectors: string) => {
    try {
      return !!document.querySelector(selectors.replace(states, ''));
    } catch {
      return true;
    }
  };
  return css.replace(/([^{}]+)\{[^{}]*\}/g, (rule, selectors) => (applies(selectors) ? rule : ''));
}

/** Inlined in the page, because it reports scripts that fail to load. */
async function compileLoader(): Promise<string> {
  const file = join(root, 'src/start/until-loaded.ts');
  const { code } = await transformWithOxc(await readFile(file, 'utf8'), file);
  return (await minify(file, code, { module: true })).code.trim();
}

async function drawLogin(css: string): Promise<{ login: string; styles: string }> {
  const server = await createServer({
    configFile: false,
    appType: 'custom',
    logLevel: 'error',
    server: { middlewareMode: true, hmr: false, ws: false },
  });
  // Newer versions of Node.js have a storage of their own, which only works with an option and warns without it.
  Reflect.deleteProperty(globalThis, 'localStorage');
  const page = await builtinEnvironments['happy-dom'].setup(globalThis, {});
  try {
    const { drawFirstScreen } = await server.ssrLoadModule('/src/start/first-screen.ts');
    const login = drawFirstScreen();
    // The loader's message.
    document.body.append(Object.assign(document.createElement('div'), { className: 'not-loaded' }));
    return { login, styles: selectStyles(css) };
  } finally {
    await page.teardown(globalThis);
    await server.close();
  }
}

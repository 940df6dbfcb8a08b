// Puts the login screen and its styles into the start page while building: it shows with the first answer of the
// server, and the scripts take it over when they have arrived.
import { createServer, type Plugin } from 'vite';
import { builtinEnvironments } from 'vitest/environments';

export function firstScreen(): Plugin {
  return {
    name: 'first-screen',
    apply: 'build',
    generateBundle: {
      order: 'post',
      // A word to the browser: nearly all of it runs at once, so that it is best compiled while it arrives. Otherwise
      // each function is on its first call, and a key that is typed into the login waits for that.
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
        if (asset?.type !== 'asset') throw new Error('The start page has no stylesheet to take in');
        return html
          .replace(
            /<script type="module" crossorigin src="([^"]+)"><\/script>/,
            `<link rel="modulepreload" crossorigin href="$1"><script type="module" src="/after-first-frame.js"></script>`,
          )
          .replace(link, () => `<style>${asset.source}</style>`)
          .replace(/<body.*<\/body>/s, await drawLogin());
      },
    },
  };
}

async function drawLogin(): Promise<string> {
  const server = await createServer({
    configFile: false,
    appType: 'custom',
    logLevel: 'error',
    server: { middlewareMode: true, hmr: false, ws: false },
  });
  const page = await builtinEnvironments['happy-dom'].setup(globalThis, {});
  try {
    const { drawFirstScreen } = await server.ssrLoadModule('/src/start/first-screen.ts');
    return drawFirstScreen();
  } finally {
    await page.teardown(globalThis);
    await server.close();
  }
}

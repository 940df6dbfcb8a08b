// Keeps the names of files that a release has not changed. Nearly every file imports from `main`, which is another one
// with each release: if they named it, they would all change with it, and everybody would have to fetch them again.
// `main` has always run before them, so it leaves what they need on the page's global object.
import type { Plugin } from 'vite';

const place = 'globalThis.velkhrMain';

// As the minifier writes them.
const exports = /export\{([^}]*)\};?\s*$/;
const imports = /import(?:\{([^}]*)\}from)?"\.\/main-[^"]*\.js";?/g;

/** "a as b" becomes "a:b" for what is taken, and "b:a" for what is given. */
const taken = (names: string) => names.replaceAll(' as ', ':');
const given = (names: string) => names.replace(/([^\s,]+) as ([^\s,]+)/g, '$2:$1');

export function lastingFiles(): Plugin {
  return {
    name: 'lasting-files',
    apply: 'build',
    config: () => ({
      // Short names are given in turn: one more would change all that follow.
      build: { rollupOptions: { output: { minifyInternalExports: false } } },
    }),
    renderChunk: {
      order: 'post',
      handler(code, { name, isEntry }) {
        if (name === 'main') return code.replace(exports, (_, names) => `${place}={${given(names)}};`);
        // A start page's own: it fetches `main`.
        if (isEntry) return null;
        const changed = code.replace(imports, (_, names) =>
          names ? `const{${taken(names)}}=${place};` : '',
        );
        if (changed.includes('"./main-')) this.error(`${name} imports from main in another way`);
        return changed;
      },
    },
    // Otherwise its name would come back, with the files that each screen fetches.
    generateBundle: {
      order: 'pre',
      handler(_options, bundle) {
        for (const file of Object.values(bundle)) {
          if (file.type === 'chunk' && !file.isEntry)
            file.imports = file.imports.filter((path) => !/\/main-/.test(path));
        }
      },
    },
  };
}

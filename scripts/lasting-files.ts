// Keeps the names of files that a release has not changed. Nearly every file imports from `main`, which is another one
// with each release: if they named it, they would all change with it, and everybody would have to fetch them again.
// `main` has always run before them, so it leaves what they need on the page's global object. An import map would do
// the same, but Safari reads none before 16.4. Whatever would not survive this stops the build.
import type { Plugin, Rollup } from 'vite';

const place = 'globalThis.velkhrMain';

// As the minifier writes them.
const exports = /export\{([^}]*)\};?\s*$/;
const imports = /import(?:\{([^}]*)\}from)?"\.\/([^"]*)";?/g;

/** "a as b" becomes "a:b" for what is taken, and "b:a" for what is given. */
const taken = (names: string) => names.replaceAll(' as ', ':');
const given = (names: string) => names.replace(/([^\s,]+) as ([^\s,]+)/g, '$2:$1');

/** Their value is taken once: what is assigned later would never arrive. */
function exportedVariables({ ast, exports }: Rollup.ModuleInfo): string[] {
  return (ast?.body ?? [])
    .map((node) => (node.type === 'ExportNamedDeclaration' ? node.declaration : node))
    .flatMap((node) => (node?.type === 'VariableDeclaration' && node.kind === 'let' ? node.declarations : []))
    .flatMap(({ id }) => (id.type === 'Identifier' && exports?.includes(id.name) ? [id.name] : []));
}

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
      handler(code, chunk, _options, { chunks }) {
        if (chunk.name === 'main') {
          for (const id of chunk.moduleIds) {
            const [name] = exportedVariables(this.getModuleInfo(id) as Rollup.ModuleInfo);
            if (name)
              this.error(`${id} exports "${name}", which can change: export a function that returns it`);
          }
          if (chunk.imports.length) this.error(`main has to run first, but imports ${chunk.imports}`);
          if (!exports.test(code)) this.error('main exports in another way');
          return code.replace(exports, (_, names) => `${place}={${given(names)}};`);
        }
        // A start page's own: it fetches `main`.
        if (chunk.isEntry) return null;
        const main = Object.keys(chunks).find((file) => chunks[file]?.name === 'main') ?? '';
        const file = main.replace('assets/', '');
        const changed = code.replace(imports, (whole, names, from) => {
          if (from !== file) return whole;
          return names ? `const{${taken(names)}}=${place};` : '';
        });
        if (changed.includes(file)) this.error(`${chunk.name} imports from main in another way`);
        return changed;
      },
    },
    // Otherwise its name would come back, with the files that each screen fetches.
    generateBundle: {
      order: 'pre',
      handler(_options, bundle) {
        const chunks = Object.values(bundle).filter((file) => file.type === 'chunk');
        const main = chunks.find(({ name }) => name === 'main')?.fileName;
        for (const chunk of chunks) {
          if (!chunk.isEntry) chunk.imports = chunk.imports.filter((file) => file !== main);
        }
      },
    },
  };
}

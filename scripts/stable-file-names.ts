// Keeps the names of files that have not changed since the last release, so that browsers do not download
// them again. Nearly all files import from `main`, whose name changes with every release and would change
// theirs as well. Instead, `main`, which always runs first, provides its exports in a global variable. An
// import map would be simpler, but Safari supports it only since 16.4. The build fails if a file cannot be
// converted.
import type { Plugin, Rollup } from 'vite';

const globalName = 'globalThis.velkhrMain';

// The format that the minifier produces.
const exports = /export\{([^}]*)\};?\s*$/;
const imports = /import(?:\{([^}]*)\}from)?"\.\/([^"]*)";?/g;

/** Converts "a as b" to "a:b" for imports, and to "b:a" for exports. */
const toDestructuring = (names: string) => names.replaceAll(' as ', ':');
const toProperties = (names: string) => names.replace(/([^\s,]+) as ([^\s,]+)/g, '$2:$1');

/** Importing files copy the value, so they would miss a later assignment. */
function exportedVariables({ ast, exports }: Rollup.ModuleInfo): string[] {
  return (ast?.body ?? [])
    .map((node) => (node.type === 'ExportNamedDeclaration' ? node.declaration : node))
    .flatMap((node) => (node?.type === 'VariableDeclaration' && node.kind === 'let' ? node.declarations : []))
    .flatMap(({ id }) => (id.type === 'Identifier' && exports?.includes(id.name) ? [id.name] : []));
}

export function stableFileNames(): Plugin {
  return {
    name: 'stable-file-names',
    apply: 'build',
    config: () => ({
      // Short names are assigned in sequence, so a new export would change all that follow.
      build: { rollupOptions: { output: { minifyInternalExports: false } } },
    }),
    renderChunk: {
      order: 'post',
      handler(code, chunk, _options, { chunks }) {
        if (chunk.name === 'main') {
          for (const id of chunk.moduleIds) {
            const [name] = exportedVariables(this.getModuleInfo(id) as Rollup.ModuleInfo);
            if (name)
              this.error(
                `${id} exports "${name}", which can change. Export a function that returns it instead`,
              );
          }
          if (chunk.imports.length) this.error(`main must run first, but imports ${chunk.imports}`);
          if (!exports.test(code)) this.error('The exports of main have an unexpected format');
          return code.replace(exports, (_, names) => `${globalName}={${toProperties(names)}};`);
        }
        // The start pages' own scripts, which load `main`.
        if (chunk.isEntry) return null;
        const main = Object.keys(chunks).find((file) => chunks[file]?.name === 'main') ?? '';
        const file = main.replace('assets/', '');
        const changed = code.replace(imports, (whole, names, from) => {
          if (from !== file) return whole;
          return names ? `const{${toDestructuring(names)}}=${globalName};` : '';
        });
        if (changed.includes(file)) this.error(`${chunk.name} has an unexpected import from main`);
        return changed;
      },
    },
    // Otherwise the list of files to preload would contain the name of `main` again.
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

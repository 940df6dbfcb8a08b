// Checks that the oldest supported browsers have all functions that the application calls, and support all
// regular expressions in the build, including those of libraries. Newer syntax is not checked, because the
// build transpiles it.
import { mkdirSync, readdirSync, readFileSync, writeFileSync } from 'node:fs';
import { join } from 'node:path';
import compatibility from '@mdn/browser-compat-data/forLegacyNode';
import { resolveConfig } from 'vite';
import { root, tool } from './tools.mjs';

const phoneBrowsers = { chrome: 'chrome_android', safari: 'safari_ios' };
const { build } = await resolveConfig({}, 'build');
const oldest = build.target.map((target) => {
  const [, name, version] = /^([a-z]+)([\d.]+)$/.exec(target);
  return { browser: phoneBrowsers[name], version: Number(version) };
});

/** Whether any of the browsers lacks the feature with this path in the compatibility data. */
function isMissing(path) {
  const support = path.split('.').reduce((entry, key) => entry?.[key], compatibility)?.__compat?.support;
  if (!support) return false;
  return oldest.some(({ browser, version }) => {
    const added = [support[browser]].flat().filter((entry) => entry && !entry.flags && !entry.prefix);
    return !added.some((entry) => Number.parseFloat(String(entry.version_added).replace('≤', '')) <= version);
  });
}

// Creates a copy of TypeScript's DOM types in which functions that may be missing are optional. Calling one
// without checking that it exists is then a type error.
const cache = join(root, 'node_modules/.cache/browsers');
const compiler = join(root, `node_modules/@typescript/typescript-${process.platform}-${process.arch}/lib`);

const documented = /docs\/Web\/API\/(?<page>\S+)\)(?:\s*\*)?\s*\*?\/\n\s+(?:readonly )?\w+(?=[(<:])/g;
const dom = readFileSync(join(compiler, 'lib.dom.d.ts'), 'utf8')
  .replace(documented, (member, page) =>
    isMissing(`api.${page.replaceAll('/', '.')}`) ? `${member}?` : member,
  )
  .replace(/^declare var (\w+): (?=\{)/gm, (start, name) =>
    isMissing(`api.${name}`) ? `${start}undefined | ` : start,
  )
  .replace(/^declare function (\w+).*\n/gm, (line, name) => (isMissing(`api.Window.${name}`) ? '' : line));
const arrays = readFileSync(join(compiler, 'lib.es2023.array.d.ts'), 'utf8').replace(
  /^ {4}(\w+)(?=[(<])/gm,
  (member, name) => (isMissing(`javascript.builtins.Array.${name}`) ? `${member}?` : member),
);

function writeTypes(library, text) {
  const folder = join(cache, 'node_modules/@typescript', library);
  mkdirSync(folder, { recursive: true });
  writeFileSync(join(folder, 'index.d.ts'), text);
}
writeTypes('lib-dom', dom);
writeTypes('lib-es2023/array', arrays);
const settings = {
  extends: join(root, 'tsconfig.json'),
  compilerOptions: { libReplacement: true },
  include: [join(root, 'src')],
  exclude: ['*.test.ts', 'fixture.ts'].map((name) => join(root, 'src/**', name)),
};
writeFileSync(join(cache, 'tsconfig.json'), JSON.stringify(settings));
const functions = tool('typescript', ['-p', cache]);
if (!functions)
  console.error(
    `Not available in all supported browsers (${build.target.join(', ')}). Check that it exists before calling it.`,
  );

const expressions = Object.entries({
  'javascript.regular_expressions.lookbehind_assertion': /\(\?<[=!]/g,
  'javascript.regular_expressions.modifier': /\(\?[ims-]+:/g,
  'javascript.builtins.RegExp.unicodeSets': /RegExp\([^()]*,\s*["'`]\w*v\w*["'`]\)/g,
}).filter(([path]) => isMissing(path));

const dist = join(root, 'dist');
const matches = readdirSync(dist, { recursive: true })
  .filter((file) => file.endsWith('.js'))
  .flatMap((file) => {
    const text = readFileSync(join(dist, file), 'utf8');
    const found = expressions.flatMap(([, newer]) => [...text.matchAll(newer)]);
    return found.map(({ index }) => `${file}: ${text.slice(Math.max(0, index - 40), index + 40)}`);
  });
for (const match of matches)
  console.error(`Not all supported browsers can parse the regular expression in ${match}`);
process.exit(functions && !matches.length ? 0 : 1);

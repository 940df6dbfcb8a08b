// The oldest browsers that the build is made for must know every function that the application calls, and every regular
// expression in the built files, the libraries' own included. Newer syntax is none of its business: the build rewrites it.
import { mkdirSync, readdirSync, readFileSync, writeFileSync } from 'node:fs';
import { join } from 'node:path';
import compatibility from '@mdn/browser-compat-data/forLegacyNode';
import { resolveConfig } from 'vite';
import { root, tool } from './tools.mjs';

const onPhones = { chrome: 'chrome_android', safari: 'safari_ios' };
const { build } = await resolveConfig({}, 'build');
const oldest = build.target.map((target) => {
  const [, name, version] = /^([a-z]+)([\d.]+)$/.exec(target);
  return { browser: onPhones[name], version: Number(version) };
});

/** Whether one of them lacks what the compatibility tables list under this path. */
function lacking(path) {
  const support = path.split('.').reduce((entry, key) => entry?.[key], compatibility)?.__compat?.support;
  if (!support) return false;
  return oldest.some(({ browser, version }) => {
    const added = [support[browser]].flat().filter((entry) => entry && !entry.flags && !entry.prefix);
    return !added.some((entry) => Number.parseFloat(String(entry.version_added).replace('≤', '')) <= version);
  });
}

// The compiler's own description of a browser, in which whatever may be missing is optional: a call that does not ask
// first whether it is there is an error.
const cache = join(root, 'node_modules/.cache/browsers');
const compiler = join(root, `node_modules/@typescript/typescript-${process.platform}-${process.arch}/lib`);

const documented = /docs\/Web\/API\/(?<page>\S+)\)(?:\s*\*)?\s*\*?\/\n\s+(?:readonly )?\w+(?=[(<:])/g;
const dom = readFileSync(join(compiler, 'lib.dom.d.ts'), 'utf8')
  .replace(documented, (member, page) =>
    lacking(`api.${page.replaceAll('/', '.')}`) ? `${member}?` : member,
  )
  .replace(/^declare var (\w+): (?=\{)/gm, (start, name) =>
    lacking(`api.${name}`) ? `${start}undefined | ` : start,
  )
  .replace(/^declare function (\w+).*\n/gm, (line, name) => (lacking(`api.Window.${name}`) ? '' : line));
const arrays = readFileSync(join(compiler, 'lib.es2023.array.d.ts'), 'utf8').replace(
  /^ {4}(\w+)(?=[(<])/gm,
  (member, name) => (lacking(`javascript.builtins.Array.${name}`) ? `${member}?` : member),
);

function describe(library, text) {
  const folder = join(cache, 'node_modules/@typescript', library);
  mkdirSync(folder, { recursive: true });
  writeFileSync(join(folder, 'index.d.ts'), text);
}
describe('lib-dom', dom);
describe('lib-es2023/array', arrays);
const settings = {
  extends: join(root, 'tsconfig.json'),
  compilerOptions: { libReplacement: true },
  include: [join(root, 'src')],
  exclude: [join(root, 'src/**/*.test.ts')],
};
writeFileSync(join(cache, 'tsconfig.json'), JSON.stringify(settings));
const functions = tool('typescript', ['-p', cache]);
if (!functions)
  console.error(`Not in every browser (${build.target.join(', ')}): ask first whether it is there.`);

const expressions = Object.entries({
  'javascript.regular_expressions.lookbehind_assertion': /\(\?<[=!]/g,
  'javascript.regular_expressions.modifier': /\(\?[ims-]+:/g,
  'javascript.builtins.RegExp.unicodeSets': /RegExp\([^()]*,\s*["'`]\w*v\w*["'`]\)/g,
}).filter(([path]) => lacking(path));

const dist = join(root, 'dist');
const faults = readdirSync(dist, { recursive: true })
  .filter((file) => file.endsWith('.js'))
  .flatMap((file) => {
    const text = readFileSync(join(dist, file), 'utf8');
    const found = expressions.flatMap(([, newer]) => [...text.matchAll(newer)]);
    return found.map(({ index }) => `${file}: ${text.slice(Math.max(0, index - 40), index + 40)}`);
  });
for (const fault of faults) console.error(`Not every browser reads the regular expression in ${fault}`);
process.exit(functions && !faults.length ? 0 : 1);

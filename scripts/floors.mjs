// Checks that modules import only from their own layer ("floor") or lower ones, and that features do not
// import each other.
import { readdirSync, readFileSync } from 'node:fs';
import { dirname, join, relative, sep } from 'node:path';
import { root } from './tools.mjs';

/**
 * The order is the rule: each layer may import from itself and from those before it. `lib` can
 * therefore use no other layer, and `start` can use all of them.
 */
const floors =
  'lib config contracts screen device app service shell capture kit features superseded console start'.split(
    ' ',
  );
const source = join(root, 'src');

const files = readdirSync(source, { recursive: true }).filter((file) => file.endsWith('.ts'));
const violations = files.flatMap((file) => {
  const text = readFileSync(join(source, file), 'utf8');
  // Only relative paths are collected, so packages are not checked.
  const imports = [...text.matchAll(/(?:from|import\()\s*'(\.[^']+)'/g)].map(([, path]) => path);
  return imports.filter((path) => !isAllowed(file, path)).map((path) => `src/${file} imports ${path}`);
});

function isAllowed(file, path) {
  const [floor, feature] = file.split(sep);
  const [target, otherFeature] = relative(source, join(source, dirname(file), path)).split(sep);
  // Files outside the listed folders, such as those directly in `src`, are not restricted, nor are
  // imports of them.
  if (!floors.includes(floor) || !floors.includes(target)) return true;
  if (floor === 'features' && target === 'features') return feature === otherFeature;
  // For example, `kit` may import `../lib/texts`, but `lib` may not import from `kit`.
  return floors.indexOf(target) <= floors.indexOf(floor);
}

for (const violation of violations) console.error(violation);
if (violations.length)
  console.error('Modules may only import from their own layer or lower ones. See CONTRIBUTING.md.');
process.exit(violations.length ? 1 : 0);

// Imports go down the floors of the house, never up, and never from one feature into another.
import { readdirSync, readFileSync } from 'node:fs';
import { dirname, join, relative, sep } from 'node:path';
import { root } from './tools.mjs';

const floors =
  'lib config contracts screen device app service shell capture kit features superseded start'.split(' ');
const source = join(root, 'src');

const files = readdirSync(source, { recursive: true }).filter((file) => file.endsWith('.ts'));
const faults = files.flatMap((file) => {
  const text = readFileSync(join(source, file), 'utf8');
  const imports = [...text.matchAll(/(?:from|import\()\s*'(\.[^']+)'/g)].map(([, path]) => path);
  return imports.filter((path) => !allowed(file, path)).map((path) => `src/${file} imports ${path}`);
});

function allowed(file, path) {
  const [floor, feature] = file.split(sep);
  const [target, otherFeature] = relative(source, join(source, dirname(file), path)).split(sep);
  if (!floors.includes(floor) || !floors.includes(target)) return true;
  if (floor === 'features' && target === 'features') return feature === otherFeature;
  return floors.indexOf(target) <= floors.indexOf(floor);
}

for (const fault of faults) console.error(fault);
if (faults.length) console.error('Imports go down the floors of the house: see CONTRIBUTING.md.');
process.exit(faults.length ? 1 : 0);

// What a phone loads until the login is usable: the start page's scripts and styles, compressed as they are sent.
import { readFileSync } from 'node:fs';
import { join } from 'node:path';
import { gzipSync } from 'node:zlib';
import { root } from './tools.mjs';

const budget = 80_000;
const dist = join(root, 'dist');
const manifest = JSON.parse(readFileSync(join(dist, '.vite/manifest.json'), 'utf8'));

/** The files that a chunk loads with it, itself included. */
function filesOf(key, seen = new Set()) {
  if (seen.has(key)) return [];
  seen.add(key);
  const { file, css = [], imports = [] } = manifest[key];
  return [file, ...css, ...imports.flatMap((name) => filesOf(name, seen))];
}

let fits = true;
for (const page of ['index.html', 'android.html', 'ios.html']) {
  const files = [...new Set(filesOf(page))];
  const sizes = files.map((file) => gzipSync(readFileSync(join(dist, file))).length);
  const total = sizes.reduce((sum, size) => sum + size, 0);
  fits &&= total <= budget;
  console.log(`${page}: ${(total / 1000).toFixed(1)} kB of ${budget / 1000} kB`);
  if (page !== 'index.html') continue;
  for (const [at, file] of files.entries()) console.log(`  ${(sizes[at] / 1000).toFixed(1)} kB  ${file}`);
}
process.exit(fits ? 0 : 1);

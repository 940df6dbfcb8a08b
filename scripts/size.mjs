// Checks the compressed size of the scripts and styles that the login page loads.
import { readFileSync } from 'node:fs';
import { join } from 'node:path';
import { gzipSync } from 'node:zlib';
import { root } from './tools.mjs';

const budget = 80_000;
const dist = join(root, 'dist');

let fits = true;
for (const page of ['index.html', 'android.html', 'ios.html']) {
  // Matches absolute paths in attributes, such as src="/assets/a.js", so a script that another
  // script loads later does not count.
  const links = readFileSync(join(dist, page), 'utf8').matchAll(/="(\/[^"]+\.(?:js|css))"/g);
  const files = [`/${page}`, ...[...links].map(([, path]) => path)].map((path) => ({
    path,
    size: gzipSync(readFileSync(join(dist, path))).length,
  }));
  const total = files.reduce((sum, { size }) => sum + size, 0);
  // The page itself is the first entry, so a length of 1 means that no link was found, which also
  // fails.
  fits &&= files.length > 1 && total <= budget;
  console.log(`${page}: ${(total / 1000).toFixed(1)} kB of ${budget / 1000} kB`);
  for (const { path, size } of files) console.log(`  ${(size / 1000).toFixed(1)} kB  ${path}`);
}
process.exit(fits ? 0 : 1);

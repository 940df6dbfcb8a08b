// Groups shared modules into a few files. By default, the bundler creates a file for each small module, but
// on a phone every request is slow: one icon takes as long to load as all of them.
import type { Rollup } from 'vite';

const groups: Record<string, RegExp> = {
  icons: /\/lucide-static\/icons\//,
  capture: /\/src\/capture\//,
  kit: /\/src\/kit\//,
};

export function chunkName(id: string, { getModuleInfo }: Rollup.ManualChunkMeta): string | undefined {
  const group = Object.keys(groups).find((name) => groups[name]?.test(id));
  if (!group) return undefined;
  const importers = new Set([id]);
  // Adding to the set while iterating also visits indirect importers.
  for (const importer of importers)
    for (const next of getModuleInfo(importer)?.importers ?? []) importers.add(next);
  // Modules that the login needs are part of the main file.
  return [...importers].some((importer) => importer.endsWith('/src/main.ts')) ? undefined : group;
}

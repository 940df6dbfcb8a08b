// Which files the build makes of what several screens share. By itself it makes one of every small module, and a phone
// feels each that it has to ask for: one icon takes as long to fetch as all of them.
import type { Rollup } from 'vite';

const rooms: Record<string, RegExp> = {
  icons: /\/lucide-static\/icons\//,
  capture: /\/src\/capture\//,
  kit: /\/src\/kit\//,
};

export function chunkOf(id: string, { getModuleInfo }: Rollup.ManualChunkMeta): string | undefined {
  const room = Object.keys(rooms).find((name) => rooms[name]?.test(id));
  if (!room) return undefined;
  const users = new Set([id]);
  // The set grows while it is walked: users have users, too.
  for (const user of users) for (const next of getModuleInfo(user)?.importers ?? []) users.add(next);
  // What the login needs comes with it, and with nothing else.
  return [...users].some((user) => user.endsWith('/src/main.ts')) ? undefined : room;
}

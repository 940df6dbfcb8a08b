// Stores text files in the app's own folder.
import { Directory, Encoding, Filesystem } from '@capacitor/filesystem';
import type { Device } from '../../src/device/device';

/**
 * Reading and writing share this, so a path means the same file in both. The encoding makes the
 * plugin handle text instead of Base64.
 */
const place = { directory: Directory.Data, encoding: Encoding.UTF8 };

export const files: Device['files'] = {
  write: async (path, data) => {
    await Filesystem.writeFile({ ...place, path, data });
  },
  read: async (path) => String((await Filesystem.readFile({ ...place, path })).data),
};

// The device functions of browsers, which open files in a new tab.
import type { Device } from './device';

export const browserDevice: Device = {
  kind: 'browser',
  openFile: async (address) => {
    open(address, '_blank', 'noopener');
  },
};

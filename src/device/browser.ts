// What the web offers of a device's facilities: pages and files open beside the application.
import type { Device } from './device';

export const browserDevice: Device = {
  kind: 'browser',
  openFile: async (address) => {
    open(address, '_blank', 'noopener');
  },
};

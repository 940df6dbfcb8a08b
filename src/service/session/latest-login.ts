// Who has logged in last in this browser. Applicants may use several tabs, as long as nobody else logs in.
import { deviceStorage } from '../../device/storage';
import { sha1Hex } from '../../lib/ciphers';
import { ownerKey } from './identity';

const key = 'latestLogin';
/** The name until version 3.4.8. */
const earlierKey = 'asideOf';

export const noteLogin = (): void => deviceStorage.setItem(key, sha1Hex(ownerKey()));

export const isLatestLogin = (owner: string): boolean =>
  (deviceStorage.getItem(key) ?? deviceStorage.getItem(earlierKey)) === sha1Hex(owner);

export function forgetLogin(): void {
  if (isLatestLogin(ownerKey())) deviceStorage.removeItem(key);
}

// Encrypts the HR user's password for the login service, which receives the key with the cipher text.
import { encryptRequestText, randomKey } from '../../lib/ciphers';
import { requestIv } from './envelope';

export function encryptPassword(password: string): { password: string; syncValue: string } {
  const syncValue = randomKey();
  return { password: encryptRequestText(password, syncValue, requestIv()), syncValue };
}

// Enciphers the HR user's password as the login service expects it: the key travels beside the cipher text.
import { encryptRequestText, randomKey } from '../../lib/ciphers';
import { requestIv } from './envelope';

export function encryptPassword(password: string): { password: string; syncValue: string } {
  const syncValue = randomKey();
  return { password: encryptRequestText(password, syncValue, requestIv()), syncValue };
}

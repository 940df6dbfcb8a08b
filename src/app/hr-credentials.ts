// The HR user's password, which a few requests of the employer zone need again. It is kept only in memory.
import { vent } from './events';

let password = '';

export function hrPassword(): string {
  return password;
}

export function keepHrPassword(typed: string): void {
  password = typed;
}

vent.on('session:reset', () => keepHrPassword(''));

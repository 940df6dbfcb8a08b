// Every person owns one room of the chat, named after company and person.
import { getCompanyCode, getUniqueCode } from '../session/identity';

export function getMyChatRoomName(): string | null {
  const [company, person] = [getCompanyCode(), getUniqueCode()];
  return company && person ? `${company}_${person}`.toLowerCase() : null;
}

/** The room of somebody in the own company: no chat leaves it. */
export function roomOf(code: string): string {
  return `${getCompanyCode()}_${code}`.toLowerCase();
}

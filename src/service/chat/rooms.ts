// Every user has one chat room, named after their company and code.
import { getCompanyCode, getUniqueCode } from '../session/identity';

export function getMyChatRoomName(): string | null {
  const [company, person] = [getCompanyCode(), getUniqueCode()];
  return company && person ? `${company}_${person}`.toLowerCase() : null;
}

/** Chats are only possible within the user's own company. */
export function roomOf(code: string): string {
  return `${getCompanyCode()}_${code}`.toLowerCase();
}

// Who somebody in the chat is, for those whom he writes to or calls.
import { vent } from '../../app/events';
import { translateText } from '../../app/translation';
import type { ChatMessageBody } from '../../contracts/chat';
import type { ChatPeer } from './peer';

/** Everybody whose chat has been open: a step back in the history names a person by the address only. */
const known = new Map<string, ChatPeer>();
vent.on('session:reset', () => known.clear());

export const addressPart = (text: string) => encodeURIComponent(text.replace(/\s+/g, ''));

export const rememberPeer = (peer: ChatPeer) => void known.set(addressPart(peer.receiverEmployeeCode), peer);

export const peerByAddress = (part: string) => known.get(part);

/** Whoever has been written with before keeps name and picture. */
export const knownPeer = (code: string) => known.get(addressPart(code.toLowerCase()));

/** HR people all sign as "admin". */
export function senderName({
  fromEmployeeCode,
  fromName,
}: Pick<ChatMessageBody, 'fromEmployeeCode' | 'fromName'>): string {
  const signed = !fromName || fromName === 'admin' ? translateText('HR') : String(fromName);
  return knownPeer(String(fromEmployeeCode))?.receiverName || signed;
}

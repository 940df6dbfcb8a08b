// Whether the other person in the open chat is online or typing.
import { vent } from '../../app/events';
import { sessionVars } from '../../app/session';
import type { Presence } from '../../contracts/chat';
import { startStopwatch } from '../../lib/stopwatch';
import type { ChatPeer } from './peer';

export type PeerStatus = '' | 'Online' | 'Typing...';

const typingDuration = 8000;

export function openPeer(): ChatPeer | undefined {
  return sessionVars.receiverEmployeeDetails;
}

/** The room of the person whose chat is on the screen. */
export function openRoom(): string | undefined {
  return sessionVars.currentPage === 'chatLayout' ? openPeer()?.roomName : undefined;
}

export function peerStatus(): PeerStatus {
  const { isOnline, userLastType } = openPeer() ?? {};
  if (userLastType && userLastType() < typingDuration) return 'Typing...';
  return isOnline ? 'Online' : '';
}

export function notePresence(room: string, { isonline }: Presence): void {
  const peer = openPeer();
  if (peer?.roomName !== room) return;
  peer.isOnline = isonline;
  vent.trigger('chat:status');
}

/** A message also means that the person has stopped typing. */
export function noteActivity(typing: boolean): void {
  const peer = openPeer();
  if (!peer) return;
  Object.assign(peer, { isOnline: true, userLastType: typing ? startStopwatch() : undefined });
  vent.trigger('chat:status');
}

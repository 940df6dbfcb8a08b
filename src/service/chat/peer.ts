// The person whose chat is open, and the ways into a chat.
import { App } from '../../app/app';
import { vent } from '../../app/events';
import { showAlert, toastAlert } from '../../app/notices';
import { navigate } from '../../app/router';
import { sessionVars } from '../../app/session';
import { translateText } from '../../app/translation';
import type { ChatMessage, RecentChat } from '../../contracts/chat';
import { getCompanyCode, getUniqueCode } from '../session/identity';
import { connectChatSocket } from './connect';
import { roomOf } from './rooms';
import { addressPart, knownPeer, peerByAddress, rememberPeer, senderName } from './senders';

export interface ChatPeer {
  receiverName: string;
  /** In lower case, as the room. */
  receiverEmployeeCode: string;
  roomName: string;
  /** The address of a picture. */
  photo?: string;
  isOnline?: boolean;
  /** When the last typing mark came. */
  userLastType?: number;
}

declare module '../../app/session' {
  interface SessionVars {
    receiverEmployeeDetails?: ChatPeer;
    recentChats?: RecentChat[];
    lastTypeSend?: number;
    localPushNotifications?: string[];
  }
}

export function openChat(name: string, code: string, photo = knownPeer(code)?.photo): void {
  const receiverEmployeeCode = code.toLowerCase();
  const peer = { receiverName: name, receiverEmployeeCode, roomName: roomOf(code), photo };
  sessionVars.receiverEmployeeDetails = peer;
  rememberPeer(peer);
  navigate(['chat', peer.receiverEmployeeCode, name].map(addressPart).filter(Boolean).join('/'));
}

/**
 * For a step back in the history. Another site can write the address too, so it never says who somebody is: only a
 * chat that has been open before opens again.
 */
export function restorePeer(code: string | null): ChatPeer | undefined {
  const peer = code ? peerByAddress(code) : sessionVars.receiverEmployeeDetails;
  if (peer) sessionVars.receiverEmployeeDetails = peer;
  return peer;
}

const hasRoom = () => !!(App.chat as { room?: string } | undefined)?.room;

/** The first seconds after a login have no chat yet: whoever waits for it goes on as soon as it is there. */
export function whenChatReady(action: () => void, isReady = hasRoom): void {
  if (isReady()) return action();
  if (!sessionVars.isConnectingOrConnectedToChatSocket) connectChatSocket();
  const wait = showAlert('connectionEstablish', { callBack: () => whenChatReady(action, isReady) });
  const stop = vent.on('chat:line', () => {
    if (!isReady()) return;
    wait.close();
    action();
  });
  wait.view.onceClosed(stop);
}

/** The user has tapped a message's notification, which may have been meant for the person before. */
export function showChatWndowFromNotification({ room, msg }: ChatMessage): void {
  if (sessionVars.currentPage === 'userLogin') {
    return toastAlert(translateText('Please login to see chat details.'), 4000);
  }
  const [company, person] = String(room).toLowerCase().split('_');
  const isOwn =
    !sessionVars.userLogout &&
    !!company &&
    !!person &&
    company === getCompanyCode().toLowerCase() &&
    person === getUniqueCode().toLowerCase();
  if (!isOwn || !msg?.fromEmployeeCode) return toastAlert(translateText('Login with valid user.'), 4000);
  const code = String(msg.fromEmployeeCode);
  openChat(senderName(msg), code);
}

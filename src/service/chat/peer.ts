// The person whose chat is open, and the functions that open a chat.
import { App } from '../../app/app';
import { vent } from '../../app/events';
import { showAlert, toastAlert } from '../../app/notices';
import { navigate } from '../../app/router';
import { sessionVars } from '../../app/session';
import { translateText } from '../../app/translation';
import type { ChatMessage, RecentChat } from '../../contracts/chat';
import { getCompanyCode, getUniqueCode } from '../session/identity';
import { connectChatNow } from './connect';
import { openRoom } from './presence';
import { roomOf } from './rooms';
import { addressPart, knownPeer, peerByAddress, rememberPeer, senderName } from './senders';

export interface ChatPeer {
  receiverName: string;
  /** In lower case, like the room's name. */
  receiverEmployeeCode: string;
  roomName: string;
  /** The address of a picture. */
  photo?: string;
  isOnline?: boolean;
  /** Returns how many milliseconds ago the person last typed. */
  userLastType?: () => number;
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
  const isOpen = openRoom() === peer.roomName;
  sessionVars.receiverEmployeeDetails = peer;
  rememberPeer(peer);
  const address = ['chat', receiverEmployeeCode, name].map(addressPart).filter(Boolean).join('/');
  const { mainRouter } = App.routers;
  // The page may have been opened by its address, before the person was known.
  if (!isOpen && mainRouter?.fragment === address) mainRouter.reload();
  else navigate(address);
}

/** For "back". The address may come from another site, so it only reopens chats that have been open before. */
export function restorePeer(code: string | null): ChatPeer | undefined {
  const peer = code ? peerByAddress(code) : sessionVars.receiverEmployeeDetails;
  sessionVars.receiverEmployeeDetails = peer;
  return peer;
}

const hasRoom = () => !!App.chat?.room;

/** Runs `action` once the chat is connected, and shows an alert until then. "Okay" tries once more, then gives up. */
export function whenChatReady(action: () => void, isReady = hasRoom): void {
  if (isReady()) return action();
  connectChatNow();
  const wait = showAlert('connectionEstablish', { callBack: () => isReady() && action() });
  const stop = vent.on('chat:connection', () => {
    if (!isReady()) return;
    wait.close();
    action();
  });
  wait.view.onceClosed(stop);
}

/** Runs when the user taps a notification, which may have been for the previous user. */
export function showChatWndowFromNotification({ room, msg }: ChatMessage): void {
  if (sessionVars.currentPage === 'userLogin') {
    return toastAlert(translateText('Please login to see chat details.'), 4000);
  }
  const [company, person] = String(room).toLowerCase().split('_');
  const isRecipient =
    !sessionVars.userLogout &&
    !!company &&
    !!person &&
    company === getCompanyCode().toLowerCase() &&
    person === getUniqueCode().toLowerCase();
  if (!isRecipient || !msg?.fromEmployeeCode)
    return toastAlert(translateText('Login with valid user.'), 4000);
  const code = String(msg.fromEmployeeCode);
  openChat(senderName(msg), code);
}

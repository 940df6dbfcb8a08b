// Connects the chat after a login, with a delay so that it does not slow down the first screen.
import { App } from '../../app/app';
import { vent } from '../../app/events';
import { currentPerson, isLoggedIn } from '../../app/person';
import { sessionVars } from '../../app/session';
import { settings } from '../../config/settings';
import { isPermitted } from '../phone/permissions';
import { chatController } from './chat-controller';
import { getMyChatRoomName } from './rooms';
import { loadSocketFile } from './socket';

const delay = 2000;
let pending: ReturnType<typeof setTimeout> | undefined;

function cancelDelay(): void {
  clearTimeout(pending);
  pending = undefined;
}

vent.on('session:reset', cancelDelay);

export function connectChatSocket(): void {
  if (!settings.enableChat || App.chat?.isConnected) return;
  sessionVars.isConnectingOrConnectedToChatSocket = true;
  cancelDelay();
  pending = setTimeout(setUp, delay);
}

/** For users who open a chat during the delay. */
export function connectChatNow(): void {
  if (!sessionVars.isConnectingOrConnectedToChatSocket) connectChatSocket();
  if (pending) void setUp();
}

async function setUp(): Promise<void> {
  cancelDelay();
  const person = currentPerson();
  try {
    await loadSocketFile();
    if (person !== currentPerson()) return;
    const room = isLoggedIn() && getMyChatRoomName();
    App.chat = (room && chatController.initChatSetup(room)) || undefined;
    sessionVars.isConnectingOrConnectedToChatSocket = !!App.chat;
    if (!App.chat) return;
    chatController.checkUserOnlineInBG();
    // For messages that arrive while the application is in the background.
    void isPermitted('NOTIFICATIONS');
  } catch (error) {
    console.error('Could not load the chat', error);
    if (person === currentPerson()) connectChatSocket();
  }
}

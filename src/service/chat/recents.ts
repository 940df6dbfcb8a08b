// Everybody whom HR has written with, by the latest message.
import { showAlert } from '../../app/notices';
import { showLoader } from '../../app/popups';
import { navigate } from '../../app/router';
import { sessionVars } from '../../app/session';
import type { RecentChat } from '../../contracts/chat';
import { normaliseReply } from '../wire/normalise-reply';
import { chatController, patience } from './chat-controller';
import { whenChatReady } from './peer';

/** Nothing when the server does not answer. */
export async function askRecentChats(): Promise<RecentChat[] | undefined> {
  const { socket, room } = chatController;
  if (!socket?.connected) return undefined;
  return new Promise((resolve) => {
    const done = (rows?: RecentChat[]) => {
      clearTimeout(timer);
      socket.off('recentchats', heard);
      socket.off('disconnect', lost);
      resolve(rows);
    };
    const heard = (rows: RecentChat[] | null) => done(normaliseReply(rows) ?? []);
    const lost = () => done();
    const timer = setTimeout(lost, patience);
    socket.on('recentchats', heard);
    socket.on('disconnect', lost);
    socket.emit('recentchats', { room }, () => {});
  });
}

export function getRecentChats(): void {
  whenChatReady(
    () => void showRecentChats(),
    () => chatController.isConnected,
  );
}

async function showRecentChats(): Promise<void> {
  const { room } = chatController;
  const loader = showLoader();
  const rows = await askRecentChats();
  loader.close();
  if (room !== chatController.room) return;
  if (!rows) showAlert('somethingwentwrong');
  else if (!rows.length) showAlert('noRecentChatsAvailable');
  else {
    sessionVars.recentChats = rows;
    navigate('recentChat');
  }
}

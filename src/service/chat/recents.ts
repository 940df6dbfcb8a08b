// The list of HR's recent chats.
import { showAlert } from '../../app/notices';
import { showLoader } from '../../app/popups';
import { navigate } from '../../app/router';
import { sessionVars } from '../../app/session';
import type { RecentChat } from '../../contracts/chat';
import { normaliseReply } from '../wire/normalise-reply';
import { chatController } from './chat-controller';
import { chatTimeout } from './connection';
import { whenChatReady } from './peer';

/** Resolves with nothing if the server does not answer. */
export async function fetchRecentChats(): Promise<RecentChat[] | undefined> {
  const { socket, room } = chatController;
  if (!socket?.connected) return undefined;
  return new Promise((resolve) => {
    // Whichever comes first, reply, disconnect or timeout, cancels the other two, so that no
    // listener stays on the socket to catch the answer to a later request.
    const done = (rows?: RecentChat[]) => {
      clearTimeout(timer);
      socket.off('recentchats', onReply);
      socket.off('disconnect', onFailure);
      resolve(rows);
    };
    // A null reply becomes an empty list, which means that there are no chats; undefined is kept
    // for failure.
    const onReply = (rows: RecentChat[] | null) => done(normaliseReply(rows) ?? []);
    const onFailure = () => done();
    const timer = setTimeout(onFailure, chatTimeout);
    socket.on('recentchats', onReply);
    socket.on('disconnect', onFailure);
    socket.emit('recentchats', { room }, () => {});
  });
}

export function getRecentChats(): void {
  // Waits for the connection instead of the default check for a room, because the request needs a
  // connected socket.
  whenChatReady(
    () => void showRecentChats(),
    () => chatController.isConnected,
  );
}

async function showRecentChats(): Promise<void> {
  // Kept for comparison after the wait: if the room has changed meanwhile, the rows were requested
  // for the old one and are dropped.
  const { room } = chatController;
  const loader = showLoader();
  const rows = await fetchRecentChats();
  loader.close();
  if (room !== chatController.room) return;
  if (!rows) showAlert('somethingwentwrong');
  else if (!rows.length) showAlert('noRecentChatsAvailable');
  else {
    sessionVars.recentChats = rows;
    navigate('recentChat');
  }
}

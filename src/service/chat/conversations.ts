// The conversations of the logged-in user. Unsent messages survive a reload, and a session that has expired.
import { vent } from '../../app/events';
import { ownerKey } from '../session/identity';
import { deleteSaved, saveForReload, takeSaved } from '../session/saved-for-reload';
import { isReloading, warnBeforeLogout } from '../session/unsent';
import { Conversation } from './conversation';

type Texts = [room: string, text: string][];

/** The key under which unsent messages are saved for a reload. */
const reloadKey = 'chat';

/** The user's own room; empty without a chat. */
let owner = '';
/** By the other person's room. */
const conversations = new Map<string, Conversation>();
/** The unsent messages of a session that has expired. */
let kept: { owner: string; texts: Texts } = { owner: '', texts: [] };

export function conversationWith(room: string): Conversation {
  const conversation = conversations.get(room) ?? new Conversation();
  conversations.set(room, conversation);
  return conversation;
}

export const allConversations = (): [room: string, Conversation][] => [...conversations];

/** Restores the unsent messages of a user who has just logged in. */
export function openConversations(ownRoom: string): void {
  if (ownRoom === owner) return;
  owner = ownRoom;
  const saved = takeSaved(reloadKey);
  const texts: Texts = kept.owner === owner ? kept.texts : JSON.parse(saved || '[]');
  for (const [room, text] of texts) conversationWith(room).draft ||= text;
  kept = { owner: '', texts: [] };
}

export function closeConversations(): void {
  owner = '';
  conversations.clear();
}

/** Undelivered messages become part of the draft. */
const unsentTexts = (): Texts =>
  [...conversations].map(([room, { draft, messages }]) => {
    const undelivered = messages.filter(({ state }) => state).map(({ msg }) => msg);
    return [room, [...undelivered, draft].filter(Boolean).join('\n')];
  });

const hasUnsent = (): boolean =>
  [...conversations.values()].some(
    ({ draft, messages }) => draft.trim() || messages.some(({ state }) => state),
  );

vent.on('session:expired', () => {
  kept = { owner, texts: unsentTexts() };
});
// A hidden page may be killed at any time.
document.addEventListener('visibilitychange', () => {
  // Before the chat connects, the saved messages have not been restored yet.
  if (!owner) return;
  if (!document.hidden) deleteSaved(reloadKey);
  else if (hasUnsent()) saveForReload(reloadKey, JSON.stringify(unsentTexts()), ownerKey());
});
warnBeforeLogout('texts', hasUnsent);
addEventListener('beforeunload', (event) => {
  if (hasUnsent() && !isReloading()) event.preventDefault();
});

// The conversations of the logged-in user. Unsent messages survive a reload, and a session that has expired.
import { unsentStore } from '../session/unsent';
import { Conversation } from './conversation';

/** By the other person's room. */
const conversations = unsentStore<Conversation>({
  counts: ({ draft, undelivered }) => !!draft.trim() || undelivered.length > 0,
  savedAs: 'chat',
  revive: Conversation.revive,
});

export function conversationWith(room: string): Conversation {
  const own = conversations();
  const conversation = own.get(room) ?? new Conversation();
  own.set(room, conversation);
  return conversation;
}

export const allConversations = (): [room: string, Conversation][] => [...conversations()];

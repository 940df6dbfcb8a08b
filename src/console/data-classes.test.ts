/*
 * Checks that records created without a `recentchat` get equal but separate default lists, so that
 * changing one cannot alter another.
 */
import { expect, test } from 'vitest';
import { app } from '../app/app';
import './data-classes';

test('records do not share their default lists', () => {
  const Chats = app.collections.recentChatCollection;
  const rows = Chats ? new Chats() : undefined;
  rows?.reset([{ _id: 'a' }, { _id: 'b' }]);
  const [first, second] = [...(rows ?? [])].map((row) => row.get('recentchat'));
  expect(first).toEqual([expect.objectContaining({ msg: '', ts: '' })]);
  expect(first).not.toBe(second);
});

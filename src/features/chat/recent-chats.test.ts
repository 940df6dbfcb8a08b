/*
 * Checks how the last message of a conversation becomes a row, and what the list says before and
 * after it is loaded. Each case in the table changes a few fields of one sent message and reads it
 * as the same person at the same fixed time. The last test renders a view directly and needs
 * sessionVars.recentChats to be unset when it starts.
 */
import { expect, test } from 'vitest';
import { sessionVars } from '../../app/session';
import type { ChatMessageBody } from '../../contracts/chat';
import { RecentChatsView, readRow } from './recent-chats';

/**
 * Built from local date parts, so the expected times do not depend on the machine's time zone.
 */
const now = new Date(2026, 2, 5, 18, 30).getTime();
const sent: ChatMessageBody = {
  msg: 'Hello',
  type: 'text',
  from: 'demo_e100',
  fromEmployeeCode: 'e100',
  to: 'demo_1002',
  toName: 'Arjun',
  fromName: 'admin',
  ts: new Date(2026, 2, 5, 9, 5).getTime(),
};

const received = { from: 'demo_1002', fromEmployeeCode: '1002', fromName: 'Maya', to: 'demo_e100' };

test.each<[string, Partial<ChatMessageBody>, object | undefined]>([
  ['sent today', {}, { name: 'Arjun', code: '1002', text: 'Hello', time: '09:05:00 AM' }],
  [
    'received on another day',
    { ...received, ts: new Date(2026, 1, 1).getTime() },
    { name: 'Maya', code: '1002', time: '1 Feb, 2026' },
  ],
  ['received without a room', { ...received, from: undefined }, { name: 'Maya', code: '1002' }],
  ['received without a code', { ...received, fromEmployeeCode: undefined }, { name: 'Maya', code: '1002' }],
  ['without a time', { ts: undefined }, { time: '06:30:00 PM' }],
  ['of two other people', { from: 'demo_e101' }, undefined],
])('a conversation whose last message was %s', (_, change, row) => {
  const read = readRow({ _id: '', recentchat: [{ ...sent, ...change }] }, 'demo_e100', now);
  // Compares just the fields that a case names.
  if (row) expect(read).toMatchObject(row);
  else expect(read).toBeUndefined();
});

test('the list is not called empty before it has been loaded', () => {
  const view = new RecentChatsView();
  expect(view.render().el.textContent).toContain('Wait few seconds');
  sessionVars.recentChats = [];
  expect(view.render().el.textContent).toContain("it's empty in here");
});

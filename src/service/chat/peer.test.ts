/*
 * Tests how a chat is opened from a person or a tapped notification, and when an address can bring
 * it back. Before each test the service starts and the user becomes a candidate; the results are
 * read from the router's fragment, the restored peer or the alert.
 */
import { beforeEach, expect, test, vi } from 'vitest';
import { App } from '../../app/app';
import { resetSession } from '../../app/person';
import { sessionVars } from '../../app/session';
import type { HashHistory } from '../../screen/history';
import { chooseRole } from '../session/identity';
import { alertShown, startService } from '../wire/fixture';
import { openChat, restorePeer, showChatWndowFromNotification } from './peer';

beforeEach(() => {
  startService(() => new Response('{}'));
  chooseRole('candidate');
});

const fragment = () => App.routers.mainRouter?.fragment;

test('names are escaped in the address, and "back" finds the same person again', () => {
  openChat('Ana / Bo 100%', 'EMP 01');
  expect(fragment()).toBe('chat/emp01/Ana%2FBo100%25');
  openChat('Leena', 'E100');
  // The address drops the space but the stored peer keeps it: the lookup key is emp01, while the
  // code is still "emp 01".
  expect(restorePeer('emp01')).toEqual({
    receiverName: 'Ana / Bo 100%',
    receiverEmployeeCode: 'emp 01',
    roomName: 'demo_emp 01',
  });
});

test('an address alone does not open a chat, even if the last user had it open', () => {
  openChat('Leena', 'E100');
  resetSession();
  expect(restorePeer('e100')).toBeUndefined();
});

test('a chat opens on the page of its own address, but not again', () => {
  const router = App.routers.mainRouter;
  router?.navigate('chat/e100/Leena');
  const reload = vi.spyOn(router as HashHistory, 'reload');
  sessionVars.currentPage = 'chatLayout';
  // At first no open room matches, so the page at this address reloads; the second call finds
  // demo_e100 open and only navigates.
  openChat('Leena', 'E100');
  openChat('Leena', 'E100');
  expect(reload).toHaveBeenCalledOnce();
});

const body = { type: 'text', msg: 'Hi', from: 'demo_e100', fromEmployeeCode: 'E100', fromName: 'Leena' };

// Rooms are compared in lower case, so DEMO_1001 matches. The login page is checked first, so even
// the right recipient gets an alert there.
test.each([
  ['its recipient', 'home', 'DEMO_1001', 'chat/e100/Leena', undefined],
  ['another user', 'home', 'demo_1002', 'home', 'Login with valid user.'],
  ['the login screen', 'userLogin', 'demo_1001', 'home', 'Please login to see chat details.'],
])('a tap on a notification by %s', (_, page, room, leadsTo, says) => {
  sessionVars.currentPage = page;
  showChatWndowFromNotification({ room, msg: { ...body, to: room, toName: '' } as never });
  expect(fragment()).toBe(leadsTo);
  expect(alertShown()?.message).toBe(says);
});

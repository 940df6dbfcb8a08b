/*
 * Runs the rule that picks a layer's visible popup through a table of cases. Small factories build
 * popups with usual flags, which a row can override. Each row lists its popups from oldest to
 * newest, and the test body derives the situation from that list and an optional word.
 */
import { expect, test } from 'vitest';
import { type OpenPopup, popupToShow } from './popup-rules';

interface Named extends OpenPopup {
  name: string;
}

type Details = Partial<OpenPopup>;

/**
 * Later spreads win: the defaults, then the usual flags of the kind, then the details of the row.
 * So alert('first', used) is still asked for, but also in use.
 */
const popup =
  (kind: OpenPopup['kind'], usual: Details = {}) =>
  (name: string, details: Details = {}): Named => ({
    ...{ name, kind, isAskedFor: true, isHeld: false, isInUse: false },
    ...{ ...usual, ...details },
  });

const dialog = popup('dialog', { isInUse: true });
const alert = popup('alert');
const call = popup('call', { isAskedFor: false });
const loader = popup('loader')('loader');

const used: Details = { isInUse: true };
const unasked: Details = { isAskedFor: false };
/** Opened by itself, a moment ago. */
const unread: Details = { isAskedFor: false, isInUse: false };
const held: Details = { isHeld: true, isAskedFor: false };

// Names that begin with dots continue the rule above them. Order matters within a list: an alert
// before the loader must wait unless it is in use, but one after the loader covers it, as a result
// does.
test.each<[rule: string, open: Named[], shown: string | undefined, situation?: string]>([
  ['without popups, the page is free', [], undefined],
  ['a message stays until it is answered', [alert('first', used), alert('second'), call('call')], 'first'],
  ['the next one is the oldest', [alert('second'), alert('third')], 'second'],

  ['an update waits while a dialog is in use', [dialog('dialog'), alert('update', held)], 'dialog'],
  ['... and no dialog covers it later', [alert('update', { ...held, ...used }), dialog('dialog')], 'update'],

  ['a message covers a dialog', [dialog('dialog'), alert('alert', unasked)], 'alert'],
  ['... but not while somebody types in it', [dialog('dialog'), alert('alert', unasked)], 'dialog', 'typing'],
  ['... unless they have asked for it', [dialog('dialog'), alert('alert')], 'alert', 'typing'],
  ['a dialog that opens by itself covers another one', [dialog('old'), dialog('new', unread)], 'new'],
  ['... on the same condition', [dialog('old'), dialog('new', unread)], 'old', 'typing'],
  [
    'a message does not wait for somebody who types on the page',
    [alert('alert', unasked)],
    'alert',
    'typing',
  ],

  ['the loader covers dialogs', [dialog('dialog'), loader], 'loader', 'changing'],
  ['... but no message that somebody is reading', [alert('alert', used), loader], 'alert', 'changing'],
  ['... and no result', [loader, alert('result')], 'result', 'changing'],
  [
    'somebody who saves below a message sees the loader',
    [alert('alert', unasked), loader],
    'loader',
    'changing',
  ],

  ['a call waits for a request', [loader, call('call')], 'loader', 'changing'],
  ['... and until no other one can follow', [call('call')], undefined, 'changing'],
  ['... but messages do not wait for the call', [call('call'), alert('result')], 'result', 'changing'],
  ['a call does not wait for somebody who types on the page', [call('call')], 'call', 'typing'],

  [
    'a dialog does not show before its file has loaded',
    [{ ...dialog('dialog', unread), kind: 'file' }],
    undefined,
  ],
])('%s', (_, open, shown, situation) => {
  // Typing alone holds nothing back. With the old dialog in use, a new unasked one waits; with
  // only an alert in the list, this is false and the alert shows at once.
  const isDialogInUse = open.some(({ kind, isInUse }) => kind === 'dialog' && isInUse);
  const [isTyping, isChanging] = [situation === 'typing', situation === 'changing'];
  // Undefined means that nothing may show yet, as for a lone call while a change is going on.
  expect(popupToShow(open, { isDialogInUse, isTyping, isChanging })?.name).toBe(shown);
});

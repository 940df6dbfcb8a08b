import { expect, test } from 'vitest';
import { type OpenPopup, popupToShow } from './popup-rules';

interface Named extends OpenPopup {
  name: string;
}

type Details = Partial<OpenPopup>;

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
const held: Details = { isHeld: true, isAskedFor: false };

test.each<[rule: string, open: Named[], shown: string | undefined, situation?: string]>([
  ['nothing is open', [], undefined],
  ['a message stays until it is answered', [alert('first', used), alert('second'), call('call')], 'first'],
  ['messages show in the order in which they came', [alert('first'), alert('second')], 'first'],
  ['the loader does not cover a message that somebody is reading', [alert('alert', used), loader], 'alert'],
  ['an update waits for the dialog in use', [dialog('dialog'), alert('update', held)], 'dialog'],
  ['no dialog covers an update', [alert('update', { ...held, ...used }), dialog('dialog')], 'update'],
  ['a message covers a dialog', [dialog('dialog'), alert('alert')], 'alert'],
  ['a message covers a dialog after a pause', [dialog('dialog'), alert('alert', unasked)], 'alert'],
  [
    '... but not while somebody writes in it',
    [dialog('dialog'), alert('alert', unasked)],
    'dialog',
    'typing',
  ],
  [
    'the same is true for a dialog',
    [dialog('old'), dialog('new', { ...unasked, isInUse: false })],
    'old',
    'typing',
  ],
  ['... which shows after a pause', [dialog('old'), dialog('new', { ...unasked, isInUse: false })], 'new'],
  ['a message shows above a page on which somebody types', [alert('alert', unasked)], 'alert', 'typing'],
  ['the loader covers dialogs', [dialog('dialog'), loader], 'loader', 'changing'],
  ['a result shows above the loader', [loader, alert('result')], 'result', 'changing'],
  [
    'somebody who has gone on below a message and saves sees the loader',
    [alert('alert', unasked), loader],
    'loader',
    'changing',
  ],
  ['... and then the message', [alert('alert', unasked)], 'alert'],
  ['a call waits for a change', [loader, call('call')], 'loader', 'changing'],
  ['... also between its requests', [call('call')], undefined, 'changing'],
  ['... but messages do not wait for the call', [call('call'), alert('result')], 'result', 'changing'],
  ['a call shows when nothing is changing', [call('call')], 'call'],
])('%s', (_, open, shown, situation) => {
  const [isTyping, isChanging] = [situation === 'typing', situation === 'changing'];
  expect(popupToShow(open, { isTyping, isChanging })?.name).toBe(shown);
});

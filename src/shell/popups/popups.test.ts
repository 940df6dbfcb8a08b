/*
 * Checks how popups share the screen: which one is on top, which ones wait, and where the focus
 * goes. Dialogs opened with `showPopup` use the first layer, while alerts, questions and loaders
 * use the second. The tests open popups through the public functions, press buttons by their
 * label, and then ask the layers or the document what is shown. The group about alerts that nobody
 * has asked for runs on fake timers, because there the result depends on how long ago the user
 * last did something.
 */
import { afterEach, beforeEach, describe, expect, test, vi } from 'vitest';
import { app } from '../../app/app';
import { askConfirmation, showAlert } from '../../app/notices';
import { first, isOpen, second, topmost } from '../../app/popup-layers';
import {
  afterRequests,
  leavePage,
  type PopupHandle,
  popupsClose,
  secondPopupsClose,
  showLoader,
  showPopup,
  showSecondPopup,
  usePopupSource,
} from '../../app/popups';
import { session } from '../../app/session';
import { find } from '../../screen/dom';
import { type Markup, View } from '../../screen/view';
import { setUpFrame } from '../test-frame';
import './file-upload-options';

/**
 * Reads the second layer only, so the text of a dialog in the first one does not count.
 */
const text = () => find('#popupRegionSecond')?.textContent ?? '';
/**
 * A popup that waits behind another is open but not shown, so this compares with the topmost view
 * instead of asking `isOpen`.
 */
const isShown = ({ view }: PopupHandle) => topmost()?.view === view;
const isLoading = () => !!find('#popupRegionSecond .loader_con_h');
/**
 * Labels are trimmed because the templates put line breaks around them. If no button has the
 * label, nothing happens, and the test fails at its next expectation.
 */
const press = (label: string) => {
  const buttons = [...document.querySelectorAll<HTMLButtonElement>('.popup_outer button')];
  buttons.find((button) => button.textContent?.trim() === label)?.click();
};

/**
 * The tests only need something that can be opened and covered, so it has no content. The cast
 * satisfies the return type.
 */
class Dialog extends View {
  override template(): Markup {
    return undefined as unknown as Markup;
  }
}

beforeEach(() => {
  setUpFrame();
  app.views.dialog = Dialog;
});

test('"Okay" closes the alert before calling the callback, so that a popup opened by the callback stays open', () => {
  showPopup('dialog');
  // The callback opens a popup in the first layer. If "Okay" closed popups after the callback,
  // that one could be closed as well.
  showAlert('fileSize', { callBack: () => showPopup('dialog') });
  press('Okay');
  expect(isOpen(second)).toBe(false);
  expect(isOpen(first)).toBe(true);
});

test('closing an alert leaves the dialog below open', () => {
  showPopup('dialog');
  showAlert('fileSize');
  secondPopupsClose();
  expect(isOpen(first)).toBe(true);
});

test('"Yes" keeps a loader or alert that the callback opens', () => {
  askConfirmation({ title: 'Sure?', callBack: () => showLoader() });
  press('Yes');
  expect(isLoading()).toBe(true);
  // Removes the loader, so that the second question starts with an empty layer.
  secondPopupsClose();
  askConfirmation({ title: 'Sure?', callBack: () => showAlert('networkError') });
  press('Yes');
  expect(text()).toContain('Please check your network connection');
});

test('the loader stays until the last request has finished, and waits behind an alert', () => {
  const loaders = [showLoader(), showLoader()];
  showAlert('fileSize');
  // The loader is still open, but the alert has taken its place in the layer.
  expect(isLoading()).toBe(false);
  // One of two requests ends behind the alert. The other must still bring the loader back after
  // "Okay".
  loaders[0]?.close();
  expect(text()).toContain('File size');
  press('Okay');
  expect(isLoading()).toBe(true);
  loaders[1]?.close();
  expect(isOpen(second)).toBe(false);
});

test('an alert without a button stays until its cause is gone, and the next one waits behind it', () => {
  const offline = showAlert('checkInternetConn', { closebutton: false });
  showAlert('techError');
  // A general close has no effect on an alert without a button. Only the handle from `showAlert`
  // removes it.
  secondPopupsClose();
  expect(text()).toContain('internet connection');
  offline.close();
  expect(text()).toContain('Something went wrong');
});

test('a prompt that nobody has asked for waits until the dialog in use is closed', () => {
  const dialog = showPopup('dialog');
  const prompt = showPopup('alert', { closebutton: false });
  expect([isShown(dialog), isShown(prompt)]).toEqual([true, false]);
  // One call closes the dialog. The prompt has no close button and has to withstand the other
  // call.
  popupsClose();
  popupsClose();
  expect([isShown(dialog), isShown(prompt)]).toEqual([false, true]);
  prompt.close();
});

test.each<[string, (popup: PopupHandle) => void]>([
  ['its opener', (popup) => popup.close()],
  ['a change of page', () => leavePage(first)],
])('%s also closes a dialog whose file is still loading', (_, close) => {
  let open = () => {};
  // Imitates a slow file: the function that reports it as loaded is kept, and is called only after
  // the popup has been closed.
  usePopupSource((_name, loaded) => {
    open = loaded;
  });
  const popup = showPopup('dialog');
  // Puts back a source that loads at once, for the tests that follow. The popup above keeps
  // waiting for the old one.
  usePopupSource((_name, loaded) => loaded());
  close(popup);
  // The file arrives too late, and must not open the popup again.
  open();
  expect([popup.isOpen, isOpen(first)]).toEqual([false, false]);
});

test('alerts are queued, and survive a page change, but questions do not', () => {
  askConfirmation({ title: 'Sure?' });
  showAlert('techError');
  askConfirmation({ title: 'Really?' });
  expect(text()).toContain('Sure?');
  // Drops both questions, the one shown and the one waiting, so the alert between them moves up.
  leavePage();
  expect(text()).toContain('Something went wrong');
  showAlert('fileSize');
  // The same alert is already on the screen. It is not queued twice: after two presses of "Okay"
  // the layer is empty.
  showAlert('techError');
  leavePage();
  expect(text()).toContain('Something went wrong');
  press('Okay');
  expect(text()).toContain('File size');
  press('Okay');
  expect(isOpen(second)).toBe(false);
});

test('the focus moves into a popup and back when it closes', () => {
  const button = document.createElement('button');
  find('#bodyRegion')?.append(button);
  button.focus();
  showAlert('fileSize');
  expect(document.activeElement?.textContent?.trim()).toBe('Okay');
  press('Okay');
  expect(document.activeElement).toBe(button);
});

describe('an alert that nobody has asked for', () => {
  const field = document.createElement('input');
  // Gives the role or, without one, the tag name. 'alertdialog' means that the popup itself has
  // the focus and none of its buttons, so a stray key cannot press "Okay".
  const focused = () => document.activeElement?.getAttribute('role') ?? document.activeElement?.localName;
  // Events go to the field on the page even while a popup has the focus.
  const send = (event: Event) => field.dispatchEvent(event);
  const type = (...keys: string[]) => {
    for (const key of keys) send(new KeyboardEvent('keydown', { bubbles: true, key }));
  };
  // An "Enter" during composition picks a word of an input method and does not send anything.
  const compose = () =>
    send(new KeyboardEvent('keydown', { bubbles: true, key: 'Enter', isComposing: true }));

  // The field is shared by the tests of this group, so it is put into each new frame and focused
  // again.
  beforeEach(() => {
    vi.useFakeTimers();
    find('#bodyRegion')?.append(field);
    field.focus();
    field.click();
    // The last test has left the clock ahead. A request ends the typing.
    showLoader().close();
    // Leaves the click above well in the past, so that each test decides by itself what the user
    // has just done.
    vi.advanceTimersByTime(10_000);
  });
  afterEach(() => {
    vi.useRealTimers();
  });

  // The number is the pause in milliseconds after which the alert may take the focus. Choosing a
  // word gets 6000 instead of 2000.
  test.each<[string, number, () => void]>([
    ['types', 2000, () => type('a')],
    ['has just sent a message', 2000, () => type('a', 'Enter')],
    ['presses buttons by keyboard', 2000, () => type('Tab', ' ')],
    ['uses an on-screen keyboard', 2000, () => send(new InputEvent('input', { bubbles: true }))],
    ['is choosing a word', 6000, compose],
  ])('waits for a pause if the user %s', (_, pause, act) => {
    act();
    vi.advanceTimersByTime(100);
    showAlert('fileSize');
    // During the pause the alert is only announced: the field keeps the focus and the page stays
    // usable. Afterwards the alert has the focus and the page is inert.
    expect([focused(), find('#bodyHeightRegion')?.inert]).toEqual(['input', false]);
    expect(find('#spoken')?.textContent?.trim()).toBe('Alert');
    vi.advanceTimersByTime(pause);
    expect([focused(), find('#bodyHeightRegion')?.inert]).toEqual(['alertdialog', true]);
    press('Okay');
    expect(focused()).toBe('input');
  });

  test('is not closed by the "Escape" that somebody presses in a field', () => {
    type('a');
    vi.advanceTimersByTime(100);
    const alert = showAlert('fileSize');
    // This key comes 100 ms after typing, so it was meant for the field. It leaves the alert open
    // but moves the focus into it. The next one, 600 ms later, closes it.
    type('Escape');
    expect([isShown(alert), focused()]).toEqual([true, 'alertdialog']);
    vi.advanceTimersByTime(600);
    type('Escape');
    expect([isShown(alert), focused()]).toEqual([false, 'input']);
  });

  test('is not answered by the tap that closes the one above it', () => {
    askConfirmation({ title: 'Sure?' });
    showAlert('fileSize');
    press('No');
    // The alert now has the focus itself, and its button does not, so a second tap or key that
    // belongs to "No" does not answer it.
    expect(focused()).toBe('alertdialog');
  });

  test('waits for all requests of a change if it may lead to another page', () => {
    const open = vi.fn();
    const loader = showLoader();
    afterRequests(open);
    loader.close();
    // No time passes between the end of the first request and the start of the next, so the
    // callback must not take the gap for the end of the change.
    const next = showLoader();
    vi.advanceTimersByTime(100);
    expect(open).not.toHaveBeenCalled();
    next.close();
    vi.advanceTimersByTime(100);
    expect(open).toHaveBeenCalledOnce();
  });

  test('makes way for a request that the user starts below it', () => {
    type('a');
    vi.advanceTimersByTime(100);
    const alert = showAlert('fileSize');
    const loader = showLoader();
    // The alert has not taken the focus yet, so the new request goes in front of it. It returns
    // when the request is over.
    expect([isShown(alert), isLoading()]).toEqual([false, true]);
    loader.close();
    expect(isShown(alert)).toBe(true);
  });

  test('waits until the user has finished writing in a dialog', () => {
    const dialog = showSecondPopup('dialog');
    vi.advanceTimersByTime(100);
    type('a');
    const alert = showAlert('fileSize');
    // Both are in the second layer, where only one can be shown. The alert replaces the dialog
    // after two seconds without typing.
    expect([isShown(alert), isShown(dialog)]).toEqual([false, true]);
    vi.advanceTimersByTime(2000);
    expect([isShown(alert), isShown(dialog)]).toEqual([true, false]);
  });

  test('comes before the dialog that the one before it has covered', () => {
    const dialog = showSecondPopup('dialog');
    vi.advanceTimersByTime(100);
    type('a');
    const alerts = [showAlert('fileSize'), showAlert('techError')];
    vi.advanceTimersByTime(2000);
    // Lists who is shown, in the order first alert, second alert, dialog. The dialog returns only
    // when no alert is left.
    const order = () => [...alerts, dialog].map(isShown);
    expect(order()).toEqual([true, false, false]);
    press('Okay');
    expect(order()).toEqual([false, true, false]);
    press('Okay');
    expect(order()).toEqual([false, false, true]);
  });

  test('keeps its hidden button when it comes back after a request', () => {
    type('a');
    vi.advanceTimersByTime(100);
    const offline = showAlert('checkInternetConn', { closebutton: false });
    showLoader().close();
    // The alert is rendered again after the loader, and must not get its close button back on the
    // way.
    expect([isShown(offline), find('#popupRegionSecond .close_h')?.hidden]).toEqual([true, true]);
    offline.close();
  });

  test('does not cover the change that the answer to a question has started, if it is a call', () => {
    let loader = showLoader();
    loader.close();
    askConfirmation({
      title: 'Sure?',
      callBack: () => {
        loader = showLoader();
      },
    });
    const call = showSecondPopup('confirm', { title: 'Video call', outlivesPage: true });
    // The answer starts a request while the call is waiting. The loader keeps its place, and the
    // call appears only once the request has ended.
    press('Yes');
    vi.advanceTimersByTime(100);
    expect([isShown(call), isLoading()]).toEqual([false, true]);
    loader.close();
    vi.advanceTimersByTime(100);
    expect(isShown(call)).toBe(true);
  });

  test('gives way to the dialog that the user was in the middle of, unless the page has changed', () => {
    const dialog = showSecondPopup('dialog');
    // The press that has opened it is over.
    vi.advanceTimersByTime(100);
    showAlert('fileSize');
    expect(isShown(dialog)).toBe(false);
    press('Okay');
    expect(isShown(dialog)).toBe(true);
    vi.advanceTimersByTime(100);
    showAlert('fileSize');
    // The dialog belongs to the page that was left, so it does not come back after "Okay", unlike
    // in the first half.
    leavePage();
    press('Okay');
    expect(isOpen(second)).toBe(false);
  });

  test('keeps the page blocked while a request is running', () => {
    const loader = showLoader();
    type('a');
    vi.advanceTimersByTime(100);
    showAlert('fileSize');
    // Without a request, the typing would delay the alert and leave the page usable, as in the
    // tests above. Here the page is already blocked, so the alert takes the focus at once.
    expect([focused(), find('#bodyHeightRegion')?.inert]).toEqual(['alertdialog', true]);
    loader.close();
  });

  test('differs from the result of a request, which can be closed at once', () => {
    // Runs one request that ends in an alert, and returns what had the focus then. `during` is
    // what the user does while waiting.
    const request = (during = () => {}) => {
      type('a');
      const loader = showLoader();
      vi.advanceTimersByTime(100);
      during();
      loader.close();
      showAlert('fileSize');
      const role = focused();
      press('Okay');
      vi.advanceTimersByTime(100);
      return role;
    };
    // The user only waited for the result, so "Okay" has the focus immediately. After typing
    // during the request, the alert is treated as unexpected.
    expect(request()).toBe('button');
    expect(request(() => type('b'))).not.toBe('button');
  });
});

test('an alert shows external text as plain text, and HTML only on request', () => {
  // A string is shown with its tags as text. Only an object with `markup` is rendered as HTML.
  showAlert({ text: '<b>Hello</b>' });
  expect(text()).toContain('<b>Hello</b>');
  press('Okay');
  showSecondPopup('alert', { message: { markup: '<a href="mailto:hr@x.example">HR</a>' } });
  expect(find('.subject_h a')).toBeTruthy();
});

test("an alert translates the service's messages if the language file contains them", () => {
  session.languageText = { 'The PIN is wrong': 'رمز غير صحيح' };
  showAlert({ text: 'The PIN is wrong' });
  expect(text()).toContain('رمز غير صحيح');
  // The session is shared, so the translation would otherwise remain for later tests.
  delete session.languageText;
});

// The last column holds the callback's arguments, or undefined if the remark is refused. A passed
// approval refuses "no blanks", while an edited one accepts "two words" and also hands over its
// timings.
test.each([
  ['passingData', 'no blanks', undefined],
  ['passingData', '   ', undefined],
  ['passingData', 'fine', ['yes', 'model', 7, 'fine']],
  ['editedData', 'two words', ['yes', 'model', 7, 'times', 'two words']],
])('an approval requires a remark: %s with "%s"', (kind, remark, received) => {
  const callBack = vi.fn();
  const approval = { from: 'approval', selectedChoice: 'yes', model: 'model', itemId: 7, timings: 'times' };
  showSecondPopup('confirm', { title: 'Approve?', callBack, [kind]: approval });
  const box = find<HTMLTextAreaElement>('.popup_outer textarea');
  if (box) box.value = remark;
  press('Yes');
  // Without a call, `calls[0]` is undefined too, so one line covers both outcomes. A refused
  // remark also has to leave the popup open.
  expect(callBack.mock.calls[0]).toEqual(received);
  expect(isOpen(second)).toBe(!received);
});

test('passes the chosen upload source to the caller', () => {
  const chosen = vi.fn();
  showPopup('fileUploadOptionsView', { chosen });
  // The button's label and the value passed on differ: "Take Photo" has to arrive as 'CAMERA'.
  press('Take Photo');
  expect(isOpen(first)).toBe(false);
  expect(chosen).toHaveBeenCalledWith('CAMERA');
});

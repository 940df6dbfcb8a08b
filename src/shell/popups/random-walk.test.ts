// Opens, answers and interrupts popups at random. Whatever happens, every message is read, the page does not stay blocked
// and the focus is not lost.
import { html } from 'lit-html';
import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import { app } from '../../app/app';
import { isTyping } from '../../app/asked-for';
import { askConfirmation, showAlert } from '../../app/notices';
import { first, isBusy, popups, topmost } from '../../app/popup-layers';
import { leavePage, type PopupHandle, showLoader, showPopup, showSecondPopup } from '../../app/popups';
import { randomNumbers, seed } from '../../lib/random-walk';
import { find, isVisible } from '../../screen/dom';
import { View } from '../../screen/view';
import { closeBeforeBrowserBack } from '../back-button';
import { setUpFrame } from '../test-frame';
import { card } from './card';

/**
 * Has a field, so that the walk can also type inside a popup and not just on the page.
 */
class Dialog extends View {
  override template() {
    return card({ title: 'Dialog', closes: this }, html`<input />`);
  }
}

beforeEach(() => {
  // Comes first, so that timers started by the frame already run on the fake clock.
  vi.useFakeTimers();
  setUpFrame();
  app.views.dialog = Dialog;
  openPage();
});
afterEach(() => {
  vi.useRealTimers();
});

/**
 * Leaves both layers and replaces the page's elements. The old field loses the focus with them, so
 * the new one has to receive it.
 */
function openPage(): void {
  leavePage(first);
  leavePage();
  const page = find('#bodyRegion');
  page?.replaceChildren(document.createElement('input'), document.createElement('button'));
  page?.querySelector('input')?.focus();
}

/** As in browsers, timers may fire a moment early, and time passes while code runs. */
function runClock(random: (limit: number) => number): void {
  // Bound before the spy is installed, because the replacement would otherwise call itself.
  const clock = performance.now.bind(performance);
  let last = 0;
  let early = 0;
  vi.spyOn(performance, 'now').mockImplementation(() => {
    const time = clock();
    // A new time is read up to 0.89 ms early, and repeated reads then creep towards it. For
    // example, at 1000 with 0.45 the reads give 999.55, 999.65, 999.75 and so on, but never more
    // than 1000.
    early = time === last ? Math.max(0, early - 0.1) : random(90) / 100;
    last = time;
    return time - early;
  });
}

test(`popups survive a random walk (SEED=${seed})`, () => {
  const random = randomNumbers(seed);
  runClock(random);
  const requests: PopupHandle[] = [];
  // Alerts without a button. No tap can answer them, so their handles are kept for closing them.
  const stuck: PopupHandle[] = [];
  /** The messages that have not been answered. */
  const unanswered = new Set<string>();
  let count = 0;
  let top: View | undefined;
  let topSince = 0;
  const frame = find('.page_holder');
  const page = find('#bodyHeightRegion');

  const startRequest = () => {
    requests.push(showLoader(random(2) ? () => {} : undefined));
  };
  /** Answers that nobody can have meant. They cannot throw, because listeners call them. */
  const accidents: string[] = [];
  const answer = () => {
    // Half a second, less the time until `look` has noticed it.
    if (performance.now() - topSince < 300) accidents.push('unread');
    // About one answer in three starts a request, so loaders also appear at the moment when a
    // popup closes.
    if (!random(3)) startRequest();
  };
  const message = () => {
    const name = `message ${++count}`;
    // Noted before the alert is opened, so that it counts as unanswered even while it waits. A
    // second answer finds the name gone and is recorded as 'twice'.
    unanswered.add(name);
    const callBack = () => {
      if (!unanswered.delete(name)) accidents.push('twice');
      answer();
    };
    return { message: name, callBack };
  };
  const question = () => ({ title: `Question ${++count}`, callBack: answer, closePopup: answer });
  const openings = [
    () => showAlert({ text: '' }, message()),
    () => askConfirmation(question()),
    () => showSecondPopup('confirm', { ...question(), outlivesPage: true }),
    () => showPopup('dialog'),
    () => showSecondPopup('dialog'),
    () => stuck.push(showAlert('checkInternetConn', { closebutton: false })),
  ];
  const open = () => openings[random(openings.length)]?.();

  const press = (key: string) => {
    const target = document.activeElement;
    const event = new KeyboardEvent('keydown', { key, bubbles: true, cancelable: true });
    // Puts the event on the same clock as the popups, which may compare it with
    // `performance.now()`.
    Object.defineProperty(event, 'timeStamp', { value: performance.now() });
    // A dispatched key does not press a button by itself. The click follows only if no listener
    // has prevented the key.
    if (target?.dispatchEvent(event) && key === 'Enter' && target instanceof HTMLButtonElement)
      target.click();
  };
  const tap = () => {
    const buttons = topmost()?.view.findAll('button').filter(isVisible) ?? [];
    // With no button the limit is 1 instead of 0, and the lookup gives undefined.
    const button = buttons[random(buttons.length || 1)];
    // Its style ignores taps.
    if (!button?.closest('.unread')) button?.click();
  };
  // Goes in whole steps of 200 ms, so 450 runs for 600 ms. `look` therefore notices a new popup at
  // most 200 ms late, which is where the 300 in `answer` comes from.
  const pass = (time: number) => {
    for (let left = time; left > 0; left -= 200) {
      vi.advanceTimersByTime(200);
      look();
      // Nothing waits for ever.
      if (popups.length && !isTyping()) expect(topmost()?.isInUse || isBusy()).toBe(true);
    }
  };
  // One entry is picked at random per step. Entries that appear twice are twice as likely, which
  // keeps requests and popups from piling up.
  const events = [
    open,
    () => {
      const button = find('#bodyRegion button');
      if (topmost() || !button) return;
      // Opens the popup from within a real click, which may count as asked for, unlike a direct
      // call of `open`.
      button.onclick = open;
      button.click();
    },
    startRequest,
    () => requests.shift()?.close(),
    () => requests.shift()?.close(),
    () => press('a'),
    () => press('Enter'),
    () => press('Escape'),
    closeBeforeBrowserBack,
    tap,
    tap,
    () => !random(5) && openPage(),
    () => stuck.pop()?.close(),
    () => pass(200),
    () => pass(random(3000)),
  ];

  // Checks the rules that hold after each step: unanswered messages are still queued, the page is
  // blocked while a popup is in use and free when none is shown, and the focus is in the popup or
  // the frame.
  function look(): void {
    expect(accidents).toEqual([]);
    const popup = topmost();
    // The reading time starts again whenever another view comes to the top, including one that
    // returns.
    if (popup?.view !== top) [top, topSince] = [popup?.view, performance.now()];
    for (const name of unanswered) {
      expect(
        popups.some(({ view }) => view.options.message === name),
        name,
      ).toBe(true);
    }
    // If only calls are left, they may all be waiting with none of them shown.
    if (popups.some(({ kind }) => kind !== 'call')) expect(popup).toBeDefined();
    if (!popup) expect(page?.inert).toBe(false);
    if (popup?.isInUse) expect(page?.inert).toBe(true);
    if (isBusy()) return;
    const place = popup?.isInUse ? popup.view.el : frame;
    expect(place?.contains(document.activeElement)).toBe(true);
  }

  for (let step = 0; step < 2000; step += 1) {
    events[random(events.length)]?.();
    look();
  }
  // Ends all requests and stuck alerts, then answers what is left. The limit of 1000 rounds turns
  // a popup that never closes into a failure below instead of an endless loop.
  for (let left = 1000; popups.length && left; left -= 1) {
    for (const { close } of [...requests.splice(0), ...stuck.splice(0)]) close();
    pass(2000);
    tap();
  }
  pass(200);
  expect([popups.length, unanswered.size, page?.inert]).toEqual([0, 0, false]);
});

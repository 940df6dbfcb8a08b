/*
 * Presses "back" in its three forms (device key, Escape, browser button) and checks what closes or
 * where the user ends up. The router's steps and `minimise` are mocks, so a press leaves a trace
 * that `effect` turns into a word, while popups and confirmations really open. Popups ignore a
 * press that comes right after they open, so the tests move the fake clock with `read` before a
 * press that should count.
 */
import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import { App } from '../app/app';
import { askConfirmation, showAlert } from '../app/notices';
import { beforeRoute } from '../app/pages';
import { first, isOpen, second, topmost } from '../app/popup-layers';
import { showLoader, showPopup, showSecondPopup } from '../app/popups';
import { type Role, sessionVars } from '../app/session';
import { newUser } from '../app/user';
import { device } from '../device/device';
import { find } from '../screen/dom';
import { HashHistory } from '../screen/history';
import { learn } from '../service/candidate/record';
import { chooseRole } from '../service/session/identity';
import { backButtonHandler, closeBeforeBrowserBack, closeOnEscape } from './back-button';
import { routes } from './pages';
import { setUpFrame } from './test-frame';
import './popups/upgrade-app';

const steps = { back: vi.fn(), navigate: vi.fn() };
/**
 * `canGoBack` is a getter on the prototype, so it is replaced there and not on the router, where
 * `steps` is put.
 */
const canGoBack = vi.spyOn(HashHistory.prototype, 'canGoBack', 'get');
const minimise = vi.fn();

/** Long enough to read a popup. */
const read = () => vi.advanceTimersByTime(600);

beforeEach(() => {
  vi.useFakeTimers();
  setUpFrame();
  vi.clearAllMocks();
  canGoBack.mockReturnValue(true);
  newUser();
  chooseRole('candidate');
  sessionVars.unSavedCandidate = false;
  // Has to follow `setUpFrame`, so that the mocks land on the router that the test uses.
  Object.assign(App.routers.mainRouter ?? {}, steps);
  // Set again for each test, because the last one removes it.
  device.minimise = minimise;
});

afterEach(() => {
  vi.useRealTimers();
});

/**
 * Meets the condition for "documents first" in `leaveDocuments`. The table then breaks it in two
 * ways, with an empty stage and with an accepted offer, and the press navigates instead of
 * minimising.
 */
const staged = { IsStagingFlag: true, ApplicationStageStatus: 'Sourcing', OfferStatus: '' };

/** Describes what a press does: a confirmation, a fragment, a step back, minimising the app, or nothing. */
function effect(): string {
  const question = find('#popupRegionSecond h2')?.textContent;
  if (question) return `asks: ${question}`;
  if (steps.back.mock.calls.length) return 'back';
  if (minimise.mock.calls.length) return 'minimise';
  // `??` keeps an empty fragment: `navigate('')` is reported as "", not as "nothing". The "offer"
  // row below relies on this.
  return steps.navigate.mock.calls[0]?.[0] ?? 'nothing';
}

// On the dashboard, `leaveDashboard` acts only on "Accepted" and on an empty status, so "Rejected"
// gives "nothing". `candidateStageStatusLayout` counts as having no offer, which is why its
// question does not mention one.
test.each<[string, object, string, Role?]>([
  ['home', {}, 'asks: Are you sure you want to logout without accepting the job offer?'],
  ['home', { OfferStatus: 'Accepted' }, 'asks: Are you sure you want to logout?'],
  ['userLogin', {}, 'asks: Are you sure you want to exit?'],
  ['dashboard', { OfferStatus: 'Accepted' }, 'asks: Are you sure you want to exit?'],
  ['dashboard', { OfferStatus: '' }, 'back'],
  ['dashboard', { OfferStatus: 'Rejected' }, 'nothing'],
  ['documentUpload', {}, 'candidateProfile', 'employer'],
  ['documentUpload', staged, 'minimise'],
  ['documentUpload', { ...staged, ApplicationStageStatus: '' }, 'home'],
  ['documentUpload', { ...staged, OfferStatus: 'Accepted' }, 'dashboard'],
  ['candidateDetails', {}, 'addCandidateOptions'],
  ['candidateProfile', {}, 'addtoCandidateList'],
  ['candidateStageStatusLayout', {}, 'asks: Are you sure you want to logout?'],
  ['family', {}, 'back'],
])('back on %s with %o: %s', (page, known, expected, role = 'candidate') => {
  sessionVars.currentPage = page;
  chooseRole(role);
  learn(known);
  backButtonHandler();
  expect(effect()).toBe(expected);
});

function pressOnFirstScreen(page: string | undefined, role: Role): string {
  // The frame and the mocks are renewed here as well, since one test calls this in a loop. A
  // confirmation left open by the previous page would take the next press, and old calls would be
  // reported as new.
  setUpFrame();
  Object.assign(App.routers.mainRouter ?? {}, steps);
  vi.clearAllMocks();
  canGoBack.mockReturnValue(false);
  sessionVars.currentPage = page;
  chooseRole(role);
  backButtonHandler();
  return effect();
}

test.each<[string, string, Role]>([
  ['candidateApplicationLayout', 'jobDescription', 'candidate'],
  ['offer', '', 'candidate'],
  ['family', 'myprofile', 'candidate'],
  ['family', 'addtoCandidateList', 'employer'],
])('if there is nothing to go back to, "back" on %s leads to the page above: "%s"', (page, above, role) => {
  expect(pressOnFirstScreen(page, role)).toBe(above);
});

test.each<Role>(['candidate', 'employer'])('a %s can leave every page', (role) => {
  // With another status, such as "Rejected", the dashboard ignores the press and would be listed
  // as stuck.
  learn({ OfferStatus: '' });
  // The default `only = role` lets rows without a restriction pass for both roles; rows without a
  // page are dropped.
  const pages = routes.filter(({ page, only = role }) => page && only === role);
  const stuck = pages.filter(({ page }) => ['back', 'nothing'].includes(pressOnFirstScreen(page, role)));
  expect(stuck).toEqual([]);
});

test('one press closes only the topmost popup and stays on the page', () => {
  sessionVars.currentPage = 'family';
  showPopup('alert', { message: 'below' });
  askConfirmation({ title: 'above' });
  read();
  backButtonHandler();
  // Gives the lower popup time to accept a press, so that `repeat` alone is what keeps it open
  // when Escape is held down.
  read();
  closeOnEscape(new KeyboardEvent('keydown', { key: 'Escape', repeat: true }));
  expect([isOpen(first), isOpen(second)]).toEqual([true, false]);
  backButtonHandler();
  expect(isOpen(first)).toBe(false);
  expect(steps.back).not.toHaveBeenCalled();
});

test.each([
  ['the offline alert', () => showAlert('checkInternetConn', { closebutton: false }, 'offline')],
  ['a mandatory upgrade', () => showPopup('upgradeApp', { forceUpgrade: 3 })],
])('%s stays open, whichever key is pressed', (_name, open) => {
  sessionVars.currentPage = 'family';
  const popup = open();
  // Without this pause, the popup would ignore the presses merely for being new, and the test
  // would prove nothing.
  read();
  backButtonHandler();
  closeOnEscape(new KeyboardEvent('keydown', { key: 'Escape' }));
  expect(popup.isOpen).toBe(true);
  // `closeTopmost` has to return true although nothing was closed. Otherwise the rule of the page
  // would run, and on "family" that is a step back.
  expect(steps.back).not.toHaveBeenCalled();
});

test('a mandatory upgrade popup survives a late alert, another popup and a page change', () => {
  const prompt = showPopup('upgradeApp', { forceUpgrade: true });
  showAlert('fileSize').close();
  showPopup('alert');
  beforeRoute();
  // Compares the view itself, so an upgrade popup that was closed and replaced by another one
  // would fail too.
  expect(topmost()?.view).toBe(prompt.view);
});

const pressEscape = () => closeOnEscape(new KeyboardEvent('keydown', { key: 'Escape' }));

test.each([
  ['the back key', backButtonHandler],
  ['Escape', pressEscape],
])('back answers %s: the only button of an alert, or "No" in a confirmation', (_, press) => {
  const [okay, yes, no] = [vi.fn(), vi.fn(), vi.fn()];
  sessionVars.currentPage = 'userLogin';
  for (const open of [
    () => showAlert('RejectedOffer', { callBack: okay }),
    () => showSecondPopup('confirm', { title: 'Sure?', callBack: yes, closePopup: no }),
  ]) {
    const popup = open();
    // It was meant for what was there before.
    press();
    expect(popup.isOpen).toBe(true);
    read();
    press();
    expect(popup.isOpen).toBe(false);
  }
  // The alert's button was answered once, "Yes" never and "No" once. The early presses added
  // nothing to these counts.
  expect([okay, yes, no].map(({ mock }) => mock.calls.length)).toEqual([1, 0, 1]);
});

test("the browser's back button closes an alert without cancelling what loads behind it", () => {
  const cancelled = vi.fn();
  showAlert('saveInformation');
  showLoader(cancelled);
  read();
  // The array is filled from left to right, so the count is read after the press. The first press
  // closes the alert and leaves the loader alone; the second cancels the loader and returns false,
  // as nothing is left to hold up the browser's step.
  expect([closeBeforeBrowserBack(), cancelled.mock.calls.length]).toEqual([true, 0]);
  expect([closeBeforeBrowserBack(), cancelled.mock.calls.length]).toEqual([false, 1]);
});

test('a browser cannot minimise, so it steps back instead', () => {
  // `minimise` then falls back to `stepBack`, which goes back because `canGoBack` is true here.
  device.minimise = undefined;
  sessionVars.currentPage = 'documentUpload';
  learn(staged);
  backButtonHandler();
  expect(effect()).toBe('back');
});

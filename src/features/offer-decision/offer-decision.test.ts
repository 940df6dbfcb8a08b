/*
 * Drives the popup for an offer as a candidate would: open it, fill in the fields, confirm, then
 * look at the request, the stored status, the page and the alert. The two functions that reach the
 * service are mocked. `answers` holds the replies by operation and `recorded` the status that the
 * candidate's record reports after a decision was sent, so a test sets both before it calls
 * `decide`. The checks cover clear successes, conflicts with an earlier decision, unclear replies
 * and the cases in which nothing may be sent yet.
 */
import { beforeEach, expect, test, vi } from 'vitest';
import { App } from '../../app/app';
import { first, isOpen } from '../../app/popup-layers';
import { showPopup } from '../../app/popups';
import { sessionVars } from '../../app/session';
import { newUser } from '../../app/user';
import { find } from '../../screen/dom';
import { candidate } from '../../service/candidate/record';
import { decryptLocalStorage } from '../../service/session/storage';
import { refusalIn } from '../../service/wire/check-reply';
import { classic, micro } from '../../service/wire/frames';
import { refusal } from '../../service/wire/run-request';
import { setUpFrame } from '../../shell/test-frame';
import './offer-decision';

// Only the two sending functions are replaced; the module's other exports stay real because the
// code under test uses them too.
vi.mock('../../service/wire/frames', async (load) => ({
  ...(await load<object>()),
  classic: vi.fn(),
  micro: vi.fn(),
}));
const answers: Record<string, unknown> = {};
/** The offer's status in the service's record, once the answer has arrived. */
let recorded = '';
/**
 * Leaves out other calls, such as the one that loads the reasons.
 */
const sent = () => vi.mocked(classic).mock.calls.filter(([operation]) => operation === 'SaveOfferedDetails');

beforeEach(() => {
  setUpFrame();
  localStorage.clear();
  sessionVars.acceptanceData = undefined;
  newUser().set({ dateOfJoining: '03/05/2027' });
  vi.mocked(micro).mockImplementation(async () => {
    // Until a decision is sent, the record repeats the status the candidate already has, so
    // loading it changes nothing. Afterwards it reports `recorded`.
    const offerStatus = sent().length ? recorded : candidate().offerStatus;
    return { code: 1, data: { candidateFirstName: 'Maya', offerStatus } } as never;
  });
  answers.getRejectionReason = { DataList: [{ ID: '4', Reason: 'Too far away' }] };
  // Clears the calls of the previous test, which `sent` would otherwise still count.
  vi.mocked(classic).mockReset();
  vi.mocked(classic).mockImplementation(async (operation, request, options) => {
    // Replies go through the real check for refusals. A refused one reaches the `failed` callback
    // and the call resolves to `undefined`; others are returned as they are.
    const reason = refusalIn(operation, request, answers[operation]);
    if (reason === undefined) return answers[operation] as never;
    return void options?.failed?.(refusal(reason));
  });
});

/**
 * Setting a value from a script fires no event, so the `input` event is sent by hand. A field that
 * is absent is skipped, which lets `decide` enter a reason even when accepting.
 */
function enter(field: string, value: string): void {
  const element = find<HTMLTextAreaElement>(field);
  if (element) element.value = value;
  element?.dispatchEvent(new Event('input', { bubbles: true }));
}

async function decide(target: string, remarks: string): Promise<void> {
  showPopup('acceptRejectPopupView', { target });
  // A select cannot take a value before it has the matching option, so a rejection waits for the
  // reasons to load.
  await expect.poll(() => target === 'accept' || find('.reject_reason_h option[value="4"]')).toBeTruthy();
  enter('.reject_reason_h', '4');
  enter('textarea', remarks);
  find('.confirm_popup_h')?.click();
  // The mocks resolve without real delays, so their promise chains finish before this timer fires.
  await new Promise((resolve) => setTimeout(resolve));
}

const alertText = () => find('.subject_h')?.textContent;
const fragment = () => App.routers.mainRouter?.fragment;

const accepted = ['Accepted', 'dashboard', undefined];
const rejected = ['Rejected', '', 'Your reject concern has been submitted'];

// In the first two rows the record still has no status, so "Accepted" or "Rejected" must come from
// the decision itself. In the last two the service reports an earlier update, and the record
// confirms the same decision.
test.each([
  ['accept', 'UPDATEACCEPT', '', accepted],
  ['reject', 'UPDATEREJECT', '', rejected],
  ['accept', 'ALREADYUPDATED', 'Accepted', accepted],
  ['reject', 'ALREADYUPDATED', 'Rejected', rejected],
])(
  '%s succeeds when the service replies %s and the record says "%s"',
  async (target, Status, OfferStatus, [stored, page, alert]) => {
    answers.SaveOfferedDetails = { DataList: [{ Status }] };
    recorded = OfferStatus;
    await decide(target, 'With joy');
    const RejectReasonID = target === 'reject' ? '4' : '';
    expect(sent()[0]?.[1]).toMatchObject({ RemarkText: 'With joy', RejectReasonID });
    expect([decryptLocalStorage('OfferStatus'), fragment(), alertText()]).toEqual([stored, page, alert]);
    expect(isOpen(first)).toBe(false);
  },
);

// Here the record contradicts the decision: the candidate rejects an offer that is recorded as
// accepted. The page changes to the dashboard only after the alert is closed.
test('an earlier decision on another device is kept, and the candidate is told', async () => {
  answers.SaveOfferedDetails = { DataList: [{ Status: 'ALREADYUPDATED' }] };
  recorded = 'Accepted';
  await decide('reject', 'Sorry');
  expect([fragment(), alertText()]).toEqual(['', 'This offer has already been accepted.']);
  find('.close_h')?.click();
  await expect.poll(() => fragment()).toBe('dashboard');
  expect(isOpen(first)).toBe(false);
});

// The replies are a status for the opposite decision, an empty list and a refusal. None counts as
// success, yet the status from the record is stored, for example "Discussed" in the second row.
test.each([
  ['accept', { DataList: [{ Status: 'UPDATEREJECT' }] }, ''],
  ['accept', { DataList: [] }, 'Discussed'],
  ['reject', { Message: 'SaveOfferedDetails Errors' }, 'ConfirmLater'],
])(
  '%s shows an alert and keeps the typed text after any other reply',
  async (target, answer, OfferStatus) => {
    answers.SaveOfferedDetails = answer;
    recorded = OfferStatus;
    await decide(target, 'With joy');
    expect(alertText()).toBe('Something went wrong, Please try after sometime');
    find('.close_h')?.click();
    expect(find<HTMLTextAreaElement>('textarea')?.value).toBe('With joy');
    expect([decryptLocalStorage('OfferStatus') ?? '', fragment()]).toEqual([OfferStatus, '']);
  },
);

test('without remarks nothing is sent, and the field shows an error', async () => {
  // Blanks alone are not enough here because `accept` does not set `acceptsBlanks`, unlike the
  // other two decisions.
  await decide('accept', '  ');
  expect(alertText()).toBe('Please fill mandatory fields and try again!');
  expect(find('#accept_remarks_h-error')?.hidden).toBe(false);
  expect(sent()).toEqual([]);
});

test.each([
  ['accept', 1],
  ['reject', 0],
])('pressing Enter in the remarks of "%s" sends %i requests', async (target, times) => {
  answers.SaveOfferedDetails = { DataList: [{ Status: 'UPDATEACCEPT' }] };
  // Does not use `decide`, whose click on the button would send a request of its own.
  showPopup('acceptRejectPopupView', { target });
  enter('textarea', 'With joy');
  // A scripted key event triggers no default action in the browser, so a request can only come
  // from the form's own key handler.
  find('textarea')?.dispatchEvent(new KeyboardEvent('keydown', { key: 'Enter', bubbles: true }));
  await new Promise((resolve) => setTimeout(resolve));
  expect([sent().length, !!alertText()]).toEqual([times, false]);
});

test('updating the joining date asks for confirmation before it accepts the offer', async () => {
  // The status "ConfirmLater" leads to the extra question; the designation is there to be found in
  // its text.
  newUser().set({ dateOfJoining: '03/05/2027', offerStatus: 'ConfirmLater', designation: 'Purser' });
  answers.SaveOfferedDetails = { DataList: [{ Status: 'UPDATEACCEPT' }] };
  await decide('accept', 'Could I begin in April?');
  expect(alertText()).toMatch(/With "Yes" you accept this offer:\s+Designation Purser/);
  expect(sent()).toEqual([]);
  // The button that is not quiet stands for "Yes". Nothing has been sent before this click.
  find('[role="alertdialog"] .button:not(.quiet)')?.click();
  await expect.poll(() => fragment()).toBe('dashboard');
});

test('an acceptance that needs a signature is not sent before it is signed', async () => {
  newUser().set({ dateOfJoining: '03/05/2027', isAcceptanceFlow: true });
  await decide('accept', 'With joy');
  expect([fragment(), sent().length]).toEqual(['appointment', 0]);
  // The finished request waits in the session instead of being sent. `beforeEach` empties this
  // variable, so the value must come from this test.
  expect(sessionVars.acceptanceData?.reqData).toMatchObject({ RemarkText: 'With joy', IsReject: 0 });
});

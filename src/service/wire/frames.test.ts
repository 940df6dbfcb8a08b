/*
 * Sends requests through `classic`, `micro` and `hr` and checks what reaches the network, what the
 * caller gets and which alert or loader is visible. Each test calls `startService` with a function
 * that plays the server. That call also resets the session, the user and the popups, so tokens and
 * session values that a test needs must be set after it. Tests about cancelling hold replies back
 * in an array and release them later, while `leaveTopmostPopup` plays the back key.
 */
import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import { openRecordOf, resetSession } from '../../app/person';
import { popupsIn, second } from '../../app/popup-layers';
import { leaveTopmostPopup } from '../../app/popups';
import { sessionVars } from '../../app/session';
import { currentUser } from '../../app/user';
import { messages } from '../../config/messages';
import { settings } from '../../config/settings';
import type { CandidateListRow } from '../../contracts/candidates';
import { device } from '../../device/device';
import { decryptRequestText } from '../../lib/ciphers';
import { View } from '../../screen/view';
import { tracker } from './analytics';
import { asOneChange, attempt, lookUp } from './attempt';
import { requestIv } from './envelope';
import { ajaxErrorCall } from './errors';
import { alertShown, isBusy, json, startService } from './fixture';
import { classic, hr, micro } from './frames';
import { refusal } from './run-request';

const row = { DataList: [{ OfferLetterURL: 'https://files.example/1.pdf' }] };
const maya = { ApplicantID: 1002, CandidateName: 'Maya' } as CandidateListRow;
/**
 * The read that most tests use. Tests that need a change call an operation such as
 * `UpdateApplicantStage` instead, because the two are treated differently when cancelled, lost or
 * left behind.
 */
const offerLetter = (options = {}) => classic('GetOfferLetter', { StageName: 'Offer' }, options);

beforeEach(() => {
  // The tracker is shared by all tests, and `startService` does not empty it.
  tracker.events = [];
});
// `startService` resets `deviceOnline` but not these settings, so certificate checks switched on
// by one test would otherwise stay on for the next.
afterEach(() => {
  Object.assign(settings, { sslPinning: false, isDeviceReady: false });
  delete device.certificateMatches;
});

test("a classic request is encrypted and contains the session's identity", async () => {
  const { sent } = startService(() => json(row, 200, { Date: 'Fri, 01 Mar 2024 10:00:00 GMT' }));
  // Taken before the request is made, because the test needs it below to decrypt `Input`.
  const iv = requestIv();
  expect(await offerLetter()).toEqual(row);
  const { Input, SyncVal } = JSON.parse(sent[0]?.body ?? '');
  expect(JSON.parse(decryptRequestText(Input, SyncVal, iv))).toEqual({
    SubscriptionName: 'DEMO',
    ApplicantID: '1001',
    AuthToken: 'secret-session',
    StageName: 'Offer',
  });
  // Months count from 0 in `Date.UTC`, so 2 is March: this is the time in the reply's `Date`
  // header, not that of the device.
  expect(sessionVars.serverATS).toBe(Date.UTC(2024, 2, 1, 10));
  expect(sessionVars.lastAPIHitTime).toBeGreaterThan(0);
});

test.each([
  ['GetAssignedRequisitions', 'Demo', 'e100'],
  ['CheckOnBoardingRole', 'DEMO', 'E100'],
] as const)('%s sends the codes of HR as %s and %s', async (name, SubscriptionName, EmployeeCode) => {
  const { sent } = startService(() => json(row));
  // Without a `SubscriptionName`, the identity has to come from the codes of HR. The first
  // operation sends them as stored, the second in capitals: "Demo" becomes "DEMO" and "e100"
  // becomes "E100".
  Object.assign(sessionVars, { SubscriptionName: undefined, cCode: 'Demo', eCode: 'e100' });
  const iv = requestIv();
  await classic(name, {});
  const { Input, SyncVal } = JSON.parse(sent[0]?.body ?? '');
  const request = JSON.parse(decryptRequestText(Input, SyncVal, iv));
  expect(request).toMatchObject({ SubscriptionName, EmployeeCode });
});

test('offline, no request is sent', async () => {
  const { sent } = startService(() => json(row));
  settings.deviceOnline = false;
  expect(await offerLetter()).toBeUndefined();
  expect(await micro('GetApplicantInfoMser', { AuthToken: 'x' })).toBeUndefined();
  expect(sent).toEqual([]);
  // Both calls find the device offline, and neither reaches the network, not even to fetch a token
  // for the micro-service.
  expect(alertShown()?.message).toBe(messages.subject.networkError);
});

test('after a lost connection, a read is repeated once, but not a change', async () => {
  const lose = () => Promise.reject(new TypeError('Failed to fetch'));
  // Odd requests get lost, even ones are answered. The read is lost as request 1 and succeeds as
  // request 2. The change is lost as request 3; if it were repeated, request 4 would succeed and
  // the result would not be undefined.
  const { sent } = startService(() => (sent.length % 2 ? lose() : json(row)));
  expect(await offerLetter()).toEqual(row);
  expect(await classic('SaveDocumentsDetails', {})).toBeUndefined();
  expect(sent).toHaveLength(3);
});

test('"Invalid Token" ends the session when the alert is closed', async () => {
  const { router } = startService(() => json({ DataList: [], Message: 'Invalid Token' }));
  expect(await offerLetter()).toBeUndefined();
  expect(alertShown()?.message).toBe(messages.subject.sessionExpired);
  // The user stays on the page until the alert is closed. Only its callback leads to the login
  // page, and since that may take a moment, the new fragment is polled for.
  expect(router.fragment).toBe('home');
  alertShown()?.okay();
  await expect.poll(() => router.fragment).toBe('user_login');
});

test.each([
  ['is repeated once with a new token', [401, 200], 200],
  ['shows an alert if the new token is rejected too', [401, 401], 401],
])('a request with a rejected bearer token %s', async (_, answers, last) => {
  // `shift` below empties the array, so each run works on a copy and leaves the table as it is.
  const statuses = [...answers];
  // Requests for a token are answered separately and use up no status. With [401, 200], the first
  // try is rejected, the token is renewed and the second try succeeds.
  const { sent } = startService(({ url }) =>
    url.includes('RefreshToken')
      ? json({ code: 1, data: { refreshToken: 'fresh' } })
      : json({ code: 1, data: {} }, statuses.shift()),
  );
  currentUser()?.set('mServiceJWT', 'stale');
  const reply = await micro('GetApplicantInfoMser', { AuthToken: 'a&b' });
  expect(reply).toEqual(last === 200 ? { code: 1, data: {} } : undefined);
  expect(!!alertShown()).toBe(last !== 200);
  expect(isBusy()).toBe(false);
  // The ampersand in the token must arrive as %26, or the server would read "b" as another field.
  // The filter also leaves out the request for the new token.
  const asked = sent.filter(({ url }) => url.endsWith('GetApplicantInfo?AuthToken=a%26b'));
  expect(asked.map(({ headers }) => headers.get('Authorization'))).toEqual(['Bearer stale', 'Bearer fresh']);
  // Two tries and one renewal. A second 401 must not start another renewal, or a server that
  // rejects every token would be asked forever.
  expect(sent).toHaveLength(3);
});

test('an expired session shows an alert even if the caller handles failures', async () => {
  const errorMessge = 'Provided Auth Token does not exists or expired';
  // The renewal itself is refused here: it arrives with status 200, but with code 0 and a message
  // about an expired token.
  startService(({ url }) =>
    url.includes('RefreshToken') ? json({ code: 0, data: { errorMessge } }) : json({}, 401),
  );
  currentUser()?.set('mServiceJWT', 'stale');
  // A caller that passes `failed` normally shows failures itself. The end of the session is an
  // exception, so the callback must not run.
  const failed = vi.fn();
  expect(await micro('GetApplicantInfoMser', { AuthToken: 'x' }, { failed })).toBeUndefined();
  expect(alertShown()?.message).toBe(messages.subject.sessionExpired);
  expect(failed).not.toHaveBeenCalled();
});

test('requests that are rejected at the same time share one new token', async () => {
  // Answers by token, not by order, because the two requests and their repetitions may arrive in
  // any sequence.
  const { sent } = startService(({ url, headers }) => {
    if (url.includes('RefreshToken')) return json({ code: 1, data: { refreshToken: 'fresh' } });
    return json({ code: 1 }, headers.get('Authorization') === 'Bearer fresh' ? 200 : 401);
  });
  currentUser()?.set('mServiceJWT', 'stale');
  const ask = () => micro('GetApplicantInfoMser', { AuthToken: 'x' });
  expect(await Promise.all([ask(), ask()])).toEqual([{ code: 1 }, { code: 1 }]);
  expect(sent.filter(({ url }) => url.includes('RefreshToken'))).toHaveLength(1);
});

// The columns are the title, what the reply contains besides code 0, the call's options, the
// expected result and the expected alert. In the second row the caller gets the reply itself and
// no alert appears; in the last one, `failed` takes the place of the alert.
test.each<[string, object, object, unknown, string?]>([
  ['is shown with its reason', { message: 'Try tomorrow' }, {}, undefined, 'Try tomorrow'],
  ['without a reason means that there is no record yet', {}, {}, { code: 0 }],
  [
    'because of an expired session is shown as such',
    { message: 'Invalid Token' },
    {},
    undefined,
    messages.subject.sessionExpired,
  ],
  ['goes to the `failed` callback', { message: 'Try tomorrow' }, { failed: () => {} }, undefined],
])("a micro-service's refusal %s", async (_, reply, options, expected, alert) => {
  startService(() => json({ code: 0, ...reply }));
  // With a token at hand, no renewal comes first. It would get the same refusal, and the request
  // under test would never be sent.
  currentUser()?.set('mServiceJWT', 'bearer');
  expect(await micro('GetApplicantInfoMser', { AuthToken: 'x' }, options)).toEqual(expected);
  expect(alertShown()?.message).toBe(alert);
});

test('fetches a token first if there is none', async () => {
  // One reply serves both requests: the first reads the token from it, the second takes it as its
  // answer. The first has no `Authorization` header, as the new user has no token yet.
  const { sent } = startService(() => json({ code: 1, data: { refreshToken: 'fresh' } }));
  await micro('GetApplicantInfoMser', { AuthToken: 'x' });
  expect(sent.map(({ headers }) => headers.get('Authorization'))).toEqual([null, 'Bearer fresh']);
});

// Each `leave` runs while the request is under way, after sending and before the reply. A
// response's body can be read only once, which is enough here because each row makes a single
// request.
test.each([
  ['a user who has logged out', () => resetSession(), json(row)],
  ['a user who has logged out, after a failure', () => resetSession(), json({}, 500)],
  ['a candidate whose record HR has left', () => openRecordOf(maya), json(row)],
  ['a closed view', (view: View) => view.close(), json(row)],
])('ignores the reply for %s', async (_, leave, answer) => {
  const view = new View();
  startService(() => {
    leave(view);
    return answer;
  });
  expect(await offerLetter({ view })).toBeUndefined();
  expect(alertShown()).toBeUndefined();
  expect(isBusy()).toBe(false);
});

test.each([
  [{ DataList: [{ UpdateStatus: 'Filled' }], Message: 'This post is filled' }, 'This post is filled'],
  [{ Message: 'Invalid Token' }, 'may not have been saved'],
])('HR learns that a change failed for the last candidate: %o', async (reply, text) => {
  startService(() => {
    openRecordOf(maya);
    return json(reply);
  });
  // The name when the change is sent. Maya's record is open by the time the reply arrives, so the
  // alert has to say whose change has failed.
  sessionVars.CandidateName = 'Arjun';
  await classic('UpdateApplicantStage', {} as never);
  expect(alertShown()?.message).toContain('Arjun');
  expect(alertShown()?.message).toContain(text);
});

// Unlike a read, whose reply is ignored once its view is closed: the user believes that the change
// was saved and has to hear that it was not.
test('a change that fails is reported even if its view is closed by then', async () => {
  const view = new View();
  startService(() => {
    view.close();
    return json({ Message: 'This post is filled' });
  });
  expect(await classic('UpdateApplicantStage', {} as never, { view })).toBeUndefined();
  expect(alertShown()?.message).toBe('This post is filled');
});

test('the back key cancels a request that only reads, but not one that changes something', async () => {
  // Holds the function that answers each request, so the test decides when, and whether, a reply
  // arrives.
  const waiting: ((answer: Response) => void)[] = [];
  startService(() => new Promise((resolve) => waiting.push(resolve)));
  const read = offerLetter();
  leaveTopmostPopup();
  // Elements are evaluated from left to right, so `isBusy` is read straight after the key press,
  // before anything is awaited. The read ends although the server has not answered it.
  expect([isBusy(), await read]).toEqual([false, undefined]);

  const change = classic('RequestForOfferExtension', {});
  void offerLetter();
  leaveTopmostPopup();
  expect(isBusy()).toBe(true);
  // The loop below answers only the requests that are in the array by then, so both have to arrive
  // first.
  await expect.poll(() => waiting).toHaveLength(2);
  const requested = { DataList: { RequestedOfferExtension: true } };
  for (const resolve of waiting) resolve(json(requested));
  expect(await change).toEqual(requested);
});

// Trace: the change for record 1 is lost, so it may have been saved. Record 2 is refused, which is
// certain, as nothing was lost there. The refusal for record 1 stays uncertain, since "Already on
// file" may be the result of the lost try. Once `lookUp` has found the record, the next refusal
// counts.
test('a lost reply casts doubt on refusals of the same record only, until its fate is known', async () => {
  const refused = json({ DataList: [{ UpdateStatus: 'Filled' }], Message: 'Already on file' });
  let answer = () => Promise.reject(new TypeError('Failed to fetch'));
  startService(() => answer());
  const move = (RequisitionID: string) =>
    attempt((failed) => classic('UpdateApplicantStage', { RequisitionID } as never, { failed }));
  expect((await move('1')).error).toMatchObject({ isUncertain: true });
  // A response can be read only once, so each request gets its own clone.
  answer = async () => refused.clone() as never;
  expect((await move('2')).error).toMatchObject({ isUncertain: false, reason: 'Already on file' });
  const { error } = await move('1');
  expect(error?.isUncertain).toBe(true);
  if (error) await lookUp(error, async () => 'found');
  expect((await move('1')).error?.isUncertain).toBe(false);
});

test('a rejected token casts no doubt on the refusal that follows', async () => {
  // The 401 rejects the first try, and the 200 carries the refusal with code 0 after the renewal.
  // A request turned away for its token has saved nothing, so the refusal is certain, unlike one
  // that follows a lost reply.
  const statuses = [401, 200];
  startService(({ url }) =>
    url.includes('RefreshToken')
      ? json({ code: 1, data: { refreshToken: 'fresh' } })
      : json({ code: 0, message: 'Please upload your PAN card first' }, statuses.shift()),
  );
  currentUser()?.set('mServiceJWT', 'stale');
  const { error } = await attempt((failed) => micro('SubmitAcknowledgment', {}, { failed }));
  expect(error).toMatchObject({ isUncertain: false, reason: 'Please upload your PAN card first' });
});

test('what a change reads first cannot be cancelled either, unlike other reads', async () => {
  const waiting: ((answer: Response) => void)[] = [];
  startService(() => new Promise((resolve) => waiting.push(resolve)));
  const other = offerLetter();
  // Makes sure that this read takes index 0 of `waiting`. The two reads of the change then have
  // indexes 1 and 2.
  await expect.poll(() => waiting).toHaveLength(1);
  leaveTopmostPopup();
  expect(await other).toBeUndefined();
  expect(isBusy()).toBe(false);
  // The second read starts only when the first has its answer, so `waiting` grows by one in each
  // round of the loop. The back key is pressed during both reads, and the loader must stay each
  // time.
  const change = asOneChange(async () => {
    const read = await offerLetter();
    return read && offerLetter();
  });
  for (const index of [1, 2]) {
    await expect.poll(() => waiting).toHaveLength(index + 1);
    leaveTopmostPopup();
    expect(isBusy()).toBe(true);
    waiting[index]?.(json(row));
  }
  expect(await change).toEqual(row);
  expect(isBusy()).toBe(false);
});

test('the back key also cancels a read that waits for a new token, and no alert follows', async () => {
  const waiting: ((answer: Response) => void)[] = [];
  startService(() => new Promise((resolve) => waiting.push(resolve)));
  // Lets the waiting request fail. `pop` empties the array again, so that the same function can
  // wait for one request in the second half.
  const refuse = async () => {
    await expect.poll(() => waiting).toHaveLength(1);
    waiting.pop()?.(json({}, 500));
  };
  const read = micro('GetAcceptanceDetails', { Type: 'OfferLetter' });
  leaveTopmostPopup();
  expect([isBusy(), await read]).toEqual([false, undefined]);
  await refuse();
  // That no alert appears cannot be polled for, so this leaves time for a wrong one to show up.
  await new Promise((resolve) => setTimeout(resolve, 20));
  expect(alertShown()).toBeUndefined();

  // The same steps with a change: the back key has no effect, and the failed token request leads
  // to an alert.
  const change = micro('SubmitAcknowledgment', {});
  leaveTopmostPopup();
  expect(isBusy()).toBe(true);
  await refuse();
  expect([await change, alertShown()?.title]).toEqual([undefined, 'Error']);
});

test('finding out what has become of a change cannot be cancelled, and may fail, too', async () => {
  const waiting: ((answer: Response) => void)[] = [];
  startService(() => new Promise((resolve) => waiting.push(resolve)));
  // An error like that of a change whose reply was lost: an undefined `reason` means that there
  // was no proper answer, whereas an empty one would be a refusal without a reason.
  const error = { ...refusal(''), reason: undefined, isUncertain: true };
  const found = lookUp(error, offerLetter);
  leaveTopmostPopup();
  expect(isBusy()).toBe(true);
  await expect.poll(() => waiting).toHaveLength(1);
  waiting[0]?.(json({}, 500));
  expect(await found).toBeUndefined();
  // The look-up has failed with status 500, so the doubt remains and the alert has to say so.
  ajaxErrorCall(error);
  expect(alertShown()?.message).toContain('may not have been saved');
});

test('if the session turns out to have ended, no other alert follows', async () => {
  startService(() => json({ Message: 'Invalid Token' }));
  const error = refusal('Already on file');
  await lookUp(error, offerLetter);
  ajaxErrorCall(error);
  // The look-up has already shown that the session is over. Counting the popups makes sure that
  // the refusal has not opened a second one beneath or above it.
  expect([alertShown()?.message, popupsIn(second).length]).toEqual([messages.subject.sessionExpired, 1]);
});

test('failure reports contain codes and field names, but no secrets or personal data', async () => {
  // Secrets and personal data are in the values only. Reports may contain the names of the top
  // fields, "AuthToken,data", and the code 17.
  const answer = { code: 17, AuthToken: 'secret-session', data: { name: 'Asha', account: '00440123' } };
  const { logged } = startService(() => json(answer, 503));
  currentUser()?.set('mServiceJWT', 'secret-bearer');
  await micro('GetApplicantInfoMser', { AuthToken: 'secret-session' });
  await hr('sign_in', { Method: 'LogOut', Module: 'Authentication', Token: 'secret-session' });
  expect(tracker.events.map(({ category }) => category)).toEqual(['GET API FAIL', 'POST API FAIL']);
  const reports = JSON.stringify([tracker.events, logged]);
  // "secret" matches the session's token as well as the bearer token, and "0044" the start of the
  // account number.
  expect(reports).not.toMatch(/secret|Asha|0044/);
  for (const kept of [
    'GetApplicantInfo?AuthToken',
    'error 503 code 17',
    'AuthToken,data',
    'API Error',
    navigator.userAgent,
  ])
    expect(reports).toContain(kept);
});

test('sends nothing to a server whose certificate does not match', async () => {
  const { sent } = startService(() => json(row));
  Object.assign(settings, { sslPinning: true, isDeviceReady: true });
  // Read only while both settings above are on. `sent` leaves out the event log, so its being
  // empty says that no request went to a service.
  device.certificateMatches = async () => false;
  expect(await offerLetter()).toBeUndefined();
  expect(sent).toEqual([]);
  expect(alertShown()?.message).toBe(messages.subject.networkError);
  alertShown()?.okay();
  expect(isBusy()).toBe(false);
});

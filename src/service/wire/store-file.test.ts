import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import { sessionVars } from '../../app/session';
import { currentUser } from '../../app/user';
import { messages } from '../../config/messages';
import { settings } from '../../config/settings';
import { device } from '../../device/device';
import { alertShown, isBusy, startService } from './fixture';
import { storeFile } from './store-file';
import { uploadToRecord } from './upload';

/** Replaces `XMLHttpRequest`, with one prepared answer for each request. */
class Sender {
  /**
   * Taken from the front, one per request. `beforeEach` does not empty this list, so a test that
   * needs an answer assigns its own, and the cancellation test relies on none being left over.
   */
  static answers: [status: number, text: string][] = [];
  static sent: Sender[] = [];
  upload: { onprogress?: (event: object) => void } = {};
  onload = () => {};
  onerror = () => {};
  status = 0;
  statusText = '';
  getResponseHeader = () => null;
  responseText = '';
  url = '';
  headers: Record<string, string> = {};
  body?: FormData;
  aborted = false;
  open(_method: string, url: string): void {
    this.url = url;
  }
  setRequestHeader(name: string, value: string): void {
    this.headers[name] = value;
  }
  /**
   * Only takes a note and fires no event, so the upload has to settle by itself when it is
   * cancelled.
   */
  abort(): void {
    this.aborted = true;
  }
  async send(body: FormData): Promise<void> {
    this.body = body;
    Sender.sent.push(this);
    const answer = Sender.answers.shift();
    // Without a prepared answer the request stays open for good, which gives the cancellation test
    // something to cancel.
    if (!answer) return;
    // Lets `send` return before any event fires, as with a real request. Otherwise the handlers
    // would run inside the call.
    await Promise.resolve();
    this.upload.onprogress?.({ lengthComputable: true, loaded: 1, total: 2 });
    [this.status, this.responseText] = answer;
    // Status 0 stands for a request that got no answer, so it ends in `onerror`; any other status,
    // 503 included, ends in `onload`.
    if (this.status) this.onload();
    else this.onerror();
  }
}

beforeEach(() => {
  Sender.sent = [];
  vi.stubGlobal('XMLHttpRequest', Sender);
});
afterEach(() => {
  vi.unstubAllGlobals();
  Object.assign(settings, { sslPinning: false, isDeviceReady: false });
  // Only the certificate test adds this function. Left in place, it would go on refusing the
  // server in later tests.
  delete device.certificateMatches;
  device.kind = 'browser';
});

const file = new File(['x'], 'a&b.pdf');

test("uploads a file with the session's identity and returns its stored name", async () => {
  startService(() => new Response());
  Sender.answers = [[200, '"a_b.pdf"']];
  const shares: number[] = [];
  const name = await storeFile(
    'FileHandler',
    { StageID: '50', file },
    { progress: (share) => shares.push(share) },
  );
  expect(name).toBe('a_b.pdf');
  // `Sender` reports 1 of 2 bytes once per answered request, hence a single share of 0.5.
  expect(shares).toEqual([0.5]);
  const [sent] = Sender.sent;
  expect(sent?.url.split('?')[1]).toBe(
    'TokenValue=DEMO&AuthToken=secret-session&ApplicantID=1001&StageID=50',
  );
  // The form holds nothing but the file, under its own name without the '&' and the dot: 'a&b.pdf'
  // becomes 'abpdf'. `StageID` travels in the query instead.
  expect([...(sent?.body?.keys() ?? [])]).toEqual(['abpdf']);
  expect(sessionVars.lastAPIHitTime).toBeGreaterThan(0);
});

// Most of these failures arrive with status 200, so the upload has to judge the text of the reply
// as well as the status.
test.each([
  ['a refused file', 200, 'Invalid file type', messages.subject.fileUploadFailedOfInt],
  ['a connection error', 0, '', 'Error while uploading file. Please check your network connection'],
  ['an expired session', 200, 'Invalid Token', messages.subject.sessionExpired],
  ['an expired session in JSON', 200, '{"Message": "Invalid Token"}', messages.subject.sessionExpired],
  ['a web page', 200, '<html></html>', { markup: expect.stringContaining('Request failed') }],
])('%s shows an alert', async (_what, status, text, message) => {
  startService(() => new Response());
  Sender.answers = [[status, text]];
  expect(await storeFile('FileHandler', { file })).toBeUndefined();
  expect(alertShown()?.message).toEqual(message);
  // The loader must be gone after a failure too, or the user could not go on.
  expect(isBusy()).toBe(false);
});

test("a phone's picture has the fields and headers that its handler expects", async () => {
  startService(() => new Response());
  device.kind = 'android';
  // This token is already percent-encoded. The address must carry it as it is; encoding it again
  // would give 'a%252Bb'.
  sessionVars.AuthToken = 'a%2Bb';
  Sender.answers = [[200, '7.jpg']];
  const picture = new File(['x'], 'picture.jpg', { type: 'image/jpeg' });
  const photo = { FileType: 'IMAGE', FileFor: 'CandidatePhoto', file: picture } as const;
  await storeFile('CandidateFileHandler', photo);
  const [sent] = Sender.sent;
  expect(sent?.url).toContain('&AuthToken=a%2Bb&');
  expect(sent?.headers).toEqual({
    data: 'multipart/form-data',
    TokenValue: 'a%2Bb',
    CompanyCode: 'defaultcompany',
  });
  const { file, ...fields } = Object.fromEntries(sent?.body ?? []);
  expect(fields).toEqual({ CompanyCode: 'defaultcompany', AuthToken: 'a%2Bb' });
  // The camera picture is renamed to the applicant's id, an underscore, digits and '.jpg', and its
  // type changes from image/jpeg to image/jpg.
  expect(file).toMatchObject({ name: expect.stringMatching(/^1001_\d+\.jpg$/), type: 'image/jpg' });

  // A picture that does not come from the phone's camera keeps its name.
  Sender.answers = [[200, '7.jpg']];
  // Naming the part also drops the company code and the token from the form, so the file is its
  // only entry.
  await storeFile('CandidateFileHandler', photo, { part: 'FileUploaded' });
  expect([...(Sender.sent[1]?.body ?? [])]).toEqual([
    ['FileUploaded', expect.objectContaining({ name: 'picture.jpg' })],
  ]);
});

test('a failed upload is reported, and no file is sent to a server whose certificate does not match', async () => {
  const { logged } = startService(() => new Response());
  Sender.answers = [[503, '']];
  await storeFile('FileHandler', { file });
  expect(logged.join()).toContain('POST API FAIL');

  Object.assign(settings, { sslPinning: true, isDeviceReady: true });
  device.certificateMatches = async () => false;
  await storeFile('FileHandler', { file });
  // Still the one request from the 503 upload above: the second file never reached `send`.
  expect(Sender.sent).toHaveLength(1);
  expect(alertShown()?.message).toBe(messages.subject.networkError);
});

test.each([
  ['done if the record has the file', 'https://files.example/2.png', true],
  ['not done if the record has an earlier file', 'https://files.example/1.png', false],
  ['not done if the record has no file', undefined, false],
])('an upload whose reply was lost is %s', async (_, url, isStored) => {
  startService(() => new Response());
  Sender.answers = [[0, '']];
  const failed = vi.fn();
  currentUser()?.set('mServiceJWT', 'bearer');
  const request = { UploadType: 'OfferLetter', FileObject: new File(['x'], '2.png') } as const;
  // The last argument supplies the address that the record holds after the lost reply. One ending
  // in the sent name, 2.png, counts as stored, so `failed` stays silent; with 1.png or no address
  // it is called once.
  const stored = await uploadToRecord('CandidateSignature', request, { failed }, async () => url);
  expect([!!stored, failed.mock.calls.length]).toEqual([isStored, isStored ? 0 : 1]);
});

test('a cancelled upload shows no alert', async () => {
  const { logged } = startService(() => new Response());
  currentUser()?.set('mServiceJWT', 'bearer');
  const stop = new AbortController();
  const sending = storeFile('FileHandler', { file }, { signal: stop.signal });
  // Waits until the request is really under way. Aborting sooner could end the upload before a
  // `Sender` exists, and the check of `aborted` would have nothing to look at.
  await expect.poll(() => Sender.sent).toHaveLength(1);
  stop.abort();
  expect(await sending).toBeUndefined();
  expect(Sender.sent[0]?.aborted).toBe(true);
  expect(logged).toEqual([]);
  expect(alertShown()).toBeUndefined();
  expect(isBusy()).toBe(false);
});

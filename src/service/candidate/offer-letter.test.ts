/*
 * Checks how the offer letter is fetched and opened in a browser and on phones, and what is shown
 * when that fails. Each test calls `start` first, which fakes the service's reply and selects the
 * platform; the tests then look at the opened window, the clicked link, the alert or the request
 * sent.
 */
import { afterEach, expect, test, vi } from 'vitest';
import { sessionVars } from '../../app/session';
import { currentUser } from '../../app/user';
import { messages } from '../../config/messages';
import { settings } from '../../config/settings';
import { type DeviceKind, device } from '../../device/device';
import { decryptRequestText } from '../../lib/ciphers';
import { requestIv } from '../wire/envelope';
import { alertShown, json, startService } from '../wire/fixture';
import { downloadOfferLetter } from './offer-letter';

/**
 * The space shows that the address is encoded before a window opens: it arrives there as `%20`.
 */
const OfferLetterURL = 'https://files.example/offer letter.pdf';

function start(rows: object[], kind: DeviceKind = 'browser') {
  const service = startService(() => json({ DataList: rows }));
  device.kind = kind;
  // The code under test asks both the device and this setting, so the two have to agree.
  settings.webApp = kind === 'browser';
  device.openWindow = vi.fn();
  // Decrypts the stage name from the first request, so it can only be called once that request has
  // been sent.
  const stage = () => {
    const { Input, SyncVal } = JSON.parse(service.sent[0]?.body ?? '');
    return JSON.parse(decryptRequestText(Input, SyncVal, requestIv())).StageName;
  };
  return { ...service, stage };
}

afterEach(() => {
  device.kind = 'browser';
  delete device.permissions;
  delete device.openWindow;
  vi.restoreAllMocks();
});

test('a browser downloads the letter under its own name', async () => {
  const own = `${location.origin}/offer.pdf`;
  const { stage } = start([{ OfferLetterURL: own, OfferLetterName: 'Offer.pdf' }]);
  sessionVars.FromStage = 'Offer';
  const followed: string[] = [];
  // A real click would start a navigation. The replacement is a `function`, not an arrow, because
  // it reads the clicked link from `this`.
  vi.spyOn(HTMLAnchorElement.prototype, 'click').mockImplementation(function (this: HTMLAnchorElement) {
    followed.push(this.href, this.download);
  });
  await downloadOfferLetter();
  expect(followed).toEqual([own, 'Offer.pdf']);
  expect(stage()).toBe('Offer');
  expect(currentUser()?.get('OfferLetterURL')).toBe(own);
});

test.each([
  ['android', '_system'],
  ['iOS', '_blank'],
] as const)('%s opens the letter in a separate window', async (kind, target) => {
  // Phones ask for the letter with the fixed stage 'Sourcing', while the browser sends the
  // session's `FromStage`.
  const { stage } = start([{ OfferLetterURL }], kind);
  await downloadOfferLetter();
  expect(device.openWindow).toHaveBeenCalledWith(
    'https://files.example/offer%20letter.pdf',
    target,
    expect.stringContaining('location=no'),
  );
  expect(stage()).toBe('Sourcing');
});

test('a denied permission is explained, and no request is sent', async () => {
  const { sent } = start([{ OfferLetterURL }], 'android');
  // Neither granted before nor when asked. Permission comes before the fetch, hence the empty list
  // of requests.
  device.permissions = { has: async () => false, request: async () => false };
  await downloadOfferLetter();
  expect(sent).toEqual([]);
  expect(alertShown()?.message).toContain('in your phone’s settings');
});

// An empty list means that there is no letter; an address with a `javascript:` scheme is refused
// before it can reach `openWindow`.
test.each([
  ['no letter', [], messages.subject.offerGenErr],
  ['an invalid address', [{ OfferLetterURL: 'javascript:steal()' }], messages.subject.urlNotFound],
])('%s shows an alert', async (_what, rows, text) => {
  start(rows, 'android');
  await downloadOfferLetter();
  expect(alertShown()?.message).toBe(text);
  expect(device.openWindow).not.toHaveBeenCalled();
});

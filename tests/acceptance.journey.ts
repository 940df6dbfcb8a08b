// Accepting an offer by signature and video, or with a training batch.
import type { Page, Route } from 'playwright-core';
import { expect, test } from 'vitest';
import type { Reply } from '../src/contracts/operations';
import type { ApplicantInfo } from '../src/contracts/session';
import { recordAnswers, sign } from './acceptance-steps';
import { isConnected } from './chat-steps';
import { storedEntries } from './device-steps';
import { cameras, hasRecorded, watchCameras } from './file-steps';
import { desk, logInCandidate, phone } from './harness';
import { changeReplies, loseReplies } from './network';
import { startApplication } from './start-application';
import { button, comeBack, expectAlert, inDays } from './steps';

/**
 * Takes candidates from the offer to the countdown page by each way of accepting, and disturbs
 * them on the way with lost replies, expired sessions, blocked cameras and changed offers. The
 * tests share one application, and each visits it for its own page. Faults and routes are set up
 * just before the click they should hit. The decisive checks are on application.calls, which shows
 * that an offer is not accepted too early and that a lost reply does not lead to a second
 * acceptance.
 */
const application = await startApplication('loose');

/**
 * Stops after 'Proceed'. What comes next depends on the applicant: 1014 has to sign and record a
 * video, 1024 has to sign.
 */
async function beginAcceptance(page: Page, applicant: string): Promise<void> {
  await logInCandidate(page, applicant);
  await button(page, 'Accept').click();
  await page.getByLabel('Remarks').fill('See you soon');
  await button(page, 'Proceed').click();
}

/** The relative width, aspect ratio and pixel density of the signature in the preview. */
const ink = (page: Page) =>
  page.locator('#preview[src]').evaluate(async (image: HTMLImageElement) => {
    // The natural size and the pixels are reliable only once the image has been decoded.
    await image.decode();
    const { naturalWidth: width, naturalHeight: height } = image;
    const canvas = Object.assign(document.createElement('canvas'), { width, height });
    const context = canvas.getContext('2d');
    context?.drawImage(image, 0, 0);
    const { data = [] } = context?.getImageData(0, 0, width, height) ?? {};
    // Each point takes four bytes, so point * 4 is its red value, and below 128 counts as ink. A
    // fully transparent point reads as 0 and would count too, so the measure relies on a light,
    // opaque background.
    const dark = Array.from({ length: width * height }, (_, point) => point).filter(
      (point) => (data[point * 4] ?? 255) < 128,
    );
    // Reduces step by step, because spreading so many points into Math.max could exceed the limit
    // on arguments. Without any ink the result is -Infinity, which fails the comparisons.
    const extent = (values: number[]) =>
      values.reduce((most, value) => Math.max(most, value), 0) -
      values.reduce((least, value) => Math.min(least, value), Number.POSITIVE_INFINITY);
    // In an image 300 wide, point 650 lies in column 50 of row 2. The density is image pixels per
    // CSS pixel: 1170 pixels shown 390 wide give 3.
    return {
      across: extent(dark.map((point) => point % width)) / width,
      form:
        extent(dark.map((point) => point % width)) / extent(dark.map((point) => Math.floor(point / width))),
      density: width / image.clientWidth,
    };
  });

test('1014 accepts once with a video and a signature, even if the reply is lost', async () => {
  // Width and height are swapped, which is a phone held sideways. The test turns it upright after
  // signing.
  const { page, errors } = await application.visit('/', { width: phone.height, height: phone.width });
  await watchCameras(page);
  await logInCandidate(page, '1014');
  await page.getByText('View Offer').click();
  const rows = page.getByRole('row');
  await rows.filter({ hasText: 'Total' }).getByText('10,80,000').waitFor();
  // count() does not wait, so the 'Total' row above has to be there first. Otherwise an offer that
  // is still loading would pass.
  expect(await rows.filter({ hasText: 'Relocation' }).count()).toBe(0);
  await page.goBack();

  await button(page, 'Accept').click();
  await page.getByLabel('Remarks').fill('See you soon');
  await button(page, 'Proceed').click();
  await button(page, 'Preview').click();
  await page.getByText('Please sign in the field first.').waitFor();
  await sign(page);
  await button(page, 'Preview').click();
  const wide = await ink(page);
  await page.setViewportSize(phone);
  // The pad adapts some time after the window does. While there is no pad, 999 keeps the wait
  // going.
  await page.waitForFunction(() => (document.querySelector('#signPad')?.clientWidth ?? 999) < 390);
  await button(page, 'Preview').click();
  // With no decimals, toBeCloseTo accepts a difference below 0.5. The preview may still show the
  // earlier image at first, hence the polling.
  await expect.poll(async () => (await ink(page)).density).toBeCloseTo(3, 0);
  const narrow = await ink(page);
  expect(narrow.form).toBeCloseTo(wide.form, 0);
  // sign() draws from 10% to 90% of the sheet, so the ink spans 80% plus the thickness of the pen.
  // It must still do so after turning, which shows that the signature was scaled along with the
  // pad.
  expect(narrow.across).toBeGreaterThan(0.8);
  await button(page, 'Clear').click();
  expect(await button(page, 'Save and Go next').isVisible()).toBe(false);

  await page.getByRole('tab', { name: 'Video Acceptance' }).click();
  await button(page, 'Start').click();
  await page.getByText('Please say your full name').waitFor();
  // Changing tabs would cut off the recording, so it is refused and the camera stays on.
  await page.getByRole('tab', { name: 'E-Signature Pad' }).click();
  await expectAlert(page, 'Video recording is in progress.');
  expect(await cameras(page)).toEqual(['live', 'live']);
  await page.goBack();
  // Leaving the page turns off the camera, and discards the incomplete video.
  await button(page, 'Accept').waitFor();
  expect(await cameras(page)).toEqual(['ended', 'ended']);
  expect(await application.calls('SaveOfferedDetails', 'AcceptanceVideo')).toEqual([]);
  await button(page, 'Accept').click();
  // The remarks were typed before leaving the page and have to be filled in again without the
  // user.
  expect(await page.getByLabel('Remarks').inputValue()).toBe('See you soon');
  await button(page, 'Proceed').click();
  await page.getByRole('tab', { name: 'Video Acceptance' }).click();
  await page.getByText('The recording was interrupted.').waitFor();
  await button(page, 'Start').click();
  await recordAnswers(page);
  await hasRecorded(page, 6);
  await button(page, 'Finish').click();
  // The duration is NaN until the video's metadata is known, and NaN > 5 is false, so this also
  // waits for loading. Six seconds were recorded, which leaves a margin of one.
  await page.waitForFunction(
    () => (document.querySelector<HTMLVideoElement>('video[controls]')?.duration ?? 0) > 5,
  );
  // There are more entries after the second start, so the set checks that all of them have ended,
  // whatever their number.
  expect(new Set(await cameras(page))).toEqual(new Set(['ended']));
  // The video is ready but the signature was cleared earlier. The refusal leads back to the pad,
  // where sign() can draw at once.
  await button(page, 'Submit').click();
  await expectAlert(page, 'Please sign first');
  await sign(page);
  await button(page, 'Preview').click();
  await button(page, 'Save and Go next').click();
  // The server answers the comparison with 0.41, which is too low to go on. Neither the video nor
  // the acceptance may be sent after it.
  await application.server('fault', {
    operation: 'CompareFace',
    reply: { code: 1, data: { comparison: 0.41 } },
  });
  await button(page, 'Submit').click();
  await button(page, 'Yes').click();
  await expectAlert(page, 'Face did not match');

  // Going back while the video is being sent does not accept the offer. The request never gets a reply.
  await page.route('**/AcceptanceVideo*', () => {}, { times: 1 });
  await button(page, 'Submit').click();
  await button(page, 'Yes').click();
  await page.getByText('Sending your video…').waitFor();
  await page.goBack();
  await expectAlert(page, 'You have not accepted your offer yet.');
  await button(page, 'Accept').click();
  await button(page, 'Proceed').click();

  // The remarks and the video survive an expired session.
  await application.server('fault', {
    operation: 'SaveOfferedDetails',
    reply: { DataList: [], Message: 'Invalid Token' },
  });
  await button(page, 'Submit').click();
  await button(page, 'Yes').click();
  await expectAlert(page, 'Session has been expired');
  await logInCandidate(page, '1014');
  await button(page, 'Accept').click();
  expect(await page.getByLabel('Remarks').inputValue()).toBe('See you soon');
  await button(page, 'Proceed').click();

  // The acceptance reaches the server but the answer does not come back. The application has to
  // find out by itself that it worked.
  await loseReplies(page, 'SaveOfferedDetails');
  await button(page, 'Submit').click();
  await button(page, 'Yes').click();
  await expectAlert(page, 'Verificaton done successfully.');
  await page.getByText('Days to Join').waitFor();
  // The first pair is the attempt with the expired session, the second the one after logging in
  // again. The attempts with the wrong face and with the pending video left no trace, and the lost
  // reply caused no third acceptance. The video goes before the acceptance in each pair.
  expect(await application.calls('SaveOfferedDetails', 'AcceptanceVideo')).toMatchObject([
    { operation: 'AcceptanceVideo' },
    { operation: 'SaveOfferedDetails' },
    { operation: 'AcceptanceVideo' },
    { operation: 'SaveOfferedDetails', fields: { RemarkText: 'See you soon' } },
  ]);
  expect(errors).toEqual([]);
});

test('on a phone, neither a blocked camera nor a lost connection is blamed on something else', async () => {
  const { page, errors } = await application.visit('/android.html', phone, { enableQuickPin: false });
  await watchCameras(page);
  await beginAcceptance(page, '1014');
  await sign(page);
  await button(page, 'Preview').click();
  await button(page, 'Save and Go next').click();
  const allowCamera = (isAllowed: boolean) =>
    page.evaluate((on) => window.simulatedPhone?.setPermissions(on), isAllowed);
  // The refusal has to point to the phone's settings, as the camera can only be allowed there.
  await allowCamera(false);
  await button(page, 'Start').click();
  await expectAlert(page, 'You can allow it in your phone’s settings');
  await allowCamera(true);
  await button(page, 'Start').click();
  await recordAnswers(page);
  await hasRecorded(page, 6);
  await button(page, 'Finish').click();
  // The phone closes the application before the candidate sends the video.
  await button(page, 'Retake').waitFor();
  // Storing the video takes a moment. A reload before that would lose it, and the test would fail
  // for the wrong reason.
  await expect.poll(() => storedEntries(page)).not.toEqual([]);
  await page.reload();
  await button(page, 'Accept').click();
  await button(page, 'Proceed').click();
  // 'Retake' is offered when there is a video, so seeing it after the reload means that the
  // recording was restored.
  await button(page, 'Retake').waitFor();
  const submit = async () => {
    await button(page, 'Submit').click();
    await button(page, 'Yes').click();
  };
  // Blocks all requests first, and then just a single upload of the video. Both must be explained
  // as a network problem, and the third attempt succeeds with the same recording.
  await page.route('**/*', (route) => route.abort());
  await submit();
  await expectAlert(page, 'Please check your network connection');
  await page.unroute('**/*');
  await page.route('**/AcceptanceVideo*', (route) => route.abort(), { times: 1 });
  await submit();
  await expectAlert(page, 'Please check your network connection');
  await submit();
  await page.getByText('Days to Join').waitFor();
  expect(errors).toEqual([]);
});

test('1024 accepts by signature only, which can be typed', async () => {
  const { page } = await application.visit();
  await beginAcceptance(page, '1024');
  // The deadline passes, and HR extends it.
  const changes: ApplicantInfo = {
    isOfferExtensionEnabled: true,
    stageId: 100,
    offerExtensionStatus: 'OfferLetterExpired',
  };
  // The handler reads the object whenever a reply passes. Assigning to a field of changes later in
  // the test therefore alters the next reply, without a new route.
  await changeReplies<Reply<'GetApplicantInfoMser'>>(page, '**/GetApplicantInfo*', ({ data }) => {
    Object.assign(data ?? {}, changes);
  });
  await comeBack(page);
  const expired = page.getByText('You can no longer accept this offer');
  await expired.waitFor();
  // The empty status takes back the expiry, and coming back to the page has to be enough to notice
  // it.
  changes.offerExtensionStatus = '';
  await comeBack(page);
  await expired.waitFor({ state: 'detached' });
  await page.getByRole('tab', { name: 'Acceptance' }).click();
  await button(page, 'Accept Offer').click();
  await expectAlert(page, 'Please sign first');
  // Only uses the keyboard.
  await page.getByLabel('Or type your name').fill('Meera Joseph');
  await button(page, 'Preview').press('Enter');
  await loseReplies(page, 'CandidateSignature');
  // Matches only if the button already has the focus. After 'Preview' the focus must move here by
  // itself, or someone without a mouse would have to search for it.
  await button(page, 'Save and Go next').and(page.locator(':focus')).press('Enter');
  await button(page, 'Accept Offer').waitFor();
  // An old signature does not count once it is to be replaced.
  await page.getByRole('tab', { name: 'E-Signature Pad' }).click();
  await button(page, 'Retake').click();
  await button(page, 'Yes').click();
  await page.getByRole('tab', { name: 'Acceptance' }).click();
  await button(page, 'Accept Offer').click();
  await expectAlert(page, 'Please sign first');
  await page.getByLabel('Or type your name').fill('M. Joseph');
  await button(page, 'Preview').click();
  await button(page, 'Save and Go next').click();
  await button(page, 'Accept Offer').click();
  // One call for each of the two signatures: the lost reply to the first did not make the
  // application send it again.
  expect(await application.calls('CandidateSignature')).toHaveLength(2);
  // HR changes the joining date while the question is open.
  const question = page.locator('.subject_h', { hasText: 'With "Yes" you accept this offer:' });
  await question.waitFor();
  // The server gives the month first, so this is shown as 26 Apr, 2040. The question on screen
  // still has the earlier date, so the 'Yes' below must not count as consent to the new one.
  changes.dateOfJoining = '04/26/2040';
  await button(page, 'Yes').click();
  await expectAlert(page, 'Joining date 26 Apr, 2040');
  expect(await application.calls('SaveOfferedDetails')).toEqual([]);
  // The question is asked again, this time with the new date, and only this answer is sent.
  await button(page, 'Accept Offer').click();
  await question.filter({ hasText: '26 Apr, 2040' }).waitFor();
  await button(page, 'Yes').click();
  await expectAlert(page, 'Verificaton done successfully.');
  await page.getByText('Days to Join').waitFor();
});

test('a phone that has started without a connection connects the chat later, and loads the offer before it is accepted', async () => {
  const { page } = await application.visit('/android.html', phone, { enableQuickPin: false });
  await logInCandidate(page, '1024');
  await page.getByText('Congratulations!').waitFor();
  // Aborts the requests for data but lets the page and its scripts load, so the application starts
  // after the reload and finds no server.
  const isRequest = (route: Route) => route.request().resourceType() === 'fetch';
  await page.route('**/*', (route) => (isRequest(route) ? route.abort() : route.continue()));
  await page.reload();
  await button(page, 'Accept').click();
  await page.getByLabel('Remarks').fill('See you soon');
  // Waits for route handlers that are still running, so that none of them touches a request after
  // the connection is back.
  await page.unrouteAll({ behavior: 'wait' });
  // The phone does not know yet that this offer has to be signed.
  await button(page, 'Submit').click();
  await page.getByRole('img', { name: 'Sign here' }).waitFor();
  expect(await application.calls('SaveOfferedDetails')).toEqual([]);
  await isConnected(page);
});

test('1008 confirms the joining date later, with a resignation date and a training batch', async () => {
  const { page, errors } = await application.visit('/', desk);
  await logInCandidate(page, '1008', 'TARV');
  const update = button(page, 'Update tentative joining date');
  // Restricted to visible elements, because the page can hold more than one matching button or
  // list at a time.
  const submit = page.locator('.training [class~="button"]:visible', { hasText: 'Submit' });
  const training = page.locator('.training select:visible');

  await update.click();
  await page.getByText('Not Resigned').click();
  await submit.click();
  await expectAlert(page, 'Please enter remarks');
  await page.locator('textarea:visible').fill('I resign next week');
  // The application cannot check whether a remark was saved.
  await loseReplies(page, 'SaveOfferedWithTrainingDetails', 1);
  await submit.click();
  await expectAlert(page, 'Your answer may not have been saved.');
  expect(await page.locator('textarea:visible').inputValue()).toBe('I resign next week');
  // This time the answer arrives, and it asks for a joining date, as the remark alone does not
  // complete the step.
  await submit.click();
  await expectAlert(page, 'Please update tentative joining date to proceed.');

  await update.click();
  await page.getByLabel('Resignation date').fill(inDays(-3));
  await page.getByLabel('Notice period').fill('two months');
  await submit.click();
  await expectAlert(page, 'Please enter digits only');
  await page.getByLabel('Notice period').fill('30');
  // Leaving the field triggers the calculation: resigned 3 days ago with 30 days of notice gives a
  // joining date 27 days from now.
  await page.getByLabel('Notice period').blur();
  await expect.poll(() => page.locator('#tentative_joining_date_h').inputValue()).toBe(inDays(27));
  await submit.click();
  await expectAlert(page, 'Please select training date !');
  // The batches are loaded separately, so the list has to be filled before its texts are read.
  await expect.poll(() => training.locator('option').count()).toBeGreaterThan(5);
  // Two batches start on the same day.
  const batches = await training.locator('option', { hasNotText: 'waiting' }).allInnerTexts();
  // Takes the last match, because a batch recognised by its date alone could be confused with the
  // other one of that day.
  const batch = batches.findLast((row) => row.includes('Mumbai')) ?? '';
  await training.selectOption(batch);
  const chosen = await training.inputValue();
  // Closes the form without submitting. The selected batch must still be there when it is opened
  // again.
  await page.keyboard.press('Escape');
  await update.click();
  await expect.poll(() => training.inputValue()).toBe(chosen);
  // It can check the joining date, so this lost reply causes no error.
  await loseReplies(page, 'SaveOfferedWithTrainingDetails');
  await submit.click();
  await expectAlert(page, 'You have successfully updated your tentative date of joining.');
  const saved = await application.calls('SaveOfferedWithTrainingDetails');
  // Two remarks and one joining date. The lost reply to the last did not cause a fourth call.
  expect(saved).toHaveLength(3);
  // The value of an option ends with a comma and the number of its batch, which must be the one
  // that was sent.
  expect(chosen.endsWith(`,${saved[2]?.fields?.TrainingCalendarID}`)).toBe(true);

  await button(page, 'See what comes next').click();
  await page.getByText('Days to Join').waitFor();

  await page.getByText('Joining Details').click();
  await update.click();
  // Once submitted, the notice period can be read but not changed.
  expect(await page.getByLabel('Notice period').isDisabled()).toBe(true);
  expect(await page.getByLabel('Resignation date').inputValue()).toBe(inDays(-3));
  expect(errors).toEqual([]);
});

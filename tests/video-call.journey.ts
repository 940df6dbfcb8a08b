// Video calls between a candidate and HR.
import type { Locator, Page } from 'playwright-core';
import { expect, test } from 'vitest';
import { box, candidateWithHr, connectColleague, hrWith, isConnected, openChat } from './chat-steps';
import { desk, logInCandidate, logInEmployer, phone } from './harness';
import { delayRequests } from './network';
import { startApplication } from './start-application';
import { button, expectAlert, stopClock, typeAddress } from './steps';

/**
 * One application for all calls in this module. The tests open a page for a person or device, wait
 * until its chat is connected, and then follow a call by the question on the other side and the
 * `iframe` that holds the video. Minutes pass on simulated clocks, and connections are cut for a
 * browser context at a time.
 */
const application = await startApplication('loose');

/**
 * A page that is in a call, or waits for an answer to its own, has one frame; otherwise there is
 * none.
 */
const frames = (page: Page) => page.locator('iframe').count();

/** The server's answer arrives after everything that it has sent before. */
async function messagesArrive(...pages: Page[]): Promise<void> {
  // One page after the other, so the sender has to come first: its answer proves that the server
  // has its message, and the receiver's answer then comes after that message. The chat must be
  // connected, or the promise stays open.
  for (const page of pages)
    await page.evaluate(
      () => new Promise((done) => window.App.chat?.checkOnlineStatus('demo_1002', () => done(true))),
    );
}

async function searchBox(page: Page): Promise<Locator> {
  await button(page, 'Candidate Upload').click();
  await page.locator('.candidate-row').first().waitFor();
  return page.getByLabel('Search Candidate');
}

test('a video call ends if nobody answers within a minute', async () => {
  const { page } = await application.visit();
  // Installed before the application starts its timers, so that a minute can pass at once.
  await page.clock.install();
  await candidateWithHr(page);
  const call = async () => {
    await button(page, 'Video call').click();
    await button(page, 'Yes').click();
    await page.locator('.vid_note', { hasText: 'Leena Kuriakose is not online at the moment.' }).waitFor();
  };
  await call();
  await page.clock.runFor(60_000);
  await expectAlert(page, 'Leena Kuriakose did not join the call.');
  expect(await page.locator('iframe').count()).toBe(0);

  await call();
  // The call must not reach HR before they have opened the chat.
  await stopClock(page);
  // HR comes online while the caller's clock stands still. `stopClock` has moved it ahead by about
  // 30 seconds, which is still within the minute.
  const { page: hr } = await application.visit('/', desk);
  await hr.clock.install();
  await hrWith(hr, 'Arjun');
  // The caller's timers need this to run at all. About 40 seconds of the call have passed by then.
  await page.clock.runFor(10_000);
  await hr.getByText('Arjun (1002) calls. Join with video?').waitFor();
  await page.clock.runFor(60_000);
  // About 100 seconds after the start, the caller is still waiting. Once the call has reached HR,
  // the minute for somebody who is offline no longer ends it.
  expect(await page.locator('iframe').count()).toBe(1);
});

test('both people confirm a video call, and either can end it', async () => {
  const { joiner, hr } = await openChat(application);
  const question = (page: Page) => page.getByText('Arjun (1002) calls. Join with video?');
  const call = async () => {
    await button(joiner, 'Video call').click();
    // The caller has to confirm as well: there is no video before "Yes", and the other side has
    // none before its own.
    expect(await frames(joiner)).toBe(0);
    await button(joiner, 'Yes').click();
    await question(hr).waitFor();
    expect([await frames(joiner), await frames(hr)]).toEqual([1, 0]);
  };
  // A second device of HR, which has to ring too and stop when the first one declines.
  const { page: laptop } = await application.visit('/', desk);
  await logInEmployer(laptop);
  await isConnected(laptop);
  await call();
  await question(laptop).waitFor();
  await button(hr, 'No').click();
  await expectAlert(joiner, 'Leena Kuriakose did not join the call.');
  await question(laptop).waitFor({ state: 'detached' });
  // Closed, so that the calls below ring on one device of HR.
  await laptop.close();
  expect(await frames(joiner)).toBe(0);

  await call();
  await button(hr, 'Yes').click();
  const addresses = await Promise.all([joiner, hr].map((page) => page.locator('iframe').getAttribute('src')));
  expect(addresses[0]).toMatch(/#\d+$/);
  // Both frames need the same address, or the two would sit in different rooms.
  expect(addresses[1]).toBe(addresses[0]);
  // Another user cannot end the call.
  const other = await application.visit();
  await connectColleague(other.page);
  // Sends the message directly, as the colleague has no button for a call between others.
  await other.page.evaluate(() => window.App.chat?.SendChatMsg('', 'demo_1002', 'videoend', Date.now()));
  // Nothing visible should happen, so there is nothing to wait for but the delivery itself.
  // Checked earlier, the frame would be there in any case.
  await messagesArrive(other.page, joiner);
  expect(await frames(joiner)).toBe(1);
  await button(hr, 'End call').click();
  await expect.poll(async () => [await frames(joiner), await frames(hr)]).toEqual([0, 0]);

  // HR calls back before the message about the last call has been closed.
  await joiner.getByRole('alertdialog', { name: 'Video call with Leena Kuriakose' }).waitFor();
  await button(hr, 'Video call').click();
  await button(hr, 'Yes').click();
  await joiner.getByText('Leena Kuriakose calls. Join with video?').waitFor();
  await button(joiner, 'No').click();
  await expectAlert(hr, 'Arjun (1002) did not join the call.');

  // HR is offline for a moment, and misses the end of the last call.
  await call();
  await hr.context().setOffline(true);
  // A lost connection takes the question away, since HR could not answer it.
  await question(hr).waitFor({ state: 'detached' });
  await button(joiner, 'End call').click();
  await hr.context().setOffline(false);
  // HR never received the end of that call. The next one must ring all the same.
  await isConnected(hr);

  // A logout ends the call before it closes the connection.
  await call();
  await button(hr, 'Yes').click();
  await hr.locator('iframe').waitFor();
  // Leaving for the login address logs HR out, without a click on "End call".
  await typeAddress(hr, 'user_login');
  await expectAlert(joiner, 'The video call has ended.');
});

test('a call rings on all devices of a person until one of them answers', async () => {
  const [{ page: hr }, { page: iPhone }, { page: laptop }] = [
    await application.visit('/', desk),
    await application.visit('/ios.html', phone, { enableQuickPin: false }),
    await application.visit('/', desk),
  ];
  // The phone's clock is simulated so that it can run a minute ahead further down.
  await iPhone.clock.install();
  await hrWith(hr, 'Arjun');
  for (const page of [iPhone, laptop]) {
    await logInCandidate(page, '1002');
    await isConnected(page);
  }
  const call = async () => {
    await button(hr, 'Video call').click();
    await button(hr, 'Yes').click();
  };
  const question = (page: Page) => page.getByText('Leena Kuriakose calls. Join with video?');
  await call();
  for (const page of [iPhone, laptop]) await question(page).waitFor();
  // A ringing page that is closed is not a refusal. The phone has to go on ringing, and the caller
  // has to go on waiting.
  await laptop.goto('about:blank');
  await messagesArrive(hr, iPhone);
  expect([await question(iPhone).isVisible(), await frames(hr)]).toEqual([true, 1]);

  // The phone is locked during the end of this call and the start of the next one.
  await iPhone.evaluate(() => window.simulatedPhone?.pause());
  await question(iPhone).waitFor({ state: 'detached' });
  // The paused phone receives neither this end nor the call after it.
  await button(hr, 'End call').click();
  await call();
  // The laptop logs in when the call has already begun, and has to ring nevertheless.
  await laptop.goto(application.address);
  await logInCandidate(laptop, '1002');
  await question(laptop).waitFor();
  await button(laptop, 'Yes').click();
  await laptop.locator('iframe').waitFor();
  await iPhone.evaluate(() => window.simulatedPhone?.resume());
  await isConnected(iPhone);
  // Enough time for an old timer on the phone to run out. It must not end the call that the laptop
  // has answered.
  await iPhone.clock.runFor(60_000);
  await isConnected(iPhone);
  await messagesArrive(iPhone, hr, laptop);
  // No question on the phone, and the video still open for HR and on the laptop.
  expect(await Promise.all([question(iPhone).count(), frames(hr), frames(laptop)])).toEqual([0, 1, 1]);
  await button(hr, 'End call').click();
  await expectAlert(laptop, 'The video call has ended.');
});

test.each([
  ['a message', box],
  ['a search', searchBox],
])('a call lets HR finish typing %s, and no key answers it by accident', async (_, open) => {
  const [{ page: joiner }, { page: hr }] = [await application.visit(), await application.visit('/', desk)];
  await hr.clock.install();
  await Promise.all([candidateWithHr(joiner), hrWith(hr, 'Arjun')]);
  // `open` is `box` or `searchBox`, depending on the row, and returns the field to type in.
  const field = await open(hr);
  await field.click();
  // On a busy machine, there would otherwise be a pause between two letters.
  await stopClock(hr);
  await hr.keyboard.type('Arjun ');
  await button(joiner, 'Video call').click();
  await button(joiner, 'Yes').click();
  const question = hr.getByRole('alertdialog', { name: 'Video call' });
  await question.waitFor();
  // The question is already on the screen, but these letters follow the earlier ones without a
  // pause on the stopped clock. They still belong to the field.
  await hr.keyboard.type('Nair ');
  expect(await field.inputValue()).toBe('Arjun Nair ');

  await hr.clock.runFor(2000);
  // Two seconds later, the keys no longer count as typing. They could now press a button or close
  // the dialog, and none of them may do so; nor may "back".
  for (const key of ['n', ' ', 'Enter', 'Tab', 'n', ' ', 'Enter', 'Escape']) await hr.keyboard.press(key);
  await hr.goBack();
  expect(await question.isVisible()).toBe(true);
  // The popup ignores clicks until some time has passed, so the clock has to run again.
  await hr.clock.resume();
  await button(hr, 'No').click();
  await expectAlert(joiner, 'Leena Kuriakose did not join the call.');
  // After the answer, HR can go on typing where they were.
  expect(await field.evaluate((element) => element === document.activeElement)).toBe(true);
});

test('a call waits until a change has finished', async () => {
  const [{ page: joiner }, { page: hr }] = [await application.visit(), await application.visit('/', desk)];
  await Promise.all([candidateWithHr(joiner), hrWith(hr, 'Arjun')]);
  await (await searchBox(hr)).fill('Nila Varghese');
  await hr.locator('.candidate-row', { hasText: 'Nila Varghese' }).click();
  await button(hr, 'Family Done').waitFor();
  const status = '**/GetCandidateProfileStatusForAdminHR';
  const answer = await delayRequests(hr, status, 1);
  // Starts to listen before the click, because the request could otherwise be sent before anybody
  // waits for it.
  const asked = hr.waitForRequest(status);
  await button(hr, 'Forward to Salary Fitment').click();
  await asked;
  await button(joiner, 'Video call').click();
  await button(joiner, 'Yes').click();
  await joiner.locator('iframe').waitFor();
  // The call has begun, but HR's page is still busy with the change. The reply is released only
  // after this has been seen.
  await hr.waitForFunction(() => document.querySelector('.loader_con_h'));
  answer();
  await expectAlert(hr, 'Candidate has been moved to Salary Fitment stage');
  // The call was not lost: it is shown once the change has finished and its message has been
  // closed.
  await hr.getByText('Arjun Nair calls. Join with video?').waitFor();
});

test('two people who call each other at once meet, and others who call get an answer', async () => {
  const { joiner, hr } = await openChat(application);
  const [{ page: laptop }, { page: tablet }] = [
    await application.visit('/', desk),
    await application.visit(),
  ];
  await candidateWithHr(laptop);
  await logInCandidate(tablet, '1002');
  await isConnected(tablet);
  const { page: colleague } = await application.visit('/', desk);
  await connectColleague(colleague);
  // HR's call replaces the joiner's own question.
  for (const page of [joiner, hr]) await button(page, 'Video call').click();
  await button(hr, 'Yes').click();
  await joiner.getByText('Leena Kuriakose calls. Join with video?').waitFor();
  for (const page of [laptop, tablet])
    await page.getByText('Leena Kuriakose calls. Join with video?').waitFor();
  // The tablet is ringing when it loses the connection, so it misses that the joiner answers.
  await tablet.context().setOffline(true);
  await tablet.waitForFunction(() => !window.App.chat?.isConnected);
  // Not awaited here, because the answer comes much later. The listener is added right after
  // sending, in the same run of code, so no message can arrive in between. The promise keeps the
  // type of the first one.
  const answer = colleague.evaluate(() => {
    const { chat } = window.App;
    chat?.SendChatMsg(7, 'demo_1002', 'videocall', Date.now());
    return new Promise((done) =>
      chat?.socket?.on('message', (body) => done((body as { type: string }).type)),
    );
  });
  await button(joiner, 'Yes').click();
  // One frame on each side: both have met in HR's call, and the joiner's own was not started
  // beside it.
  await expect.poll(() => Promise.all([joiner, hr].map(frames))).toEqual([1, 1]);
  // They would hang up after a minute.
  await tablet.context().setOffline(false);
  // The laptop was told of the answer at once, but the tablet has to learn of it when it is back.
  for (const page of [laptop, tablet])
    await page.getByText('Leena Kuriakose calls. Join with video?').waitFor({ state: 'detached' });
  // The user joins the same call on another device, too.
  await button(tablet, 'Connect with your team').click();
  await button(tablet, 'Chat Leena Kuriakose').click();
  await button(tablet, 'Video call').click();
  await button(tablet, 'Yes').click();
  await tablet.locator('iframe').waitFor();
  // The colleague called during all this. The joiner is asked in spite of the running call, and
  // "No" reaches the colleague as `videoend`.
  await joiner.getByText('Samir Khoury calls. Join with video?').waitFor();
  await button(joiner, 'No').click();
  expect(await answer).toBe('videoend');
  // A busy browser may end a closed page before it has hung up.
  await joiner.goto('about:blank');
  for (const page of [hr, tablet]) await page.locator('iframe').waitFor({ state: 'detached' });
});

test.each(['the caller', 'the other person'])(
  'a video call ends for both if %s hangs up while the caller is offline',
  async (who) => {
    const { joiner, hr } = await openChat(application);
    await button(joiner, 'Video call').click();
    await button(joiner, 'Yes').click();
    await button(hr, 'Yes').click();
    await hr.locator('iframe').waitFor();
    await joiner.context().setOffline(true);
    await joiner.waitForFunction(() => !window.App.chat?.isConnected);
    // The caller is offline in both cases. Either they hang up and cannot say so yet, or HR does
    // and they cannot hear it.
    const leaving = who === 'the caller' ? joiner : hr;
    await button(leaving, 'End call').click();
    // Also leaves the chat before the connection returns, so the end of the call must not depend
    // on that screen.
    await button(leaving, 'Back').click();
    await joiner.context().setOffline(false);
    // The message is expected on the page of the one who did not hang up, after the caller has
    // reconnected.
    await expectAlert(leaving === hr ? joiner : hr, 'The video call has ended.');
    for (const page of [joiner, hr]) expect(await page.locator('iframe').count()).toBe(0);
  },
);

// Chats between a candidate and HR in two browsers, including connection problems.
import type { Page, WebSocketRoute } from 'playwright-core';
import { expect, test } from 'vitest';
import { box, candidateWithHr, hrWith, isConnected, openChat, say } from './chat-steps';
import { desk, logInCandidate, logInEmployer, phone } from './harness';
import { startApplication } from './start-application';
import { button, comeBack, expectAlert, hash, stopClock, typeAddress } from './steps';

const application = await startApplication('loose');

/**
 * Matches a part of the text, so a short text may find several bubbles.
 */
const bubble = (page: Page, text: string) => page.locator('.bubble', { hasText: text });
const bubbles = (page: Page) => page.locator('.bubble p').allInnerTexts();
const status = (page: Page) => page.locator('.chat_status_h:visible').innerText();

/** The messages that were added by the test. */
const newMessages = async (page: Page) => {
  // Takes what follows the last line of the prepared history: 'Hi', 'See you soon, Arjun.',
  // 'Before' gives 'Before'. While that line is not there, `findIndex` returns -1, the slice
  // starts at 0, and all messages are returned.
  const all = await bubbles(page);
  return all.slice(all.findIndex((text) => text.startsWith('See you soon, Arjun.')) + 1);
};

async function expectOnBoth(pages: Page[], texts: string[]): Promise<void> {
  for (const page of pages) {
    // Compares the whole list, so a message that is shown twice or in the wrong place fails as
    // well as a missing one.
    await expect.poll(() => newMessages(page)).toEqual(texts);
    // A message is shown to its sender before it is confirmed, so the text alone does not mean
    // that it was delivered.
    await expect.poll(() => page.locator('.bubble .waiting').count()).toBe(0);
  }
}

/** Loses what `isLost` says, by the number of the connection. Returns all connections. */
async function loseFrames(
  page: Page,
  isLost: (connection: number, sender: 'page' | 'server') => boolean,
): Promise<WebSocketRoute[]> {
  // Returned while still empty or short, and filled as the page connects. Its length is the number
  // of the latest connection.
  const connections: WebSocketRoute[] = [];
  await page.routeWebSocket(/socket\.io/, (client) => {
    // `push` returns the new length, so the first connection has the number 1.
    const connection = connections.push(client);
    const server = client.connectToServer();
    // `isLost` is asked anew for each frame, so its answer can change while a connection is open.
    // A lost frame is simply not passed on: the connection stays open, and neither side is told.
    client.onMessage((message) => {
      if (!isLost(connection, 'page')) server.send(message);
    });
    server.onMessage((message) => {
      if (!isLost(connection, 'server')) client.send(message);
    });
  });
  return connections;
}

async function simulateClock(page: Page): Promise<void> {
  // Followed by a reload, so that the scripts of the page start with the simulated timers.
  await page.clock.install();
  await page.reload();
}

test('messages arrive once, in order and as plain text, and the status shows who is typing or online', async () => {
  const { joiner, hr, errors } = await openChat(application);
  // Screen readers announce new messages, but not the history.
  const readOut = () => joiner.locator('#spoken').textContent();
  expect(await readOut()).toBe('');
  // If this were inserted as HTML, the broken image would change the title, and the text would not
  // be found as it is written here.
  const markup = '<img src=x onerror="document.title = 1"><b>Hi</b>';
  await say(joiner, markup);
  await bubble(hr, markup).waitFor();
  // Types key by key like a person, which is what the status reacts to. These letters are never
  // sent, because `say` replaces them.
  await box(hr).pressSequentially('Wel');
  await expect.poll(() => status(joiner)).toBe('Typing...');
  await say(hr, 'Welcome!');
  await expect.poll(() => status(joiner)).toBe('Online');
  // Only the answer is read out. The message that the candidate wrote is not in it.
  expect(await readOut()).toBe('Leena Kuriakose:\nWelcome!');
  await say(joiner, 'Thank you');
  await expectOnBoth([joiner, hr], [markup, 'Welcome!', 'Thank you']);
  // The text was found above. This makes sure that no elements were made from it either.
  expect(await hr.locator('.bubble img, .bubble b').count()).toBe(0);
  // Only the list of messages scrolls, not the page.
  const beyond = () => joiner.evaluate(() => document.documentElement.scrollHeight - innerHeight);
  await expect.poll(beyond).toBe(0);
  expect(await joiner.locator('.bubble time').last().innerText()).toMatch(/^\d\d:\d\d:\d\d [AP]M$/);

  // A newer chat moves to the top of HR's list, which does not take the focus away.
  await button(hr, 'Back').click();
  const row = (name: string) => hr.locator('.people.chats button', { hasText: name });
  // The focus is on the row that is about to be pushed down by the newer chat.
  await row('Arjun').focus();
  const other = await application.visit();
  await candidateWithHr(other.page, '1016');
  await say(other.page, 'See you on Monday');
  await row('Leela').getByText('See you on Monday').waitFor();
  // Compares the element itself, so a list that was drawn again without giving the focus back
  // would fail.
  expect(await row('Arjun').evaluate((element) => element === document.activeElement)).toBe(true);
  expect(errors).toEqual([[], []]);
});

test('messages that either side sent while one was offline arrive later, and unsent text is kept', async () => {
  const { joiner, hr } = await openChat(application);
  // Cuts off the candidate alone. HR stays connected and keeps writing to somebody who cannot
  // receive it.
  await joiner.context().setOffline(true);
  await joiner.getByText('No connection at the moment.').waitFor();
  await say(joiner, 'Which door?');
  await say(joiner, 'And when?');
  expect(await joiner.getByLabel('Not sent yet').count()).toBe(2);
  // This stays in the box without Enter, and must survive the messages that arrive after the
  // connection is back.
  await box(joiner).fill('Half a question');
  await say(hr, 'Are you there?');
  await say(hr, 'I will wait.');
  await joiner.context().setOffline(false);
  // What has just arrived is at the end, where HR sees it.
  await expectOnBoth([joiner, hr], ['Are you there?', 'I will wait.', 'Which door?', 'And when?']);
  expect(await box(joiner).inputValue()).toBe('Half a question');
});

test('the chat continues after a server restart and after a reload', async () => {
  const { joiner, hr } = await openChat(application);
  await say(joiner, 'Before');
  await expectOnBoth([joiner, hr], ['Before']);
  // The callback runs during the outage, as its first step shows: it waits for the notice about
  // the missing connection.
  await application.restart(async () => {
    await joiner.getByText('No connection at the moment.').waitFor();
    await say(joiner, 'Meanwhile');
    await button(hr, 'Video call').click();
    await expectAlert(hr, 'Wait few seconds for the connection to get established');
    expect(await button(hr, 'Okay').isVisible()).toBe(false);
    // The second attempt is left waiting. Its question is expected further down, after the server
    // is back.
    await button(hr, 'Video call').click();
  });
  await expectOnBoth([joiner, hr], ['Before', 'Meanwhile']);
  await hr.getByText('Video call with Arjun (1002)?').waitFor();
  await button(hr, 'No').click();

  // Without the other person, whose answer would bring the chat up to date.
  await joiner.close();
  await hr.context().setOffline(true);
  await say(hr, 'Bring your passport');
  await box(hr).fill('And');
  // Offline, the reload itself fails, and that error is ignored. What matters is that the page
  // loses its memory, so the message and the draft can only come back from storage.
  await hr.reload().catch(() => {});
  await hr.context().setOffline(false);
  // The failed reload has left no application in the tab, so it is opened again by its address.
  await hr.goto(application.address);
  await logInEmployer(hr);
  await hr.locator('.recent_chats_h').click();
  await hr.locator('.people.chats button', { hasText: 'Bring your passport' }).click();
  await expectOnBoth([hr], ['Before', 'Meanwhile', 'Bring your passport']);
  expect(await box(hr).inputValue()).toBe('And');
});

test.each([
  ['is lost because the phone was in standby', false],
  ['arrives, but without a confirmation,', true],
])('a message that %s is shown once in the end', async (_, arrives) => {
  const hr = await application.visit('/', desk);
  await hrWith(hr.page, 'Arjun');
  const joiner = await application.visit();
  // Connections have numbers from 1, so with 0 nothing is lost during the login.
  let broken = 0;
  const connections = await loseFrames(joiner.page, (connection, sender) => {
    // If there was one connection when `broken` was set, number 1 loses its frames and number 2
    // works. With `arrives`, the page's frames still reach the server, and just the answers are
    // lost.
    return connection <= broken && !(arrives && sender === 'page');
  });
  await candidateWithHr(joiner.page);
  await joiner.page.getByText('See you soon, Arjun.').waitFor();
  // Set after the history has loaded, so that the connection breaks in the middle of a working
  // chat.
  broken = connections.length;
  await say(joiner.page, 'Once');
  await joiner.page.getByLabel('Not sent yet').waitFor();
  if (arrives) {
    // HR has the message while its sender still shows it as not sent. Closing the connection then
    // makes the sender connect again.
    await hr.page.getByText('Once', { exact: true }).waitFor();
    await connections.at(-1)?.close();
  } else await joiner.page.evaluate(() => document.dispatchEvent(new Event('visibilitychange')));
  await joiner.page.getByLabel('Not sent yet').waitFor({ state: 'detached' });
  // The sender could not know whether the message had arrived, so it may go out twice, but must be
  // shown once.
  await expectOnBoth([joiner.page, hr.page], ['Once']);
});

test.each([9, 16])(
  'after %i seconds without a line, messages arrive in the order in which they were written',
  async (duration) => {
    // Undefined during the login, so that both pages connect normally. Giving it a page silences
    // all connections of that page, and clearing it lets the same connections work again.
    let dead: Page | undefined;
    const { joiner, hr } = await openChat(application, async (page) => {
      // Comes before the clock, because the reload in `simulateClock` opens the page again, with
      // the route in place.
      await loseFrames(page, () => page === dead);
      await simulateClock(page);
    });
    dead = joiner;
    const questions = ['Can I start on Monday?', 'Or is Tuesday better?', 'Or Wednesday?'];
    for (const question of questions) {
      await say(joiner, question);
      await say(hr, 'Are you there?');
      // Splits the time evenly: 9 seconds are 3000 ms after each of the three questions. Timers
      // that fall due on the way do run, so the page can notice the silence and react to it.
      await joiner.clock.runFor((duration * 1000) / questions.length);
    }
    dead = undefined;
    for (const page of [joiner, hr]) {
      // HR's lines are left out, because their place among the questions is not what this test is
      // about.
      const asked = async () => (await newMessages(page)).filter((text) => text !== 'Are you there?');
      await expect.poll(asked).toEqual(questions);
      await expect.poll(() => page.locator('.bubble .waiting').count()).toBe(0);
    }
  },
);

test.each(['a candidate', 'HR'])(
  'after a sleep, %s sees what was written meanwhile, and answers below it',
  async (sleeper) => {
    const { joiner, hr } = await openChat(application, simulateClock);
    const [asleep, awake] = sleeper === 'HR' ? [hr, joiner] : [joiner, hr];
    const duration = 600_000;
    await stopClock(asleep);
    await asleep.context().setOffline(true);
    // Moves the server by ten minutes as well. The server, the person who is awake and later the
    // sleeper must agree on the time, or the order of the messages would mean nothing.
    await application.server('clock', { ahead: duration });
    await awake.clock.fastForward(duration);
    await say(awake, 'Please send your passport by 3 pm');
    // The message has to be on the server before the sleeper returns.
    await awake.getByLabel('Not sent yet').waitFor({ state: 'detached' });
    // Unlike the date, the timers have stood still.
    await asleep.clock.setSystemTime(Date.now() + duration);
    await asleep.clock.resume();
    await comeBack(asleep);
    // Written while still offline, so before the sleeper can have received the other message. It
    // must end up below that message nevertheless.
    await say(asleep, 'Here it is');
    await asleep.context().setOffline(false);
    await expectOnBoth([joiner, hr], ['Please send your passport by 3 pm', 'Here it is']);
  },
);

test('a message that was not delivered because the session had expired is sent after the next login', async () => {
  const { page } = await application.visit();
  await candidateWithHr(page);
  await page.getByText('See you soon, Arjun.').waitFor();
  await box(page).fill('Which door is it?');
  // Thirteen hours pass on the server alone, which is enough to end the session. The page does not
  // know until it sends.
  await application.server('clock', { ahead: 13 * 3_600_000 });
  await box(page).press('Enter');
  await expectAlert(page, 'Session has been expired, please try login again');
  await candidateWithHr(page);
  // The text was typed once, before the session ended. Nothing enters it again after the login.
  await expectOnBoth([page], ['Which door is it?']);
});

test('messages from another device of the same user appear by themselves', async () => {
  // Both log in as the same candidate. HR is not there, so nobody's answer can bring the two pages
  // up to date.
  const [first, second] = [await application.visit(), await application.visit()];
  for (const { page } of [first, second]) {
    await candidateWithHr(page);
    await page.getByText('See you soon, Arjun.').waitFor();
  }
  await say(second.page, 'From my other phone');
  await expectOnBoth([first.page, second.page], ['From my other phone']);
  await say(first.page, 'And from my first one');
  await expectOnBoth([first.page, second.page], ['From my other phone', 'And from my first one']);
});

test('a long history loads page by page, without moving the messages on the screen', async () => {
  const { page } = await application.visit();
  await candidateWithHr(page);
  await page.getByText('See you soon, Arjun.').waitFor();
  const area = page.locator('.message_container_h');
  expect(await page.locator('.bubble').count()).toBe(25);
  await area.hover();
  // The chat opens with 25 messages. The next page brings 25 more, and the last one has a single
  // message left.
  for (const known of [50, 51]) {
    // The wheel event shows that the user is scrolling. Setting the position saves time.
    await page.mouse.wheel(0, -10);
    // Scrolls close to the top and notes the text and the position of the third bubble, as the
    // line that the user is reading.
    const [text, top] = await area.evaluate((element) => {
      element.scrollTop = 40;
      const reading = element.querySelectorAll('.bubble')[2];
      return [reading?.querySelector('p')?.textContent ?? '', reading?.getBoundingClientRect().top ?? 0];
    });
    await expect.poll(() => page.locator('.bubble').count()).toBe(known);
    const place = await page.getByText(text, { exact: true }).boundingBox();
    // Without a correction, the older messages above would push the line down by their whole
    // height. A few pixels are tolerated.
    expect(Math.abs((place?.y ?? 0) - top)).toBeLessThan(30);
  }
  expect((await bubbles(page))[0]).toMatch(/^Hi Arjun, this is Leena/);
});

test('offline users get a push notification, which opens the chat if it is for the logged-in user', async () => {
  const sender = await application.visit('/android.html', phone, { enableQuickPin: false });
  await candidateWithHr(sender.page, '1016', 'Samir Khoury');
  // Starts to wait before the message is sent, or a quick request could be missed.
  const push = sender.page.waitForRequest('**/api/v1/notifications');
  await say(sender.page, 'Are you in tomorrow?');
  const request = await push;
  expect((await request.response())?.status()).toBe(200);
  const { contents, data, include_external_user_ids } = request.postDataJSON();
  // The recipient is addressed by company and code, in lower case.
  expect([contents.en, include_external_user_ids]).toEqual(['Leela : Are you in tomorrow?', ['demo_e101']]);

  // Reuses the data of the push that was really sent, so that the payload has its true shape. The
  // sender and the text are replaced, and `room` says whom it is for.
  const tap = (room: string) =>
    sender.page.evaluate(
      (additionalData) =>
        window.simulatedPhone?.openNotification({ notification: { payload: { additionalData } } }),
      { room, msg: { ...data.msg, fromEmployeeCode: 'E100', fromName: 'Leena Rose', msg: 'Hello' } },
    );
  // The logged-in candidate is 1016, so this one is refused and the open chat must stay.
  await tap('demo_1002');
  await sender.page.getByText('Login with valid user.').waitFor();
  expect(await sender.page.getByRole('heading', { name: 'Samir Khoury' }).isVisible()).toBe(true);
  await tap('demo_1016');
  await sender.page.getByRole('heading', { name: 'Leena Rose' }).waitFor();
  await bubble(sender.page, 'That is good to hear.').waitFor();

  await typeAddress(sender.page, 'connect');
  await button(sender.page, 'Chat Leena Kuriakose').waitFor();
  // From here on, the chat has to open and to show the user's own message without a connection.
  await sender.page.evaluate(() => window.simulatedPhone?.setOnline(false));
  await sender.page.getByText('Please check your internet connection!').waitFor();
  await tap('demo_1016');
  await say(sender.page, 'Thanks');
  await bubble(sender.page, 'Thanks').waitFor();
});

test('messages and calls are shown on other screens, and as push notifications in the background', async () => {
  const joiner = await application.visit('/android.html', phone, { enableQuickPin: false });
  const hr = await application.visit('/android.html', phone);
  await logInCandidate(joiner.page, '1002');
  // The candidate has to be connected before HR writes, because the toast depends on it.
  await Promise.all([isConnected(joiner.page), hrWith(hr.page, 'Arjun')]);
  await say(hr.page, 'Are you there?');
  await expect
    .poll(() => joiner.page.evaluate(() => window.simulatedPhone?.lastToast))
    .toBe('Leena Kuriakose: Are you there?');

  await button(hr.page, 'Video call').click();
  await button(hr.page, 'Yes').click();
  await joiner.page.getByText('Leena Kuriakose calls. Join with video?').waitFor();
  await button(joiner.page, 'Yes').click();
  const frames = [joiner, hr].map(({ page }) => page.locator('iframe').getAttribute('src'));
  // Two equal addresses make a set of one, which means that both are in the same call.
  expect(new Set(await Promise.all(frames)).size).toBe(1);
  await button(joiner.page, 'End call').click();
  await button(joiner.page, 'Back').click();
  await button(joiner.page, 'Connect with your team').waitFor();

  // Android stays connected in the background, because HR's browser sends no push notifications.
  await joiner.page.evaluate(() => window.simulatedPhone?.pause());
  await say(hr.page, 'Call me');
  const notified = () => joiner.page.evaluate(() => window.simulatedPhone?.notifications[0]?.text);
  await expect.poll(notified).toEqual([{ person: 'Leena Kuriakose', message: 'Call me' }]);
  await joiner.page.evaluate(() => window.simulatedPhone?.resume());

  await joiner.page.close();
  // `checkOnlineStatus` answers through a callback, which the promise makes available to the test.
  const isOnline = () =>
    hr.page.evaluate(() => new Promise((done) => window.App.chat?.checkOnlineStatus('demo_1002', done)));
  // Polled, because the server may notice the closed page a little later.
  await expect.poll(isOnline).toEqual({ isonline: false });
  const push = hr.page.waitForRequest('**/api/v1/notifications');
  await say(hr.page, 'Call me tomorrow');
  expect((await push).postDataJSON().contents.en).toBe('Leena Rose Kuriakose : Call me tomorrow');
  expect([...joiner.errors, ...hr.errors]).toEqual([]);
});

test('another website cannot open a chat for HR, and names in the URL are ignored', async () => {
  const { page: site } = await application.visit();
  // The same server under another host name is another origin for the browser, so this page counts
  // as a foreign website.
  await site.goto(`${application.address.replace('127.0.0.1', 'localhost')}/form.html`);
  const opened = site.context().waitForEvent('page');
  // Keeps a handle to the window that `open` returned, which is what the other website would use
  // to steer the new page.
  const openedBy = await site.evaluateHandle((address) => open(address), application.address);
  const hr = await opened;
  await logInEmployer(hr);
  await hr.getByText('What would you like to do today?').waitFor();
  await openedBy.evaluate((window, address) => {
    if (window) window.location.href = address;
  }, `${application.address}/#chat/1002/Meera`);
  // The browser has separated the two pages.
  expect(await openedBy.evaluate((window) => window?.closed)).toBe(true);
  // The attempt to change the address has not reached HR's page.
  expect(hash(hr)).toBe('#employerDashboard');

  // The same address, now entered in HR's own page. It must not open a chat either, and the name
  // in it must not appear.
  await typeAddress(hr, 'chat/1002/Meera');
  await hr.getByText('Choose a person to write to.').waitFor();
  expect(await hr.getByText('Meera').count()).toBe(0);
  expect(await button(hr, 'Video call').isVisible()).toBe(false);
  await button(hr, 'Recent Chats').click();
  await hr.locator('.people.chats button', { hasText: 'Arjun' }).waitFor();
});

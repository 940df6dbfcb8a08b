/*
 * Drives the Android page of a test application as three people who take turns on one phone, and
 * checks that each gets back their own unsent work and sees nothing of the others. A first loop
 * lets each person leave work behind: a district, two photographed papers with a remark, and an
 * application for a scanned job. Only when all of it is stored does a second loop log each of them
 * in again and search the page, the server calls and the stored data for foreign values. Both
 * loops share one page, so its storage links them.
 */
import { expect, test } from 'vitest';
import { readableData } from './device-steps';
import { choosePin, logInWithPin } from './pin-steps';
import { chooseAttributes, poster, saveDetails, typeDetails, verifyContact } from './recruitment-steps';
import { startApplication } from './start-application';
import { button, typeAddress } from './steps';

const application = await startApplication();

interface Person {
  applicant: string;
  pin: string;
  district: string;
  remark: string;
  /** For an application for another job. */
  mobile: string;
  firstName: string;
}

const people: readonly Person[] = [
  {
    applicant: '1018',
    pin: '1234',
    district: 'Haveli',
    remark: 'Photographed at night',
    mobile: '9876543210',
    firstName: 'Meerabai',
  },
  {
    applicant: '1002',
    pin: '5678',
    district: 'Ernakulam',
    remark: 'The original is in Kochi',
    mobile: '9876543211',
    firstName: 'Arjunan',
  },
  {
    applicant: '1003',
    pin: '2468',
    district: 'Thane',
    remark: 'My bank has merged',
    mobile: '9876543212',
    firstName: 'Zubeida',
  },
];

test('each of three people finds all of their unsent work, and nothing of the others', async () => {
  const { page, errors } = await application.visit('/android.html');
  /** The phone closes the application, and somebody opens it some time later. */
  const startAgain = async () => {
    await page.goto('about:blank');
    // Adds to the time that the page itself reports, so the jumps add up: two calls put the clock
    // about 22 minutes ahead.
    await page.clock.setSystemTime((await page.evaluate(() => Date.now())) + 11 * 60_000);
    await page.goto(`${application.address}/android.html`);
  };
  const scanJob = async () => {
    const link = button(page, 'Click here to scan QR code');
    await link.waitFor();
    // The result of the next scan has to be set before the click, which starts the scan.
    await page.evaluate((code) => window.simulatedPhone?.setNextScan(code), application.address + poster);
    await link.click();
  };
  const openForm = async () => {
    // Either element will do. Without `first`, Playwright would fail if both were present.
    await page.locator('.my_profile_btn_h, .home').first().waitFor();
    await typeAddress(page, 'myCoordinates');
    return page.getByLabel('District');
  };
  const openPages = () => button(page, 'Image').click();

  for (const { applicant, pin, district, remark, mobile, firstName } of people) {
    await choosePin(page, 'Set Quick PIN', pin, applicant);
    await logInWithPin(page, pin);
    // Filled in but deliberately not saved, so that the value is unsent work.
    await (await openForm()).fill(district);
    await typeAddress(page, 'document_upload');
    for (const paper of ['Degree certificate', 'Bank account proof'])
      await button(page, `Take Photo: ${paper}`).click();
    // The index starts at 0, so this waits for the second match, when both papers are ready.
    await page.getByText('Ready to be sent').nth(1).waitFor();
    await button(page, 'Write a remark: Degree certificate').click();
    await page.keyboard.type(remark);
    await startAgain();

    await scanJob();
    await verifyContact(page, mobile);
    await chooseAttributes(page);
    await typeDetails(page);
    await saveDetails(page);
    await openPages();
    await button(page, 'Camera').click();
    await button(page, 'Remove page 1').waitFor();
    await button(page, 'Close').click();
    await page.getByRole('tab', { name: 'Basic Details' }).click();
    // The form is filled with this name first. Typing before it has arrived could be undone by it.
    await expect.poll(() => page.getByLabel('First Name').inputValue()).toBe('मीरा');
    await page.getByLabel('First Name').fill(firstName);
    await startAgain();
    await button(page, 'Cancel').waitFor();
    expect(await readableData(page)).not.toContain(mobile);
    await button(page, 'Cancel').click();
  }

  for (const person of people) {
    const { pin, district, remark, mobile, firstName } = person;
    const others = people.filter((other) => other !== person).flatMap((other) => Object.values(other));
    // The word boundaries keep a PIN such as 1234 from matching inside a longer number. JFIF, the
    // marker in JPEG files, may not occur anywhere, so a readable photo also fails the test. The
    // values need no escaping as long as they contain no special characters.
    const secrets = new RegExp(`\\b(${others.join('|')})\\b|JFIF`);
    // Calls of earlier logins contain the others' data by right, so only those after this index
    // are searched.
    const before = (await application.calls()).length;
    const expectOnlyOwn = async () => {
      expect(await page.locator('body').innerText()).not.toMatch(secrets);
      expect(JSON.stringify((await application.calls()).slice(before))).not.toMatch(secrets);
      expect(await readableData(page)).not.toMatch(secrets);
    };
    await logInWithPin(page, pin);
    const form = await openForm();
    await expect.poll(() => form.inputValue()).toBe(district);
    await expectOnlyOwn();
    await typeAddress(page, 'document_upload');
    await page.getByText('Ready to be sent').nth(1).waitFor();
    await page.getByText(remark).waitFor();
    await expectOnlyOwn();
    await startAgain();

    await scanJob();
    await verifyContact(page, mobile);
    await expect.poll(() => page.getByLabel('First Name').inputValue()).toBe(firstName);
    await expectOnlyOwn();
    await saveDetails(page);
    // The popup with the photographed page opens by itself.
    await button(page, 'Remove page 1').waitFor();
    await expectOnlyOwn();
    await startAgain();
    await button(page, 'Cancel').click();
    await button(page, 'Login').waitFor();
    await expectOnlyOwn();
  }
  // A week later, only the files of whoever has just logged in may still be there.
  const databases = () => page.evaluate(() => indexedDB.databases().then(({ length }) => length));
  // Two databases for each person, so six here.
  expect(await databases()).toBe(2 * people.length);
  await application.server('clock', { ahead: 8 * 24 * 3_600_000 });
  await logInWithPin(page, people[0]?.pin ?? '');
  // This login brings the six databases down to one. The removal takes a moment, hence the
  // polling.
  await expect.poll(databases).toBe(1);
  expect(errors).toEqual([]);
});

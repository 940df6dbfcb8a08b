// The application in Arabic.
import type { Locator, Page } from 'playwright-core';
import { expect, test } from 'vitest';
import { arabic } from '../languages/arabic/arabic';
import { desk, phone } from './harness';
import { startApplication } from './start-application';
import { button, typeAddress } from './steps';

const application = await startApplication();

/**
 * The one-time password form has to appear on phones too, because logIn fills in that form.
 */
const multilingual = { isMultilingual: true, enableQuickPin: false };
/**
 * Options are chosen by their visible label, while inputValue returns the option's value:
 * 'العربية' is read back as 'arabic'.
 */
const choose = (page: Page, language: string) => page.locator('#SlLang').selectOption({ label: language });
const direction = (page: Page) => page.evaluate(() => getComputedStyle(document.body).direction);
const heading = (page: Page, text: string) =>
  page.getByRole('heading', { name: text, exact: true }).waitFor();

/**
 * Finds the fields by their Arabic labels, so the page must already be in Arabic.
 */
async function logIn(page: Page, applicant: string): Promise<void> {
  await page.getByLabel('رمز الاشتراك').fill('DEMO');
  await page.getByLabel('رقم المتقدم').fill(applicant);
  await button(page, 'رمز التحقق').click();
  await page.locator('.read_otp_val_h').fill('12345');
  await button(page, 'قبول').click();
}

test('the language selection is hidden by default', async () => {
  const { page } = await application.visit();
  await heading(page, 'Login');
  expect(await page.locator('#SlLang').count()).toBe(0);
});

test.each([
  ['a browser', '/', desk, '1001', 'تهانينا!'],
  ['a phone', '/android.html', phone, '1002', 'أيام للانضمام'],
])(
  'in %s, selecting Arabic translates the page, reverses its direction, and is kept after a restart',
  async (_, ...visit) => {
    const [path, size, applicant, greeting] = visit;
    const { page, errors } = await application.visit(path, size, multilingual);
    // Filled in before the language changes, to show below that the translated form keeps the
    // input.
    await page.getByLabel('Subscription ID').fill('DEMO');
    await choose(page, 'العربية');
    await heading(page, 'تسجيل الدخول');
    expect(await direction(page)).toBe('rtl');
    expect(await page.getByLabel('رمز الاشتراك').inputValue()).toBe('DEMO');

    // The second heading can only come from a remembered choice, since nothing is selected after
    // the reload.
    await page.reload();
    await heading(page, 'تسجيل الدخول');
    expect(await page.locator('#SlLang').inputValue()).toBe('arabic');
    await logIn(page, applicant);
    await page.getByText(greeting).waitFor();
    // Phones continue the session after a restart. Its stored record is enough to do so.
    if (path !== '/') {
      // With this operation failing, the greeting after the next load cannot depend on a
      // successful reply to it.
      await application.server('fault', { operation: 'GetApplicantInfoMser', status: 500 });
      // The address has no fragment, so this loads the page anew instead of moving within it.
      await page.goto(application.address + path);
      await page.getByText(greeting).waitFor();
    }
    expect(await missing(page)).toEqual([]);
    expect(errors).toEqual([]);
  },
);

/** Texts on the screens so far that have no translation. */
const missing = (page: Page) =>
  page.evaluate(() => (window.App.session.languageTranslationNotFoundObject ?? []).map(({ text }) => text));

/** A text at the end of each screen, or one that is loaded last. */
const kitScreens = {
  document_upload: 'أسئلة بلا مستندات',
  aboutMe: 'الديانة',
  myCoordinates: 'الرمز البريدي',
  identityProofs: 'تاريخ الانتهاء:',
  skillsQualifications: 'الفترة:',
  employmentHistory: 'سبب التغيير',
  bankdetails: 'رقم الحساب',
  family: 'معال:',
};

/**
 * The keys are URL fragments and the values are texts to wait for. Object.entries keeps this
 * order, so the candidate's test ends on the dashboard.
 */
const candidateScreens = {
  offer: 'المجموع',
  connect: 'يسعدهم مساعدتك، حتى قبل يومك الأول.',
  recentChat: 'المحادثات الأخيرة',
  company_info: 'عن الشركة',
  trainingDetails: 'مقبول',
  myprofile: 'الخبرات السابقة',
  ...kitScreens,
  dashboard: 'أيام للانضمام',
};

/**
 * The shared screens come last, so HR's test ends on the family screen. Its final check of a
 * heading relies on that.
 */
const hrScreens = {
  statistics: '5,218',
  addtoCandidateList: 'Maya Fernandes',
  candidateProfile: 'قيد الانتظار',
  compensationBenefits: 'تفصيل الراتب',
  appointmentLetter: 'مدة الإشعار',
  generateEmpCode: 'البيانات المصرفية',
  ...kitScreens,
};

/** English texts on the screen that have a translation. */
const leftInEnglish = (page: Page) =>
  page.evaluate(
    (known) => {
      // Hidden elements are left out, since a screen may keep parts in the document that the user
      // does not see.
      const shown = [...document.querySelectorAll<HTMLElement>('body *')].filter((element) =>
        element.checkVisibility(),
      );
      // Only an element's own text nodes are taken, so a text is not repeated for its ancestors. A
      // sentence with a bold word inside yields separate pieces. A select contributes the label of
      // its selected option.
      const texts = shown.flatMap((element) => [
        ...[...element.childNodes].map((node) => (node instanceof Text ? node.data : '')),
        ...['aria-label', 'placeholder', 'title', 'alt'].map((name) => element.getAttribute(name) ?? ''),
        element instanceof HTMLSelectElement ? (element.selectedOptions[0]?.label ?? '') : '',
      ]);
      // Dates are not keys of the dictionary, so their months are searched for separately. '12
      // Mar' matches, but 'March' does not, because the abbreviation must be a whole word.
      const month = /\b(Jan|Feb|Mar|Apr|May|Jun|Jul|Aug|Sep|Oct|Nov|Dec)\b/;
      // Apart from months, the whole trimmed text must equal a key. The keys come in as an
      // argument because this function runs in the browser, and those whose translation is
      // identical were removed before, as they would be reported wrongly.
      return texts.map((text) => text.trim()).filter((text) => known.includes(text) || month.test(text));
    },
    Object.keys(arabic).filter((text) => arabic[text] !== text),
  );

/** Also opens the tabs of the screen. */
async function expectTranslated(page: Page, fragment: string): Promise<void> {
  // The fragment is in both objects so that a failure names the screen along with the texts left
  // in English.
  expect({ fragment, left: await leftInEnglish(page) }).toEqual({ fragment, left: [] });
  const tabs = page.locator('main').getByRole('tab');
  // The check above covered the tab that was open at first, so the loop starts with the second. A
  // screen without tabs skips it.
  for (const tab of (await tabs.all()).slice(1)) {
    await tab.click();
    // The texts are read once, so a tab that still shows a status would be checked too early. If
    // there is no visible status, this returns at once.
    await page.locator('main [role=status]:visible').first().waitFor({ state: 'detached' });
    expect({ fragment, left: await leftInEnglish(page) }).toEqual({ fragment, left: [] });
  }
}

/** The parts of an element's text as they appear from left to right. */
const order = (element: Locator, ...parts: string[]) =>
  element.evaluate((heading, parts) => {
    // A part is found only if it lies within a single text node. One that is split or absent is
    // missing from the result, which makes the comparison fail.
    const texts = document.createTreeWalker(heading, NodeFilter.SHOW_TEXT);
    const range = document.createRange();
    const places = new Map<string, number>();
    while (texts.nextNode()) {
      for (const part of parts) {
        const start = (texts.currentNode as Text).data.indexOf(part);
        if (start < 0) continue;
        range.setStart(texts.currentNode, start);
        range.setEnd(texts.currentNode, start + part.length);
        // The position on the screen is what counts here, because the order in the document stays
        // the same whichever way the browser lays out mixed text.
        places.set(part, range.getBoundingClientRect().left);
      }
    }
    // With left edges at 40 and 120 pixels, the part at 40 comes first.
    return [...places].sort(([, one], [, other]) => one - other).map(([part]) => part);
  }, parts);

test("all of a candidate's screens are translated", async () => {
  const { page, errors } = await application.visit('/', phone, multilingual);
  await choose(page, 'العربية');
  await logIn(page, '1002');
  await page.getByText('أيام للانضمام').waitFor();
  for (const [fragment, text] of Object.entries(candidateScreens)) {
    await typeAddress(page, fragment);
    // The text can occur more than once, and the last occurrence shows that the end of the screen
    // is there.
    await page.getByText(text).last().waitFor();
    await expectTranslated(page, fragment);
  }
  // This complements expectTranslated: that finds texts which have a translation but are shown in
  // English, this finds texts for which no translation exists.
  expect(await missing(page)).toEqual([]);
  expect(errors).toEqual([]);
});

test("all of HR's screens are translated, and names in them do not reverse the sentence", async () => {
  const { page, errors } = await application.visit('/', desk, multilingual);
  await choose(page, 'العربية');
  await page.getByRole('tab', { name: 'صاحب العمل' }).click();
  await page.getByLabel('رمز الشركة').fill('DEMO');
  await page.getByLabel('رمز الموظف').fill('E100');
  // Without exact, getByLabel would also accept longer labels that contain these words, and
  // several matches are an error.
  await page.getByLabel('كلمة المرور', { exact: true }).fill('demo1234');
  await button(page, 'تسجيل الدخول').click();
  await page.locator('.employer_tiles').waitFor();
  await typeAddress(page, 'addtoCandidateList');
  // The fragments in the loop do not name a candidate, so one is opened beforehand.
  await page.locator('.candidate-row', { hasText: 'Arjun Nair' }).click();
  await page.locator('.kit-hub').waitFor();
  for (const [fragment, text] of Object.entries(hrScreens)) {
    await typeAddress(page, fragment);
    await page.getByText(text).last().waitFor();
    await expectTranslated(page, fragment);
  }
  // expectTranslated leaves the last tab open, and the heading is on the first.
  await page.locator('main').getByRole('tab').first().click();
  const heading = page.getByRole('heading', { name: 'Gopal Nair' });
  // Read from the right, the name comes first and the relation follows on its left. If the Latin
  // name set the direction of the heading, the two would change places.
  expect(await order(heading, 'الأب', 'Gopal Nair')).toEqual(['الأب', 'Gopal Nair']);
  expect(await missing(page)).toEqual([]);
  expect(errors).toEqual([]);
});

test('the language can be changed back to English', async () => {
  const { page } = await application.visit('/', phone, multilingual);
  await choose(page, 'العربية');
  // Waits until Arabic is really shown. Otherwise the English heading below could be the one from
  // before the first change.
  await heading(page, 'تسجيل الدخول');
  await choose(page, 'English');
  await heading(page, 'Login');
  expect(await direction(page)).toBe('ltr');
});

test('the language does not change if its file cannot be loaded', async () => {
  const { page } = await application.visit('/', phone, multilingual);
  // Must be in place before the choice, which triggers the request. It also stays active for the
  // reload.
  await page.route('**/languages/arabic.json', (route) => route.fulfill({ status: 503 }));
  await choose(page, 'العربية');
  // The selection shows Arabic right after the choice and returns to English when the request has
  // failed, hence the polling.
  await expect.poll(() => page.locator('#SlLang').inputValue()).toBe('english');
  // A reload shows whether the failed choice was remembered all the same.
  await page.reload();
  await heading(page, 'Login');
  expect(await page.locator('#SlLang').inputValue()).toBe('english');
  expect(await direction(page)).toBe('ltr');
});

/*
 * Runs the choice of a language from the list of languages to the translated text, against a
 * simulated service. Each test calls `start`, which resets the shared `broken`, `texts` and
 * `listed`; tests change these later to make downloads fail or to serve other texts. `restart`
 * clears the session but not the storage, so what appears after it shows what a start recovers.
 */
import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import { session } from '../../app/session';
import { translateCount, translateText } from '../../app/translation';
import { messages } from '../../config/messages';
import { settings } from '../../config/settings';
import { device } from '../../device/device';
import { alertShown, json, startService } from '../wire/fixture';
import { chooseLanguage, getMyLanguagePreference } from './localisation';

/**
 * The short name is also part of the file's address, from which the simulated service reads it
 * back.
 */
const row = (ShortName: string) => ({
  AppLanguageId: 7,
  ShortName,
  Name: ShortName,
  languageFileURL: `/languages/${ShortName}.json`,
  UpdatedDate: '2024-05-01',
});
const master = ['english', 'hindi', 'arabic'].map(row);
let texts: Record<string, object> = {};
/**
 * The same as `masterAge`: 3 × 24 × 60 × 60 × 1000 ms. A list of exactly this age still counts as
 * fresh, one millisecond more makes it stale.
 */
const threeDays = 259_200_000;

let broken = false;
let listed = master;

function start() {
  broken = false;
  texts = { hindi: { Home: 'होम' }, arabic: { Home: 'الرئيسية' } };
  listed = master;
  const service = startService(({ url }) => {
    if (url.includes('GetPreference')) return json({ code: 1, data: { languageMasters: listed } });
    const language = /languages\/(\w+)/.exec(url)?.[1];
    // A language without texts, such as English here, gets an empty object, which the application
    // treats as a missing file.
    return json(broken ? '' : (texts[language ?? ''] ?? {}), broken ? 500 : 200);
  });
  document.body.innerHTML += `<select id="SlLang" class="app_language_options_h">${master
    .map(({ ShortName }) => `<option value="${ShortName}">${ShortName}</option>`)
    .join('')}</select>`;
  restart();
  return service;
}

/** Simulates a restart of the application. */
function restart(): void {
  // With `languageText` left, the stored texts would not be read again; with `lastReadLanguage`
  // left, a phone would take its file as already in use.
  for (const key of ['languageText', 'languageMasterList', 'lastReadLanguage'] as const) delete session[key];
}

const select = () => document.querySelector<HTMLSelectElement>('#SlLang');

beforeEach(() => {
  // Only the date is simulated, so the real timers behind `expect.poll` keep running. The clock
  // stands still, which keeps ages exact to the millisecond.
  vi.useFakeTimers({ toFake: ['Date'] });
  session.languageTranslationNotFoundObject = undefined;
});
afterEach(() => {
  vi.useRealTimers();
  // Left over from the phone's test, these would make later tests write and read files.
  settings.isDeviceReady = false;
  delete device.files;
});

test.each([
  ['just fresh enough', threeDays, 0],
  ['stale', threeDays + 1, 1],
  ['from the future', -threeDays - 1, 1],
])('a stored list of languages that is %s', async (_what, age, requests) => {
  const { sent } = start();
  const timeStamp = Date.now() - age;
  // The stored list lacks English, so two options mean the stored list and three the fetched one.
  localStorage.setItem('app-lang-master', JSON.stringify({ master: master.slice(1), timeStamp }));
  const done = getMyLanguagePreference();
  // Checked before the await, since the stored list must show without waiting for the service.
  expect(select()?.options.length).toBe(2);
  await done;
  expect(sent).toHaveLength(requests);
  expect(select()?.options.length).toBe(requests ? 3 : 2);
});

test('offline, a stale list is shown together with an alert', async () => {
  start();
  // Not 0, which would count as no time stamp, and such a list is never stale.
  localStorage.setItem('app-lang-master', JSON.stringify({ master, timeStamp: 1 }));
  settings.deviceOnline = false;
  await getMyLanguagePreference();
  expect(select()?.options.length).toBe(3);
  expect(alertShown()).toMatchObject({ title: 'Ohh', message: messages.subject.networkError });
});

test('a chosen language applies at once, and after a restart', async () => {
  start();
  await getMyLanguagePreference();
  await chooseLanguage('arabic');
  expect(translateText('Home')).toBe('الرئيسية');
  expect([document.documentElement.lang, document.documentElement.dir]).toEqual(['ar', 'rtl']);
  expect(document.body.className).toBe('ar_ml');
  restart();
  expect(translateText('Home')).toBe('Home');
  await getMyLanguagePreference();
  expect(translateText('Home')).toBe('الرئيسية');
  expect(select()?.value).toBe('arabic');
});

test('a full storage may lose the texts of the chosen language, which are then loaded again', async () => {
  start();
  await getMyLanguagePreference();
  await chooseLanguage('arabic');
  // The choice itself stays in `app-lang`, so the application can tell that texts are missing and
  // downloads them.
  localStorage.removeItem('languageFile');
  restart();
  await getMyLanguagePreference();
  // `updateLanguageOptions` does not wait for the download that it starts, hence the polling.
  await expect.poll(() => translateText('Home')).toBe('الرئيسية');
  localStorage.removeItem('languageFile');
  restart();
  // The download now fails. No texts are in use after the restart, so the language to return to is
  // English, not Arabic.
  broken = true;
  await getMyLanguagePreference();
  await expect.poll(() => select()?.value).toBe('english');
  expect(document.documentElement.dir).toBe('ltr');
});

test('the last choice wins, even if the file of an earlier one arrives later', async () => {
  start();
  await getMyLanguagePreference();
  const { fetch } = globalThis;
  let arrive = () => {};
  const held = new Promise<void>((resolve) => {
    // The promise runs this function at once, so `arrive` is the real resolver before anything is
    // fetched.
    arrive = resolve;
  });
  globalThis.fetch = async (...request) => {
    const answer = await fetch(...request);
    // Arabic is requested first but held back until Hindi has been applied. Its request number is
    // then no longer the latest, and its texts are dropped.
    if (String(request[0]).includes('arabic')) await held;
    return answer;
  };
  const early = chooseLanguage('arabic');
  await chooseLanguage('hindi');
  arrive();
  await early;
  expect([translateText('Home'), select()?.value]).toEqual(['होम', 'hindi']);
});

test('without the list of languages, the current language stays and an alert is shown', async () => {
  start();
  // Here the list fails too, so no address of a file is known and nothing can be downloaded.
  globalThis.fetch = async () => json({}, 500);
  const control = select();
  // The browser has already changed the control when a user's choice is handled, so the test does
  // the same and expects it to be set back.
  if (control) control.value = 'arabic';
  await chooseLanguage('arabic');
  expect([select()?.value, localStorage.getItem('app-lang')]).toEqual(['english', 'english']);
  expect(alertShown()?.message).toMatch('could not be loaded');
});

test('English needs no file, also offline', async () => {
  start();
  await getMyLanguagePreference();
  await chooseLanguage('arabic');
  // Without a network the file is not fetched, and the empty set of texts for English replaces the
  // Arabic ones.
  settings.deviceOnline = false;
  await chooseLanguage('english');
  expect([translateText('Home'), document.documentElement.dir, select()?.value]).toEqual([
    'Home',
    'ltr',
    'english',
  ]);
});

test('changed translations are loaded once, in the background', async () => {
  const { sent } = start();
  await getMyLanguagePreference();
  await chooseLanguage('arabic');
  const files = () => sent.filter(({ url }) => url.includes('/languages/')).length;
  restart();
  await getMyLanguagePreference();
  // The one request is from the choice. After the restart the texts come from the storage, and
  // their stored date equals the one in the list.
  expect(files()).toBe(1);
  texts.arabic = { Home: 'البداية' };
  // New texts are only noticed by a new date in the list.
  listed = master.map((one) => ({ ...one, UpdatedDate: '2024-06-01' }));
  // Makes the stored list stale, as the new date can only arrive with a newly fetched one.
  vi.setSystemTime(Date.now() + threeDays + 1);
  restart();
  await getMyLanguagePreference();
  await expect.poll(() => translateText('Home')).toBe('البداية');
  await getMyLanguagePreference();
  // The renewal has stored the new date, so the second call downloads nothing.
  expect(files()).toBe(2);
});

test.each(['a failed download', 'an empty file', 'no network'])(
  'after %s, the previous language stays',
  async (reason) => {
    start();
    await getMyLanguagePreference();
    await chooseLanguage('hindi');
    const control = select();
    if (control) control.value = 'arabic';
    broken = reason === 'a failed download';
    settings.deviceOnline = reason !== 'no network';
    // The request succeeds in this case, but a file without texts counts as a failed download.
    if (reason === 'an empty file') texts.arabic = {};
    await chooseLanguage('arabic');
    expect(select()?.value).toBe('hindi');
    expect(localStorage.getItem('app-lang')).toBe('hindi');
    expect(translateText('Home')).toBe('होम');
    expect(alertShown()?.message).toMatch(reason === 'no network' ? 'network' : 'could not be loaded');
  },
);

test('a phone stores every language that it has downloaded', async () => {
  const { sent } = start();
  const files = new Map<string, string>();
  settings.isDeviceReady = true;
  device.files = {
    write: async (name, text) => void files.set(name, text),
    read: async (name) => files.get(name) ?? '',
  };
  await getMyLanguagePreference();
  for (const language of ['hindi', 'arabic']) await chooseLanguage(language);
  // Files are written without `chooseLanguage` waiting for them.
  await expect.poll(() => files.size).toBe(2);
  // Empties the same array that the service fills, so that only requests of the offline choice are
  // counted.
  sent.length = 0;
  settings.deviceOnline = false;
  await chooseLanguage('hindi');
  expect(translateText('Home')).toBe('होम');
  expect(sent).toEqual([]);
});

test('texts that differ only in their numbers share one translation', () => {
  start();
  session.languageText = { 'Expires in # days': 'Noch # Tage', 'Step # of #': 'Schritt # von #' };
  // Each # stands for one number, and the numbers return in their order: "Step 2 of 5" is looked
  // up as "Step # of #". A text without an entry stays as it is.
  expect(['Expires in 3 days', 'Expires in 12 days', 'Step 2 of 5', 'Expired'].map(translateCount)).toEqual([
    'Noch 3 Tage',
    'Noch 12 Tage',
    'Schritt 2 von 5',
    'Expired',
  ]);
});

test('a missing text is logged once, with a count', () => {
  start();
  session.languageText = { Home: 'होम' };
  for (let i = 0; i < 3; i++) translateText('Logout');
  expect(session.languageTranslationNotFoundObject).toMatchObject([{ text: 'Logout', count: 3 }]);
});

// Language files: fetched from the service and stored. Phones also keep a file for each language.
import { isOnline, showAlert } from '../../app/notices';
import { showLoader } from '../../app/popups';
import { type LanguageTexts, session } from '../../app/session';
import { translateText } from '../../app/translation';
import { settings } from '../../config/settings';
import { device } from '../../device/device';
import { deviceStorage } from '../../device/storage';
import { findAll } from '../../screen/dom';
import { communication } from '../wire/communication';
import { applyLanguageClasses, parseTexts, textsOf, useStoredLanguageFile } from './language-in-use';

export interface LanguageFileOptions {
  /** The language's short name. */
  language: string;
  fileURL?: string;
  /** Normally "languageFile" and the short name. */
  fileName?: string;
  /** When the service has last changed the file. */
  updated?: string;
  callbackMethod?(): void;
  /** The language to return to if the download fails. */
  prevSelectedLang?: string;
}

const fileNameOf = ({ fileName, language }: LanguageFileOptions): string =>
  fileName ?? `languageFile${language}`;

export function isOnDevice(language: string): boolean {
  return settings.isDeviceReady && !!deviceStorage.getItem(`languageFileSet${language}`);
}

/** Only the latest choice of a language counts; files that arrive for earlier ones are ignored. */
let latest = 0;

/** The texts in the code are English, so that language works without a file. */
const textsInCode = ({ language }: LanguageFileOptions) => (language === 'english' ? {} : undefined);

export async function downloadLanguageFile(options: LanguageFileOptions, isSecondary = false): Promise<void> {
  const request = isSecondary ? latest : ++latest;
  const fetched = options.fileURL && isOnline() ? await fetchTexts(options.fileURL, !isSecondary) : undefined;
  if (!isSecondary && request !== latest) return;
  const texts = fetched ?? textsInCode(options);
  if (!texts) return keepLanguage(options.prevSelectedLang);
  if (isSecondary) {
    session.secondarylanguageText = texts;
    deviceStorage.setItem('secondaryLanguageFile', JSON.stringify(texts));
  } else storeTexts(options, texts);
  options.callbackMethod?.();
}

const dateKey = (language: string) => `languageFileDate${language}`;

function storeTexts(options: LanguageFileOptions, texts: LanguageTexts): void {
  useTexts(texts);
  session.lastReadLanguage = fileNameOf(options);
  deviceStorage.setItem(dateKey(options.language), options.updated ?? '');
  if (settings.isDeviceReady && textsOf(texts)) void createWriteLanguageFile(options, JSON.stringify(texts));
}

let isRenewing = false;

/** Downloads the file in use again if the service has changed it. The new texts appear with the next screen. */
export async function renewLanguageFile(options: LanguageFileOptions): Promise<void> {
  const { language, fileURL, updated } = options;
  const isCurrent = !updated || deviceStorage.getItem(dateKey(language)) === updated;
  if (!session.languageText || !fileURL || isCurrent || isRenewing || !isOnline()) return;
  isRenewing = true;
  const request = latest;
  const texts = await fetchTexts(fileURL, false);
  isRenewing = false;
  if (texts && request === latest) storeTexts(options, texts);
}

async function fetchTexts(url: string, isAwaited = true): Promise<LanguageTexts | undefined> {
  const cancellation = new AbortController();
  const loader = isAwaited ? showLoader(() => cancellation.abort()) : undefined;
  let texts: LanguageTexts | undefined;
  await communication.GET({
    url,
    signal: cancellation.signal,
    successCallback: (reply) => {
      texts = textsOf(reply);
    },
  });
  loader?.close();
  return texts;
}

/** Stores the current language's texts, so that the next start has them at once. */
function useTexts(texts: LanguageTexts): void {
  session.languageText = textsOf(texts);
  deviceStorage.setItem('languageFile', JSON.stringify(texts));
}

/** Marks the language as stored only after its file has been written. */
export async function createWriteLanguageFile(options: LanguageFileOptions, text: string): Promise<void> {
  try {
    if (!device.files) return;
    await device.files.write(fileNameOf(options), text);
    deviceStorage.setItem(`languageFileSet${options.language}`, '1');
  } catch (error) {
    console.error('ERROR: WRITING LANGUAGE FILE: ', error);
  }
}

/** Returns false if this file is already in use. */
export async function createReadLanguageFile(options: LanguageFileOptions): Promise<boolean> {
  const fileName = fileNameOf(options);
  if (fileName === session.lastReadLanguage) return false;
  session.lastReadLanguage = fileName;
  const request = ++latest;
  const texts = parseTexts(await device.files?.read(fileName).catch(() => ''));
  if (request !== latest) return false;
  if (texts) useTexts(texts);
  else {
    session.lastReadLanguage = undefined;
    if (options.fileURL) {
      await downloadLanguageFile(options);
      return true;
    }
    if (!useStoredLanguageFile()) return true;
  }
  options.callbackMethod?.();
  return true;
}

/** Returns to the previous language after a failed download, and tells the user. */
function keepLanguage(language: string | undefined): void {
  if (!language) return;
  const reason = isOnline()
    ? 'This language could not be loaded. Please try again.'
    : 'Please check your network connection';
  showAlert({ text: translateText(reason) }, { title: translateText('Error') });
  deviceStorage.setItem('app-lang', language);
  settings.language = language;
  selectLanguage(language);
  applyLanguageClasses();
}

export function selectLanguage(language: string): void {
  for (const select of findAll<HTMLSelectElement>('#SlLang, select.app_language_options_h')) {
    select.value = language;
  }
}

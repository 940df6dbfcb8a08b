// The language in use: its texts as the last run left them, and how the page tells style sheets, browsers and
// screen readers. Apart from the rest of the localisation, as the first screen is drawn in it.
import { type LanguageTexts, session } from '../../app/session';
import { constants } from '../../config/constants';
import { deviceStorage } from '../../device/storage';

const codes: Record<string, string> = {
  arabic: 'ar',
  bengali: 'bn',
  french: 'fr',
  german: 'de',
  gujarati: 'gu',
  hebrew: 'he',
  hindi: 'hi',
  japanese: 'ja',
  kannada: 'kn',
  malay: 'ms',
  malayalam: 'ml',
  marathi: 'mr',
  portuguese: 'pt',
  punjabi: 'pa',
  russian: 'ru',
  spanish: 'es',
  tamil: 'ta',
  telugu: 'te',
};

const rightToLeft = ['arabic', 'hebrew'];

/** For the attribute `lang`. */
export const languageCode = (language: string): string | undefined => codes[language];

/** A file without any text is none. */
export function textsOf(value: unknown): LanguageTexts | undefined {
  const filled = typeof value === 'object' && value && !Array.isArray(value) && Object.keys(value).length;
  return filled ? (value as LanguageTexts) : undefined;
}

export function parseTexts(text: string | null | undefined): LanguageTexts | undefined {
  try {
    return textsOf(JSON.parse(text ?? ''));
  } catch {
    return undefined;
  }
}

/** Whether there was a stored file; it is always that of the chosen language. */
export function useStoredLanguageFile(): boolean {
  const texts = parseTexts(deviceStorage.getItem('languageFile'));
  if (texts) session.languageText = texts;
  applyLanguageClasses();
  return !!texts;
}

export function applyLanguageClasses(): void {
  const chosen = deviceStorage.getItem('app-lang') ?? '';
  for (const row of constants.languageArray) {
    document.body.classList.toggle(row.class, row.language === chosen);
  }
  document.documentElement.lang = codes[chosen] ?? 'en';
  document.documentElement.dir = rightToLeft.includes(chosen) ? 'rtl' : 'ltr';
}

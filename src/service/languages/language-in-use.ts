// The current language: its stored texts, and the attributes that tell style sheets, browsers and screen readers. It is
// separate from the rest of the localisation because the first screen needs it.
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

/** For the `lang` attribute. */
export const languageCode = (language: string): string | undefined => codes[language];

/** Treats an empty file as missing. */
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

/** Returns whether there is a stored file, which is always that of the chosen language. */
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

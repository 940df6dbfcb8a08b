// How the page tells style sheets, browsers and screen readers the chosen language. Apart from the rest of the
// localisation, as every start needs it.
import { constants } from '../config/constants';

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

export function applyLanguageClasses(): void {
  const chosen = localStorage.getItem('app-lang') ?? '';
  for (const row of constants.languageArray) {
    document.body.classList.toggle(row.class, row.language === chosen);
  }
  document.documentElement.lang = codes[chosen] ?? 'en';
  document.documentElement.dir = rightToLeft.includes(chosen) ? 'rtl' : 'ltr';
}

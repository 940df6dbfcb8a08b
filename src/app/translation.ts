// Texts in the chosen language, and a log of those that have no translation yet.
import { settings } from '../config/settings';
import { deviceStorage } from '../device/storage';
import { session, sessionVars } from './session';

const defaultLanguage = 'english';

export function chosenLanguage(): string {
  const chosen = deviceStorage.getItem('app-lang');
  if (chosen) return chosen;
  deviceStorage.setItem('app-lang', defaultLanguage);
  return defaultLanguage;
}

export function translateText(text: string): string {
  const languageCode = chosenLanguage();
  if (!text || !session.languageText) return text;
  const translated = session.languageText[text];
  if (translated) return translated;
  session.languageTranslationNotFoundObject ??= [];
  const known = session.languageTranslationNotFoundObject.find((missing) => missing.text === text);
  if (known) known.count = Number(known.count) + 1;
  else {
    session.languageTranslationNotFoundObject.push({
      text,
      count: 1,
      path: sessionVars.currentPage ?? 'login',
      languageCode,
      languageLastUpdateDate: session.languageLastUpdateDate ?? '',
      appVersion: settings.applicationVersion,
      os: session.device.iOS ? 'iOS' : 'Android',
    });
  }
  return text;
}

/** For the service's own words, of which a language file holds the usual ones: nobody misses the others. */
export const translateKnown = (text: string): string => session.languageText?.[text] || text;

/** For a text with a number in it: the language files hold it with "#" in the number's place. */
export function translateCount(text: string): string {
  const [count = ''] = /\d+/.exec(text) ?? [];
  return translateText(text.replace(count, count && '#')).replace('#', count);
}

/** The second language of a mobile-recruitment form. */
export function translateSecondaryText(text: string): string {
  return session.secondarylanguageText?.[text] || text;
}

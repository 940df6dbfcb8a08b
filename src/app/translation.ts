// Translates texts into the chosen language, and logs those that have no translation.
import { settings } from '../config/settings';
import { deviceStorage } from '../device/storage';
import { groupThousands } from '../lib/texts';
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

/** For words of the service, which may have no translation. Missing ones are not logged. */
export const translateKnown = (text: string): string => session.languageText?.[text] || text;

/** For texts that count something. Language files contain them with "#" in the place of each number. */
export function translateCount(text: string): string {
  const counts = text.match(/\d+/g)?.map(groupThousands) ?? [];
  return translateText(text.replace(/\d+/g, '#')).replace(/#/g, () => counts.shift() ?? '#');
}

/** The second language of a mobile-recruitment form. */
export function translateSecondaryText(text: string): string {
  return session.secondarylanguageText?.[text] || text;
}

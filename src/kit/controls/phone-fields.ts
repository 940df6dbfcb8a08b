// The contents of fields for phone numbers. They are not in `spec.ts`, so that only pages with such fields load the
// library that knows the numbers of all countries.
import { sessionVars } from '../../app/session';
import { translateText } from '../../app/translation';
import { messages, type SubjectKey } from '../../config/messages';
import { countryCode, india, phoneNumber, readPhoneNumber } from '../../lib/phone-numbers';
import { digitsOnly } from './input-formats';
import type { InputHints } from './spec';

/** Where a number without a country code belongs: to the country in the form, otherwise to that of the company. */
const homeOf = (country = ''): string =>
  country || sessionVars.IsGlobalClient ? countryCode(country) : india;

const withHelp = (message: SubjectKey): string =>
  [messages.subject[message], 'From abroad: with the country code']
    .map((text) => translateText(text))
    .join('. ');

const own = { inputmode: 'tel', autocomplete: 'tel-national' } as const;

/** The person's own mobile number, which receives one-time passwords. The service stores no country code. */
export const ownMobile: InputHints = {
  ...own,
  format: {
    read(text, country) {
      const { code, number, digits } = readPhoneNumber(text, homeOf(country)) ?? { digits: text.trim() };
      return number && (code || digits.length > 10) ? number : digits;
    },
    findFault(text, country) {
      const { code, isMobile } = readPhoneNumber(text, homeOf(country)) ?? {};
      const isInIndia = countryCode(country ?? '') === india;
      // Without its code, a number from abroad would be taken for an Indian one.
      if (isMobile && !(isInIndia && code && code !== india)) return undefined;
      return isInIndia ? translateText(messages.subject.mobileNoLength) : withHelp('validMobileNumb');
    },
    limit: 10,
    isShortened: true,
  },
};

/** The same if the service stores the country code, too. */
export const mobileWithCode: InputHints = {
  ...own,
  format: {
    read: (text) => phoneNumber(text),
    findFault: (text) => (readPhoneNumber(text)?.isMobile ? undefined : withHelp('mobileNoLength')),
  },
};

/** The same if another field has the country code, by which the form's own rule checks the number. */
export const nationalMobile: InputHints = {
  ...own,
  format: { read: (text) => phoneNumber(text), ...digitsOnly },
};

export const mobileCode: InputHints = {
  inputmode: 'tel',
  autocomplete: 'tel-country-code',
  format: { read: (text) => countryCode(text) || text.trim(), ...digitsOnly },
};

/** Any other phone number. Without a country code, it is stored as typed. */
export const phone = (message: SubjectKey): InputHints => ({
  inputmode: 'tel',
  format: {
    read(text, country) {
      const { code, digits } = readPhoneNumber(text, homeOf(country)) ?? {};
      return digits && !code ? digits : phoneNumber(text, homeOf(country));
    },
    ...digitsOnly,
    findFault: (text, country) =>
      readPhoneNumber(text, homeOf(country))?.isPossible ? undefined : withHelp(message),
  },
});

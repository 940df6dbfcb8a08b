// The contents of fields for phone numbers. They are not in `spec.ts`, so that only pages with such fields load the
// library that knows the numbers of all countries.
import { embed } from '../../app/on-screen';
import { sessionVars } from '../../app/session';
import { translateText } from '../../app/translation';
import { messages, type SubjectKey } from '../../config/messages';
import {
  countryCode,
  dialledNumber,
  india,
  isIndianMobile,
  isLocalNumber,
  phoneNumber,
  readPhoneNumber,
} from '../../lib/phone-numbers';
import { toAsciiDigits } from '../../lib/texts';
import { digitsOnly } from './input-formats';
import type { Format, InputHints } from './spec';

/** Some forms have the code itself, not the name of the country. */
const isCode = (country: string): boolean => /\d/.test(country);

/** Where a number without a country code belongs: to the country in the form, otherwise to that of the company. */
function homeOf(country = '', text = ''): string {
  const home = country || sessionVars.IsGlobalClient ? countryCode(country) : india;
  return !isCode(country) && isIndianMobile(text, home) ? india : home;
}

const readNumber = (text: string, country?: string) => readPhoneNumber(text, homeOf(country, text));

const withHelp = (message: SubjectKey): string =>
  [messages.subject[message], 'From abroad: with the country code']
    .map((text) => translateText(text))
    .join('. ');

interface NumberHints extends InputHints {
  format: Format;
}

const own = { inputmode: 'tel', autocomplete: 'tel-national' } as const;

/** How many digits the service stores of the person's own number. */
const room = 10;
const tooLong = 'Only numbers with up to 10 digits can be saved here. Please enter another one.';

/** The person's own mobile number. The service stores no country code. */
export const ownMobile: NumberHints = {
  ...own,
  format: {
    read(text, country = '') {
      const { code, number, digits } = readNumber(text, country) ?? { digits: text.trim() };
      return number && (code || isCode(country) || digits.length > room) ? number : digits;
    },
    findFault(text, country = '') {
      const { code, number = '', isMobile } = readNumber(text, country) ?? {};
      const home = countryCode(country);
      // Without its code, a number from abroad would be taken for an Indian one.
      const isForeign = home === india && code && code !== india;
      if (isMobile && !isForeign && number.length <= room) return undefined;
      if (home === india) return translateText(messages.subject.mobileNoLength);
      return isMobile && (code || home) ? translateText(tooLong) : withHelp('validMobileNumb');
    },
    note(text, country) {
      const stored = ownMobile.format.read(text, country);
      const isComplete = toAsciiDigits(text).replace(/\D/g, '') === stored;
      return isComplete ? '' : translateText('Will be saved as #').replace('#', stored);
    },
  },
};

/** The same if the service stores the country code, too. */
export const mobileWithCode: NumberHints = {
  ...own,
  format: {
    read: (text) => phoneNumber(text),
    findFault: (text) => (readPhoneNumber(text)?.isMobile ? undefined : withHelp('mobileNoLength')),
  },
};

/**
 * For the number that receives the one-time passwords. It is locked once it is saved, so a wrong digit would keep its owner
 * out for good.
 */
export const forLogin = (hints: NumberHints, home = homeOf): InputHints => ({
  ...hints,
  format: {
    ...hints.format,
    note(text, country) {
      const stored = hints.format.read(text, country);
      if (!readPhoneNumber(stored, home(country))?.isMobile) return '';
      return translateText(codesGoTo).replace('#', () => embed(dialledNumber(stored, home(country))));
    },
  },
});

const codesGoTo = 'Login codes will go to #. This number cannot be changed later.';

export const mobileCode: InputHints = {
  inputmode: 'tel',
  autocomplete: 'tel-country-code',
  format: { read: (text) => countryCode(text) || text.trim(), ...digitsOnly },
};

/** Any other phone number. Without a country code, it is stored as typed. */
export const phone = (message: SubjectKey): NumberHints => ({
  inputmode: 'tel',
  format: {
    read(text, country) {
      const { code, digits } = readNumber(text, country) ?? {};
      return digits && !code ? digits : phoneNumber(text, homeOf(country, text));
    },
    ...digitsOnly,
    findFault: (text, country) => (readNumber(text, country)?.isPossible ? undefined : withHelp(message)),
  },
});

const anyPhone = phone('InvalidContactNo');

/** A landline or a mobile number. */
export const contactNumber: NumberHints = {
  ...anyPhone,
  format: {
    ...anyPhone.format,
    findFault: (text, country) =>
      isLocalNumber(text, homeOf(country, text)) ? undefined : anyPhone.format.findFault?.(text, country),
  },
};

// The mobile number in the form for the applicant's details, next to its country code. Companies may have their own list
// of codes.
import type { SubjectKey } from '../../config/messages';
import type { Check } from '../../kit/checks';
import { forLogin } from '../../kit/controls/phone-fields';
import type { AnyRecord, Field } from '../../kit/field';
import type { OpenForm } from '../../kit/form/open-form';
import { countryCode, india } from '../../lib/phone-numbers';
import { jobSettings } from '../../service/wire/recruitment';
import { mobileFault, readEntry } from './contact';

/** How a company's list or text field names a country's code: "+44", or an id with the text "UK (+44)". */
const dialledCode = ({ value = '', text = '' }: { value?: unknown; text?: string }): string =>
  countryCode(text) || countryCode(String(value));

type Answers = Pick<OpenForm, 'chosen' | 'get'>;

const codeIn = (form: Answers): string =>
  dialledCode(form.chosen('STDCode') ?? { value: form.get('STDCode') });

/** Without a country code, companies in India expect ten digits. */
const countryIn = (form: Answers): string => codeIn(form) || (jobSettings().isGlobalClient ? '' : india);

const readMobile = (mobileNumber: string, country: string) =>
  readEntry({ mobileNumber, countryCode: country, emailId: '' });

export const mobileField: Partial<Field> = {
  kind: 'number',
  country: countryIn,
  content: forLogin(
    {
      inputmode: 'tel',
      autocomplete: 'tel-national',
      format: {
        read(text, country = '') {
          const { mobileNumber, countryCode: code } = readMobile(text, country);
          // Without its code, a number from another country would be taken for one from here.
          return code === country ? mobileNumber : text.trim();
        },
      },
    },
    (country = '') => country,
  ),
};

export const mobileCheck = (message: SubjectKey): Check<AnyRecord> => ({
  message,
  fields: ['Mobile', 'STDCode'],
  findFault: ({ Mobile }, _names, form) =>
    Mobile && form && mobileFault(Mobile, countryIn(form)) === message ? 'Mobile' : undefined,
});

/** Shows how the number is understood. The country code of an international one goes into its own field. */
export function splitMobile(form: OpenForm): void {
  const home = codeIn(form);
  const { mobileNumber, countryCode: code } = readMobile(form.control('Mobile')?.value ?? '', home);
  const choice = code === home ? code : codeFor(code, form);
  if (!choice) return;
  if (code !== home) form.set('STDCode', choice);
  form.set('Mobile', mobileNumber);
}

/** What the field for the country code has to contain. Undefined if there is none, or if its list lacks the country. */
export function codeFor(country: string, form: OpenForm): string | undefined {
  const control = form.control('STDCode');
  if (!(control instanceof HTMLSelectElement)) return control && country;
  return [...control.options].find((option) => dialledCode(option) === country)?.value;
}

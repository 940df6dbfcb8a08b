// Describes the applicant's details as a record for the joining kit's forms: how to load, check and save them.
import { sessionVars } from '../../app/session';
import { translateText } from '../../app/translation';
import { currentUser } from '../../app/user';
import { messages } from '../../config/messages';
import type { ChosenAttribute, FieldValue } from '../../contracts/recruitment';
import { lettersFirst, rule, valid } from '../../kit/checks';
import { parseDate } from '../../kit/dates';
import type { AnyRecord } from '../../kit/field';
import type { OpenForm } from '../../kit/form/open-form';
import type { KindInMode } from '../../kit/kind';
import { splitPhoneNumber } from '../../lib/phone-numbers';
import {
  emailValidation,
  iBanNoValidation,
  passportNoValidation,
  validateAgeis18Years,
} from '../../lib/validators';
import type { CallOptions } from '../../service/wire/frames';
import { applicantId, currentJob, recruitmentCall } from '../../service/wire/recruitment';
import { openSessionFrom } from './applicant';
import { type Detail, secondFieldName } from './field-rows';
import { hijriDate } from './hijri-dates';

/** The verified contact, by form field. */
const contactFields = { Mobile: 'mobile', EmailId: 'email', STDCode: 'countryCode' } as const;

/** Cannot be changed here once the service has a value. */
const permanentFields = ['EmailId', 'AadharId', 'Mobile'];

export function detailsKind(details: readonly Detail[]): KindInMode {
  const verified = Object.entries(contactFields).filter(([, contact]) => currentUser()?.get(contact));
  const locked = new Set([...permanentFields, ...verified.map(([name]) => name)]);
  return {
    name: 'application details',
    mode: 'configured',
    fields: details.map(({ field, isSecond }) => ({
      ...field,
      locked: locked.has(isSecond ? field.send.replace(/Multi$/, '') : field.send),
      extra: hijriDate(field),
    })),
    hooks: { save: 'save_h' },
    checks,
    messages: {
      MandatoryField: (label) => `${label} ${translateText('is mandatory')}`,
      validIban: () => translateText('Please enter a valid IBAN number.'),
      enterOnlyText: (label) => `${translateText('Please enter only alphabets into the')} ${label}`,
    },
    load,
    save: (update, call) => save(details, update, call),
    readResult: ({ FLAG, Msg } = {}) => ({ done: FLAG === 1, reason: Msg }),
    changed: updateDependents,
  };
}

const ofAge = (name: string) =>
  rule<AnyRecord>('ageValidation', name, ({ [name]: birth }) => {
    const date = parseDate(birth ?? '');
    return !!date && validateAgeis18Years(date);
  });

const checks = [
  lettersFirst,
  valid<AnyRecord>('InvalidEmail', 'EmailId', emailValidation),
  valid<AnyRecord>('validIban', 'IBANNumber', iBanNoValidation),
  valid<AnyRecord>('validIban', 'IBANNumberMulti', iBanNoValidation),
  valid<AnyRecord>('ValidPassportNumber', 'PassportNumber', passportNoValidation),
  ofAge('ActualDateofBirth'),
  ofAge('RecordDateofBirth'),
];

/** The verified contact replaces the stored one. */
async function load(call: CallOptions) {
  const subscriptionName = currentJob().subscriptionName;
  const obApplicantId = applicantId();
  const reply = obApplicantId
    ? await recruitmentCall(
        'CandidatePersonalInfo',
        { subscriptionName, obApplicantId },
        { ...call, keepRefusal: true },
      )
    : { data: [] };
  if (!reply) return undefined;
  const stored = (reply.data ?? []).flatMap(({ fieldName, value, secondaryValue }) => [
    [fieldName, value],
    [secondFieldName(fieldName), secondaryValue],
  ]);
  const user = currentUser();
  const contact = Object.entries(contactFields).map(([name, field]) => [name, user?.get(field)]);
  return { DataList: [Object.fromEntries([...stored, ...contact.filter(([, value]) => value)])] };
}

/** The service does not take checkboxes. */
export function fieldValues(details: readonly Detail[], update: AnyRecord): FieldValue[] {
  const given = (name: string) => String(update[name] ?? '').trim();
  return details
    .filter(({ isSecond, field }) => !isSecond && field.kind !== 'tick')
    .map(({ field: { send } }) => ({
      fieldName: send,
      value: given(send),
      secondaryValue: given(secondFieldName(send)),
    }));
}

function chosenAttributes(): ChosenAttribute[] {
  const { prevSelectedValues = [] } = sessionVars.mRecruitment?.candidateApplicationData ?? {};
  return prevSelectedValues.map(({ unitId, value }) => ({
    attrId: Number(unitId) || 0,
    attrUnitId: Number(value) || 0,
    primaryUnit: false,
    approvalRequired: false,
  }));
}

async function save(details: readonly Detail[], update: AnyRecord, call: CallOptions) {
  const reply = await recruitmentCall(
    'SaveCandidatePersonalInfo',
    {
      ...currentJob(),
      fieldData: fieldValues(details, update),
      candidateAttributes: chosenAttributes(),
      obApplicantId: applicantId(),
    },
    { ...call, keepRefusal: true },
  );
  if (!reply) return undefined;
  const { code, data, message } = reply;
  if (!code || !data) {
    return { DataList: [{ FLAG: 0, Msg: message || messages.subject.failedSaveInformation }] };
  }
  openSessionFrom(data);
  return { DataList: [{ FLAG: 1, Msg: data.message }] };
}

function updateDependents(name: string, form: OpenForm): void {
  if (name === 'SalutationID') updateGender(form);
  if (name === 'Mobile') updateCountryCode(form);
}

/** If an international number is typed, its country code goes into its own field. */
function updateCountryCode(form: OpenForm): void {
  const { country } = splitPhoneNumber(form.control('Mobile')?.value ?? '') ?? {};
  if (country) form.set('STDCode', country);
}

/** Sets the gender for Mrs., Ms. and Mr.; other salutations leave it unchanged. */
function updateGender(form: OpenForm): void {
  const [salutation, gender] = [form.control('SalutationID'), form.control('Gender')];
  if (!(salutation instanceof HTMLSelectElement)) return;
  const title = salutation.selectedOptions[0]?.text.toLowerCase() ?? '';
  const wanted = /mr?s/.test(title) ? 'female' : /mr/.test(title) ? 'male' : '';
  if (!wanted || !(gender instanceof HTMLSelectElement)) return;
  const choice = [...gender.options].find(({ text }) => text.toLowerCase() === wanted);
  form.set('Gender', choice?.value ?? '0');
}

// The details of an applicant as the joining kit's forms know a record: what they load, check and save.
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
import { takeSaved } from './applicant';
import { type Detail, second } from './field-rows';
import { hijriDate } from './hijri-dates';

/** By the field that has it. */
const verified = { Mobile: 'mobile', EmailId: 'email', STDCode: 'countryCode' } as const;

/** What the service has once, nobody changes here. */
const lasting = ['EmailId', 'AadharId', 'Mobile'];

export function detailsKind(details: readonly Detail[]): KindInMode {
  const proved = Object.entries(verified).filter(([, contact]) => currentUser()?.get(contact));
  const locked = new Set([...lasting, ...proved.map(([name]) => name)]);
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
    changed: follow,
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

/** The proved contact takes the place of a stored one. */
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
    [second(fieldName), secondaryValue],
  ]);
  const user = currentUser();
  const contact = Object.entries(verified).map(([name, field]) => [name, user?.get(field)]);
  return { DataList: [Object.fromEntries([...stored, ...contact.filter(([, value]) => value)])] };
}

/** Boxes are not sent, nor are the blanks around what was pasted. */
export function fieldValues(details: readonly Detail[], update: AnyRecord): FieldValue[] {
  const given = (name: string) => String(update[name] ?? '').trim();
  return details
    .filter(({ isSecond, field }) => !isSecond && field.kind !== 'tick')
    .map(({ field: { send } }) => ({
      fieldName: send,
      value: given(send),
      secondaryValue: given(second(send)),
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
  takeSaved(data);
  return { DataList: [{ FLAG: 1, Msg: data.message }] };
}

function follow(name: string, form: OpenForm): void {
  if (name === 'SalutationID') followSalutation(form);
  if (name === 'Mobile') followMobile(form);
}

/** The code that a whole number begins with has a field of its own. */
function followMobile(form: OpenForm): void {
  const { country } = splitPhoneNumber(form.control('Mobile')?.value ?? '') ?? {};
  if (country) form.set('STDCode', country);
}

/** Mrs. and Ms. are female, Mr. is male; the others leave the choice alone. */
function followSalutation(form: OpenForm): void {
  const [salutation, gender] = [form.control('SalutationID'), form.control('Gender')];
  if (!(salutation instanceof HTMLSelectElement)) return;
  const title = salutation.selectedOptions[0]?.text.toLowerCase() ?? '';
  const wanted = /mr?s/.test(title) ? 'female' : /mr/.test(title) ? 'male' : '';
  if (!wanted || !(gender instanceof HTMLSelectElement)) return;
  const choice = [...gender.options].find(({ text }) => text.toLowerCase() === wanted);
  form.set('Gender', choice?.value ?? '0');
}

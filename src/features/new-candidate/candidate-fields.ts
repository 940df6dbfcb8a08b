// The fields and checks of the forms for a new candidate: HR's form and the older registration.
import { html } from 'lit-html';
import { serverTime, sessionVars } from '../../app/session';
import { translateText } from '../../app/translation';
import { type Check, rule, valid } from '../../kit/checks';
import { listsOf, masterList } from '../../kit/choices';
import { forLogin, mobileWithCode, ownMobile } from '../../kit/controls/phone-fields';
import { parseDate } from '../../kit/dates';
import type { AnyRecord, Field } from '../../kit/field';
import { validateAgeis18Years } from '../../lib/validators';
import { classic } from '../../service/wire/frames';
import { type NewCandidate, titlesForBoth } from './import-request';
import { type KycRecord, namesOf } from './kyc-record';

const mandatory = true;
const salutations = ['Mr.', 'Ms.', 'Doctorate (Mr.)', 'Doctorate (Ms.)'];

const requisitions = masterList(
  (call) => classic('GetAssignedRequisitions', {}, call),
  'RequisitionID',
  'RequisitionTitle',
);

/** The gender follows from the title, so there are always some to choose from. */
const titles = listsOf(async (call) => {
  const reply = await classic('GetCommonMaster', {}, call);
  const own = titlesForBoth(reply?.DataList?.Salutation);
  const usual = salutations.map((SalutationName) => ({ SalutationName }));
  return reply && { DataList: { Salutation: own.length ? own : usual } };
})('Salutation', 'SalutationName', 'SalutationName');

const numberFields: Record<NonNullable<KycRecord['document']>['field'], Partial<Field>> = {
  AadharId: { label: 'Aadhaar Number', kind: 'number', content: 'aadhaar' },
  PanNo: { label: 'PAN', content: 'serial' },
  OtherNumber: { label: 'Document Number', formOnly: true },
};

/** The older registration form loads no lists. */
export function candidateFields(
  extra: Field['extra'],
  { isRegistration, kyc }: { isRegistration: boolean; kyc?: KycRecord },
): Field[] {
  // HR cannot change what was read from a document. Names from Aadhaar stay editable, as they may be split wrongly.
  const nameOptions = { locked: kyc?.source === 'video' };
  const documentOptions = { locked: !!kyc };
  const number = kyc?.document?.field ?? 'AadharId';
  const birthYear = kyc?.born ? undefined : kyc?.birthYear;
  // biome-ignore format: a table, one row a field
  const fields: (Field | false)[] = [
    { send: 'Photo', formOnly: true, kind: 'custom', label: 'Photo', extra },
    isRegistration ? { send: 'RequisitionID' } : { send: 'RequisitionID', id: 'Requisition', label: 'Requisition', choices: requisitions, mandatory: 'always', missingMessage: 'selectRequisitionBlank' },
    { send: 'Salutation', label: 'Salutation', choices: isRegistration ? salutations.map((text) => ({ value: text, text })) : titles, mandatory, missingMessage: 'selectSalutationBlank' },
    { send: 'FirstName', label: 'First Name', content: 'firstName', mandatory, missingMessage: 'firstNameMandatory', ...nameOptions },
    { send: 'LastName', label: 'Last Name', content: 'lastName', mandatory, missingMessage: 'lastNameMandatory', ...nameOptions },
    { send: 'MiddleName', label: 'Middle Name', content: 'middleName', ...nameOptions },
    !isRegistration && { send: 'FatherName', label: "Father's Name", content: 'otherName', ...nameOptions },
    { send: 'EmailId', label: 'Email', content: 'email' },
    { ...numberFields[number], send: number, ...documentOptions },
    { send: 'MobileNo', label: 'Mobile', kind: 'number', content: forLogin(sessionVars.IsGlobalClient ? ownMobile : mobileWithCode), mandatory, missingMessage: 'mobileNoBlank' },
    { send: 'DateOfBirth', label: 'Date of birth', kind: 'date', years: [100, 0], opensIn: Number(birthYear) || 1990, extra: birthYear ? () => yearNote(birthYear) : undefined, mandatory, missingMessage: 'dobMandatory' },
    { send: 'Address', label: 'Address', kind: 'area', ...documentOptions },
  ];
  const known: AnyRecord = initialAnswers(kyc);
  return fields
    .filter((field) => field !== false)
    .map((field) => ({ ...field, locked: field.locked && !!known[field.send] }));
}

/** Some documents contain only the year of birth. */
const yearNote = (year: string) =>
  html`<p class="field-hint">${translateText('Year of birth: #').replace('#', year)}</p>`;

/** Many cards and services hide most of an Aadhaar number, which HR can then type in. Other numbers may have an X. */
const isMasked = ({ field, number }: NonNullable<KycRecord['document']>): boolean =>
  field === 'AadharId' && /[X*•]/i.test(number);

/** The form's initial answers. */
export function initialAnswers(kyc?: KycRecord): Partial<NewCandidate> {
  if (!kyc) return {};
  const { name, fatherName, gender, born = '', address = '', document } = kyc;
  return {
    ...namesOf(name),
    ...(gender && { Salutation: gender === 'M' ? 'Mr.' : 'Ms.' }),
    FatherName: fatherName,
    // Some documents contain only a part of the date.
    DateOfBirth: parseDate(born) && born,
    Address: address.trim(),
    ...(document && !isMasked(document) && { [document.field]: document.number.replace(/\s/g, '') }),
  };
}

const isName = (text: string): boolean => !/\p{Nd}/u.test(text);

const isMailAddress = (text: string): boolean => {
  const local = /^(?:[^<>()[\]\\.,;:\s@"]+(?:\.[^<>()[\]\\.,;:\s@"]+)*|".+")$/;
  const domain = /^(?:\[\d{1,3}(?:\.\d{1,3}){3}\]|(?:[A-Za-z\d-]+\.)+[A-Za-z]{2,})$/;
  const at = text.lastIndexOf('@');
  return at > 0 && local.test(text.slice(0, at)) && domain.test(text.slice(at + 1));
};

/** In the order in which faults are reported, after missing answers. */
export const candidateChecks: readonly Check<NewCandidate>[] = [
  valid('numbersNotAllowed', 'FirstName', isName),
  valid('numbersNotAllowed', 'LastName', isName),
  valid('numbersNotAllowed', 'MiddleName', isName),
  valid('InvalidEmail', 'EmailId', isMailAddress),
  rule('ageLessThan18Years', 'DateOfBirth', ({ DateOfBirth }) => {
    const date = parseDate(DateOfBirth);
    return !!date && validateAgeis18Years(date, serverTime());
  }),
];

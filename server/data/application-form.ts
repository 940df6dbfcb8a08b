// The form for applicants: attributes of the position and personal details.
import type {
  ApplicationField,
  ApplicationForm,
  ChosenAttribute,
  FieldValue,
  RequisitionAttributes,
} from '../../src/contracts/recruitment';
import { commonMaster } from './common-master';

/**
 * Builds the form's field list from compact rows and checks submitted answers against that same
 * list, so a changed row affects both display and validation. The company decides whether fields
 * are multilingual. Choices in lists are checked against the masters. The position's attributes
 * are separate from the rows and have their own check, fitAttributes.
 */
type Row = [control: string, name: string, label: string, different?: Partial<ApplicationField>];

/** An asterisk marks mandatory fields. */
const rows: readonly Row[] = [
  ['sec', '', 'Personal Details'],
  ['txt', 'CandidateFirstName', 'First Name*', { isMultilingual: true }],
  ['txt', 'CandidateLastName', 'Last Name*', { isMultilingual: true }],
  ['ddl', 'SalutationID', 'Title', { masterColumn: 'Salutation' }],
  ['ddl', 'Gender', 'Gender*', { masterColumn: 'Gender' }],
  ['date', 'ActualDateofBirth', 'Date of Birth*'],
  ['ddl', 'CrewCode', 'Crew', { masterColumn: 'Crew' }],
  ['number', 'STDCode', 'Country Code'],
  ['number', 'Mobile', 'Mobile Number*'],
  ['txt', 'EmailId', 'Email*'],
];

/** Labels of the fields that are also shown in the second language. */
export const hindi: Record<string, string> = { 'First Name': 'पहला नाम', 'Last Name': 'कुलनाम' };

/** Only the ferry company has a second language. */
export const hasSecondLanguage = (company: unknown): boolean => String(company).toUpperCase() === 'DEMO';

export function applicationForm(company: unknown): ApplicationForm {
  // A 'date' row is sent as a 'txt' control with isDateControl set. The multilingual flag comes
  // after the row's own differences, because it must also depend on the company: 'First Name*' has
  // it for 'demo' but not for 'TARV'.
  const fields = rows.map(([control, recFieldName, label, different]) => ({
    tabId: 1,
    sectionId: 11,
    control: control === 'date' ? 'txt' : control,
    recFieldName,
    fieldName: label.replace(/\*$/, ''),
    fieldCode: recFieldName,
    viewFlag: true,
    editFlag: true,
    mandatoryFlag: label.endsWith('*'),
    isDateControl: control === 'date',
    ...different,
    isMultilingual: !!different?.isMultilingual && hasSecondLanguage(company),
  }));
  return { tabsConfigurationList: [{ tabId: 1 }], fieldsConfigurationList: fields };
}

/** Companies name the columns of their own lists as they like. */
export const masters: Record<string, object[]> = {
  ...commonMaster,
  Crew: [
    { code: '01', status: 'Deck' },
    { code: '02', status: 'Engine' },
    { code: '10', status: 'Catering' },
  ],
};

/** Whether these answers can come from the form: none that is mandatory is missing, and lists contain the choices. */
export function fitsForm(company: unknown, answers: readonly FieldValue[]): boolean {
  const { fieldsConfigurationList = [] } = applicationForm(company);
  return fieldsConfigurationList.every(({ control, recFieldName, masterColumn, ...field }) => {
    const { value, secondaryValue } = answers.find(({ fieldName }) => fieldName === recFieldName) ?? {};
    // A section heading has an empty field name and takes no answer.
    if (control === 'sec') return value === undefined;
    // Optional fields must be present too, if only with an empty value. A second-language value is
    // refused where the field has none.
    if (value === undefined || (secondaryValue && !field.isMultilingual)) return false;
    // Both an empty value and '0' count as no choice, which only optional fields may have.
    if (!value || value === '0') return !field.mandatoryFlag;
    if (field.isDateControl) return /^\d{4}-\d\d-\d\d$/.test(value);
    // The first property of a master row is its code, so property order matters: for Crew, '01'
    // fits and 'Deck' does not.
    return !masterColumn || !!masters[masterColumn]?.some((row) => Object.values(row)[0] === value);
  });
}

/**
 * Unit ids derive from the attribute and the position: for attribute 8, 'Mornings' is 801 and 'Any
 * time' is 803. Reordering the words changes the ids, and more than 100 units would run into the
 * next attribute's range.
 */
const units = (attrId: number, words: string) =>
  words
    .split(', ')
    .map((attrUnitDesc, index) => ({ attrId, attrUnitId: attrId * 100 + index + 1, attrUnitDesc }));

const common = { isVisible: true, isEditable: true, isMandatory: false };

export const attributes: RequisitionAttributes = {
  attributeDetails: [
    {
      ...common,
      attrId: 7,
      attrCode: 'HARBOUR',
      attrDesc: 'Where would you like to work?',
      isMandatory: true,
    },
    { ...common, attrId: 8, attrCode: 'SHIFT', attrDesc: 'When would you like to work?' },
  ],
  attributeUnits: [...units(7, 'Kochi, Mumbai'), ...units(8, 'Mornings, Evenings, Any time')],
  attributeDefaultValues: [{ attrCode: 'SHIFT', attrValue: 'Any time' }],
};

/**
 * Each attribute needs an entry, since a missing one leaves the unit undefined, which matches
 * nothing. Unit 0 means no choice and passes for SHIFT but not for HARBOUR. A unit must belong to
 * its attribute, so 801 does not fit attribute 7.
 */
export const fitAttributes = (chosen: readonly ChosenAttribute[]): boolean =>
  !!attributes.attributeDetails?.every(({ attrId, isMandatory }) => {
    const unit = chosen.find((choice) => choice.attrId === attrId)?.attrUnitId;
    if (unit === 0) return !isMandatory;
    return attributes.attributeUnits?.some((known) => known.attrId === attrId && known.attrUnitId === unit);
  });

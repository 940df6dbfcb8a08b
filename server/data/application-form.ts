// What the companies ask of somebody who applies: the attributes of a position, and the person's details.
import type {
  ApplicationField,
  ApplicationForm,
  RequisitionAttributes,
} from '../../src/contracts/recruitment';

type Row = [control: string, name: string, label: string, different?: Partial<ApplicationField>];

const secondLanguage = { isMultilingual: true };

/** A star marks what must be filled. */
const rows: readonly Row[] = [
  ['sec', '', 'Personal Details'],
  ['ddl', 'SalutationID', 'Title', { masterColumn: 'Salutation' }],
  ['txt', 'CandidateFirstName', 'First Name*', secondLanguage],
  ['txt', 'CandidateLastName', 'Last Name*', secondLanguage],
  ['ddl', 'Gender', 'Gender*', { masterColumn: 'Gender' }],
  ['date', 'ActualDateofBirth', 'Date of Birth*'],
  ['number', 'STDCode', 'Country Code'],
  ['number', 'Mobile', 'Mobile Number*'],
  ['txt', 'EmailId', 'Email*'],
];

export const applicationForm: ApplicationForm = {
  tabsConfigurationList: [{ tabId: 1 }],
  fieldsConfigurationList: rows.map(([control, recFieldName, label, different]) => ({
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
  })),
};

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

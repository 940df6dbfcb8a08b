// The service describes the details of an applicant in a form of its own. Here they become rows of the joining kit's
// forms, which draw them: each row, and behind it the same once more where it is asked in a second language.
import { translateSecondaryText } from '../../app/translation';
import type { KitField } from '../../contracts/kit';
import type { ApplicationField, ApplicationForm } from '../../contracts/recruitment';
import type { Content } from '../../kit/controls/spec';
import type { Field } from '../../kit/field';
import { citiesForApplicants, statesForApplicants } from '../../kit/places';
import { ofCompany } from './masters';
import { secondLanguageCode } from './second-language';

export const second = (name: string): string => `${name}Multi`;

export interface Detail {
  row: KitField;
  field: Field;
  isSecond: boolean;
}

/** Files have a tab of their own. */
const drawn = ['txt', 'ddl', 'chk', 'number', 'textarea'];

/** Only the first section of the first tab is asked for here. What has no name could not be sent. */
export function detailsIn({
  tabsConfigurationList,
  fieldsConfigurationList,
}: ApplicationForm = {}): Detail[] {
  const rows = (fieldsConfigurationList ?? []).filter(
    ({ tabId }) => tabId === tabsConfigurationList?.[0]?.tabId,
  );
  const section = rows.find(({ control }) => control === 'sec')?.sectionId;
  return rows
    .filter(
      ({ sectionId, control, viewFlag, recFieldName }) =>
        sectionId === section && drawn.includes(control) && viewFlag && recFieldName,
    )
    .flatMap((row) => {
      const detail = { row: toFieldRow(row), field: fieldOf(row), isSecond: false };
      return isAskedTwice(row) ? [detail, secondOf(row)] : [detail];
    });
}

const isAskedTwice = ({ control, isMultilingual }: ApplicationField): boolean =>
  !!isMultilingual && control !== 'ddl';

function secondOf(row: ApplicationField): Detail {
  const copy = {
    ...row,
    recFieldName: second(row.recFieldName),
    fieldName: translateSecondaryText(row.fieldName),
    mandatoryFlag: row.mandatoryFlag && row.multilingualMandatoryFlag,
  };
  // The browser knows the person's name in one language only.
  const field: Field = { ...fieldOf(copy), content: 'text', lang: secondLanguageCode() };
  return { row: toFieldRow(copy), field, isSecond: true };
}

function toFieldRow(row: ApplicationField): KitField {
  return {
    TabID: String(row.tabId),
    SectionID: String(row.sectionId),
    Control: row.control,
    RecFieldName: row.recFieldName,
    FieldName: row.fieldName,
    FieldCode: row.fieldCode,
    ViewFlag: true,
    // A box can always be ticked.
    EditFlag: row.control === 'chk' || row.editFlag,
    MandatoryFlag: row.mandatoryFlag,
    IsDateControl: row.isDateControl,
  };
}

const kinds: Partial<Record<string, Field['kind']>> = { number: 'amount', textarea: 'area', chk: 'tick' };

/** What the names tell besides. */
const known: Record<string, Partial<Field> & { content?: Content }> = {
  CandidateFirstName: { content: 'firstName' },
  CandidateMiddleName: { content: 'middleName' },
  CandidateLastName: { content: 'lastName' },
  CandidateFatherName: { content: 'otherName' },
  EmailId: { content: 'email' },
  Mobile: { kind: 'number', content: 'mobile' },
  STDCode: { kind: 'number', content: 'countryCode', limit: 5 },
  AadharId: { kind: 'number', content: 'aadhaar' },
  IBANNumber: { content: 'serial' },
  PassportNumber: { content: 'serial' },
  ActualDateofBirth: { years: [100, 0], opensIn: 1990 },
  RecordDateofBirth: { years: [100, 0], opensIn: 1990 },
  DateofMarriage: { years: [100, 0] },
  NationalIDExpiryDate: { years: [100, 20] },
  MedicalCheckupDate: { years: [100, 20] },
  PassportDateofExpiry: { years: [100, 30] },
  StateofBirth: { choices: statesForApplicants('CountryofBirth') },
  PlaceofBirth: { choices: citiesForApplicants('CountryofBirth', 'StateofBirth') },
};

function fieldOf({
  recFieldName: send,
  control,
  isDateControl,
  masterColumn,
  mandatoryFlag,
}: ApplicationField): Field {
  const dated = control === 'txt' && isDateControl;
  const kind = dated ? 'date' : kinds[control];
  const { choices, ...more } = known[send.replace(/Multi$/, '')] ?? {};
  const master = ofCompany(String(masterColumn).toLowerCase(), 'value', 'text');
  return {
    send,
    kind,
    mandatory: mandatoryFlag,
    choices: control === 'ddl' ? (choices ?? master) : undefined,
    ...more,
  };
}

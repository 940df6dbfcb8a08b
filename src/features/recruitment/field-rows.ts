// Converts the service's description of the applicant's details into field rows of the joining kit, whose forms render
// them. A detail that is asked in two languages becomes two rows.
import { translateSecondaryText } from '../../app/translation';
import type { KitField } from '../../contracts/kit';
import type { ApplicationField, ApplicationForm } from '../../contracts/recruitment';
import type { Content } from '../../kit/controls/spec';
import type { Field } from '../../kit/field';
import { citiesForApplicants, statesForApplicants } from '../../kit/places';
import { companyList } from './masters';
import { secondLanguageCode } from './second-language';

/** The name of the field for the second language. */
export const secondFieldName = (name: string): string => `${name}Multi`;

export interface Detail {
  row: KitField;
  field: Field;
  isSecond: boolean;
}

/** Files are not included, because they have their own tab. */
const formControls = ['txt', 'ddl', 'chk', 'number', 'textarea'];

/** Returns the first section of the first tab. Fields without a name are skipped, because they could not be sent. */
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
        sectionId === section && formControls.includes(control) && viewFlag && recFieldName,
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
    recFieldName: secondFieldName(row.recFieldName),
    fieldName: translateSecondaryText(row.fieldName),
    mandatoryFlag: row.mandatoryFlag && row.multilingualMandatoryFlag,
  };
  // No autofill, because browsers store people's names in one language only.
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
    // Checkboxes are always editable.
    EditFlag: row.control === 'chk' || row.editFlag,
    MandatoryFlag: row.mandatoryFlag,
    IsDateControl: row.isDateControl,
  };
}

const kinds: Partial<Record<string, Field['kind']>> = { number: 'amount', textarea: 'area', chk: 'tick' };

/** Settings that follow from a field's name. */
const settingsByName: Record<string, Partial<Field> & { content?: Content }> = {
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
  const isDate = control === 'txt' && isDateControl;
  const kind = isDate ? 'date' : kinds[control];
  const { choices, ...more } = settingsByName[send.replace(/Multi$/, '')] ?? {};
  const master = companyList(String(masterColumn).toLowerCase(), 'value', 'text');
  return {
    send,
    kind,
    mandatory: mandatoryFlag,
    choices: control === 'ddl' ? (choices ?? master) : undefined,
    ...more,
  };
}

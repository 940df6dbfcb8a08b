// Converts the service's description of the applicant's details into field rows of the joining kit, whose forms render
// them. A detail that is asked in two languages becomes two rows.
import { translateSecondaryText } from '../../app/translation';
import type { KitField } from '../../contracts/kit';
import type { ApplicationField, ApplicationForm } from '../../contracts/recruitment';
import type { Choices, Lookup } from '../../kit/choices';
import { mobileCode } from '../../kit/controls/phone-fields';
import type { Field } from '../../kit/field';
import { citiesForApplicants, statesForApplicants } from '../../kit/places';
import { sameId } from '../../lib/ids';
import { jobSettings } from '../../service/wire/recruitment';
import { companyList } from './masters';
import { mobileField } from './mobile-field';
import { secondLanguageCode } from './second-language';

/** The name of the field for the second language. */
export const secondFieldName = (name: string): string => `${name}Multi`;
export const firstFieldName = (name: string): string => name.replace(/Multi$/, '');

export interface Detail {
  row: KitField;
  field: Field;
  isSecond: boolean;
}

/** Files are not included, because they have their own tab. */
const formControls = ['txt', 'ddl', 'chk', 'number', 'textarea'];

/** Returns the first section of the first tab. */
export function detailsIn({
  tabsConfigurationList,
  fieldsConfigurationList,
}: ApplicationForm = {}): Detail[] {
  const rows = (fieldsConfigurationList ?? []).filter(({ tabId }) =>
    sameId(tabId, tabsConfigurationList?.[0]?.tabId),
  );
  const section = rows.find(({ control }) => control === 'sec')?.sectionId;
  const shown = rows
    .filter(
      ({ sectionId, control, viewFlag }) =>
        sameId(sectionId, section) && formControls.includes(control) && viewFlag,
    )
    .map((row) => ({ ...row, recFieldName: row.recFieldName || tickName(row) }))
    .filter(({ recFieldName }) => recFieldName);
  const names = shown.map(({ recFieldName }) => recFieldName);
  return shown.flatMap((row) => {
    const detail = { row: toFieldRow(row), field: fieldOf(row, names), isSecond: false };
    return isAskedTwice(row) ? [detail, secondOf(row)] : [detail];
  });
}

/** Other fields without a name could not be sent. Ticks are never sent, but the applicant may have to agree. */
const tickName = ({ control, fieldCode, fieldName }: ApplicationField): string =>
  control === 'chk' ? fieldCode || fieldName.replace(/\s/g, '') : '';

const isAskedTwice = ({ control, isMultilingual }: ApplicationField): boolean =>
  !!isMultilingual && !!jobSettings().isMultilingual && control !== 'ddl';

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
    TabID: row.tabId,
    SectionID: row.sectionId,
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
const settingsByName: Record<string, Partial<Field>> = {
  CandidateFirstName: { content: 'firstName' },
  CandidateMiddleName: { content: 'middleName' },
  CandidateLastName: { content: 'lastName' },
  CandidateFatherName: { content: 'otherName' },
  EmailId: { content: 'email' },
  Mobile: mobileField,
  STDCode: { kind: 'number', content: mobileCode, limit: 5 },
  AadharId: { kind: 'number', content: 'aadhaar' },
  IBANNumber: { content: 'serial' },
  PassportNumber: { content: 'serial' },
  DateofMarriage: { years: [100, 0] },
  NationalIDExpiryDate: { years: [100, 20] },
  MedicalCheckupDate: { years: [100, 20] },
  PassportDateofExpiry: { years: [100, 30] },
};

const places: Record<string, Lookup> = {
  StateofBirth: statesForApplicants('CountryofBirth'),
  PlaceofBirth: citiesForApplicants('CountryofBirth', 'StateofBirth'),
};

function fieldOf(row: ApplicationField, names: readonly string[] = []): Field {
  const { recFieldName: send, control, isDateControl, mandatoryFlag: mandatory } = row;
  if (control === 'ddl') return { send, mandatory, choices: choicesFor(row, names) };
  const isDate = control === 'txt' && isDateControl;
  return {
    send,
    mandatory,
    kind: isDate ? 'date' : kinds[control],
    ...(isDate && /birth/i.test(send) && { years: [100, 0], opensIn: 1990 }),
    ...settingsByName[firstFieldName(send)],
  };
}

/** States and cities come from the company's list unless the form also asks for the place that they are in. */
function choicesFor({ recFieldName, masterColumn }: ApplicationField, names: readonly string[]): Choices {
  const place = places[recFieldName];
  const isAsked = place?.dependsOn.every((name) => names.includes(name));
  return place && isAsked ? place : companyList(String(masterColumn).toLowerCase(), 'value', 'text');
}

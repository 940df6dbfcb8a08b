// Values as people copy them from a contact, a licence or a bank statement: the form accepts and cleans them, or
// explains why it does not.
import { render } from 'lit-html';
import { expect, test } from 'vitest';
import type { KitMode } from '../app/app';
import { sessionVars } from '../app/session';
import type { KitField } from '../contracts/kit';
import { employeeCode } from '../features/hr-papers/employee-code';
import { contact } from '../features/kit-about-me/contact';
import { formerEmployment } from '../features/kit-about-me/former-employment';
import { personal } from '../features/kit-about-me/personal';
import { emergency } from '../features/kit-coordinates/emergency';
import { present } from '../features/kit-coordinates/kit-coordinates';
import { pastEmployment } from '../features/kit-employment/kit-employment';
import { drivingLicense } from '../features/kit-identity/documents';
import { skill } from '../features/kit-skills/skills';
import { candidateChecks, candidateFields } from '../features/new-candidate/candidate-fields';
import { detailsKind } from '../features/recruitment/details-kind';
import { detailsIn } from '../features/recruitment/field-rows';
import type { AnyRecord } from '../kit/field';
import { faultsOf } from '../kit/form/faults';
import { Form, specsOf } from '../kit/form/form';
import { type Kind, type KindInMode, kindIn } from '../kit/kind';

const hrForm = (fields: KindInMode['fields'], checks: KindInMode['checks']) =>
  ({ name: '', mode: 'fixed', fields, checks }) as KindInMode;

const applicantRow = (control: string, recFieldName: string) => ({
  tabId: 1,
  sectionId: 1,
  control,
  recFieldName,
  fieldName: recFieldName,
  fieldCode: recFieldName,
  viewFlag: true,
  editFlag: true,
});
const applicantFields = [applicantRow('sec', 'Personal'), applicantRow('number', 'Mobile')];

const kit = (kind: Kind<AnyRecord, AnyRecord>) => (mode: KitMode) => kindIn(kind, mode);
const forms: Record<string, (mode: KitMode) => KindInMode> = {
  'About Me': kit(personal),
  Contact: kit(contact),
  Coordinates: kit(present),
  Emergency: kit(emergency),
  'Former Employment': kit(formerEmployment),
  Licence: kit(drivingLicense),
  'Past Employment': kit(pastEmployment),
  Skills: kit(skill),
  'New Candidate': () => hrForm(candidateFields(undefined, { isRegistration: false }), candidateChecks),
  'Employee Code': () => hrForm(employeeCode.fields, employeeCode.checks),
  Application: () =>
    detailsKind(
      detailsIn({ tabsConfigurationList: [{ tabId: 1 }], fieldsConfigurationList: applicantFields }),
    ),
};

/** The value that is sent, or the error. */
function outcome(kind: KindInMode, name: string, typed: string): unknown {
  const { id = name } = kind.fields.find(({ send, value }) => send === name && value === undefined) ?? {};
  const Control = name.endsWith('Address') ? 'textarea' : 'txt';
  const row = {
    TabID: '1',
    SectionID: '1',
    RecFieldName: id,
    FieldName: name,
    ViewFlag: true,
    EditFlag: true,
  };
  const rows = ['sec', Control].map((control) => ({ ...row, Control: control }) as KitField);
  const form = new Form(kind, specsOf(kind, rows));
  const page = document.createElement('form');
  render(form.template(), page);
  form.root = page;
  form.open();
  const control = form.control(name);
  if (!control) throw new Error(`The form has no ${name}`);
  control.value = typed;
  const answers = form.read<AnyRecord>();
  const fault = faultsOf(form, answers, kind.checks).find((found) => found.control === control);
  expect(control.value).toBe(typed);
  return fault?.text ?? answers[name];
}

const all = ['configured', 'fixed', 'fixedForHr'] as const;
const copied = '91 98450 12121';
const tenDigits = 'Please enter a valid 10 digit mobile no';
const fromAbroad = 'From abroad: with the country code';
const address = `${'Flat 4, Peacock Terrace, '.repeat(7)}Kochi 682001`;

// biome-ignore format: a table
test.each<[string, readonly KitMode[], string, string, string]>([
  ['New Candidate', ['fixed'], 'MobileNo', copied, '9845012121'],
  ['New Candidate', ['fixed'], 'MobileNo', '+351 912 345 678', '00351912345678'],
  ['New Candidate', ['fixed'], 'MobileNo', '912345678', `${tenDigits}. ${fromAbroad}`],
  ['Application', ['configured'], 'Mobile', copied, '9845012121'],
  ['Application', ['configured'], 'Mobile', '98765', tenDigits],
  ['About Me', ['configured'], 'Mobile', copied, '9845012121'],
  ['Contact', all, 'MobileNo', copied, '9845012121'],
  ['Contact', all, 'PersonalEmail', 'ravi kumar@mail.example', 'Please enter a valid email ID !'],
  ['Coordinates', all, 'ResidentialMobileNo', copied, '9845012121'],
  ['Coordinates', all, 'ResidentialAddress', address, address],
  ['Past Employment', all, 'ComponyAddress', address, `At most 150 characters fit here. You have typed ${address.length}.`],
  ['Emergency', all, 'EmergencyMobileNo', '+44 7700 900123', '00447700900123'],
  ['Emergency', all, 'EmergencyMobileNo', '5123 4567', `Please enter a valid mobile no. ${fromAbroad}`],
  ['Coordinates', ['configured'], 'ResidentialContactNo', '0832 245 6718', '08322456718'],
  ['Coordinates', ['configured'], 'ResidentialContactNo', '0832 245 67189', 'Please enter a valid contact no'],
  ['Former Employment', all, 'DateofSuperannuation', '31/03/2060', '31/03/2060'],
  ['Licence', all, 'Number', 'KL-07 20190001234', 'KL0720190001234'],
  ['Past Employment', all, 'ComponyName', 'Northern Consultancy Services', 'Northern Consultancy Services'],
  ['Skills', all, 'SkillsName', '3D printing', '3D printing'],
  ['About Me', all, 'CandidateLastName', 'D’Souza-Rao', 'D’Souza-Rao'],
  ['Employee Code', ['fixedForHr'], 'AccountNumber', '1234 5678 9012 3456', '1234567890123456'],
  ['Employee Code', ['fixedForHr'], 'AadhaarNumber', '1234-5678-9012', '123456789012'],
  ['Employee Code', ['fixedForHr'], 'OfficialEmailId', 'ravi kumar@mail.example', 'Please enter a valid email ID !'],
])('%s (%s): %s "%s" becomes %s', (form, modes, name, typed, answer) => {
  for (const mode of modes) expect(outcome(forms[form]?.(mode) as KindInMode, name, typed)).toBe(answer);
});

test('companies outside India accept shorter mobile numbers', () => {
  sessionVars.IsGlobalClient = true;
  const newCandidate = hrForm(candidateFields(undefined, { isRegistration: false }), candidateChecks);
  expect(outcome(newCandidate, 'MobileNo', '5123 4567')).toBe('51234567');
  expect(outcome(kit(emergency)('fixed'), 'EmergencyMobileNo', '5123 4567')).toBe('51234567');
  sessionVars.IsGlobalClient = false;
});

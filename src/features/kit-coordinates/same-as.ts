// "Same as": copies the other address as it is stored. Clearing the box restores the previous answers.
import { showAlert } from '../../app/notices';
import { translateText } from '../../app/translation';
import type { Coordinates } from '../../contracts/kit-coordinates';
import type { AnyRecord } from '../../kit/field';
import { formKey, hasDraft } from '../../kit/form/drafts';
import type { OpenForm } from '../../kit/form/open-form';
import { isId } from '../../lib/ids';
import { classic } from '../../service/wire/frames';

/** What the service calls the present and the permanent address. */
export type AddressType = 'Residential' | 'Postal';

export const otherAddress = { Residential: 'Postal', Postal: 'Residential' } as const;
export const stages = { Residential: 'RESIDENTIAL', Postal: 'POSTAL' } satisfies Record<
  AddressType,
  keyof Coordinates
>;
export const sections = { Residential: 'PresentAddress', Postal: 'PermanentAddress' } as const;
export const sectionCode = 'Coordinate';
export const formNames = { Residential: 'present address', Postal: 'permanent address' } as const;
export const sameAsFields = { Residential: 'SameAsPermanent', Postal: 'SameAsPresent' } as const;

const parts = [
  'Address',
  'CountryId',
  'StateId',
  'StateName',
  'CityId',
  'CityName',
  'PinCode',
  'ContactNo',
  'MobileNo',
  'District',
] as const;

/** Renames the fields of one address to those of the other. Missing ones become empty. */
const renamedFields = (from: AnyRecord, owner: AddressType, to: AddressType): AnyRecord =>
  Object.fromEntries(parts.map((part) => [`${to}${part}`, from[`${owner}${part}`] ?? '']));

const beforeCopy = new WeakMap<OpenForm, AnyRecord>();

export async function copyOtherAddress(owner: AddressType, form: OpenForm, row: AnyRecord): Promise<void> {
  const box = sameAsFields[owner];
  if (form.get(box) !== true) return form.fill(beforeCopy.get(form) ?? renamedFields(row, owner, owner));
  beforeCopy.set(form, answersOf(owner, form));
  const source = otherAddress[owner];
  const refuse = () => {
    form.set(box, false);
    showAlert({ text: translateText('The other address has not been saved yet.') });
  };
  // The user would take the old address for the one that they have just typed.
  if (hasDraft([formKey(sectionCode, formNames[source])])) return refuse();
  const reply = await classic('GetCandidateCoordinates', { Stage: stages[source] });
  if (form.get(box) !== true) return;
  const [found] = reply?.DataList ?? [];
  const parts: AnyRecord = found ?? {};
  if (parts[`${source}Address`] || isId(parts[`${source}CountryId`]))
    return form.fill(renamedFields(parts, source, owner));
  if (reply) refuse();
  else form.set(box, false);
}

function answersOf(owner: AddressType, form: OpenForm): AnyRecord {
  const chosen = (field: string) => {
    const control = form.control(field);
    return control instanceof HTMLSelectElement ? control.selectedOptions[0]?.text : '';
  };
  const answers = parts
    .filter((part) => !part.endsWith('Name'))
    .map((part) => [`${owner}${part}`, form.get(`${owner}${part}`)]);
  return {
    ...Object.fromEntries(answers),
    [`${owner}StateName`]: chosen(`${owner}StateId`),
    [`${owner}CityName`]: chosen(`${owner}CityId`),
  };
}

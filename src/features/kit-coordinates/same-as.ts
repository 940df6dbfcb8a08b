// "Same as": copies the other address. Clearing the box restores the previous answers.
import { type AddressType, copyAddress } from '../../kit/copy-address';
import type { AnyRecord } from '../../kit/field';
import type { OpenForm } from '../../kit/form/open-form';

/**
 * The three maps share their keys, so one AddressType leads to the other address, the section and
 * the name of the box.
 */
export const otherAddress = { Residential: 'Postal', Postal: 'Residential' } as const;
export const sections = { Residential: 'PresentAddress', Postal: 'PermanentAddress' } as const;
export const sameAsFields = { Residential: 'SameAsPermanent', Postal: 'SameAsPresent' } as const;

/**
 * Each part follows the name of an address: "Postal" and "CityId" give PostalCityId. A part
 * missing here would be neither copied nor restored.
 */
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

/**
 * Holds the answers from before the copy, one set for each open form. The weak keys let a set go
 * together with its form.
 */
const beforeCopy = new WeakMap<OpenForm, AnyRecord>();

/**
 * Handles both directions. Clearing the box fills in the remembered answers or, if this form has
 * none, those of the saved row.
 */
export function copyOtherAddress(owner: AddressType, form: OpenForm, row: AnyRecord): void {
  const box = sameAsFields[owner];
  if (form.get(box) !== true) return form.fill(beforeCopy.get(form) ?? renamedFields(row, owner, owner));
  // Has to come before the copy, which overwrites these very fields.
  beforeCopy.set(form, answersOf(owner, form));
  const source = otherAddress[owner];
  void copyAddress(form, box, source, (address) => renamedFields(address, source, owner));
}

/**
 * Reads the present answers under the same names that the saved row uses, so that fill can take
 * either.
 */
function answersOf(owner: AddressType, form: OpenForm): AnyRecord {
  // The name of a state or city is the text of the chosen option. Without a select control it is
  // empty.
  const chosen = (field: string) => {
    const control = form.control(field);
    return control instanceof HTMLSelectElement ? control.selectedOptions[0]?.text : '';
  };
  // The two names are left out here and added below from the selects, because they are texts of
  // the ID fields.
  const answers = parts
    .filter((part) => !part.endsWith('Name'))
    .map((part) => [`${owner}${part}`, form.get(`${owner}${part}`)]);
  return {
    ...Object.fromEntries(answers),
    [`${owner}StateName`]: chosen(`${owner}StateId`),
    [`${owner}CityName`]: chosen(`${owner}CityId`),
  };
}

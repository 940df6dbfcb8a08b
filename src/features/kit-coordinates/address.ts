// The present and the permanent address, whose forms share one table. The service calls them "residential" and
// "postal". In configured forms the ids of the controls are swapped.
import type { Coordinates } from '../../contracts/kit-coordinates';
import { lettersFirst } from '../../kit/checks';
import { contactNumber, ownMobile } from '../../kit/controls/phone-fields';
import { type AddressType, addressForms, stages } from '../../kit/copy-address';
import type { Fields } from '../../kit/field';
import type { Kind } from '../../kit/kind';
import { countries } from '../../kit/masters';
import { cities, states } from '../../kit/places';
import { type CallOptions, classic } from '../../service/wire/frames';
import { copyOtherAddress, otherAddress, sameAsFields, sections } from './same-as';

const [mandatory, formOnly] = [true, true];
/**
 * Shared with the emergency contact, as is anyNumber below.
 */
export const areaCode = 'With the area code';
/** Mandatory in the candidate's fixed form, so it also accepts a mobile number from people without a landline. */
export const anyNumber = {
  fixed: { hint: 'A landline or a second mobile number' },
  fixedForHr: { label: 'Landline Number', hint: areaCode, mandatory: false },
};

/**
 * Keeps the extension field out of HR's fixed form; the configured form sends it empty.
 */
const onlyCandidates = ['configured', 'fixed'] as const;

/**
 * Builds the table for either address. What is sent carries the address's own name, while the ids
 * carry the other one's: for "Residential" the street is sent as ResidentialAddress but its
 * control is PostalAddress. The prefix goes into the hooks alone, so that both forms can have
 * classes of their own.
 */
const fieldsOf = (name: AddressType, prefix: string, extension: string): Fields => {
  // For "Postal", id('PinCode') gives "ResidentialPinCode".
  const id = (part: string) => `${otherAddress[name]}${part}`;
  // These two names tie the rows together. The states depend on the country, the cities on both,
  // and the phone fields refer to the country as well, so a renamed field has to change in all of
  // these places.
  const country = `${name}CountryId`;
  const state = `${name}StateId`;
  // biome-ignore format: a table, one row a field
  return [
    { send: sameAsFields[name], kind: 'tick', formOnly, needs: sections[otherAddress[name]], ...(name === 'Residential' && { hook: 'same_as_postal_addr_h', label: 'Same as postal', after: '' }) },
    { send: 'SalutationID', value: '1' },
    { send: `${name}Address`, id: id('Address'), hook: `${prefix}address_h`, kind: 'area', label: 'Address', limit: 250, mandatory: 'marked' },
    { send: country, id: id('CountryId'), hook: `${prefix}country_selection_h`, label: 'Country', choices: countries, mandatory },
    { send: state, text: `${name}StateName`, id: id('StateId'), hook: `${prefix}state_selection_h`, label: 'State', choices: states(country), mandatory },
    { send: `${name}CityId`, text: `${name}CityName`, id: id('CityId'), hook: `${prefix}city_selection_h`, label: 'City', choices: cities(country, state), mandatory },
    { send: `${name}PinCode`, id: id('PinCode'), hook: `${prefix}pincode_h`, kind: 'number', label: 'Pin Code', limit: 6, mandatory },
    { send: `${name}ContactNo`, id: id('ContactNo'), hook: `${prefix}contact_h`, kind: 'number', label: 'Contact Number', limit: 16, content: contactNumber, country, hint: areaCode, mandatory, modes: anyNumber },
    { send: extension, only: onlyCandidates, modes: { configured: { value: '' } } },
    { send: `${name}MobileNo`, id: id('MobileNo'), hook: `${prefix}mobile_h`, kind: 'number', label: 'Mobile Number', content: ownMobile, country, hint: 'In India: 10 digits', mandatory },
    { send: `${name}District`, id: id('District'), only: ['configured'] },
    { send: 'UpdatedBy', value: 'SiteAdmin' },
  ];
};

/**
 * Takes the stage first and the call later, so that the result can serve directly as the load of a
 * kind. The emergency contact uses it too, with a stage of its own.
 */
export const loadStage = (stage: keyof Coordinates) => (call: CallOptions) =>
  classic('GetCandidateCoordinates', { Stage: stage }, call);

/**
 * What differs between the two addresses. The rest is derived from the record's name.
 */
interface Address extends Pick<Kind, 'hooks' | 'save' | 'arrange' | 'checks' | 'modes'> {
  record: AddressType;
  /** The prefix of the fields' classes in the fixed form. */
  prefix: string;
  /**
   * The full name of the extension field. It can't be put together from the record, because one
   * ends in "Ext" and the other in "Extension".
   */
  extension: string;
}

/**
 * Completes a kind from the few things that differ. The caller's properties are spread first, so
 * those set here win. The modes are taken out and merged by hand: a "fixed" entry of the caller
 * survives, but a "configured" one would be replaced by the entry below.
 */
export const address = ({ record, prefix, extension, modes, ...about }: Address): Kind => ({
  ...about,
  name: addressForms[record],
  code: sections[record],
  flag: 'IsCandidateCoordinates',
  fields: fieldsOf(record, prefix, extension),
  load: loadStage(stages[record]),
  // Reacts to the "same as" box of this address and to no other field. The box is handled for
  // ticking and clearing alike; copyOtherAddress finds out which it was.
  changed: (field, form, row) =>
    field === sameAsFields[record] ? copyOtherAddress(record, form, row) : undefined,
  modes: {
    ...modes,
    configured: {
      hooks: { save: 'save_coordinate_h', cancel: 'cancel_coordinate_h' },
      checks: [lettersFirst],
    },
  },
});

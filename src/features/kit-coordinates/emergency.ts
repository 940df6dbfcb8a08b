// The emergency contact.
import type { EmergencyContactRecord, EmergencyContactUpdate } from '../../contracts/kit-coordinates';
import { lettersFirst } from '../../kit/checks';
import { contactNumber, phone } from '../../kit/controls/phone-fields';
import type { Fields } from '../../kit/field';
import type { Kind } from '../../kit/kind';
import { countries, familyMaster } from '../../kit/masters';
import { cities, states } from '../../kit/places';
import { classic } from '../../service/wire/frames';
import { anyNumber, areaCode, loadStage } from './address';

const mandatory = true;
/**
 * One name for several uses: the country's own field, the source of the states and cities, and the
 * country of both phone fields. It ends in "ID" where the state and the city end in "Id", so it
 * can't be derived by the pattern that the addresses follow.
 */
const country = 'EmergencyCountryID';

// biome-ignore format: a table, one row a field
const fields: Fields<EmergencyContactUpdate, EmergencyContactRecord> = [
  { send: 'SalutationID', value: '1' },
  { send: 'EmergencyContactPerson', hook: 'emergency_contact_h', label: 'Name', content: 'otherName', mandatory },
  { send: 'EmergencyFamilyRelationId', hook: 'emergency_family_h', label: 'Family Member', choices: familyMaster('FamilyRelation') },
  { send: 'EmergencyMobileNo', hook: 'emergency_mobile_h', kind: 'number', label: 'Mobile Number', limit: 16, content: phone('InvalidMobileNo'), country, mandatory },
  { send: 'EmergencyContactNo', hook: 'emergency_contact_number_h', kind: 'number', label: 'Contact Number', limit: 16, content: contactNumber, country, hint: areaCode, mandatory, modes: anyNumber },
  { send: 'EmergencyAddress', hook: 'emergency_address_h', kind: 'area', label: 'Address', limit: 250 },
  { send: country, hook: 'emergency_country_selection_h', label: 'Country', choices: countries, mandatory },
  { send: 'EmergencyStateId', text: 'EmergencyStateName', hook: 'emergency_state_selection_h', label: 'State', choices: states(country), mandatory },
  { send: 'EmergencyCityId', text: 'EmergencyCityName', hook: 'emergency_city_selection_h', label: 'City', choices: cities(country, 'EmergencyStateId'), mandatory },
  { send: 'EmergencyPinCode', hook: 'emergency_pincode_h', kind: 'number', label: 'Pin Code', limit: 6, hiddenValue: '0', mandatory },
  { send: 'EmergencyDistrict', only: ['configured'] },
  { send: 'UpdatedBy', value: 'SiteAdmin' },
];

/**
 * Saves through an operation of its own but loads through the one that the addresses use. The
 * hooks at the top serve the fixed forms; the configured form has other buttons, shared with the
 * addresses, and is the one mode that names the letters check.
 */
export const emergency: Kind<EmergencyContactUpdate, EmergencyContactRecord> = {
  code: 'Emergency',
  name: 'emergency contact',
  flag: 'IsEmergencyContact',
  hooks: { save: 'save_emergency_h', cancel: 'cancel_emergency_h' },
  fields,
  // The cast tells the compiler which rows this stage brings. It checks nothing at run time, and a
  // missing reply passes through unchanged. If the service sends other names, the compiler won't
  // notice: they have to match the table above, where each field is known by its send name.
  async load(call) {
    const reply = await loadStage('EMERGENCY')(call);
    return reply as typeof reply & { DataList?: EmergencyContactRecord[] };
  },
  // The update goes out as it is, including the constant fields of the table such as UpdatedBy.
  save: (update, call) => classic('UpdateCandidateEmergencyInfo', update, call),
  modes: {
    configured: {
      hooks: { save: 'save_coordinate_h', cancel: 'cancel_coordinate_h' },
      checks: [lettersFirst],
    },
  },
};

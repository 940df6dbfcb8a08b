// The emergency contact.
import type { EmergencyContactRecord, EmergencyContactUpdate } from '../../contracts/kit-coordinates';
import { lettersFirst, otherMobile, otherMobileMessages } from '../../kit/checks';
import type { Fields } from '../../kit/field';
import type { Kind } from '../../kit/kind';
import { countries, familyMaster } from '../../kit/masters';
import { cities, states } from '../../kit/places';
import { classic } from '../../service/wire/frames';
import { anyNumber, areaCode, landline, loadStage } from './address';

const mandatory = true;

// biome-ignore format: a table, one row a field
const fields: Fields<EmergencyContactUpdate, EmergencyContactRecord> = [
  { send: 'SalutationID', value: '1' },
  { send: 'EmergencyContactPerson', hook: 'emergency_contact_h', label: 'Name', content: 'otherName', mandatory },
  { send: 'EmergencyFamilyRelationId', hook: 'emergency_family_h', label: 'Family Member', choices: familyMaster('FamilyRelation') },
  { send: 'EmergencyMobileNo', hook: 'emergency_mobile_h', kind: 'number', label: 'Mobile Number', limit: 16, content: 'otherPhone', mandatory },
  { send: 'EmergencyContactNo', hook: 'emergency_contact_number_h', kind: 'number', label: 'Contact Number', limit: 16, content: 'otherPhone', hint: areaCode, mandatory, modes: anyNumber },
  { send: 'EmergencyAddress', hook: 'emergency_address_h', kind: 'area', label: 'Address', limit: 250 },
  { send: 'EmergencyCountryID', hook: 'emergency_country_selection_h', label: 'Country', choices: countries, mandatory },
  { send: 'EmergencyStateId', text: 'EmergencyStateName', hook: 'emergency_state_selection_h', label: 'State', choices: states('EmergencyCountryID'), mandatory },
  { send: 'EmergencyCityId', text: 'EmergencyCityName', hook: 'emergency_city_selection_h', label: 'City', choices: cities('EmergencyCountryID', 'EmergencyStateId'), mandatory },
  { send: 'EmergencyPinCode', hook: 'emergency_pincode_h', kind: 'number', label: 'Pin Code', limit: 6, hiddenValue: '0', mandatory },
  { send: 'EmergencyDistrict', only: ['configured'] },
  { send: 'UpdatedBy', value: 'SiteAdmin' },
];

const validMobile = otherMobile<EmergencyContactUpdate>('InvalidMobileNo', 'EmergencyMobileNo');

export const emergency: Kind<EmergencyContactUpdate, EmergencyContactRecord> = {
  code: 'Emergency',
  name: 'emergency contact',
  flag: 'IsEmergencyContact',
  hooks: { save: 'save_emergency_h', cancel: 'cancel_emergency_h' },
  fields,
  checks: [validMobile],
  messages: otherMobileMessages,
  async load(call) {
    const reply = await loadStage('EMERGENCY')(call);
    return reply as typeof reply & { DataList?: EmergencyContactRecord[] };
  },
  save: (update, call) => classic('UpdateCandidateEmergencyInfo', update, call),
  modes: {
    configured: {
      hooks: { save: 'save_coordinate_h', cancel: 'cancel_coordinate_h' },
      checks: [lettersFirst, landline('EmergencyContactNo'), validMobile],
    },
  },
};

/*
 * Defines the tab for the present address, the permanent address and the emergency contact. Both
 * addresses come from one function that puts a prefix before the field names, so a change there
 * affects the two sections alike. The emergency contact has its own list and must be changed
 * separately.
 */
import type { Field, Tab } from './tab';

/** The present address uses the "Postal" fields, and the permanent address the "Residential" ones. */
const address = (name: 'Postal' | 'Residential'): Field[] => [
  ['textarea', `${name}Address`, 'Address*'],
  ['ddl', `${name}CountryId`, 'Country*'],
  ['ddl', `${name}StateId`, 'State*'],
  ['ddl', `${name}CityId`, 'City*'],
  ['txt', `${name}District`, 'District'],
  ['number', `${name}PinCode`, 'Pin Code*'],
  ['number', `${name}MobileNo`, 'Mobile Number*'],
  ['number', `${name}ContactNo`, 'Landline Number'],
];

/**
 * Each address section starts with a checkbox that refers to the other one, followed by the eight
 * shared fields. The emergency fields can't come from address(): their country is spelled
 * "EmergencyCountryID" instead of ending in "Id", the address itself is optional, and the mobile
 * number comes before it.
 */
export const coordinatesTab: Tab = {
  code: 'Coordinate',
  title: 'Coordinates',
  sections: [
    {
      code: 'PresentAddress',
      title: 'Present Address',
      fields: [['chk', 'SameAsPermanent', 'Same as my permanent address'], ...address('Postal')],
    },
    {
      code: 'PermanentAddress',
      title: 'Permanent Address',
      fields: [['chk', 'SameAsPresent', 'Same as my present address'], ...address('Residential')],
    },
    {
      code: 'Emergency',
      title: 'Emergency Contact',
      fields: [
        ['txt', 'EmergencyContactPerson', 'Name*'],
        ['ddl', 'EmergencyFamilyRelationId', 'Relation*'],
        ['number', 'EmergencyMobileNo', 'Mobile Number*'],
        ['number', 'EmergencyContactNo', 'Landline Number'],
        ['textarea', 'EmergencyAddress', 'Address'],
        ['ddl', 'EmergencyCountryID', 'Country*'],
        ['ddl', 'EmergencyStateId', 'State*'],
        ['ddl', 'EmergencyCityId', 'City*'],
        ['txt', 'EmergencyDistrict', 'District'],
        ['number', 'EmergencyPinCode', 'Pin Code*'],
      ],
    },
  ],
};

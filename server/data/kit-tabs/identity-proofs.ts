/*
 * Defines one section for each kind of identity document in the joining kit. Fields that several
 * sections have in common are constants, and sections that need other labels or names list their
 * own. Names such as "Number" occur in many sections, so a name identifies a field only together
 * with its section.
 */
import type { Field, Tab } from './tab';

/** Masked after it has been saved. */
const locked = { IsLockedField: true };

/**
 * Both dates are optional here, for the voter's ID and the ration card. The passport and the
 * driving license list their own dates, since the "*" that makes a field mandatory is part of the
 * label.
 */
const dates: readonly Field[] = [
  ['date', 'DateofIssue', 'Date of Issue'],
  ['date', 'DateofExpiry', 'Date of Expiry'],
];
/**
 * A single field, so sections include it without a spread, unlike the list of dates.
 */
const place: Field = ['txt', 'PlaceofIssue', 'Place of Issue'];

/**
 * The entry "locked" is the fourth one of a field and replaces the default IsLockedField of false.
 * It is set for the numbers of the passport, PAN card, ESIC and UAN, but not for those of the
 * other documents. Two sections differ in their names: the name for the UAN is in "IdentityID",
 * not "CoverName", and the dates of other documents start with "Others".
 */
export const identityProofsTab: Tab = {
  code: 'IdProof',
  title: 'Identity Proofs',
  sections: [
    {
      code: 'Passport',
      title: 'Passport',
      fields: [
        ['txt', 'Number', 'Passport Number*', locked],
        ['date', 'DateofIssue', 'Date of Issue*'],
        ['date', 'DateofExpiry', 'Date of Expiry*'],
        place,
      ],
    },
    {
      code: 'PanCard',
      title: 'PAN Card',
      fields: [
        ['txt', 'Number', 'PAN Number*', locked],
        ['txt', 'CoverName', 'Name on PAN Card*'],
      ],
    },
    {
      code: 'AadharCard',
      title: 'Aadhaar Card',
      fields: [
        ['number', 'Number', 'Aadhaar Number*'],
        ['txt', 'CoverName', 'Name on Aadhaar Card*'],
      ],
    },
    {
      code: 'VotersID',
      title: "Voter's ID",
      fields: [['txt', 'Number', "Voter's ID Number*"], ...dates, place],
    },
    {
      code: 'RationCard',
      title: 'Ration Card',
      fields: [['txt', 'Number', 'Ration Card Number*'], ...dates, place],
    },
    {
      code: 'DriversLicense',
      title: 'Driving License',
      fields: [
        ['txt', 'Number', 'Driving License Number*'],
        ['date', 'DateofIssue', 'Date of Issue*'],
        ['date', 'DateofExpiry', 'Date of Expiry*'],
        place,
      ],
    },
    {
      code: 'ESICDetails',
      title: 'ESIC',
      fields: [
        ['ddl', 'CityLocationID', 'Location*'],
        ['txt', 'SubCode', 'Sub Code'],
        ['txt', 'RegistrationNo', 'Registration Number*'],
        ['number', 'CSINo', 'CSI Number*', locked],
      ],
    },
    {
      code: 'Uan',
      title: 'UAN',
      fields: [
        ['number', 'Number', 'UAN Number*', locked],
        ['txt', 'IdentityID', 'Name as per UAN*'],
      ],
    },
    {
      code: 'VisaDetails',
      title: 'Visa Details',
      fields: [
        ['ddl', 'AddressCountryID', 'Country*'],
        ['ddl', 'VisaType', 'Visa Type*'],
        ['txt', 'VisaNumber', 'Visa Number*'],
        ['txt', 'Profession', 'Profession'],
        ['txt', 'SponsorName', 'Sponsor'],
        ['date', 'DateofIssue', 'Date of Issue*'],
        ['date', 'DateofExpiry', 'Date of Expiry'],
      ],
    },
    {
      code: 'Others',
      title: 'Other Documents',
      fields: [
        ['txt', 'OthersUploadedDocument', 'Type of Document*'],
        ['txt', 'Number', 'Number*'],
        ['date', 'OthersDateofIssue', 'Date of Issue'],
        ['date', 'OthersDateofExpiry', 'Date of Expiry'],
      ],
    },
  ],
};

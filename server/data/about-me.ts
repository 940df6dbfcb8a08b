// The personal details of the candidates. Three have detailed records, the others only the details from their
// application, and two have none.
import type { BasicDetails, FormerEmployment, Referral } from '../../src/contracts/kit-about-me';
import { getDateTime } from '../../src/lib/dates';
import type { Candidate } from './candidates';
import { keyOf } from './names';

/**
 * Combines a candidate's own data with fixed records into the sections that make up their details.
 * The records are looked up by the key from keyOf, and aboutMeOf lays them over blank values, so
 * that a sparse record still yields a full personal section. Two keys are exempt and yield no
 * sections at all. The name, birth date and contact data come from the candidate, not from the
 * records.
 */
export interface AboutMe extends Partial<BasicDetails> {
  referral?: Referral;
  /** For candidates who worked for the company before. */
  former?: FormerEmployment;
}

/**
 * The keys must equal what keyOf returns, or the record is silently passed over. Personal fields
 * may be left out here, because aboutMeOf supplies blanks for the common ones. Dates are text with
 * the day first, as in '31/07/2020 00:00:00'.
 */
const known: Record<string, Omit<AboutMe, 'personal'> & { personal?: Partial<BasicDetails['personal']> }> = {
  'DEMO/1002': {
    personal: {
      SalutationID: '2',
      CandidateFatherName: 'Gopal Nair',
      ReligionID: '3',
      CategoryID: '1',
      CountryofBirth: '1',
      StateofBirth: '103',
      StateofBirthName: 'Kerala',
      PlaceofBirth: '10302',
      PlaceofBirthName: 'Kozhikode',
      Nationality: '1',
      IdentificationMarks: 'Small scar on the left thumb',
      Gender: '2',
      MaritalStatusID: '1',
      MaritalStatusName: 'Single',
      AadharId: '',
      PassportNumber: 'K4418302',
      FamilyIncome: '640000',
    },
    SOCIAL: { LinkedIn: 'arjun.nair@mail.example', Facebook: '', Twitter: '' },
    EMPLOYMENT: {
      OldEmployeeCode: 'LF0417',
      EmployeeCode: '',
      ReportingManagerCode: 'LF0088',
      ReportingManagerName: 'Meera Joshi',
      WorkPermitID: '',
      WorkPermitExpiryDate: '',
      DateofJoining: '02/07/2018 00:00:00',
      Tenure: '2',
      DateofConfirmation: '02/01/2019 00:00:00',
      DateofSeperation: '31/07/2020 00:00:00',
      DateofSuperannuation: '',
      ReEmployed: 'true',
    },
    referral: {
      ReferralID: '611',
      ReferralCode: 'LF0231',
      ReferralName: 'Nisha Varghese',
      ReferralContactNo: '9000023100',
      ReferralEmail: 'nisha@larkfield.example',
      ReferralOrganization: 'Larkfield Ferries',
      ReferralRelationShip: 'Studied together',
      ReferralOccupation: 'Test engineer',
    },
  },
  // The place of birth is not in the list of cities.
  'DEMO/1016': {
    personal: {
      SalutationID: '3',
      CandidateFatherName: 'Raman Iyer',
      MaidenName: 'Leela Raman',
      ReligionID: '3',
      CategoryID: '1',
      CountryofBirth: '1',
      StateofBirth: '103',
      StateofBirthName: 'Kerala',
      PlaceofBirth: '10377',
      PlaceofBirthName: 'Alappuzha',
      Nationality: '1',
      Gender: '1',
      MaritalStatusID: '2',
      MaritalStatusName: 'Married',
      DateofMarriage: '12/12/2015 00:00:00',
    },
    SOCIAL: { LinkedIn: 'leela.iyer@mail.example', Facebook: 'leela.iyer@mail.example', Twitter: '' },
  },
  'FIXED/2001': {
    personal: {
      SalutationID: '3',
      CandidateFatherName: 'Suresh Menon',
      MaidenName: 'Anjali Menon',
      ReligionID: '2',
      CategoryID: '1',
      CountryofBirth: '1',
      StateofBirth: '101',
      StateofBirthName: 'Goa',
      PlaceofBirth: '10102',
      PlaceofBirthName: 'Panaji',
      Nationality: '1',
      IdentificationMarks: 'Mole on the right cheek',
      Gender: '1',
      MaritalStatusID: '2',
      MaritalStatusName: 'Married',
      DateofMarriage: '08/01/2019 00:00:00',
    },
    SOCIAL: { LinkedIn: '', Facebook: 'anjali.pillai@mail.example', Twitter: '' },
    former: {
      OldEmployeeCode: 'HP1120',
      ReportingManagerCode: 'HP1004',
      ReportingManagerName: 'Rosa Dias',
      WorkPermitID: '',
      WorkPermitExpiryDate: '',
      DateofJoining: '01/06/2014 00:00:00',
      Tenure: '3',
      DateofConfirmation: '01/12/2014 00:00:00',
      DateofSeperation: '30/04/2017 00:00:00',
      DateofSuperannuation: '',
      ReEmployed: 'true',
    },
  },
};

export const isUnknown = (candidate: Candidate): boolean =>
  ['DEMO/1018', 'FIXED/2002'].includes(keyOf(candidate));

/**
 * If getDateTime gives no date, the birth date becomes an empty string, so the field is present
 * either way.
 */
export const identityOf = ({ firstName, lastName, born, email, mobile }: Candidate) => ({
  CandidateFirstName: firstName,
  CandidateLastName: lastName,
  ActualDateofBirth: getDateTime(born, { date: true }).date ?? '',
  EmailId: email,
  Mobile: mobile,
});

export function aboutMeOf(candidate: Candidate): AboutMe {
  // Returns no sections rather than blank ones, so callers must expect CONTACT and personal to be
  // absent.
  if (isUnknown(candidate)) return {};
  const { email, mobile } = candidate;
  // Personal is split off to be merged field by field below. Without a record it is undefined, and
  // spreading that adds nothing.
  const { personal, ...more } = known[keyOf(candidate)] ?? {};
  // Later entries win, so the order matters: blanks first, the record last. For 'DEMO/1016',
  // MaidenName '' is replaced by 'Leela Raman', while IdentificationMarks, which the record lacks,
  // stays ''. Fields without a blank here, such as PassportNumber or DateofMarriage, exist only if
  // the record has them. Sections in the rest of the record are taken over whole and not copied,
  // so changing SOCIAL in a result would change the record for later calls too.
  return {
    CONTACT: {
      PersonalEmail: email,
      AlternateEmail: '',
      ResidentialLandlineNo: '',
      Mobile: mobile,
      AlternateMobileNo: '',
    },
    ...more,
    personal: {
      SalutationID: '',
      ...identityOf(candidate),
      CandidateMiddleName: '',
      CandidateFatherName: '',
      MaidenName: '',
      ReligionID: '',
      CategoryID: '',
      RecordDateofBirth: '',
      PlaceofBirth: '',
      CountryofBirth: '',
      StateofBirth: '',
      Nationality: '',
      IdentificationMarks: '',
      Gender: '',
      MaritalStatusID: '',
      ApplicantPhoto: '',
      ...personal,
    },
  };
}

/*
 * Defines three sections of the joining kit: the members of the family, their medical insurance
 * and the nominations for plans. They are plain data, and the names in them are passed on
 * unchanged as field codes, so even their uneven spelling, such as "CountryID" next to "StateId",
 * has to be kept.
 */
import type { Tab } from './tab';

/**
 * A nomination names either a family member or another person. Neither field has a "*", because a
 * mandatory one would rule out the other choice, while the plan and the share are always required.
 * For a family member, the address is optional, but country, state and city are not.
 */
export const familyTab: Tab = {
  code: 'Family',
  title: 'Family',
  sections: [
    {
      code: 'FamilyDetails',
      title: 'Family Details',
      fields: [
        ['txt', 'FirstName', 'First Name*'],
        ['txt', 'MiddleName', 'Middle Name'],
        ['txt', 'LastName', 'Last Name*'],
        ['ddl', 'FamilyRelationId', 'Relation*'],
        ['date', 'DateofBirth', 'Date of Birth*'],
        ['ddl', 'Gender', 'Gender'],
        ['number', 'ContactNo', 'Mobile Number'],
        ['chk', 'IsDependant', 'Financially dependent'],
        ['chk', 'SameAsPostal', 'Lives at the present address'],
        ['textarea', 'Address', 'Address'],
        ['ddl', 'CountryID', 'Country*'],
        ['ddl', 'StateId', 'State*'],
        ['ddl', 'CityId', 'City*'],
        ['txt', 'Occupation', 'Occupation'],
        ['ddl', 'QualificationID', 'Qualification'],
        ['ddl', 'StreamID', 'Stream'],
        ['ddl', 'SpecializationId', 'Specialization'],
        ['ddl', 'BloodGroupID', 'Blood Group'],
      ],
    },
    {
      code: 'MedicalInsurance',
      title: 'Medical Insurance',
      // The first two field names are swapped in the data.
      fields: [
        ['txt', 'MedicalPolicy', 'Name of the Insurance*'],
        ['txt', 'MedicalInsurance', 'Policy Number*'],
        ['txt', 'MedicalMembership', 'Membership Number'],
        ['txt', 'MedicalPolicyCategory', 'Category'],
        ['date', 'MedicalPolicyExpiryDate', 'Valid until*'],
      ],
    },
    {
      code: 'NominationDetails',
      title: 'Nomination Details',
      fields: [
        ['ddl', 'NominationTypeID', 'Plan*'],
        ['ddl', 'FamilyID', 'Family Member'],
        ['txt', 'GuardianName', 'Another Person'],
        ['number', 'Share', 'Share (%)*'],
      ],
    },
  ],
};

// What the records of relatives choose from.
import type { FamilyMaster, MasterRow } from '../../src/contracts/kit';
import { commonMaster } from './common-master';
import { qualifications } from './education';
import { countries } from './places';

const list = (names: string): MasterRow[] =>
  names.split(', ').map((Description, index) => ({ ID: String(index + 1), Description }));

export const familyMaster = {
  Country: countries.map(({ id, name }) => ({ ID: id, Description: name })),
  FamilyRelation: list('Father, Mother, Spouse, Son, Daughter, Brother, Sister, Grandfather, Grandmother'),
  BloodGroup: list('A+, A-, B+, B-, AB+, AB-, O+, O-'),
  Qualification: qualifications,
  Gender: (commonMaster.Gender ?? []).map(({ GenderId, GenderName }) => ({
    ID: GenderId,
    Description: GenderName,
  })),
} satisfies FamilyMaster;

// Options for the details of relatives.
import type { FamilyMaster } from '../../src/contracts/kit';
import { commonMaster } from './common-master';
import { qualifications } from './education';
import { numbered } from './master-rows';
import { countries } from './places';

/**
 * Unlike the helper in common-master.ts, this gives rows of the general form, numbered from the
 * order of the names.
 */
const list = (names: string) => numbered(names.split(', '));

/**
 * Reordering FamilyRelation would change the meaning of ids stored with relatives and emergency
 * contacts. Gender is renamed from the shared list, so its ids stay equal in both.
 */
export const familyMaster = {
  Country: countries,
  FamilyRelation: list('Father, Mother, Spouse, Son, Daughter, Brother, Sister, Grandfather, Grandmother'),
  BloodGroup: list('A+, A-, B+, B-, AB+, AB-, O+, O-'),
  Qualification: qualifications,
  Gender: (commonMaster.Gender ?? []).map(({ GenderId, GenderName }) => ({
    ID: GenderId,
    Description: GenderName,
  })),
} satisfies FamilyMaster;

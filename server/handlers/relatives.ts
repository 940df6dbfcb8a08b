// Relatives of the candidates, used for family details and nominations.
import { dateDiffInYears } from '../../src/lib/dates';
import { familyOf, type StoredMember } from '../data/families';
import { familyMaster } from '../data/family-master';
import { textOf } from '../data/master-rows';
import { dateOf, recordsOf } from './kit-records';

/**
 * Finds the relatives of an owner by FamilyId and derives the name, relation and age that other
 * handlers show for them.
 */
export const relatives = recordsOf<StoredMember>(
  'FamilyId',
  (owner) => familyOf(owner).members,
  'This relative is not on file',
);

/**
 * Blank parts are left out, so an empty middle name causes no double space.
 */
export const nameOf = ({ FirstName, MiddleName, LastName }: StoredMember): string =>
  [FirstName, MiddleName, LastName].filter((name) => name.trim()).join(' ');

export const relationOf = ({ FamilyRelationId }: StoredMember): string =>
  textOf(familyMaster.FamilyRelation, FamilyRelationId);

/** In whole years. */
export function ageOf({ DateofBirth }: StoredMember, now: number): number {
  // A birth date that cannot be read is replaced by now, which gives an age of 0.
  return dateDiffInYears(dateOf(DateofBirth) ?? new Date(now), new Date(now));
}

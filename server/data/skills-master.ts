// Options for skills and qualifications.
import { constants } from '../../src/config/constants';
import { spokenLanguages } from '../../src/config/spoken-languages';
import type { MasterRow } from '../../src/contracts/kit';
import type { SkillsMaster } from '../../src/contracts/kit-skills';
import { qualifications, training } from './education';
import { numbered } from './master-rows';
import { countries } from './places';

/**
 * Converts the `id` and `val` pairs of the configuration to the rows that clients receive, in the
 * same order.
 */
const rowsOf = (options: readonly { id: string; val: string }[]): MasterRow[] =>
  options.map(({ id, val }) => ({ ID: id, Description: val }));

/**
 * Holds names only. `numbered` makes the rows, and stored studies refer to them by `UniversityID`,
 * so changes here must keep those ids in step.
 */
const universities = [
  'Backwater Institute of Technology',
  'Deccan Plateau University',
  'Goa Coast University',
  'Malabar State University',
  'University of the Western Ghats',
];

/**
 * `satisfies` checks the tables against the contract but keeps their more exact types. Languages
 * have their own mapping because their fields are `value` and `text`, which `rowsOf` does not
 * read.
 */
export const skillsMaster = {
  Country: countries,
  Qualification: qualifications,
  University: numbered(universities),
  Month: rowsOf(constants.months),
  CertificationQualification: training.qualifications,
  QualficationMode: rowsOf(constants.qualificationMode),
  Language: spokenLanguages.map(({ value, text }) => ({ ID: value, Description: text })),
} satisfies SkillsMaster;

export const skillLevels = rowsOf(constants.skillLevel);

/** Newest first. */
export function yearsUntil(now: number): MasterRow[] {
  // The year in the server's time zone.
  const last = new Date(now).getFullYear();
  // The list includes the current year and has 60 entries, so 2024 gives 2024 down to 1965.
  return Array.from({ length: 60 }, (_, back) => String(last - back)).map((year) => ({
    ID: year,
    Description: year,
  }));
}

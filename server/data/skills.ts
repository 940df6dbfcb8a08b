// Education and skills of some candidates. Ids start with that of their parent: specialization "40302" belongs to
// stream "403" of qualification "4", and city "10302" to state "103".
import type { LanguageUpdate, SkillUpdate, Study } from '../../src/contracts/kit-skills';
import type { Candidate } from './candidates';
import { keyOf } from './names';

/** Contains only ids. Their names are added to replies. */
interface StoredStudy extends Study {
  /**
   * Free text, because scales differ: "8.4 of 10" or "91 %".
   */
  Grade?: string;
  /** Only for certificates. */
  expiry?: string;
}

/**
 * Skills and languages lack the row ids and the candidate's count that the contract types have, so
 * code that needs a full `SkillUpdate` or `LanguageUpdate` must add them.
 */
interface Background {
  qualifications: StoredStudy[];
  certificates: StoredStudy[];
  skills: Omit<SkillUpdate, 'SkillsDetailID' | 'CandidateSkillsCount'>[];
  languages: Omit<LanguageUpdate, 'CandidateLanguageCountID'>[];
}

/**
 * Calendar years only. `study` and `skill` add fixed months.
 */
type Period = readonly [from: number, to: number];

/** From August to May, with the exam in June. */
const study = (
  subject: string,
  InstituteName: string,
  city: string,
  [from, to]: Period,
  more: Partial<StoredStudy> = {},
) => ({
  QualificationID: subject.slice(0, 1),
  StreamID: subject.slice(0, 3),
  SpecializationID: subject.length > 3 ? subject : '0',
  UniversityID: '0',
  InstituteName,
  QualificationModeID: '1',
  AddressCountryID: city.slice(0, 1),
  AddressStateID: city.slice(0, 3),
  AddressCityID: city,
  FromMonthID: '8',
  FromYearID: String(from),
  ToMonthID: '5',
  ToYearID: String(to),
  PassMonthID: '6',
  PassYearID: String(to),
  ...more,
});

/**
 * Runs from July of the first year to June of the last, which also counts as the last use. With
 * 2019 and 2023, that is 7/2019 to 6/2023.
 */
const skill = (SkillsName: string, SkillsLevel: string, [from, to]: Period) => ({
  SkillsName,
  SkillsLevel,
  LastUsedMonth: '6',
  LastUsedYear: String(to),
  FromMonth: '7',
  FromYear: String(from),
  ToMonth: '6',
  ToYear: String(to),
});

/**
 * Spread into the language entries below, so each entry has its own copy. A property after the
 * spread overrides it, as `CanWrite: false` does for one language.
 */
const [speaks, isMotherTongue] = [
  { CanRead: true, CanWrite: true, CanSpeak: true, MotherTongue: false },
  { CanRead: true, CanWrite: true, CanSpeak: true, MotherTongue: true },
];

/**
 * The keys have the format of `keyOf`. The argument is the year of joining, and all years are
 * counted from it, so that they stay plausible whenever the demonstration starts. For `DEMO/1002`
 * joining in 2024, the college lasts from 2015 to 2019, directly after the school from 2013 to
 * 2015, and the certificate expires on 31/12/2026.
 */
const byCandidate: Record<string, (year: number) => Background> = {
  'DEMO/1002': (year) => ({
    qualifications: [
      study('40302', 'Lighthouse College of Engineering', '10302', [year - 9, year - 5], {
        UniversityID: '4',
        Grade: '8.4 of 10',
      }),
      study('20302', 'Beach Road School', '10302', [year - 11, year - 9], { Grade: '91 %' }),
    ],
    certificates: [
      study('20201', 'Monsoon Code School', '10403', [year - 3, year - 2], { expiry: `31/12/${year + 2}` }),
    ],
    skills: [skill('TypeScript', '3', [year - 5, year - 1]), skill('Databases', '2', [year - 4, year - 1])],
    languages: [
      { LanguageID: '4', ...isMotherTongue },
      { LanguageID: '1', ...speaks },
    ],
  }),
  'FIXED/2001': (year) => ({
    qualifications: [
      study('40201', 'Mandovi College of Commerce', '10102', [year - 14, year - 11], { UniversityID: '3' }),
    ],
    certificates: [
      study('20302', 'Guild of Shopkeepers', '10102', [year - 6, year - 5], { expiry: `30/06/${year + 3}` }),
    ],
    skills: [skill('Window dressing', '3', [year - 8, year - 1])],
    languages: [
      { LanguageID: '4', ...isMotherTongue },
      { LanguageID: '12', ...speaks, CanWrite: false },
    ],
  }),
};

/** For generated candidates with a complete joining kit. */
const defaultBackground = (year: number): Background => ({
  qualifications: [
    study('50101', 'Harbour Institute', '10301', [year - 10, year - 8], { UniversityID: '1' }),
  ],
  certificates: [study('10101', 'Lifeguards of Kochi', '10301', [year - 2, year - 1])],
  skills: [skill('Planning', '3', [year - 7, year - 1])],
  languages: [{ LanguageID: '4', ...isMotherTongue }],
});

/**
 * This one object is returned for every candidate without a background. Callers must not change
 * its arrays, or the change would appear for all of them.
 */
const nothing: Background = { qualifications: [], certificates: [], skills: [], languages: [] };

/**
 * Builds the background anew on each call, except for the shared `nothing`, so changes to a result
 * are not kept.
 */
export function backgroundOf(candidate: Candidate): Background {
  // An entry in `byCandidate` takes precedence, even if the kit is complete. Without one, only a
  // complete kit gets the default background.
  const own = byCandidate[keyOf(candidate)] ?? (candidate.kitComplete ? defaultBackground : () => nothing);
  return own(candidate.joining.getFullYear());
}

// The sections of the kit and their status flags, for the candidate's hub and for HR's.
import briefcase from 'lucide-static/icons/briefcase-business.svg?raw';
import person from 'lucide-static/icons/circle-user-round.svg?raw';
import graduation from 'lucide-static/icons/graduation-cap.svg?raw';
import identity from 'lucide-static/icons/id-card.svg?raw';
import bank from 'lucide-static/icons/landmark.svg?raw';
import place from 'lucide-static/icons/map-pin-house.svg?raw';
import family from 'lucide-static/icons/users-round.svg?raw';
import type { HrProfileStatus } from '../contracts/hr-kit';
import type { ProfileStatus, StatusFlag } from '../contracts/kit';
import { askedSections } from './configuration';

export interface KitSection {
  /** The code of its tab in the configuration. */
  code: string;
  /** Its tile if the company has fixed forms. `hook` is its class, and the prefix of its badges' classes. */
  fixed: { key: string; caption: string; hook: string };
  route: string;
  /** HR's route if the company has fixed forms. */
  hrRoute: string;
  picture: string;
  /** The section is done when all of them are set: those of the parts that the company asks for. */
  readonly flags: readonly StatusFlag[];
}

/** A status flag, and the codes of the configured sections that it stands for. Without codes, it stands for any. */
type Part = readonly [flag: StatusFlag, ...sections: string[]];

const section = (
  code: string,
  [key, caption, hook = key]: readonly [key: string, caption: string, hook?: string],
  route: string,
  picture: string,
  parts: readonly Part[],
  hrRoute = `cp_${route}`,
): KitSection => ({
  code,
  fixed: { key, caption, hook },
  route,
  hrRoute,
  picture,
  get flags() {
    return askedFlags(code, parts);
  },
});

function askedFlags(code: string, parts: readonly Part[]): StatusFlag[] {
  const asked = askedSections(code);
  return parts
    .filter(([, ...names]) => !asked || asked.some((name) => !names.length || names.includes(name)))
    .map(([flag]) => flag);
}

export const kitSections: readonly KitSection[] = [
  section('AboutMe', ['about_me', 'About me'], 'aboutMe', person, [
    ['IsPersonalDetails', 'PersonalDetails'],
    ['IsPersonalContactDetails', 'ContactDetails'],
  ]),
  section('Coordinate', ['my_coordinates', 'My Coordinates', 'my_coordintaes'], 'myCoordinates', place, [
    ['IsCandidateCoordinates', 'PresentAddress', 'PermanentAddress'],
    ['IsEmergencyContact', 'Emergency'],
  ]),
  section('IdProof', ['identity_proofs', 'Identity Proofs'], 'identityProofs', identity, [
    ['IsCandidateIdentityProofDetails'],
  ]),
  section('SkillsQua', ['skills_qualification', 'Skills Qualification'], 'skillsQualifications', graduation, [
    ['IsCandidateQualificationDetails', 'Qualification'],
    ['IsCandidateSkillsDetails', 'Skills'],
    ['IsCandidateTrainingCertificateDetails', 'TrainingnCertification'],
    ['IsCandidateLanguagesDetails', 'Languages'],
  ]),
  section('Family', ['family', 'Family'], 'family', family, [
    ['IsCandidateFamilyDetails', 'FamilyDetails'],
    ['IsCandidateNominationDetails', 'NominationDetails'],
  ]),
  section('EmpHistory', ['employment_history', 'Past Employments'], 'employmentHistory', briefcase, [
    ['IsCandidateEmploymentHistoryDetail'],
  ]),
  section(
    'BankDetail',
    ['bank_details', 'Bank Details', 'back_detail'],
    'bankdetails',
    bank,
    [['IsBankDetail']],
    'bankdetails',
  ),
];

/** The kit cannot be printed without these, if the company asks for them. */
const neededForPrint: readonly StatusFlag[] = [
  'IsPersonalDetails',
  'IsPersonalContactDetails',
  'IsCandidateCoordinates',
  'IsEmergencyContact',
  'IsCandidateIdentityProofDetails',
  'IsCandidateFamilyDetails',
];

export const areSet = (status: HrProfileStatus, flags: readonly (keyof HrProfileStatus)[]): boolean =>
  flags.every((flag) => status[flag]);

/** The same rule decides whether the kit can be printed and whether HR can move the candidate on. */
export function isKitReady(status: ProfileStatus): boolean {
  const asked = kitSections.flatMap(({ flags }) => flags);
  return areSet(
    status,
    neededForPrint.filter((flag) => asked.includes(flag)),
  );
}

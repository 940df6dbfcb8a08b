// The joining kit's configuration, progress, options and PDF.
import type { kitOperations, ProfileStatus } from '../../src/contracts/kit';
import { getDateTime } from '../../src/lib/dates';
import type { Call, Handlers } from '../call';
import { commonMaster } from '../data/common-master';
import { specializationsOf, streamsOf } from '../data/education';
import { familyMaster } from '../data/family-master';
import { kitConfiguration } from '../data/kit-configuration';
import { fullName } from '../data/names';
import { citiesOf, statesOf } from '../data/places';
import { publish } from '../documents';
import { letterPdf } from '../pdf';
import { aboutMe } from './kit-about-me';
import { accounts, bankHandlers } from './kit-bank';
import { coordinates } from './kit-coordinates';
import { employmentHandlers, employments } from './kit-employment';
import { hasIdentityProof } from './kit-identity';
import { nominations } from './kit-nominations';
import { hasRecords } from './kit-skills';
import { relatives } from './relatives';

export const kitHandlers = {
  ...bankHandlers,
  ...employmentHandlers,

  // The flag comes from the company in the session. SubscriptionName from the request only appears
  // in the message, so it has no influence on which branch is taken.
  GetProfileFieldConfig: ({ SubscriptionName }, { session }) =>
    session.company.dynamicForm
      ? { DataList: kitConfiguration() }
      : { Message: `No profile is configured for ${SubscriptionName}` },

  GetSystemConfig: (_request, { session }) => ({
    DataList: [{ IsDynamicForm: session.company.dynamicForm, IsGlobalClient: false }],
  }),

  // Without any completed section the list is empty, instead of holding one row of false flags.
  // hasKit works out the same status itself, so the sections are read twice per request.
  GetCandidateProfileStatus: (_request, call) => ({ DataList: hasKit(call) ? [profileStatus(call)] : [] }),

  // Gathers the candidate's own data, the stored employments and the stored bank accounts into one
  // PDF. Both outcomes use Message: it holds the explanation when the company has no dynamic form,
  // and otherwise whatever publish returns for the file.
  PrintJoiningKit(_request, call) {
    const { company, designation, location, joining } = call.candidate;
    const name = fullName(call.candidate);
    if (!company.dynamicForm) return { Message: 'Original File joiningkit.doc not Configure in Letters' };
    const past = employments.rows(call).map(({ Designation, ComponyName, FromDate, ToDate }) => {
      // Keeps the part before the first space, so "2020-01-31 00:00:00" becomes "2020-01-31". An
      // empty ToDate splits into one empty string, which the sentence below turns into "today" for
      // a current job.
      const [from, to] = [FromDate, ToDate].map((date) => date.split(' ')[0]);
      return `Worked as ${Designation} at ${ComponyName}, ${from} to ${to || 'today'}.`;
    });
    // The document shows just the end of the account number: "123456789" is printed as "6789". A
    // number of four or fewer characters would appear in full.
    const accountLines = accounts
      .rows(call)
      .map(
        ({ BankName, BranchName, AccountNumber }) =>
          `The salary goes to ${BankName}, ${BranchName}, account ending in ${AccountNumber.slice(-4)}.`,
      );
    // The joining sentence comes first, then the jobs, then the accounts, with the rows in their
    // stored order. An empty list adds no paragraph, so a kit without jobs or accounts still
    // produces a valid letter.
    const content = letterPdf({
      heading: `Joining kit of ${name}`,
      paragraphs: [
        `${designation}, ${location}. Joins ${company.name} on ${getDateTime(joining, { date: true }).date}.`,
        ...past,
        ...accountLines,
      ],
    });
    const file = { name: `Joining kit ${name}.pdf`, type: 'application/pdf', content };
    return { Message: publish(call, file) };
  },

  GetCommonMaster: () => ({ DataList: commonMaster }),
  // The places data calls its key ID, while this reply needs StateID. The mapping also drops other
  // properties of a place from the reply.
  GetState: ({ CountryID }) => ({
    DataList: statesOf(CountryID).map(({ ID, Description }) => ({ StateID: ID, Description })),
  }),
  GetCities: ({ CountryID, StateID }) => ({
    DataList: citiesOf(CountryID, StateID).map(({ ID, Description }) => ({ CityID: ID, Description })),
  }),
  GetFamilyMaster: () => ({ DataList: familyMaster }),
  GetStreamFromQualification: ({ QualificationID }) => ({ DataList: streamsOf(QualificationID) }),
  GetSpecializationFromStream: ({ StreamID }) => ({ DataList: specializationsOf(StreamID) }),
  // Same lookup as GetState, but for callers that expect a code with data and keys in camel case.
  // A change to one of the two reply shapes must not be copied to the other.
  GetStatem: ({ countryId }) => ({
    code: 1,
    data: statesOf(countryId).map(({ ID, Description }) => ({ stateId: ID, description: Description })),
  }),
  // The counterpart of GetCities in the code and data shape. Both pass the country and the state
  // on, in that order.
  GetCitiesm: ({ countryId, stateId }) => ({
    code: 1,
    data: citiesOf(countryId, stateId).map(({ ID, Description }) => ({
      cityId: ID,
      description: Description,
    })),
  }),
} satisfies Handlers<typeof kitOperations>;

/** Until something has been stored, there is no status either. */
export const hasKit = (call: Call): boolean => Object.values(profileStatus(call)).includes(true);

/**
 * Derives the flags from the stored sections on every call, so saving or deleting a record needs
 * no update here. hasKit searches the values for true itself, which is why texts and objects are
 * converted with !! first: a bare mobile number would not count as a completed section.
 */
export function profileStatus(call: Call): ProfileStatus {
  const { personal, CONTACT } = aboutMe(call);
  const { RESIDENTIAL, POSTAL, EMERGENCY } = coordinates(call);
  // One field stands for a whole section: the first name for the personal details and the mobile
  // number for the contact details. The coordinates need both the residential and the postal
  // address, and the emergency contact has a flag of its own. Lists count as soon as they have one
  // row.
  return {
    IsPersonalDetails: !!personal?.CandidateFirstName,
    IsPersonalContactDetails: !!CONTACT?.Mobile,
    IsCandidateCoordinates: !!RESIDENTIAL && !!POSTAL,
    IsEmergencyContact: !!EMERGENCY,
    IsCandidateIdentityProofDetails: hasIdentityProof(call),
    IsCandidateQualificationDetails: hasRecords(call, 'QUALIFICATION'),
    IsCandidateSkillsDetails: hasRecords(call, 'SKILLS'),
    IsCandidateTrainingCertificateDetails: hasRecords(call, 'TRAINING'),
    IsCandidateLanguagesDetails: hasRecords(call, 'LANGUAGES'),
    IsCandidateFamilyDetails: relatives.rows(call).length > 0,
    IsCandidateNominationDetails: nominations.rows(call).length > 0,
    IsCandidateEmploymentHistoryDetail: employments.rows(call).length > 0,
    IsBankDetail: accounts.rows(call).length > 0,
  };
}

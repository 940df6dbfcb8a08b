// The joining kit as a whole: what a company asks, how far a candidate has come, and the printed kit.
import type { kitOperations, ProfileStatus } from '../../src/contracts/kit';
import type { Call, Handlers } from '../call';
import { kitConfiguration } from '../data/kit-configuration';
import { citiesOf, statesOf } from '../data/places';
import { publish } from '../documents';
import { letterPdf } from '../pdf';
import { accounts, bankHandlers } from './kit-bank';
import { employmentHandlers, employments } from './kit-employment';

export const kitHandlers = {
  ...bankHandlers,
  ...employmentHandlers,

  GetProfileFieldConfig: ({ SubscriptionName }, { session }) =>
    session.company.dynamicForm
      ? { DataList: kitConfiguration() }
      : { Message: `No profile is configured for ${SubscriptionName}` },

  GetSystemConfig: (_request, { session }) => ({
    DataList: [{ IsDynamicForm: session.company.dynamicForm, IsGlobalClient: false }],
  }),

  GetCandidateProfileStatus: (_request, call) => ({ DataList: [profileStatus(call)] }),

  PrintJoiningKit(_request, call) {
    const { company, firstName, lastName } = call.candidate;
    if (!company.dynamicForm) return { Message: 'Original File joiningkit.doc not Configure in Letters' };
    const [account] = accounts.rows(call);
    const content = letterPdf({
      heading: `Joining kit of ${firstName} ${lastName}`,
      paragraphs: [
        ...employments
          .rows(call)
          .map((row) => `${row.Designation}, ${row.ComponyName}, since ${row.FromDate}`),
        account ? `Salary account: ${account.BankName}, ${account.BranchName}` : 'No salary account yet.',
      ],
    });
    const paper = { name: `Joining kit ${firstName} ${lastName}.pdf`, type: 'application/pdf', content };
    return { Message: publish(call, paper) };
  },

  GetState: ({ CountryID }) => ({
    DataList: statesOf(CountryID).map(({ id, name }) => ({ StateID: id, Description: name })),
  }),
  GetCities: ({ CountryID, StateID }) => ({
    DataList: citiesOf(CountryID, StateID).map(({ id, name }) => ({ CityID: id, Description: name })),
  }),
  GetStatem: ({ countryId }) => ({
    code: 1,
    data: statesOf(countryId).map(({ id, name }) => ({ stateId: id, description: name })),
  }),
  GetCitiesm: ({ countryId, stateId }) => ({
    code: 1,
    data: citiesOf(countryId, stateId).map(({ id, name }) => ({ cityId: id, description: name })),
  }),
} satisfies Handlers<typeof kitOperations>;

/** The sections without screens yet count as their candidates' application forms left them. */
function profileStatus(call: Call): ProfileStatus {
  return {
    IsPersonalDetails: true,
    IsPersonalContactDetails: true,
    IsCandidateCoordinates: false,
    IsEmergencyContact: false,
    IsCandidateIdentityProofDetails: false,
    IsCandidateQualificationDetails: false,
    IsCandidateSkillsDetails: false,
    IsCandidateTrainingCertificateDetails: false,
    IsCandidateLanguagesDetails: false,
    IsCandidateFamilyDetails: false,
    IsCandidateNominationDetails: false,
    IsCandidateEmploymentHistoryDetail: employments.rows(call).length > 0,
    IsBankDetail: accounts.rows(call).length > 0,
  };
}

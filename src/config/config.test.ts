/*
 * Checks how `serviceAddress` turns an environment, a suffix and a path from `urls` into the
 * address of a request. The expected values start with a slash and name no host.
 */
import { expect, test } from 'vitest';
import { serviceAddress, urls } from './urls';

const { urlFunction } = urls;

// The first two columns are joined in the test's title, so the first row reads "liverec_server
// with" and then the path.
test.each([
  ['liverec', '_server', urlFunction.GetOfferLetter, '/Recruitment/Route/OnBoarding/GetOfferLetter'],
  ['liverec', '_server_new', urls.urlFunctionNew.sign_in, '/mobilev20/route/api/CallAPI'],
  ['liverec_live', '_server', urlFunction.GetStatem, '/onboarding/api/v1/Master/GetState'],
  ['liverec_live', '_baseurl', urlFunction.GetPreference, '/common/api/v1/Language/GetPreference'],
  [
    'demo',
    '_candidateportal_server',
    urlFunction.UpdateCandidateResidentialInfo,
    '/Recruitment/Route/CandidatePortal/UpdateCandidateResidentialAddr',
  ],
  ['tarv', '_server', urlFunction.generate_OTP, '/Recruitment/Route/Onboarding/GenerateOTP'],
  ['tarvuqa', '_candidateportal_server', urlFunction.GetState, '/Recruitment_V2/CandidatePortal/GetState'],
  ['demo', '_server_new', urlFunction.EmployerLogin, '/2015/route/Auth/Login'],
])('%s%s with %s', (environment, suffix, path, expected) => {
  // `toBe` compares exactly, so a change of letter case fails too, as between `OnBoarding` and
  // `Onboarding`.
  expect(serviceAddress(environment, suffix, path)).toBe(expected);
});

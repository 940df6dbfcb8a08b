/*
 * Checks how the server environment is chosen and how an operation's address is built from it. The
 * cases run on the shared `settings`, `deployment` and `sessionVars` objects, so the setup gives
 * the server values a known start before each one. In the first two tables the role and the
 * company codes have to be in place before `setServerUrl` runs, because it reads them at that
 * moment; `chosen` then reads back what was written. The last table skips the choice, sets the
 * servers directly and looks only at `addressOf`.
 */
import { afterEach, beforeEach, expect, test } from 'vitest';
import { type Role, type SessionVars, sessionVars } from '../../app/session';
import { deployment } from '../../config/deployment';
import { settings } from '../../config/settings';
import { chooseRole } from '../session/identity';
import { addressOf, setServerUrl } from './servers';

/**
 * Taken while the module loads, before `beforeEach` replaces both, so that `afterEach` can put the
 * original objects back.
 */
const { serverConfig } = settings;
const { hostRules } = deployment;

// These values differ from everything that a choice writes here, so a result of 'old' with
// `tarvBuild` true proves that `setServerUrl` left the settings alone.
beforeEach(() => {
  Object.assign(settings, {
    production_server: 'old',
    server_name: 'old',
    mrec_server: 'old',
    tarvBuild: true,
  });
  settings.serverConfig = {
    ACME: { production_server: 'tarv', server_name: 'tarvuqa', tarvBuild: true, mrec: '' },
  };
  // The rules overlap on purpose: the second host ends with the first, and the third adds a port
  // to the second. The broadest comes first, so taking the first host that fits would give
  // 'portal' for the uat pages.
  deployment.hostRules = [
    { host: 'jobs.example.com', server: 'portal', mrec: 'liverec_live' },
    { host: 'uat.jobs.example.com', server: 'clientuat', mrec: 'liverec_uat' },
    { host: 'uat.jobs.example.com:8443', server: 'dev', mrec: 'liverec_mdev' },
  ];
});

afterEach(() => {
  settings.serverConfig = serverConfig;
  deployment.hostRules = hostRules;
  settings.webApp = false;
});

const chosen = () => {
  const { production_server, server_name, mrec_server, tarvBuild } = settings;
  return [production_server, server_name, mrec_server, tarvBuild];
};

test.each<[Role, SessionVars, unknown[]]>([
  ['candidate', { SubscriptionName: 'acme' }, ['tarv', 'tarvuqa', 'liverec_live', true]],
  ['candidate', { SubscriptionName: 'BankUaT2' }, ['clientuat', 'clientuat', 'liverec_uat', false]],
  ['candidate', { SubscriptionName: undefined }, ['portal', 'portal', 'liverec_live', false]],
  [
    'candidate',
    { SubscriptionName: 'x', SubscriptionNameEmployerLogin: 'acme' },
    ['portal', 'portal', 'liverec_live', false],
  ],
  [
    'employer',
    { SubscriptionName: 'x', SubscriptionNameEmployerLogin: 'acme' },
    ['tarv', 'tarvuqa', 'liverec_live', true],
  ],
  [
    'employer',
    { SubscriptionName: 'acme', SubscriptionNameEmployerLogin: '' },
    ['tarv', 'tarvuqa', 'liverec_live', true],
  ],
])('%s of %o', (role, codes, expected) => {
  chooseRole(role);
  // `sessionVars` outlives each case, so the employer code is cleared first and then overwritten
  // if the row has one.
  Object.assign(sessionVars, { SubscriptionNameEmployerLogin: undefined }, codes);
  setServerUrl('https://localhost/android.html');
  expect(chosen()).toEqual(expected);
});

// A host inside a longer label (myjobs) or only in the fragment must not match, and then nothing
// changes. A file: page goes by the company code instead, hence ACME's servers in the last row.
test.each([
  ['https://jobs.example.com/#home', ['portal', 'portal', 'liverec_live', false]],
  ['https://www.jobs.example.com/', ['portal', 'portal', 'liverec_live', false]],
  ['https://uat.jobs.example.com/', ['clientuat', 'clientuat', 'liverec_uat', false]],
  ['https://uat.jobs.example.com:8443/', ['dev', 'dev', 'liverec_mdev', false]],
  ['https://myjobs.example.com/', ['old', 'old', 'old', true]],
  [
    'https://elsewhere.example/#user_login/qrcoderequisition/Profile-jobs.example.com/7',
    ['old', 'old', 'old', true],
  ],
  ['file:///app/index.html', ['tarv', 'tarvuqa', 'liverec_live', true]],
])('the browser build at %s', (address, expected) => {
  settings.webApp = true;
  sessionVars.SubscriptionName = 'ACME';
  chooseRole('candidate');
  setServerUrl(address);
  expect(chosen()).toEqual(expected);
});

test.each([
  ['liverec', 'GetOfferLetter', '/Recruitment/Route/OnBoarding/GetOfferLetter'],
  ['liverec', 'sign_in', '/mobilev20/route/api/CallAPI'],
  ['demo', 'EmployerLogin', '/2015/route/Auth/Login'],
  ['demo', 'GetStatem', '/onboarding/api/v1/Master/GetState'],
  ['demo', 'GetPreference', '/common/api/v1/Language/GetPreference'],
  [
    'demo',
    'UpdateCandidateResidentialInfo',
    '/Recruitment/Route/CandidatePortal/UpdateCandidateResidentialAddr',
  ],
  ['tarv', 'generate_OTP', '/Recruitment/Route/Onboarding/GenerateOTP'],
  ['tarvuqa', 'GetState', '/Recruitment_V2/CandidatePortal/GetState'],
] as const)('on the server %s, the address of %s is %s', (server, name, expected) => {
  // The row's server goes into both settings, so a row does not show which of the two its
  // operation reads.
  Object.assign(settings, { server_name: server, production_server: server, mrec_server: 'liverec_live' });
  expect(addressOf(name)).toBe(expected);
});

import { beforeEach, expect, test } from 'vitest';
import { sessionVars } from '../../app/session';
import { deployment } from '../../config/deployment';
import { settings } from '../../config/settings';
import { setServerUrl, setServerUrl_EmployerLogin } from './servers';

const old = { server_name: 'old', production_server: 'old', mrec_server: 'old', tarvBuild: true };
beforeEach(() => Object.assign(settings, old, { webApp: false }));

test.each([
  ['demo', { server_name: 'demo', tarvBuild: false }, { server_name: 'demo', production_server: 'demo' }],
  [
    'TarvUat',
    { server_name: 'clientuat', tarvBuild: false },
    { server_name: 'clientuat', production_server: 'clientuat' },
  ],
  ['', { server_name: 'portal', tarvBuild: false }, { server_name: 'portal', production_server: 'portal' }],
])('servers for the company "%s", for candidates and for HR', (code, forCandidates, forHr) => {
  Object.assign(sessionVars, { SubscriptionName: code, SubscriptionNameEmployerLogin: code });
  setServerUrl();
  expect(settings).toMatchObject({ ...old, ...forCandidates });
  Object.assign(settings, old);
  setServerUrl_EmployerLogin();
  expect(settings).toMatchObject({ ...old, ...forHr });
});

test('a known page selects its servers, an unknown one changes nothing', () => {
  settings.webApp = true;
  deployment.hostRules = [
    { host: 'uat.velkhr.example', server: 'uat', mrec: 'liverec_uat' },
    { host: 'qa.velkhr.example', server: 'qa', mrec: 'liverec_mqa' },
  ];
  setServerUrl('https://uat.velkhr.example/?from=qa.velkhr.example');
  expect(settings).toMatchObject(old);
  setServerUrl('https://qa.velkhr.example/');
  expect(settings).toMatchObject({ ...old, server_name: 'qa', tarvBuild: false });
});

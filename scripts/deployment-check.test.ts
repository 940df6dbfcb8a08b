/*
 * Runs the build's deployment checks on one complete configuration and on variations of it. Each
 * case spreads a small change over `complete` and passes the result to `findErrors`,
 * `findWarnings` or `listPages`, which return lines of text without starting a build. The spread
 * is shallow, so a case that changes one service or host has to repeat the others from `complete`,
 * or they are gone.
 */
import { expect, test } from 'vitest';
import { company } from '../src/config/deployment';
import type { Deployment } from '../src/config/deployment-fields';
import type { HostRule } from '../src/config/host-rules';
import { findErrors, findWarnings, listPages } from './deployment-check';

/**
 * Starts from the real `company`, so settings that are not replaced here have to be valid there
 * too. The two rows differ on purpose: the first relies on the common services, the second has its
 * own `chat`.
 */
const complete = {
  ...company,
  hostRules: [
    { host: 'jobs.example.com', server: 'portal', mrec: 'liverec_live' },
    { host: 'uat.jobs.example.com', server: 'uat', mrec: 'liverec_uat', services: { chat: '/' } },
  ],
  hosts: {
    portal: 'https://hr.example.com',
    liverec_live: 'https://hr.example.com/',
    portal_file_upload_path: 'https://files.example.com',
    uat: '/',
    liverec_uat: 'https://uat.example.com:8443/hr',
  },
  serverConfig: { ACME: { server_name: 'portal' } },
  services: {
    chat: 'https://chat.example.com',
    videoCalls: '',
    push: '',
    failureReports: '',
    scanning: '',
    aadhaar: '',
    analytics: 'https://stats.example.com/collect?site=7',
  },
  chatApplicationId: 'b7',
  chatUserPassword: 'secret',
  analyticsAccountId: 'AN-7',
  storePages: { ...company.storePages, android: 'https://store.example.com/details?id=com.example.jobs' },
} satisfies Deployment;

// The second call adds the checks for phones. The "/" of `uat` passes them, because no phone uses
// that server and the URLs of `hostRules` are left out.
test('accepts a complete configuration', () => {
  expect([...findErrors(complete), ...findErrors(complete, '3.10.2')]).toEqual([]);
});

test('lists the environments of all pages', () => {
  expect(listPages(complete)).toEqual([
    'pages at jobs.example.com to portal and liverec_live',
    'pages at uat.jobs.example.com to uat and liverec_uat',
    'all other pages to liverec and liverec_live',
  ]);
});

/**
 * A valid row, so that a case which alters one of its fields causes a single error.
 */
const page: HostRule = { host: 'jobs.example.com', server: 'portal', mrec: 'liverec_live' };

// The list must have exactly one element, so each change may break only one rule. For example,
// "jobs.example.com:443" is a well-formed host and fails only for its port.
test.each<[string, Partial<Deployment>]>([
  ['must be in capitals', { serverConfig: { Acme: { server_name: 'portal' } } }],
  ['must be only a host name', { hostRules: [{ ...page, host: 'https://jobs.example.com' }] }],
  ['there is more than one row', { hostRules: [page, page] }],
  ['is not a valid URL', { hosts: { portal: 'hr.example.com' } }],
  ['must not have a path', { services: { ...complete.services, chat: 'https://hr.example.com/chat' } }],
  [
    'hostRules, jobs.example.com, chat: "chat" is not a valid URL',
    { hostRules: [{ ...page, services: { chat: 'chat' } }] },
  ],
  ['must have six characters', { requestIvSuffix: 'abc' }],
  ['browsers omit the default port', { hostRules: [{ ...page, host: 'jobs.example.com:443' }] }],
  ['is the login page', { services: { ...complete.services, videoCalls: '/' } }],
])('stops the build: %s', (reason, change) => {
  expect(findErrors({ ...complete, ...change })).toEqual([expect.stringContaining(reason)]);
});

test('the phone apps need absolute URLs, and default servers', () => {
  const hosts = { portal: 'http://hr.example.com' };
  const services = { ...complete.services, chat: '/' };
  expect(findErrors({ ...complete, hosts, services }, '4.0.0-beta.1')).toEqual([
    'hosts: portal must be a URL that starts with "https://", because phones of ACME connect to it',
    'hosts: liverec_live must be a URL that starts with "https://", because phones of ACME connect to it',
    'services, chat: "/" does not work on phones. It must be a URL that starts with "https://"',
    'package.json: app stores do not accept the version "4.0.0-beta.1". Use one such as 4.0.12',
  ]);
});

test.each<[string, Partial<Deployment>]>([
  ['hosts: uat has no URL, so pages at uat.jobs.example.com', { hosts: { ...complete.hosts, uat: '' } }],
  ['uat is not used by any row of hostRules or serverConfig', { hostRules: [page] }],
  [
    'uat must be combined with liverec_uat, not with liverec_live',
    { serverConfig: { ...complete.serverConfig, TEST: { server_name: 'uat' } } },
  ],
  [
    'contains a path that the application appends',
    { hosts: { ...complete.hosts, portal: 'https://hr.example.com/Recruitment/Route/OnBoarding' } },
  ],
  [
    'contains a path that the application appends',
    { hosts: { ...complete.hosts, portal: 'https://hr.example.com/onboarding' } },
  ],
  ['chatUserPassword: "chat-demo" is the demonstration', { chatUserPassword: 'chat-demo' }],
  ['pages with HTTPS cannot connect to "http://hr.example.com"', { aadharUrl: 'http://hr.example.com' }],
])('lists at the end of the build: %s', (line, change) => {
  // `complete` has warnings of its own, for instance for its empty services. They are subtracted,
  // so that only the effect of the change is compared.
  const usual = findWarnings(complete);
  const added = findWarnings({ ...complete, ...change }).filter((warning) => !usual.includes(warning));
  expect(added).toEqual([expect.stringContaining(line)]);
});

test('reports a missing service only for the pages without it', () => {
  const services = { ...complete.services, chat: '' };
  const [live, uat] = [complete.hostRules.slice(0, 1), complete.hostRules.slice(1)];
  const chatWarnings = (change: Partial<Deployment>, isPhone?: boolean) =>
    findWarnings({ ...complete, services, ...change }, isPhone).filter((line) => line.includes(', chat:'));
  expect(chatWarnings({})).toEqual(['services, chat: no URL, so at jobs.example.com the chat is disabled']);
  expect(chatWarnings({ hostRules: uat })).toEqual([]);
  const everywhere = ['services, chat: no URL, so the chat is disabled'];
  expect(chatWarnings({ hostRules: live })).toEqual(everywhere);
  expect(chatWarnings({ hostRules: [] })).toEqual(everywhere);
  // Phones ignore the row's own chat URL, so the same rows that gave no warning for pages now give
  // one.
  expect(chatWarnings({ hostRules: uat }, true)).toEqual(everywhere);
});

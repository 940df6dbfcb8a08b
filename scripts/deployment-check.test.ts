import { expect, test } from 'vitest';
import { company } from '../src/config/deployment';
import type { Deployment } from '../src/config/deployment-fields';
import type { HostRule } from '../src/config/host-rules';
import { findMissing, findWrong } from './deployment-check';

const whole = {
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
  services: { ...company.services, chat: 'https://chat.example.com', push: '' },
} satisfies Deployment;

test('nothing is wrong with a file that is filled in', () => {
  expect([...findWrong(whole), ...findWrong(whole, true)]).toEqual([]);
});

const page: HostRule = { host: 'jobs.example.com', server: 'portal', mrec: 'liverec_live' };

test.each<[string, Partial<Deployment>]>([
  ['has to be in capitals', { serverConfig: { Acme: { server_name: 'portal' } } }],
  ['has to be a host alone', { hostRules: [{ ...page, host: 'https://jobs.example.com' }] }],
  ['has two rows', { hostRules: [page, page] }],
  ['is no address', { hosts: { portal: 'hr.example.com' } }],
  ['A chat has no path', { services: { ...whole.services, chat: 'https://hr.example.com/chat' } }],
  [
    'hostRules, jobs.example.com, chat: "chat" is no address',
    { hostRules: [{ ...page, services: { chat: 'chat' } }] },
  ],
  ['needs six characters', { requestIvSuffix: 'abc' }],
])('the build stops: %s', (reason, change) => {
  expect(findWrong({ ...whole, ...change })).toEqual([expect.stringContaining(reason)]);
});

test('a phone needs whole addresses, and one for everybody', () => {
  const hosts = { portal: '/' };
  const services = { ...whole.services, chat: '/' };
  expect(findWrong({ ...whole, hosts, services }, true)).toEqual([
    'hosts: portal needs an address with "https://", or the phones of ACME reach nobody',
    'hosts: liverec_live needs an address with "https://", or the phones of ACME reach nobody',
    'services, chat: "/" would stay on the phone. It needs an address with "https://"',
  ]);
});

test.each<[string, Partial<Deployment>]>([
  ['hosts: uat has no address, so pages at uat.jobs.example.com', { hosts: { ...whole.hosts, uat: '' } }],
  ['no row of hostRules or serverConfig leads to uat', { hostRules: [page] }],
  ['services, chat: no address, so nobody can chat', { services: { ...whole.services, chat: '' } }],
  [
    'uat goes with liverec_uat, not with liverec_live',
    { serverConfig: { ...whole.serverConfig, TEST: { server_name: 'uat' } } },
  ],
  [
    'the application appends',
    { hosts: { ...whole.hosts, portal: 'https://hr.example.com/Recruitment/Route/OnBoarding' } },
  ],
  ['pages with HTTPS cannot talk to "http://hr.example.com"', { aadharUrl: 'http://hr.example.com' }],
])('the build tells: %s', (line, change) => {
  const usual = findMissing(whole);
  const told = findMissing({ ...whole, ...change }).filter((missing) => !usual.includes(missing));
  expect(told).toEqual([expect.stringContaining(line)]);
});

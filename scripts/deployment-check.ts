// Checks `src/config/deployment.ts` during the build. Errors stop the build, and missing settings are listed
// at the end. The compiler checks the names, so `npm run build` runs it first.
import type { Plugin } from 'vite';
import { company } from '../src/config/deployment';
import type { Deployment } from '../src/config/deployment-fields';
import type { ClassicEnvironment, MicroEnvironment } from '../src/config/environments';
import type { Service } from '../src/config/host-rules';
import { isWebAddress } from '../src/lib/texts';

/** What does not work without the URL. */
const features: Record<Service, string> = {
  chat: 'the chat is disabled',
  videoCalls: 'video calls are disabled',
  push: 'there are no push notifications about new messages',
  failureReports: 'you do not receive reports of failed requests',
  scanning: 'text recognition for uploaded documents is disabled',
  aadhaar: 'HR cannot add candidates by their Aadhaar number',
  analytics: 'page views are not recorded',
};

/** Services that require a key. */
const keys: [Service, keyof Deployment][] = [
  ['push', 'pushRestKey'],
  ['scanning', 'ocrCustomerKey'],
];

/**
 * The micro-service environment for each test environment. With any other, test users would appear in
 * production.
 */
const matchingMicro: Partial<Record<ClassicEnvironment, MicroEnvironment>> = {
  uat: 'liverec_uat',
  clientuat: 'liverec_uat',
  uaet: 'liverec_uat',
  dev: 'liverec_mdev',
  qa: 'liverec_mqa',
};

const formats: [keyof Deployment, RegExp, string][] = [
  ['requestIvSuffix', /^[!-~]{6}$/, 'must have six characters, the same as on the servers'],
  ['appName', /\S/, 'must not be empty'],
  ['supportAddress', /^[^\s@]+@[^\s@]+$/, 'must be an e-mail address'],
  ['storageKey', /^.{16,}$/, 'must have at least 16 characters'],
  [
    'sha1LiveApp',
    /^([0-9A-F]{2} ){19}[0-9A-F]{2}$/,
    'must have 20 pairs of the characters 0-9 and A-F, separated by spaces',
  ],
];

const samples: [keyof Deployment, string, string][] = [
  ['requestIvSuffix', '~Vk7q!', "is the demonstration's value. Your servers use another one"],
  ['supportAddress', 'support@velkhr.example', 'is not a real address, but users will write to it for help'],
];

/** The environments of a row in `hostRules` or `serverConfig`. */
interface Row {
  place: string;
  who: string;
  classic: ClassicEnvironment[];
  micro: MicroEnvironment;
}

const pageRows = ({ hostRules }: Deployment): Row[] =>
  hostRules.map(({ host, server, mrec }) => ({
    place: `hostRules, ${host}`,
    who: `pages at ${host}`,
    classic: [server],
    micro: mrec,
  }));

const companyRows = ({ serverConfig }: Deployment): Row[] =>
  Object.entries(serverConfig).map(([code, { server_name, production_server, mrec }]) => ({
    place: `serverConfig, ${code}`,
    who: `phones of ${code}`,
    classic: [...new Set([server_name, production_server ?? server_name])],
    micro: mrec || 'liverec_live',
  }));

/** Lists the environments that phones or pages connect to, with their users. */
function usedEnvironments(rows: Row[], fallback: Row): [environment: string, who: string][] {
  return (rows.length ? rows : [fallback]).flatMap(({ who, classic, micro }) =>
    [...classic, micro].map((name): [string, string] => [name, who]),
  );
}

const allPhones: Row = { place: '', who: 'phones', classic: ['portal'], micro: 'liverec_live' };
const allPages: Row = { place: '', who: 'all pages', classic: ['liverec'], micro: 'liverec_live' };

function urlsOf({ hosts, services, storePages, ...others }: Deployment): [place: string, string][] {
  const { hostRules, aadharUrl, languageFiles, versionService, releaseStatus, liveServer } = others;
  const groups: Record<string, Record<string, string>> = { hosts, services, storePages };
  for (const rule of hostRules) groups[`hostRules, ${rule.host}`] = rule.services ?? {};
  return [
    ...Object.entries(groups).flatMap(([group, addresses]) =>
      Object.entries(addresses).map(([key, address]): [string, string] => [`${group}, ${key}`, address]),
    ),
    ...Object.entries({ aadharUrl, languageFiles, versionService, releaseStatus, liveServer }),
  ];
}

const isRelativeUrl = (address: string) => /^\/(?!\/)/.test(address);
const isAbsoluteUrl = (address: string) =>
  /^https?:\/\//.test(address) && !/[\s?#*@]/.test(address) && isWebAddress(address);

/** Paths that the application appends itself. */
const appendedPaths = /\/(Recruitment|2015|velklogger|socket\.io|index\.html|api\/v1|kua)(\/|$)/i;

function keyErrors({ hostRules, serverConfig }: Deployment): string[] {
  const pages = hostRules.map(({ host }) => host);
  return [
    ...pages
      .filter((host) => !/^[a-z0-9-]+(\.[a-z0-9-]+)*(:\d+)?$/.test(host))
      .map(
        (host) =>
          `hostRules: "${host}" must be only a host name in lower case, such as "onboarding.example.com"`,
      ),
    ...pages
      .filter((host, index) => pages.indexOf(host) < index)
      .map((host) => `hostRules: there is more than one row for "${host}"`),
    ...Object.keys(serverConfig)
      .filter((code) => code !== code.toUpperCase())
      .map((code) => `serverConfig: "${code}" must be in capitals`),
  ];
}

/** Relative URLs do not work in the phone apps. */
function phoneErrors(deployment: Deployment): string[] {
  const hosts: Record<string, string> = deployment.hosts;
  const requirement = 'must be a URL that starts with "https://"';
  return [
    ...usedEnvironments(companyRows(deployment), allPhones)
      .filter(([name]) => !isAbsoluteUrl(hosts[name] ?? ''))
      .map(([name, who]) => `hosts: ${name} ${requirement}, because ${who} connect to it`),
    ...urlsOf(deployment)
      .filter(([place, address]) => !place.startsWith('host') && isRelativeUrl(address))
      .map(([place, address]) => `${place}: "${address}" does not work on phones. It ${requirement}`),
  ];
}

export function findErrors(deployment: Deployment, isPhone = false): string[] {
  return [
    ...keyErrors(deployment),
    ...urlsOf(deployment)
      .filter(([, address]) => address && !isRelativeUrl(address) && !isAbsoluteUrl(address))
      .map(
        ([place, address]) => `${place}: "${address}" is not a valid URL, such as "https://hr.example.com"`,
      ),
    ...urlsOf(deployment)
      .filter(([place, address]) => /^(services|hostRules).*, chat$/.test(place) && /\w\/./.test(address))
      .map(([place, address]) => `${place}: "${address}" must not have a path after the host`),
    ...formats
      .filter(([key, format]) => !format.test(String(deployment[key] ?? '')))
      .map(([key, , requirement]) => `${key}: "${deployment[key]}" ${requirement}`),
    ...(isPhone ? phoneErrors(deployment) : []),
  ];
}

export function findWarnings(deployment: Deployment, isPhone = false): string[] {
  const hosts: Record<string, string> = deployment.hosts;
  const pages = usedEnvironments(pageRows(deployment), allPages);
  // The defaults for companies without a row.
  const used = [
    'liverec',
    'portal',
    'clientuat',
    ...[...pages, ...usedEnvironments(companyRows(deployment), allPhones)].map(([name]) => name),
  ];
  return [
    ...pages
      .filter(([name]) => !isPhone && !hosts[name])
      .map(
        ([name, who]) =>
          `hosts: ${name} has no URL, so ${who} send requests to their own server. If that is correct, enter "/"`,
      ),
    ...Object.keys(hosts)
      .filter((key) => !key.startsWith('liverec_') && !used.some((name) => `${key}_`.startsWith(`${name}_`)))
      .map((key) => `hosts: ${key} is not used by any row of hostRules or serverConfig`),
    ...Object.entries(features)
      .filter(([key]) => !deployment.services[key as Service])
      .map(([key, loss]) => `services, ${key}: no URL, so ${loss}`),
    ...urlsOf(deployment)
      .filter(([, address]) => /^http:\/\/(?!([\w-]+\.)*localhost|127\.)/.test(address))
      .map(([place, address]) => `${place}: pages with HTTPS cannot connect to "${address}"`),
    ...urlsOf(deployment)
      .filter(([place, address]) => /^(host|services)/.test(place) && appendedPaths.test(address))
      .map(
        ([place, address]) => `${place}: "${address}" contains a path that the application appends itself`,
      ),
    ...[...pageRows(deployment), ...companyRows(deployment)].flatMap(({ place, classic, micro }) =>
      classic
        .filter((name) => (matchingMicro[name] ?? micro) !== micro)
        .map((name) => `${place}: ${name} must be combined with ${matchingMicro[name]}, not with ${micro}`),
    ),
    ...keys
      .filter(([service, key]) => deployment.services[service] && !deployment[key])
      .map(([service, key]) => `${key}: is empty, but ${service} rejects requests without it`),
    ...samples
      .filter(([key, sample]) => deployment[key] === sample)
      .map(([key, sample, meaning]) => `${key}: "${sample}" ${meaning}`),
  ];
}

/** The phone apps are built with `--mode phone`. */
export function deploymentCheck(): Plugin {
  let report = () => {};
  const list = (title: string, lines: string[]) =>
    [`\nsrc/config/deployment.ts ${title}:`, ...lines.map((line) => `  - ${line}`), ''].join('\n');
  return {
    name: 'deployment-check',
    apply: 'build',
    configResolved({ mode, logger }) {
      const isPhone = mode === 'phone';
      const errors = findErrors(company, isPhone);
      if (errors.length) {
        const error = new Error(list('contains errors', errors));
        // Hides the stack trace, which does not help here.
        error.stack = error.message;
        throw error;
      }
      const warnings = findWarnings(company, isPhone);
      if (warnings.length) report = () => logger[isPhone ? 'warn' : 'info'](list('is incomplete', warnings));
    },
    closeBundle: () => report(),
  };
}

// Reads `src/config/deployment.ts` at each build. What cannot work stops the build; what is missing is listed at its end.
// Names are the compiler's to check, which `npm run build` asks first.
import type { Plugin } from 'vite';
import { company } from '../src/config/deployment';
import type { Deployment } from '../src/config/deployment-fields';
import type { ClassicEnvironment, MicroEnvironment } from '../src/config/environments';
import type { Service } from '../src/config/host-rules';
import { isWebAddress } from '../src/lib/texts';

/** What is lost without the address. */
const features: Record<Service, string> = {
  chat: 'nobody can chat',
  videoCalls: 'the chat has no video calls',
  push: 'nobody who is away hears of new messages',
  failureReports: 'you will not hear of requests that fail',
  scanning: 'nothing is read from uploaded documents',
  aadhaar: 'HR cannot add people by their Aadhaar number',
  analytics: 'page views are not counted',
};

/** What a service has issued, and answers nobody without. */
const keys: [Service, keyof Deployment][] = [
  ['push', 'pushRestKey'],
  ['scanning', 'ocrCustomerKey'],
];

/** Test environments, whose people would otherwise end up among the real ones. */
const partners: Partial<Record<ClassicEnvironment, MicroEnvironment>> = {
  uat: 'liverec_uat',
  clientuat: 'liverec_uat',
  uaet: 'liverec_uat',
  dev: 'liverec_mdev',
  qa: 'liverec_mqa',
};

const formats: [keyof Deployment, RegExp, string][] = [
  ['requestIvSuffix', /^[!-~]{6}$/, 'needs six characters, the same as on the servers'],
  ['appName', /\S/, 'needs a name'],
  ['supportAddress', /^[^\s@]+@[^\s@]+$/, 'needs an e-mail address'],
  ['storageKey', /^.{16,}$/, 'needs 16 characters or more'],
  [
    'sha1LiveApp',
    /^([0-9A-F]{2} ){19}[0-9A-F]{2}$/,
    'needs 20 pairs of 0-9 and A-F with blanks between them',
  ],
];

const samples: [keyof Deployment, string, string][] = [
  ['requestIvSuffix', '~Vk7q!', "is the demonstration's; your servers will hold another one"],
  ['supportAddress', 'support@velkhr.example', 'is where people will write for help'],
];

/** A row that sends somebody to environments. */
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
    who: `the phones of ${code}`,
    classic: [...new Set([server_name, production_server ?? server_name])],
    micro: mrec || 'liverec_live',
  }));

/** The environments that a phone or a page will ask, and who does. */
function usedBy(rows: Row[], everybody: Row): [environment: string, who: string][] {
  return (rows.length ? rows : [everybody]).flatMap(({ who, classic, micro }) =>
    [...classic, micro].map((name): [string, string] => [name, who]),
  );
}

const allPhones: Row = { place: '', who: 'the phones', classic: ['portal'], micro: 'liverec_live' };
const allPages: Row = { place: '', who: 'all pages', classic: ['liverec'], micro: 'liverec_live' };

function addressesOf({ hosts, services, storePages, ...others }: Deployment): [place: string, string][] {
  const { hostRules, aadharUrl, versionService, releaseStatus, liveServer } = others;
  const groups: Record<string, Record<string, string>> = { hosts, services, storePages };
  for (const rule of hostRules) groups[`hostRules, ${rule.host}`] = rule.services ?? {};
  return [
    ...Object.entries(groups).flatMap(([group, addresses]) =>
      Object.entries(addresses).map(([key, address]): [string, string] => [`${group}, ${key}`, address]),
    ),
    ...Object.entries({ aadharUrl, versionService, releaseStatus, liveServer }),
  ];
}

const isOwnServer = (address: string) => /^\/(?!\/)/.test(address);
const isWhole = (address: string) =>
  /^https?:\/\//.test(address) && !/[\s?#*@]/.test(address) && isWebAddress(address);

/** What the application appends itself. */
const appended = /\/(Recruitment|2015|velklogger|socket\.io|index\.html|api\/v1|kua)(\/|$)/i;

function wrongKeys({ hostRules, serverConfig }: Deployment): string[] {
  const pages = hostRules.map(({ host }) => host);
  return [
    ...pages
      .filter((host) => !/^[a-z0-9-]+(\.[a-z0-9-]+)*(:\d+)?$/.test(host))
      .map((host) => `hostRules: "${host}" has to be a host alone, such as "onboarding.example.com"`),
    ...pages
      .filter((host, index) => pages.indexOf(host) < index)
      .map((host) => `hostRules: "${host}" has two rows`),
    ...Object.keys(serverConfig)
      .filter((code) => code !== code.toUpperCase())
      .map((code) => `serverConfig: "${code}" has to be in capitals`),
  ];
}

/** What would stay on the phone. */
function wrongOnPhone(deployment: Deployment): string[] {
  const hosts: Record<string, string> = deployment.hosts;
  const need = 'needs an address with "https://"';
  return [
    ...usedBy(companyRows(deployment), allPhones)
      .filter(([name]) => !isWhole(hosts[name] ?? ''))
      .map(([name, who]) => `hosts: ${name} ${need}, or ${who} reach nobody`),
    ...addressesOf(deployment)
      .filter(([place, address]) => !place.startsWith('host') && isOwnServer(address))
      .map(([place, address]) => `${place}: "${address}" would stay on the phone. It ${need}`),
  ];
}

export function findWrong(deployment: Deployment, isPhone = false): string[] {
  return [
    ...wrongKeys(deployment),
    ...addressesOf(deployment)
      .filter(([, address]) => address && !isOwnServer(address) && !isWhole(address))
      .map(([place, address]) => `${place}: "${address}" is no address like "https://hr.example.com"`),
    ...addressesOf(deployment)
      .filter(([place, address]) => /^(services|hostRules).*, chat$/.test(place) && /\w\/./.test(address))
      .map(([place, address]) => `${place}: "${address}" has to end with the host. A chat has no path`),
    ...formats
      .filter(([key, format]) => !format.test(String(deployment[key] ?? '')))
      .map(([key, , need]) => `${key}: "${deployment[key]}" ${need}`),
    ...(isPhone ? wrongOnPhone(deployment) : []),
  ];
}

export function findMissing(deployment: Deployment, isPhone = false): string[] {
  const hosts: Record<string, string> = deployment.hosts;
  const pages = usedBy(pageRows(deployment), allPages);
  // Companies without a row have these.
  const used = [
    'liverec',
    'portal',
    'clientuat',
    ...[...pages, ...usedBy(companyRows(deployment), allPhones)].map(([name]) => name),
  ];
  return [
    ...pages
      .filter(([name]) => !isPhone && !hosts[name])
      .map(
        ([name, who]) =>
          `hosts: ${name} has no address, so ${who} ask their own server. Write "/" if it answers`,
      ),
    ...Object.keys(hosts)
      .filter((key) => !key.startsWith('liverec_') && !used.some((name) => `${key}_`.startsWith(`${name}_`)))
      .map((key) => `hosts: no row of hostRules or serverConfig leads to ${key}`),
    ...Object.entries(features)
      .filter(([key]) => !deployment.services[key as Service])
      .map(([key, loss]) => `services, ${key}: no address, so ${loss}`),
    ...addressesOf(deployment)
      .filter(([, address]) => /^http:\/\/(?!([\w-]+\.)*localhost|127\.)/.test(address))
      .map(([place, address]) => `${place}: pages with HTTPS cannot talk to "${address}"`),
    ...addressesOf(deployment)
      .filter(([place, address]) => /^(host|services)/.test(place) && appended.test(address))
      .map(
        ([place, address]) => `${place}: the application appends the service's path itself to "${address}"`,
      ),
    ...[...pageRows(deployment), ...companyRows(deployment)].flatMap(({ place, classic, micro }) =>
      classic
        .filter((name) => (partners[name] ?? micro) !== micro)
        .map((name) => `${place}: ${name} goes with ${partners[name]}, not with ${micro}`),
    ),
    ...keys
      .filter(([service, key]) => deployment.services[service] && !deployment[key])
      .map(([service, key]) => `${key}: is empty, and ${service} refuses whoever has none`),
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
      const wrong = findWrong(company, isPhone);
      if (wrong.length) {
        const error = new Error(list('cannot work like this', wrong));
        // The place in this file helps nobody.
        error.stack = error.message;
        throw error;
      }
      const missing = findMissing(company, isPhone);
      if (missing.length) report = () => logger[isPhone ? 'warn' : 'info'](list('leaves out', missing));
    },
    closeBundle: () => report(),
  };
}

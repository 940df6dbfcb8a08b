// Checks `src/config/deployment.ts` during the build. Errors stop the build, and missing settings are listed
// at the end. The compiler checks the names, so `npm run build` runs it first.
import type { Plugin } from 'vite';
import { version } from '../package.json' with { type: 'json' };
import { company } from '../src/config/deployment';
import type { Deployment } from '../src/config/deployment-fields';
import {
  type ClassicEnvironment,
  classicPaths,
  type MicroEnvironment,
  microPaths,
  pathExceptions,
} from '../src/config/environments';
import type { HostRule, Service } from '../src/config/host-rules';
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

/**
 * A missing setting is tested as an empty text, so it fails these patterns as well. The
 * fingerprint is 19 pairs that are each followed by a space, and a last one without: lower case or
 * colons are rejected.
 */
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

const foreign = "is the demonstration's value. Enter the one that you received from the service";

/** With the service that needs the setting, if it is not always needed. */
const samples: [keyof Deployment, string, string, Service?][] = [
  ['requestIvSuffix', '~Vk7q!', "is the demonstration's value. Your servers use another one"],
  ['supportAddress', 'support@velkhr.example', 'is not a real address, but users will write to it for help'],
  ['chatApplicationId', 'e45598e41a406c810ab0f4e14f43f4258', foreign, 'chat'],
  ['chatUserPassword', 'chat-demo', foreign, 'chat'],
  ['pushApplicationId', '00000000-0000-0000-0000-000000000000', foreign, 'push'],
  ['analyticsAccountId', 'AN-00000000-0', foreign, 'analytics'],
  ['saCode', '86c3e7', foreign, 'aadhaar'],
  ['salt', '09ad3d285d', foreign, 'aadhaar'],
];

/** The environments of a row in `hostRules` or `serverConfig`. */
interface Row {
  /**
   * Where the setting is found, as the start of a warning. The fallback rows leave it empty,
   * because only their `who` and environments are used.
   */
  place: string;
  /**
   * The subject of a sentence in the messages. It has to be plural, as in "pages at
   * jobs.example.com send requests".
   */
  who: string;
  /**
   * One server for pages, but up to two for phones, which can have a separate production server.
   */
  classic: ClassicEnvironment[];
  micro: MicroEnvironment;
}

/**
 * Keeps the order of `hostRules`, which is also the order in which `listPages` prints the rows.
 */
const pageRows = ({ hostRules }: Deployment): Row[] =>
  hostRules.map(({ host, server, mrec }) => ({
    place: `hostRules, ${host}`,
    who: `pages at ${host}`,
    classic: [server],
    micro: mrec,
  }));

/**
 * A company without a production server uses `server_name` for both, and the set removes the
 * duplicate. `{ server_name: 'portal' }` therefore becomes `['portal']` with `liverec_live`.
 */
const companyRows = ({ serverConfig }: Deployment): Row[] =>
  Object.entries(serverConfig).map(([code, { server_name, production_server, mrec }]) => ({
    place: `serverConfig, ${code}`,
    who: `phones of ${code}`,
    classic: [...new Set([server_name, production_server ?? server_name])],
    micro: mrec || 'liverec_live',
  }));

/** Lists the environments that phones or pages connect to, with their users. */
function usedEnvironments(rows: Row[], fallback: Row): [environment: string, who: string][] {
  // The fallback counts only if there are no rows at all. An environment that two rows share is
  // listed twice, once for each user, so that messages can name both.
  return (rows.length ? rows : [fallback]).flatMap(({ who, classic, micro }) =>
    [...classic, micro].map((name): [string, string] => [name, who]),
  );
}

const allPhones: Row = { place: '', who: 'phones', classic: ['portal'], micro: 'liverec_live' };
const allPages: Row = { place: '', who: 'all pages', classic: ['liverec'], micro: 'liverec_live' };

interface Url {
  /**
   * Such as "services, chat", "hostRules, jobs.example.com, chat" or just "aadharUrl". The checks
   * select URLs by matching this text, so a change of its format has to be made in their patterns
   * too.
   */
  place: string;
  /**
   * Can be empty, which is not an error for most settings: the checks skip it or give a warning.
   */
  url: string;
  /** The application appends nothing, so it can have a query. */
  isComplete: boolean;
}

/**
 * Flattens all settings that contain URLs into one list, so that each check is a filter over it. A
 * new setting with a URL is only checked once it is added here.
 */
function urlsOf({ hosts, services, storePages, ...others }: Deployment): Url[] {
  const { hostRules, aadharUrl, languageFiles, versionService, releaseStatus, liveServer } = others;
  const groups: Record<string, Record<string, string>> = { hosts, services, storePages };
  // Each row gets a group of its own, because its URLs can differ from the common ones. A row
  // without services adds nothing to the list.
  for (const rule of hostRules) groups[`hostRules, ${rule.host}`] = rule.services ?? {};
  return [
    ...Object.entries(groups).flatMap(([group, urls]) =>
      Object.entries(urls).map(([key, url]) => [`${group}, ${key}`, url] as const),
    ),
    ...Object.entries({ aadharUrl, languageFiles, versionService, releaseStatus, liveServer }),
  ].map(([place, url]) => ({
    place,
    url,
    isComplete: /^storePages|analytics$|^aadharUrl|^releaseStatus/.test(place),
  }));
}

/**
 * Accepts "/" and "/hr", but not "//hr.example.com", which browsers read as another host.
 */
const isRelativeUrl = (url: string) => /^\/(?!\/)/.test(url);
const isAbsoluteUrl = ({ url, isComplete }: Pick<Url, 'url' | 'isComplete'>) =>
  /^https?:\/\//.test(url) && !(isComplete ? /\s/ : /[\s?#*@]/).test(url) && isWebAddress(url);

const paths = Object.values({ ...classicPaths, ...microPaths, ...pathExceptions });
/** The first folder of each path that the application appends itself. */
const appended = new Set([
  ...paths.flatMap((path) => path?.split('/')[1]?.toLowerCase() || []),
  ...['velklogger', 'socket.io', 'index.html', 'api', 'kua'],
]);
/**
 * The first test also protects `new URL`, which throws for relative URLs such as "/". Whole
 * folders are compared, in any position and regardless of case: "/hr/API" is found, "/hr/api-docs"
 * is not.
 */
const repeatsPath = ({ url }: Url) =>
  isWebAddress(url) && new URL(url).pathname.split('/').some((folder) => appended.has(folder.toLowerCase()));

/**
 * Checks the keys by which rows are found. A port is allowed, as in "jobs.example.com:8443",
 * unless it is a default one. For duplicates, `indexOf` gives the first row with that host, so
 * only the later ones are reported.
 */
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
      .filter((host) => /:(80|443)$/.test(host))
      .map((host) => `hostRules: "${host}" never matches, because browsers omit the default port. Remove it`),
    ...pages
      .filter((host, index) => pages.indexOf(host) < index)
      .map((host) => `hostRules: there is more than one row for "${host}"`),
    ...Object.keys(serverConfig)
      .filter((code) => code !== code.toUpperCase())
      .map((code) => `serverConfig: "${code}" must be in capitals`),
  ];
}

/**
 * A page can resolve "/" against its own server, but here every URL has to be absolute and use
 * HTTPS.
 */
function phoneErrors(deployment: Deployment, version: string): string[] {
  const hosts: Record<string, string> = deployment.hosts;
  const requirement = 'must be a URL that starts with "https://"';
  // The default value makes an environment that is missing from `hosts` fail, just like an empty
  // one.
  const isSecure = (url = '') => url.startsWith('https://');
  // Hosts are checked only if a phone connects to them, so a test server for pages may stay "/".
  // The second filter therefore skips `hosts`, and also `hostRules`, which phones do not use. The
  // version needs three numbers, the last two with at most two digits: "3.10.2" passes, "4.100.0"
  // does not.
  return [
    ...usedEnvironments(companyRows(deployment), allPhones)
      .filter(([name]) => !isSecure(hosts[name]))
      .map(([name, who]) => `hosts: ${name} ${requirement}, because ${who} connect to it`),
    ...urlsOf(deployment)
      .filter(({ place, url }) => !place.startsWith('host') && url && !isSecure(url))
      .map(({ place, url }) => `${place}: "${url}" does not work on phones. It ${requirement}`),
    ...(/^\d+\.\d\d?\.\d\d?$/.test(version)
      ? []
      : [`package.json: app stores do not accept the version "${version}". Use one such as 4.0.12`]),
  ];
}

/** A misspelt host would silently get the environment of its parent domain, or the default one. */
export function listPages(deployment: Deployment): string[] {
  const rows = pageRows(deployment);
  // The last line is for hosts that no row matches. Without rows, these are all pages.
  const others = { ...allPages, who: rows.length ? 'all other pages' : 'all pages' };
  return [...rows, others].map(({ who, classic, micro }) => `${who} to ${[...classic, micro].join(' and ')}`);
}

/** `phoneVersion` is the version of the phone apps, if the build is for them. */
export function findErrors(deployment: Deployment, phoneVersion?: string): string[] {
  const urls = urlsOf(deployment);
  return [
    ...keyErrors(deployment),
    ...urls
      .filter((row) => row.url && !isRelativeUrl(row.url) && !isAbsoluteUrl(row))
      .map(({ place, url }) => `${place}: "${url}" is not a valid URL, such as "https://hr.example.com"`),
    ...urls
      .filter(({ place, url }) => /^(services|hostRules).*, chat$/.test(place) && /\w\/./.test(url))
      .map(({ place, url }) => `${place}: "${url}" must not have a path after the host`),
    ...urls
      .filter(({ place, url }) => place.endsWith('videoCalls') && url === '/')
      .map(({ place }) => `${place}: "/" is the login page. Enter the URL of the page for video calls`),
    ...formats
      .filter(([key, format]) => !format.test(String(deployment[key] ?? '')))
      .map(([key, , requirement]) => `${key}: "${deployment[key]}" ${requirement}`),
    ...(phoneVersion ? phoneErrors(deployment, phoneVersion) : []),
  ];
}

/** Pages use the URLs of their row in `hostRules` first, phones only the common ones. */
function missingServices({ hostRules, services }: Deployment, isPhone: boolean): string[] {
  // An empty row stands for users that have only the common services.
  const rows: Partial<HostRule>[] = isPhone || !hostRules.length ? [{}] : hostRules;
  return Object.entries(features).flatMap(([service, loss]) => {
    // The row's own value wins even if it is empty, so a row can turn off a service that the
    // others have.
    const without = rows.filter((row) => !{ ...services, ...row.services }[service as Service]);
    if (!without.length) return [];
    // Hosts are named only if some pages have the service and others do not. If one of two rows
    // lacks it, the line contains "at jobs.example.com", and if both do, no host.
    const where = without.length < rows.length ? `at ${without.map(({ host }) => host).join(' and ')} ` : '';
    return `services, ${service}: no URL, so ${where}${loss}`;
  });
}

export function findWarnings(deployment: Deployment, isPhone = false): string[] {
  const hosts: Record<string, string> = deployment.hosts;
  const pages = usedEnvironments(pageRows(deployment), allPages);
  // One URL is enough, whether it is a common one or from a single row. Keys and sample values of
  // services that nobody uses are then not reported.
  const isOn = (service: Service) =>
    urlsOf(deployment).some(({ place, url }) => url && place.endsWith(`, ${service}`));
  // The defaults for companies without a row.
  const used = [
    'liverec',
    'portal',
    'clientuat',
    ...[...pages, ...usedEnvironments(companyRows(deployment), allPhones)].map(([name]) => name),
  ];
  // The added underscores compare whole words of a host's key: `portal_file_upload_path` belongs
  // to `portal`, but a key `uat2` would not belong to `uat`. Keys with `liverec_` are never
  // reported as unused. Servers without an entry in `matchingMicro` can be combined with any
  // micro-service environment.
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
    ...missingServices(deployment, isPhone),
    ...urlsOf(deployment)
      .filter(({ url }) => /^http:\/\/(?!([\w-]+\.)*localhost|127\.)/.test(url))
      .map(({ place, url }) => `${place}: pages with HTTPS cannot connect to "${url}"`),
    ...urlsOf(deployment)
      .filter((row) => !row.isComplete && repeatsPath(row))
      .map(({ place, url }) => `${place}: "${url}" contains a path that the application appends itself`),
    ...[...pageRows(deployment), ...companyRows(deployment)].flatMap(({ place, classic, micro }) =>
      classic
        .filter((name) => (matchingMicro[name] ?? micro) !== micro)
        .map((name) => `${place}: ${name} must be combined with ${matchingMicro[name]}, not with ${micro}`),
    ),
    ...keys
      .filter(([service, key]) => isOn(service) && !deployment[key])
      .map(([service, key]) => `${key}: is empty, but ${service} rejects requests without it`),
    ...samples
      .filter(([key, sample, , service]) => deployment[key] === sample && (!service || isOn(service)))
      .map(([key, sample, meaning]) => `${key}: "${sample}" ${meaning}`),
    ...(['android', 'ios'] as const)
      .filter((system) => isPhone && /^$|velkhr\.example/.test(deployment.storePages[system]))
      .map(
        (system) => `storePages, ${system}: has no URL of your own, so "Upgrade Now" does not open the store`,
      ),
  ];
}

/** The phone apps are built with `--mode phone`. */
export function deploymentCheck(): Plugin {
  // Filled when the configuration is known, but printed only after the bundle, where the bundler's
  // own output does not push the lines out of sight.
  const reports: (() => void)[] = [];
  const list = (title: string, lines: string[]) =>
    [`\nsrc/config/deployment.ts ${title}:`, ...lines.map((line) => `  - ${line}`), ''].join('\n');
  return {
    name: 'deployment-check',
    apply: 'build',
    // Runs before anything is bundled, so a configuration with errors produces no files. The
    // version is passed only for phones, which turns on their stricter checks.
    configResolved({ mode, logger }) {
      const isPhone = mode === 'phone';
      const errors = findErrors(company, isPhone ? version : undefined);
      if (errors.length) {
        // An exception would hide the list between lines that do not help here.
        logger.error(list('contains errors', errors));
        process.exit(1);
      }
      const warnings = findWarnings(company, isPhone);
      // Phones do not use `hostRules`, so the list of pages would say nothing about their build.
      if (!isPhone) reports.push(() => logger.info(list('connects', listPages(company))));
      if (warnings.length)
        reports.push(() => logger[isPhone ? 'warn' : 'info'](list('is incomplete', warnings)));
    },
    closeBundle: () => {
      for (const report of reports) report();
    },
  };
}

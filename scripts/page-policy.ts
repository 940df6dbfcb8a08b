// Writes into each start page what it may load and whom it may talk to, so that this holds wherever the page is
// served from, and in a phone's shell too.
import type { Plugin } from 'vite';
import { company } from '../src/config/deployment';
import { escapeMarkup, isWebAddress } from '../src/lib/texts';

const origins = (addresses: string[]) =>
  addresses.filter(isWebAddress).map((address) => new URL(address).origin);

function servers(): string {
  const { hostRules, hosts, versionService, aadharUrl, releaseStatus } = company;
  const services = [company.services, ...hostRules.map((rule) => rule.services ?? {})];
  const all = [
    ...origins([...[hosts, ...services].flatMap(Object.values), versionService, aadharUrl, releaseStatus]),
    ...origins(services.map(({ chat = '' }) => chat)).map((origin) => origin.replace('http', 'ws')),
  ];
  return [...new Set(all)].join(' ');
}

const policy = (own: string) =>
  Object.entries({
    'default-src': "'self'",
    'script-src': "'self' 'wasm-unsafe-eval'",
    // Companies style their own markup.
    'style-src': "'self' 'unsafe-inline'",
    'img-src': `'self' https: data: blob: ${own}`,
    'media-src': `'self' https: data: blob: ${own}`,
    'connect-src': `'self' data: blob: ${own}`,
    'frame-src': `'self' https: blob: ${own}`,
    'worker-src': "'self' blob:",
    'object-src': "'none'",
    'base-uri': "'self'",
    // Forms are sent by scripts; a tap before those have arrived must not put what was typed into the address.
    'form-action': "'none'",
  })
    .map((rule) => rule.join(' '))
    .join('; ');

export function pagePolicy(): Plugin {
  return {
    name: 'page-policy',
    transformIndexHtml: (html) =>
      html
        // Behind the character set, which has to stand in a page's first bytes, and before all that loads.
        .replace(
          /<meta charset[^>]*>/,
          `$&\n    <meta http-equiv="Content-Security-Policy" content="${policy(servers())}" />`,
        )
        .replace(/<title>.*<\/title>/, () => `<title>${escapeMarkup(company.appName)}</title>`),
  };
}

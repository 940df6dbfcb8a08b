// Writes into each start page what it may load and whom it may talk to, so that this holds wherever the page is
// served from, and in a phone's shell too.
import type { Plugin } from 'vite';
import { deployment } from '../src/config/deployment';
import { isWebAddress } from '../src/lib/texts';

const { hosts, versionService, aadharUrl, releaseStatus } = deployment;

const servers = Object.entries({ ...hosts, versionService, aadharUrl, release: releaseStatus.url })
  .filter(([, address]) => isWebAddress(address))
  .flatMap(([name, address]) => {
    const { origin } = new URL(address);
    return name === 'LIVE_CHAT_SERVER' ? [origin, origin.replace('http', 'ws')] : [origin];
  });

const policy = Object.entries({
  'default-src': "'self'",
  'script-src': "'self' 'wasm-unsafe-eval'",
  // Companies style their own markup.
  'style-src': "'self' 'unsafe-inline'",
  'img-src': "'self' https: data: blob:",
  'media-src': "'self' https: data: blob:",
  'connect-src': ["'self' data: blob:", ...new Set(servers)].join(' '),
  'frame-src': "'self' https: blob:",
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
      // Behind the character set, which has to stand in a page's first bytes, and before all that loads.
      html.replace(
        /<meta charset[^>]*>/,
        `$&\n    <meta http-equiv="Content-Security-Policy" content="${policy}" />`,
      ),
  };
}

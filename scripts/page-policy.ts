// Adds a content security policy to each start page, so that it also applies on any web server and in the
// phone apps. Also sets the page's title and colour.
import { createHash } from 'node:crypto';
import { readFileSync } from 'node:fs';
import { join } from 'node:path';
import type { Plugin } from 'vite';
import { company } from '../src/config/deployment';
import { escapeMarkup, isWebAddress } from '../src/lib/texts';
import { root } from './tools.mjs';

const origins = (addresses: string[]) =>
  addresses.filter(isWebAddress).map((address) => new URL(address).origin);

function servers(): string {
  const { hostRules, hosts, languageFiles, versionService, aadharUrl, releaseStatus } = company;
  const services = [company.services, ...hostRules.map((rule) => rule.services ?? {})];
  const all = [
    ...origins([...[hosts, ...services].flatMap(Object.values), languageFiles, versionService]),
    ...origins([aadharUrl, releaseStatus]),
    ...origins(services.map(({ chat = '' }) => chat)).map((origin) => origin.replace('http', 'ws')),
  ];
  return [...new Set(all)].join(' ');
}

const policy = (own: string) =>
  Object.entries({
    'default-src': "'self'",
    'script-src': "'self'",
    // Companies use inline styles in their HTML.
    'style-src': "'self' 'unsafe-inline'",
    'img-src': `'self' https: data: blob: ${own}`,
    'media-src': `'self' https: data: blob: ${own}`,
    'connect-src': `'self' data: blob: ${own}`,
    'frame-src': `'self' https: blob: ${own}`,
    'worker-src': "'self' blob:",
    'object-src': "'none'",
    'base-uri': "'self'",
    // Scripts submit all forms. If one is submitted before they have loaded, the input must not appear in the
    // URL.
    'form-action': "'none'",
  })
    .map((rule) => rule.join(' '))
    .join('; ');

function brandColour(): string {
  const tokens = readFileSync(join(root, 'src/styles/tokens.css'), 'utf8');
  return /--brand: (.*);/.exec(tokens)?.[1] ?? '';
}

function allowInlineScripts(html: string): string {
  const scripts = html.matchAll(/<script(?![^>]* src=)[^>]*>(.*?)<\/script>/gs);
  const digests = [...scripts].map(
    ([, script = '']) => `'sha256-${createHash('sha256').update(script).digest('base64')}'`,
  );
  return html.replace("script-src 'self'", ["script-src 'self'", ...digests].join(' '));
}

export function pagePolicy(): Plugin {
  return {
    name: 'page-policy',
    transformIndexHtml: (html) =>
      html
        // After the character set, which must be in the first bytes of the page, and before anything that
        // loads a file.
        .replace(
          /<meta charset[^>]*>/,
          `$&\n    <meta http-equiv="Content-Security-Policy" content="${policy(servers())}" />`,
        )
        .replace('%brand%', brandColour)
        .replace(/<title>.*<\/title>/, () => `<title>${escapeMarkup(company.appName)}</title>`),
    // The build adds inline scripts after all other changes to the pages.
    generateBundle: {
      order: 'post',
      handler(_options, bundle) {
        for (const page of Object.values(bundle)) {
          if (page.type === 'asset' && page.fileName.endsWith('.html'))
            page.source = allowInlineScripts(String(page.source));
        }
      },
    },
  };
}

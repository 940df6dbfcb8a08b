import { expect, test } from 'vitest';
import { deployment } from './deployment';
import { urls } from './urls';

test('every company and every host rule leads to environments that exist', () => {
  const pointers = [
    ...Object.values(deployment.serverConfig).flatMap((row) => [
      `${row.server_name}_server`,
      `${row.production_server}_server_new`,
      `${row.mrec || 'liverec_live'}_server`,
    ]),
    ...deployment.hostRules.flatMap((rule) => [`${rule.server}_server`, `${rule.mrec}_server`]),
  ];
  expect(pointers.filter((key) => !(key in urls.baseUrls))).toEqual([]);
});

test('no host rule hides a later one', () => {
  const texts = deployment.hostRules.map((rule) => rule.host);
  const reached = texts.map((text) => texts.findIndex((candidate) => text.includes(candidate)));
  expect(reached).toEqual(texts.map((_, index) => index));
});

// The available languages and their translation files.
import type { FastifyInstance } from 'fastify';
import { languageFiles } from '../languages/files';
import type { LanguageRow } from '../src/contracts/language';
import { hindi } from './data/application-form';

/**
 * Describes the selectable languages as rows and serves the translations as JSON. The key connects
 * the two: a row's address ends in the key, and the route is registered under the same one.
 */
const languages = [
  { id: '1', key: 'english', name: 'English' },
  { id: '2', key: 'arabic', name: 'العربية' },
];

/** The files can only change with a new start. */
const updated = new Date().toISOString();

export function languageRows(origin: string): LanguageRow[] {
  return languages.map(({ id, key, name }) => ({
    AppLanguageId: id,
    ShortName: key,
    Name: name,
    languageFileURL: `${origin}/languages/${key}.json`,
    UpdatedDate: updated,
  }));
}

export function serveLanguageFiles(app: FastifyInstance): void {
  // Hindi has a route but no row above. Being spread last, it replaces an entry of the same name.
  for (const [key, texts] of Object.entries({ ...languageFiles, hindi }))
    app.get(`/languages/${key}.json`, async () => texts);
}

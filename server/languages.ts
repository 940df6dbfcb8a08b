// The languages that the application can be shown in, and their files.
import type { FastifyInstance } from 'fastify';
import { arabic } from '../languages/arabic/arabic';
import type { LanguageRow } from '../src/contracts/language';
import { hindi } from './data/application-form';

const english = Object.fromEntries(Object.keys(arabic).map((text) => [text, text]));
const languages = [
  { id: '1', key: 'english', name: 'English', texts: english },
  { id: '2', key: 'arabic', name: 'العربية', texts: arabic },
];

export function languageRows(origin: string, now: number): LanguageRow[] {
  return languages.map(({ id, key, name }) => ({
    AppLanguageId: id,
    ShortName: key,
    Name: name,
    languageFileURL: `${origin}/languages/${key}.json`,
    UpdatedDate: new Date(now).toISOString(),
  }));
}

export function serveLanguageFiles(app: FastifyInstance): void {
  const files = [...languages, { key: 'hindi', texts: hindi }];
  for (const { key, texts } of files) app.get(`/languages/${key}.json`, async () => texts);
}

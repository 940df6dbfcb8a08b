import { expect, test } from 'vitest';
import { arabic } from '../../../languages/arabic/arabic';
import { messages } from '../../config/messages';

const files = import.meta.glob<string>(
  [
    '/src/**/*.ts',
    '!/src/{superseded,console}/**',
    '!/src/**/{*.test,fixture,messages,notifications,placeholders}.ts',
  ],
  { query: '?raw', import: 'default', eager: true },
);
const source = Object.values(files).join('\n');

const quoted = /'(?:[^'\\\n]|\\.)+'|"(?:[^"\\\n]|\\.)+"/.source;
const calls = /(?:translate(?:Text|Count)|[tT]ryAgain)\(|[pP]age\('\w+',/.source;
const columns = /\b(?:label|title|hint|caption|emptyText|btnText): /.source;
/** The texts of the screens, and of the tables from which they take theirs. */
const texts = new RegExp(`(?:${calls}|${columns})\\s*((?:${quoted}|\\s*\\+\\s*)+)`, 'g');
const read = (code: string) =>
  [...code.matchAll(new RegExp(quoted, 'g'))]
    .map(([part]) => part.slice(1, -1).replace(/\\(.)/g, '$1'))
    .join('');

/**
 * Sentences, and captions in tables, such as ['Type:', …] on cards and ['Joining date', …] in questions. Elsewhere, texts like
 * them are written to the console.
 */
const others =
  /'[A-Z](?:[^'\\\n]|\\.)*[:.?]'|"[A-Z](?:[^"\\\n]|\\.)*[:.?]"|(?<=\[)'[A-Z][a-z]+,? [^'\n]*\S'(?=,)/g;
const screens = Object.keys(files).filter((path) =>
  /^\/src\/(?:features|kit|service\/candidate)\/(?!login\/otp)/.test(path),
);

test('every text on the screens has an Arabic translation', () => {
  const own = [...source.matchAll(texts)].map(([, code = '']) => read(code));
  const more = screens.flatMap((path) =>
    [...(files[path] ?? '').matchAll(others)].map(([code]) => read(code)),
  );
  const alerts = Object.values(messages).flatMap((group) =>
    Object.entries(group).flatMap(([key, text]) =>
      typeof text === 'string' && new RegExp(`['.]${key}\\b`).test(source) ? text : [],
    ),
  );
  expect(own.length).toBeGreaterThan(500);
  const missing = [...own, ...more, ...alerts].filter((text) => /[a-z]/.test(text) && !(text in arabic));
  expect([...new Set(missing)]).toEqual([]);
});

// After a save whose reply is lost, the forms look for the record. So every section has to return what was saved, under
// the names that its table gives.
import { beforeEach, expect, test } from 'vitest';
import { createServer } from '../../server/app';
import type { KitMode } from '../app/app';
import { sessionVars } from '../app/session';
import { contact } from '../features/kit-about-me/contact';
import { formerEmployment } from '../features/kit-about-me/former-employment';
import { personal } from '../features/kit-about-me/personal';
import { referral } from '../features/kit-about-me/referral';
import { social } from '../features/kit-about-me/social';
import { bankAccount } from '../features/kit-bank/kit-bank';
import { emergency } from '../features/kit-coordinates/emergency';
import { permanent, present } from '../features/kit-coordinates/kit-coordinates';
import { pastEmployment } from '../features/kit-employment/kit-employment';
import { insurance } from '../features/kit-family/insurance';
import { member } from '../features/kit-family/members';
import { nomination } from '../features/kit-family/nominations';
import * as documents from '../features/kit-identity/documents';
import { esic } from '../features/kit-identity/esic';
import { visa } from '../features/kit-identity/visa';
import { certificate } from '../features/kit-skills/certificates';
import { language } from '../features/kit-skills/languages';
import { qualification } from '../features/kit-skills/qualifications';
import { skill } from '../features/kit-skills/skills';
import { type Choice, initialChoices, type Lists } from '../kit/choices';
import { type AnyRecord, type Field, kindOf } from '../kit/field';
import { findSaved, idsOf } from '../kit/form/compare';
import { Form } from '../kit/form/form';
import { type Kind, type KindInMode, kindIn, recordIn, sentId } from '../kit/kind';
import { loadLists, loadRows } from '../kit/records';
import { startService } from '../service/wire/fixture';
import { classic } from '../service/wire/frames';

/**
 * A new kind of record has to be added here to be covered. The documents come in through their
 * module, so each of its exports has to be a kind.
 */
const kinds: Kind<AnyRecord, AnyRecord>[] = [
  ...[personal, contact, social, formerEmployment, referral, present, permanent, emergency, bankAccount],
  ...[...Object.values(documents), esic, visa, qualification, skill, certificate, language],
  ...[pastEmployment, member, insurance, nomination],
];

beforeEach(async () => {
  const server = await createServer();
  // Passes each request to the server in memory, without a network. The base address only serves
  // to parse relative addresses; the path and the query are all that is used of the result.
  startService(async ({ method, url, body, headers }) => {
    const { pathname, search } = new URL(url, 'http://localhost');
    const reply = await server.inject({
      method: method as 'POST',
      url: pathname + search,
      payload: body,
      headers: Object.fromEntries(headers),
    });
    return new Response(reply.body, { status: reply.statusCode });
  });
});

/**
 * The token is emptied first, then the code is requested before it is verified. The token of the
 * reply goes into the session for the requests that follow.
 */
async function logIn(SubscriptionName: string, ApplicantId: string): Promise<void> {
  Object.assign(sessionVars, { SubscriptionName, ApplicantId, AuthToken: '' });
  await classic('generate_OTP', {});
  const reply = await classic('verify_OTP', {
    VerificationCode: '12345',
    ApplicationVersion: '',
    DeviceType: '',
  });
  sessionVars.AuthToken = String(reply?.DataList?.[0]?.AuthToken);
}

/**
 * Values by kind of field, for fields whose text needs a certain form. A field of another kind
 * gets 'New ' and the name it is sent under.
 */
const examples: Partial<Record<string, string>> = {
  date: '05/03/2020',
  amount: '12.50',
  number: '900 001 0180',
};

/** Returns the records that are stored afterwards. */
async function save(kind: KindInMode, form: Form, row: AnyRecord) {
  // A kind may amend the values before they are sent; without such a function they go as the form
  // reads them.
  const update = form.toRequest(kind.amend?.(form.read(), row) ?? form.read<AnyRecord>());
  // The id goes along only for kinds that have one. The update is spread after it, so a field of
  // the same name would win.
  await kind.save(kind.id ? { [kind.id.send]: sentId(kind, row), ...update } : update, {});
  return (await loadRows(kind, {})) ?? [];
}

async function answerFor(field: Field, form: Form, lists: Lists): Promise<Choice> {
  const { choices, send } = field;
  // Choices that depend on other fields are loaded with the form's present values, so those fields
  // have to be answered earlier. The others come from the lists loaded with the kind.
  const options =
    choices && 'dependsOn' in choices
      ? await choices.load({}, ...choices.dependsOn.map((name) => String(form.get(name))))
      : initialChoices(lists, choices);
  // With choices, the last but one is taken: the second of three, or the only one if there is just
  // one. An empty list gives '0'.
  const value = examples[kindOf(field)] ?? `New ${send}`;
  // The first and the last qualification have no specializations.
  return (options ? (options.at(-2) ?? options[0]) : { value, text: '' }) ?? { value: '0', text: '' };
}

test.each<[KitMode, company: string, applicant: string]>([
  ['configured', 'DEMO', '1018'],
  ['fixed', 'FIXED', '2002'],
  ['fixedForHr', 'FIXED', '2002'],
])(
  'every kind of record is found after a save, and stays the same if it is saved unchanged (%s forms)',
  async (mode, company, applicant) => {
    await logIn(company, applicant);
    // The kinds share one login and one server, so a record saved for one kind is still stored
    // when the next is tested.
    for (const each of kinds) {
      const kind = kindIn(each, mode);
      const lists = (await loadLists(kind, {})) ?? (() => []);
      const before = (await loadRows(kind, {})) ?? [];
      // If no record is found under '0', the form starts from an empty one.
      const seen = recordIn(kind, before, '0') ?? {};
      const form = new Form(kind, []);
      form.fillSelects(lists);
      form.open(seen);
      for (const field of kind.fields) {
        // Fields with a preset value, fields that exist only in the form and custom fields are not
        // answered here.
        if (field.value !== undefined || field.formOnly || field.kind === 'custom') continue;
        const { value, text } = await answerFor(field, form, lists);
        // A tick is reversed, so that it differs from the opened record and counts as a change.
        form.set(field.send, kindOf(field) === 'tick' ? !form.get(field.send) : value, text);
        // Both hooks run after every answer, because an answer can alter other fields, and the
        // next answer may depend on them.
        kind.changed?.(field.send, form, seen);
        kind.arrange?.(form, seen);
      }
      const sent = form.changes();
      // What a form knows when a reply is lost: the record it opened, the ids that existed before,
      // and what was typed.
      const draft = { seen, known: idsOf(kind, before), typed: sent };
      const after = await save(kind, form, seen);
      // Soft checks let the loop go on to the other kinds after a failure, and the name in the
      // pair tells which kind failed.
      expect.soft([kind.name, !!findSaved(kind, draft, sent, after)]).toEqual([kind.name, true]);
      // The same search in the rows from before the save must find nothing. Otherwise a match
      // would not prove that the record was saved.
      expect.soft([kind.name, findSaved(kind, draft, sent, before)]).toEqual([kind.name, undefined]);
      for (const row of after) {
        form.open(row);
        // Opening a stored row and saving it untouched must leave all rows as they were, so
        // reading and sending a record may not alter any value.
        expect.soft([kind.name, await save(kind, form, row)]).toEqual([kind.name, after]);
      }
    }
  },
);

// @vitest-environment node
import type { FastifyInstance } from 'fastify';
import { afterEach, beforeEach, expect, test } from 'vitest';
import type { MicroName } from '../src/contracts/operations';
import { operations } from '../src/contracts/operations';
import { createServer } from './app';
import { operationPaths } from './operation-paths';

/**
 * Plays an application through against a new server for each test: check the contact, verify it
 * with the one-time password, then save and read the details. The check returns the id and the
 * token that the verification needs. The server takes its time from a variable here, so a test can
 * let minutes pass without waiting.
 */
let app: FastifyInstance;
/**
 * Not reset between the tests, so time only moves forward.
 */
let now = Date.now();
beforeEach(async () => {
  app = await createServer({ clock: () => now });
});
afterEach(() => app.close());

const job = { subscriptionName: 'DEMO', requisitionId: '2101' };

async function ask(name: MicroName, request: Record<string, string | object>) {
  // An operation can have several paths, one for each environment. The first is enough here.
  const [url = ''] = operationPaths(name);
  const reply =
    operations[name].method === 'GET'
      ? await app.inject({ url, query: request as Record<string, string> })
      : await app.inject({ method: 'POST', url, payload: request });
  return reply.json();
}

const mobileNumber = '9876543210';

async function check() {
  const { data } = await ask('CheckCandidateDetails', { ...job, mobileNumber, countryCode: '91' });
  // The reply may lack an id, which then becomes an empty text. A numeric id becomes a text, so
  // the tests can pass it on unchanged.
  const { obApplicantId = '', oTPToken: otpToken } = data;
  return { subscriptionName: 'DEMO', mobileNumber, obApplicantId: String(obApplicantId), otpToken };
}

const details = Object.entries({
  CandidateFirstName: 'मीरा',
  CandidateLastName: 'हाशमी',
  SalutationID: '1',
  Gender: '1',
  ActualDateofBirth: '1995-03-05',
  CrewCode: '0',
  STDCode: '91',
  Mobile: mobileNumber,
  EmailId: 'meera@mail.example',
}).map(([fieldName, value]) => ({ fieldName, value, secondaryValue: '' }));
const candidateAttributes = [
  { attrId: 7, attrUnitId: 701 },
  { attrId: 8, attrUnitId: 0 },
];
/**
 * The given fields are spread last and replace the usual ones, for example to save for another
 * job.
 */
const save = (obApplicantId: string, request = {}) =>
  ask('SaveCandidatePersonalInfo', {
    ...job,
    obApplicantId,
    fieldData: details,
    candidateAttributes,
    ...request,
  });
const read = (obApplicantId: string) => ask('CandidatePersonalInfo', { ...job, obApplicantId });

test('an application is only available after the contact has been verified', async () => {
  const own = await check();
  expect(await save(own.obApplicantId)).toMatchObject({ code: 0 });
  const code = { ...own, verificationCode: '12345' };
  // The password is right here, so the refusal is due to the token. The next call succeeds with
  // the real token, and repeating it fails because the code has been used.
  expect(await ask('VerifyOTP', { ...code, otpToken: 'guessed' })).toMatchObject({ code: 0 });
  expect(await ask('VerifyOTP', code)).toMatchObject({ code: 1 });
  expect(await ask('VerifyOTP', code)).toMatchObject({ code: 0 });
  const { data } = await save(own.obApplicantId);
  expect(await read(data.obApplicantId)).toMatchObject({ code: 1, data: details });

  // Another visitor who enters the same number.
  now += 10 * 60_000;
  // This check is not followed by a verification. Neither the id it returns nor another
  // applicant's id may therefore give access, although the same number was verified before.
  const other = await check();
  for (const id of [other.obApplicantId, '4002']) {
    expect(await read(id)).toEqual({ code: 0, message: 'Invalid Token' });
    expect(await save(id)).toEqual({ code: 0, message: 'Invalid Token' });
  }
});

test('saving the details without an id creates an applicant each time, and with an id one for each job', async () => {
  const own = await check();
  expect(own.obApplicantId).toBe('');
  await ask('VerifyOTP', { ...own, verificationCode: '12345' });
  // Leaves out the first name, the first of the details, and expects a refusal even though the
  // contact is verified.
  expect(await save('', { fieldData: details.slice(1) })).toMatchObject({ code: 0 });
  // Saves and then asks whom the returned tokens belong to. The user id makes applicants
  // comparable: one token goes into the query, the other into the header.
  const numberOf = async (id: string, request = {}) => {
    const { data } = await save(id, request);
    const headers = { authorization: `Bearer ${data.refreshToken}` };
    const [url = ''] = operationPaths('GetApplicantInfoMser');
    const reply = await app.inject({ url, query: { AuthToken: data.authToken }, headers });
    return reply.json().data.userId;
  };
  const first = await numberOf('');
  expect(await numberOf('')).not.toBe(first);
  // Whoever has lost the reply finds the id by the contact.
  const { obApplicantId } = await check();
  // Two applicants exist for this contact by now, and the id from the check leads to the first.
  expect(await numberOf(obApplicantId)).toBe(first);
  // The same id with another requisition gives a different applicant. Saving that again must
  // return the same one instead of adding a third.
  const other = await numberOf(obApplicantId, { requisitionId: '2102' });
  expect(other).not.toBe(first);
  expect(await numberOf(obApplicantId, { requisitionId: '2102' })).toBe(other);
});

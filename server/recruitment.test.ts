// @vitest-environment node
import type { FastifyInstance } from 'fastify';
import { afterEach, beforeEach, expect, test } from 'vitest';
import type { MicroName } from '../src/contracts/operations';
import { operations } from '../src/contracts/operations';
import { createServer } from './app';
import { operationPaths } from './operation-paths';

let app: FastifyInstance;
beforeEach(async () => {
  app = await createServer();
});
afterEach(() => app.close());

const job = { subscriptionName: 'DEMO', requisitionId: '2101' };

async function ask(name: MicroName, request: Record<string, string | object>) {
  const [url = ''] = operationPaths(name);
  const reply =
    operations[name].method === 'GET'
      ? await app.inject({ url, query: request as Record<string, string> })
      : await app.inject({ method: 'POST', url, payload: request });
  return reply.json();
}

async function check(mobileNumber: string) {
  const { data } = await ask('CheckCandidateDetails', { ...job, mobileNumber, countryCode: '91' });
  return { obApplicantId: data.obApplicantId as string, otpToken: data.oTPToken as string };
}

const details = [{ fieldName: 'CandidateFirstName', value: 'मीरा', secondaryValue: 'ميرا' }];
const save = (obApplicantId: string) =>
  ask('SaveCandidatePersonalInfo', { ...job, obApplicantId, fieldData: details, candidateAttributes: [] });
const read = (obApplicantId: string) => ask('CandidatePersonalInfo', { ...job, obApplicantId });

test('an application is only available after the contact has been verified', async () => {
  const own = await check('9876543210');
  expect(await save(own.obApplicantId)).toMatchObject({ code: 0 });
  const code = { ...own, verificationCode: '12345' };
  expect(await ask('VerifyOTP', { ...code, otpToken: 'guessed' })).toMatchObject({ code: 0 });
  expect(await ask('VerifyOTP', code)).toMatchObject({ code: 1 });
  expect(await save(own.obApplicantId)).toMatchObject({ code: 1 });
  expect(await read(own.obApplicantId)).toMatchObject({ code: 1, data: details });

  // Another visitor who enters the same number.
  const other = await check('9876543210');
  for (const id of [other.obApplicantId, '4002', '']) {
    expect(await read(id)).toEqual({ code: 0, message: 'Invalid Token' });
    expect(await save(id)).toEqual({ code: 0, message: 'Invalid Token' });
  }
});

test('saving the details again creates no second application, unless it is for another job', async () => {
  const own = await check('9876543210');
  await ask('VerifyOTP', { ...own, verificationCode: '12345' });
  const numberOf = async (request: object) => {
    const { data } = await ask('SaveCandidatePersonalInfo', {
      ...job,
      obApplicantId: own.obApplicantId,
      fieldData: details,
      candidateAttributes: [],
      ...request,
    });
    const headers = { authorization: `Bearer ${data.refreshToken}` };
    const [url = ''] = operationPaths('SubmitAcknowledgment');
    const reply = await app.inject({ method: 'POST', url, payload: {}, headers });
    return /\d+\.$/.exec(reply.json().message)?.[0];
  };
  const first = await numberOf({});
  expect(first).toBeTruthy();
  expect(await numberOf({})).toBe(first);
  expect(await numberOf({ requisitionId: '2102' })).not.toBe(first);
});

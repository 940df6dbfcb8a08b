// The identity gateways only accept clients who know the salt.
import type { FastifyInstance } from 'fastify';
import { afterAll, beforeAll, expect, test } from 'vitest';
import { deployment } from '../src/config/deployment';
import { sha256Hex } from '../src/lib/ciphers';
import { createServer } from './app';

/**
 * Sends requests to an in-process server and checks that their hash decides the answer. Both tests
 * join the fields with "|", put the secret last and hash the result, so a right and a wrong
 * request differ only in that secret. The tests share one server, which is started before the
 * first and closed after the last.
 */
let app: FastifyInstance;
beforeAll(async () => {
  app = await createServer();
});
afterAll(() => app.close());

const ask = async (url: string, payload: object) =>
  (await app.inject({ method: 'POST', url, payload })).json();

test('the video e-KYC rejects a wrong hash', async () => {
  const { clientCode, apiKey, salt } = deployment.videoKyc;
  const statusFor = async (secret: string) => {
    // The order of the parts is part of the agreement: the same values in another order give
    // another digest, even with the right salt.
    const hash = await sha256Hex([clientCode, 'ishita', apiKey, secret].join('|'));
    const request = { api_key: apiKey, user_id: 'ishita', hash };
    return (await ask('/video-id-kyc/api/1.0/fetchKYCInfo', { request })).response_status.status;
  };
  expect([await statusFor(salt), await statusFor('guessed')]).toEqual(['SUCCESS', 'FAILURE']);
});

test('Aadhaar rejects a wrong hash, and returns no details without the one-time password', async () => {
  const { saCode, salt } = deployment;
  const returns = { successUrl: 'http://localhost/ok', failureUrl: 'http://localhost/no' };
  const begin = async (secret: string) => {
    const hash = await sha256Hex([saCode, '123456789012', '7', secret].join('|'));
    const form = new URLSearchParams({ saCode, aadhaarId: '123456789012', requestId: '7', hash, ...returns });
    return app.inject({
      method: 'POST',
      url: '/kua/_init',
      headers: { 'content-type': 'application/x-www-form-urlencoded' },
      payload: form.toString(),
    });
  };
  expect((await begin('guessed')).statusCode).toBe(403);
  const uuid = /name="uuid" value="([^"]+)/.exec((await begin(salt)).body)?.[1] ?? '';
  // The second hash starts with the uuid from the first page, which ties it to that request. It
  // uses the right salt and the request has no one-time password, so the refusal below comes from
  // the missing password.
  const hash = await sha256Hex([uuid, saCode, '123456789012', '7', salt].join('|'));
  const reply = await ask('/kua/_kyc', { saCode, uuid, requestId: '7', aadhaarId: '123456789012', hash });
  expect(reply).toEqual({ success: false });
});

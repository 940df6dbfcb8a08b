/*
 * Pins what gets masked and what stays readable, with pairs of input and expected output, a nested
 * JSON round trip and a time limit.
 */
import { expect, test } from 'vitest';
import { maskSecrets } from './secrets';

test.each([
  [
    'https://h.example/a/Get?AuthToken=ab%2Bc==&appId=2#x',
    'https://h.example/a/Get?AuthToken=***&appId=***#x',
  ],
  ['{"status":401,"mServiceJWT":"ey.J-x"}', '{"status":401,"mServiceJWT":"***"}'],
  ['{"quickPin": 1234, "Name":"Asha"}', '{"quickPin": "***", "Name":"Asha"}'],
  ['{"Input":"q83v","SyncVal":"Ab3+_-@=*!xYz019"}', '{"Input":"***","SyncVal":"***"}'],
  [String.raw`{"Password":"a\"b\\","Name":"Asha"}`, '{"Password":"***","Name":"Asha"}'],
  ['{"tokens":["a","b"],"Name":"Asha"}', '{"tokens":"***","Name":"Asha"}'],
  ['{"Password":"cut off in the mid', '{"Password":"***"'],
  ['Password=a+b&Name=Asha', 'Password=***&Name=***'],
  ['Authorization: Bearer ey.J-x_1', 'Authorization: Bearer ***'],
  ['Get Applicant info with otp', 'Get Applicant info with otp'],
])('%s', (text, masked) => {
  expect(maskSecrets(text)).toBe(masked);
  // Masking twice must change nothing more, so the mask itself has to match the patterns and be
  // replaced by itself.
  expect(maskSecrets(masked)).toBe(masked);
});

test('masks secrets in JSON nested as a string inside other JSON', () => {
  // The quote and backslash in the value get escaped again by the outer `stringify`, so the inner
  // quote ends up behind three backslashes.
  const inner = JSON.stringify({ VerificationCode: 'a"b\\', Name: 'Asha' });
  const masked = JSON.parse(maskSecrets(JSON.stringify({ status: 500, responseText: inner })));
  // `Name` survives only if the match stops at the value's real closing quote.
  expect(JSON.parse(masked.responseText)).toEqual({ VerificationCode: '***', Name: 'Asha' });
});

// The 100,000 characters repeat "pin", "key" and "otp", so a secret name could start almost
// anywhere.
test('is fast for a long text without spaces', () => {
  const start = performance.now();
  maskSecrets(`{"File":"${'pinkeyotp-'.repeat(10_000)}"}`);
  expect(performance.now() - start).toBeLessThan(4000);
});

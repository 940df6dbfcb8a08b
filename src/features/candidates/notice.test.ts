/*
 * Runs `send` against a fake service that records each request, to check which channels are tried,
 * which are reported as unconfirmed and who is skipped on a second attempt. The fake tells the
 * channels apart by "SMS" in the URL. The last two tests need no service, as `countUnreachable`
 * and `follow` work on the notice alone.
 */
import { expect, test } from 'vitest';
import type { CandidateListRow } from '../../contracts/candidates';
import { json, startService } from '../../service/wire/fixture';
import { countUnreachable, follow, newNotice, send } from './notice';

/**
 * Sets only the fields that notice.ts reads.
 */
const person = (CandidateID: number, DeviceID: string, Mobile: string) =>
  ({ CandidateID, DeviceID, Mobile }) as CandidateListRow;
/**
 * The first can be reached by both channels, the second only by SMS, the third not at all.
 */
const people = [person(1, 'phone-1', '9000010010'), person(2, '', '9000010020'), person(3, '', '')];

const sent = { DataList: [{ Status: 'SUCCESS' }] };
const refused = { DataList: null, Message: 'SMS balance exhausted' };
const ended = { DataList: [], Message: 'Invalid Token' };

// After the title come the service's answers, the channels requested in order, and those left
// unconfirmed. An expected `undefined` means that `send` itself returned nothing, and so stopped
// before the SMS.
test.each([
  ['both go out', { push: sent, sms: sent }, ['push', 'sms'], []],
  ['almost any reply confirms a notification', { push: {}, sms: sent }, ['push', 'sms'], []],
  [
    'a notification can fail',
    { push: { Message: 'SendPushNotoficationToCandidate Errors' }, sms: sent },
    ['push', 'sms'],
    ['push'],
  ],
  [
    'an empty list of recipients means that no SMS was sent',
    { push: {}, sms: { DataList: [] } },
    ['push', 'sms'],
    ['sms'],
  ],
  ['an SMS can be refused', { push: {}, sms: refused }, ['push', 'sms'], ['sms']],
  ['an ended session sends no SMS', { push: ended, sms: sent }, ['push'], undefined],
])('%s', async (_, answers, requested, unconfirmed) => {
  const service = startService(({ url }) => json(url.includes('SMS') ? answers.sms : answers.push));
  expect((await send({ ...newNotice(), text: 'Hello', people }))?.unconfirmed).toEqual(unconfirmed);
  expect(service.sent.map(({ url }) => (url.includes('SMS') ? 'sms' : 'push'))).toEqual(requested);
});

test('a message is not sent twice to the same people, but it is sent to others', async () => {
  let smsFails = true;
  // Reads `smsFails` at each request, so the test can let the SMS through later.
  const service = startService(({ url }) => (url.includes('SMS') && smsFails ? json({}, 500) : json(sent)));
  const notice = { ...newNotice(), text: 'Hello', people };
  expect((await send(notice))?.unconfirmed).toEqual(['sms']);
  smsFails = false;
  expect((await send(notice))?.unconfirmed).toEqual([]);
  // Push, the failed SMS and the repeated SMS. The second call skips the push because
  // `notice.sent` lists its recipients.
  expect(service.sent).toHaveLength(3);
  // Nobody gets it again if one of them has left the list.
  notice.people = people.slice(0, 1);
  await send(notice);
  expect(service.sent).toHaveLength(3);
  // No SMS goes out if nobody has a mobile number.
  notice.people = [...people, person(4, 'phone-4', '')];
  // Only the newcomer's push remains: the first two have been served, the third is unreachable and
  // the fourth has no mobile number.
  await send(notice);
  expect(service.sent.slice(3).map(({ body }) => JSON.parse(body).DeviceIDList)).toEqual(['phone-4']);
});

test('without an SMS, a message only reaches people who have the app', () => {
  // With SMS only the third person is missed; without it the second is missed too.
  expect([true, false].map((sms) => countUnreachable({ people, sms }))).toEqual([1, 2]);
});

test('a message goes to the phones that people have now, and not to those who have left the list', () => {
  const notice = { ...newNotice(), people: people.slice(0, 2) };
  const moved = person(1, 'new-phone', '9000010010');
  // The map is keyed by the id as a string, as `idOf` returns it, although the rows hold numbers.
  // The second person is not in the map and so moves to `left`.
  expect(follow(notice, new Map([['1', moved]]))).toBe(true);
  expect([notice.people, notice.left]).toEqual([[moved], [people[1]]]);
});

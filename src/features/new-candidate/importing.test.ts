/*
 * Checks how `Importing` settles an import whose reply is lost or lacks a code: it looks for the
 * candidate on the roster and returns the ID found there. The fake service tells the calls apart
 * by URL, and whatever is not an import counts as a roster search. The last two tests keep one
 * `Importing` for several runs, because an unanswered attempt affects the next run.
 */
import { expect, test, vi } from 'vitest';
import { serverTime } from '../../app/session';
import { json, startService } from '../../service/wire/fixture';
import type { RequestError } from '../../service/wire/http';
import type { NewCandidate } from './import-request';
import { Importing } from './importing';

const typed = {
  FirstName: 'Asha',
  LastName: 'Rao',
  MobileNo: '9845012345',
  DateOfBirth: '01/02/1990',
  Address: '',
} as NewCandidate;
const today = new Date(serverTime()).toISOString();
/**
 * The roster name has a middle name that the typed answers lack, so a match cannot depend on equal
 * full names.
 */
const onRoster = { ApplicantID: 7, CandidateName: 'Asha Devi Rao', Mobile: '9845012345', SourcedOn: today };

// Each row changes the roster entry, and one also the typed number. An `undefined` date disappears
// from the JSON altogether.
test.each([
  ['is found on the roster', {}, '7'],
  [
    'is found without a date, and by a mobile number in another form',
    { SourcedOn: undefined, Mobile: '+91 98450 12345' },
    '7',
  ],
  ['is found by a number from abroad with its leading zero', { Mobile: '0612345678' }, '7', '0612345678'],
  ['is not taken for somebody with the same name', { Mobile: '9845012346' }, undefined],
  ['is not taken for a relative with the same number', { CandidateName: 'Nisha Rao' }, undefined],
  ['is not taken for an application from last year', { SourcedOn: '2024-03-05' }, undefined],
])('after a lost reply, the new candidate %s', async (_, difference, code, MobileNo = typed.MobileNo) => {
  startService(({ url }) =>
    url.includes('ImportCandidateData')
      ? new Response('', { status: 500 })
      : json({ DataList: [{ ...onRoster, ...difference }] }),
  );
  const failed = vi.fn();
  const imported = await new Importing().run({ ...typed, MobileNo }, { failed });
  // A run either yields the code without reporting a failure, or yields nothing and reports
  // exactly one.
  expect([imported?.code, failed.mock.calls.length]).toEqual([code, code ? 0 : 1]);
});

test('the code for the photo is found on the roster if the reply has none', async () => {
  startService(({ url }) =>
    json(url.includes('ImportCandidateData') ? { Code: 1, JobData: 'Added' } : { DataList: [onRoster] }),
  );
  expect(await new Importing().run(typed, {})).toEqual({ code: '7', text: '' });
});

test('if the service knows the candidate from an unanswered attempt, it does not claim to have stored new answers', async () => {
  // The roster stays empty until the second import, so the first run has nothing to find and
  // fails.
  let attempts = 0;
  const known = { Code: 0, JobData: '', Message: 'Asha Rao is already on your list' };
  startService(({ url }) => {
    if (!url.includes('ImportCandidateData')) return json({ DataList: attempts > 1 ? [onRoster] : [] });
    attempts += 1;
    return attempts > 1 ? json(known) : json({}, 500);
  });
  const importing = new Importing();
  expect(await importing.run(typed, { failed() {} })).toBeUndefined();
  // The email was added after the first attempt, so the text must be the service's own message and
  // not a confirmation.
  expect(await importing.run({ ...typed, EmailId: 'asha@mail.example' }, {})).toEqual({
    code: '7',
    text: known.Message,
  });
});

test('a lost reply concerns only its own candidate, who is not sent again before the roster has been searched', async () => {
  const mira = { ...typed, FirstName: 'Mira', MobileNo: '9845012399' };
  const reason = 'Asha Rao is already on your list';
  let imports = 0;
  startService(({ url }) => {
    // The roster search fails too while only one import has been sent, which leaves Mira's fate
    // open.
    if (!url.includes('ImportCandidateData'))
      return imports === 1 ? json({}, 500) : json({ DataList: [onRoster] });
    imports += 1;
    return imports === 1 ? json({}, 500) : json({ Code: 0, JobData: '', Message: reason });
  });
  const importing = new Importing();
  const errors: RequestError[] = [];
  const run = (candidate: NewCandidate) =>
    importing.run(candidate, { failed: (error) => errors.push(error) });
  expect([await run(mira), await run(mira)]).toEqual([undefined, undefined]);
  // Her second run must not send another import, as the search is still failing.
  expect(imports).toBe(1);
  // Asha is on the roster, but the lost reply was Mira's, so the refusal of Asha counts as a
  // failure.
  expect(await run(typed)).toBeUndefined();
  expect(errors).toMatchObject([{ isUnknown: true }, { reason }]);
});

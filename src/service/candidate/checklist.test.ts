/*
 * Checks how `fetchChecklist` tells an empty checklist from a failure, and which failures alert
 * the user.
 */
import { expect, test } from 'vitest';
import { messages } from '../../config/messages';
import { alertShown, json, startService } from '../wire/fixture';
import { fetchChecklist } from './checklist';

test.each([
  ['no documents are asked for', { Message: 'No Record Found' }, 'an empty list', undefined],
  ['the service is busy', { Message: 'Please try again later' }, 'no list', undefined],
  ['the record has gaps', { Message: 'GetCheckList Errors' }, 'no list', messages.subject.DataListEmpty],
])('fetches the checklist when %s', async (_, reply, outcome, alert) => {
  startService(() => json(reply));
  const checklist = await fetchChecklist({}, {});
  // Tests only whether a model came back: "No Record Found" still yields one, while the other two
  // replies yield `undefined`.
  expect(checklist ? 'an empty list' : 'no list').toBe(outcome);
  expect(alertShown()?.message).toBe(alert);
});

import { beforeEach, expect, test, vi } from 'vitest';
import { showAlert } from '../../app/notices';
import { classic } from '../wire/frames';
import { fetchChecklist } from './checklist';

vi.mock(import('../wire/frames'), async (load) => ({ ...(await load()), classic: vi.fn() }));
vi.mock('../../app/notices', () => ({ showAlert: vi.fn() }));

beforeEach(() => void vi.mocked(showAlert).mockClear());

test.each([
  ['no documents are asked for', { Message: 'No Record Found' }, 'an empty list', []],
  ['the record has gaps', { Message: 'GetCheckList Errors' }, 'no list', [['DataListEmpty']]],
])('fetches the checklist when %s', async (_, reply, outcome, alerts) => {
  vi.mocked(classic).mockResolvedValue(reply as never);
  const checklist = await fetchChecklist({}, {});
  expect(checklist ? 'an empty list' : 'no list').toBe(outcome);
  expect(vi.mocked(showAlert).mock.calls).toEqual(alerts);
});

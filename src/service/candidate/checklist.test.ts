import { beforeEach, expect, test, vi } from 'vitest';
import { showAlert } from '../../app/notices';
import { classic } from '../wire/frames';
import { fetchChecklist } from './checklist';

vi.mock('../wire/frames', () => ({ classic: vi.fn() }));
vi.mock('../../app/notices', () => ({ showAlert: vi.fn() }));

beforeEach(() => void vi.mocked(showAlert).mockClear());

test.each([
  ['no documents are asked for', { DataList: null }, 'an empty list', []],
  ['the record has gaps', { Message: 'GetCheckList Errors' }, 'no list', [['DataListEmpty']]],
  ['something else is wrong', { Message: 'Timeout expired' }, 'no list', [['somethingwentwrong']]],
])('%s: that is what is said', async (_, reply, outcome, told) => {
  vi.mocked(classic).mockResolvedValue(reply as never);
  const checklist = await fetchChecklist({}, {});
  expect(checklist ? 'an empty list' : 'no list').toBe(outcome);
  expect(vi.mocked(showAlert).mock.calls).toEqual(told);
});

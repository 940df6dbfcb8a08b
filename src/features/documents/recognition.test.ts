/*
 * Runs readDocument on made-up replies and checks which data, fault or question comes back. Only
 * the call to the outside service is mocked, so telling the two kinds of reply apart and comparing
 * them with the checklist entry run for real.
 */
import { expect, test, vi } from 'vitest';
import { messages } from '../../config/messages';
import { settings } from '../../config/settings';
import type { ChecklistDocEntry } from '../../service/candidate/checklist';
import { learn } from '../../service/candidate/record';
import { outside } from '../../service/wire/outside';
import { readDocument } from './recognition';

vi.mock('../../service/wire/outside', () => ({ outside: vi.fn() }));

const { invalidDoc, noNameMatch, notScanDocUpload } = messages.subject;
const pan = { DOC_TYPE: 'pan', NAME: 'maya iyer' };
const letter = { Type: 'Letter', 'Person Name': 'Maya Iyer' };

// In the third row the type matches but there is no NAME, so the data is kept and a question
// added. In the second, "pan" against "Passport" gives a fault and no data.
test.each([
  ['KYC', 'PAN', { 'image.jpg': pan }, { data: pan }],
  ['KYC', 'Passport', { 'image.jpg': pan }, { fault: invalidDoc }],
  ['KYC', 'PAN', { 'image.jpg': { DOC_TYPE: 'PAN' } }, { data: { DOC_TYPE: 'PAN' }, question: noNameMatch }],
  // The data of another kind of document cannot be compared.
  ['KYC', 'PAN', { result: letter }, { data: letter }],
  ['HR', 'Relieving letter', { result: letter }, { fault: invalidDoc }],
  ['HR', 'Letter', { result: {} }, { question: notScanDocUpload }],
])('%s document "%s" with the reply %o', async (CategoryType, DocumentTypeName, reply, expected) => {
  // Without this setting nothing is compared, and the rows that expect invalidDoc or noNameMatch
  // would get plain data.
  settings.isOcrValidationEnabled = true;
  learn({ record: { candidateFirstName: 'Maya', candidateLastName: 'Iyer' } });
  vi.mocked(outside).mockResolvedValue(reply as never);
  const entry = { CategoryType, DocumentTypeName } as ChecklistDocEntry;
  expect(await readDocument(new File(['x'], 'a.pdf'), entry, {})).toEqual(expected);
});

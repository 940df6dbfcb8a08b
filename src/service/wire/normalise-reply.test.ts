import { expect, test } from 'vitest';
import { normaliseReply } from './normalise-reply';

test('removes null, converts flags and numbers, and keeps typed values as text', () => {
  const reply = {
    code: '1',
    Message: null,
    DataList: [
      null,
      {
        IsMandatory: 'True',
        IsUpload: 'FALSE',
        ViewFlag: 1,
        EditFlag: 'none',
        isMinor: '',
        FLAG: '-1',
        stageId: '90',
        quizId: '05',
      },
      { FirstName: 'True', AccountNumber: 123456789, PinCode: '0401', msg: 42, Status: 'inserted' },
      { VisaID: 7, CityID: '7', DateofIssue: '01/01/0001 00:00:00', DateofExpiry: '0001-01-01T00:00:00' },
      // A list of choices, whose columns can have any name.
      { code: '01', status: '1' },
    ],
  };
  expect(normaliseReply(reply)).toEqual({
    code: 1,
    DataList: [
      {
        IsMandatory: true,
        IsUpload: false,
        ViewFlag: true,
        EditFlag: false,
        FLAG: -1,
        stageId: 90,
        quizId: '05',
      },
      { FirstName: 'True', AccountNumber: '123456789', PinCode: '0401', msg: '42', Status: 'inserted' },
      { VisaID: 7, CityID: '7' },
      { code: '01', status: '1' },
    ],
  });
});

test("copies a field's alternative name to its usual one, unless that has a value", () => {
  const rows = [{ ID: 3 }, { ID: 3, CountryID: '9' }];
  expect(
    normaliseReply(rows, { ID: 'CountryID' }).map((row) => (row as { CountryID?: unknown }).CountryID),
  ).toEqual([3, '9']);
});

test.each([
  [{ DataList: { Country: '' } }, { DataList: {} }],
  [{ DataList: '' }, { DataList: [] }],
  [{ DataList: 'No Record Found' }, {}],
  [{ code: 1, data: 'No Record Found' }, { code: 1 }],
])('treats a text in place of a list as no list: %o', (reply, read) => {
  expect(normaliseReply(reply)).toEqual(read);
});

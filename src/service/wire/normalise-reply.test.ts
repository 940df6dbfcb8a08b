import { expect, test } from 'vitest';
import { normaliseReply } from './normalise-reply';

test('null is missing, flags and numbers are such in whatever form, and what people have typed stays text', () => {
  const reply = {
    code: '1',
    Message: null,
    DataList: [
      null,
      {
        IsMandatory: 'True',
        IsUpload: 'FALSE',
        ViewFlag: 1,
        isMinor: '',
        FLAG: '-1',
        stageId: '90',
        quizId: '',
      },
      { FirstName: 'True', AccountNumber: 123456789, PinCode: '0401', msg: 42, Status: 'inserted' },
      { VisaID: 7, CityID: '7' },
    ],
  };
  expect(normaliseReply(reply)).toEqual({
    code: 1,
    DataList: [
      { IsMandatory: true, IsUpload: false, ViewFlag: true, FLAG: -1, stageId: 90 },
      { FirstName: 'True', AccountNumber: '123456789', PinCode: '0401', msg: '42', Status: 'inserted' },
      { VisaID: 7, CityID: '7' },
    ],
  });
});

test('a field under another name has its own too, unless that is filled', () => {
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
])('a text in place of a list says that there is none: %o', (reply, read) => {
  expect(normaliseReply(reply)).toEqual(read);
});

/*
 * Feeds `normaliseReply` with the odd forms in which servers send missing values, flags, numbers
 * and lists, and compares the results with what callers expect. How a value is read depends on its
 * field's name, so the names in the samples matter as much as the values. `toEqual` treats a field
 * that is undefined like one that is absent, which is why emptied fields do not appear in the
 * expected objects.
 */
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
    ],
  };
  // "90" becomes a number, but "05" stays a text because its leading zero marks a code.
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
    ],
  });
});

test('keeps what companies have named themselves', () => {
  // With `hasOwnColumns`, rows of a list keep their values: "NO" is no flag and "1E2" is not 100.
  // Outside the lists, `code` is still converted.
  const rows = [
    { Code: 'NO', isPort: 'No' },
    { Code: '1E2', RegionFlag: 'North' },
  ];
  const reply = { code: '1', data: { Ports: [...rows, null], Areas: '' } };
  expect(normaliseReply(reply, { hasOwnColumns: true })).toEqual({ code: 1, data: { Ports: rows } });
});

test("copies a field's alternative name to its usual one, unless that has a value", () => {
  // The first row has no `CountryID` and gets 3 from `ID`; the second keeps its "9".
  const rows = [{ ID: 3 }, { ID: 3, CountryID: '9' }];
  expect(
    normaliseReply(rows, { aliases: { ID: 'CountryID' } }).map(
      (row) => (row as { CountryID?: unknown }).CountryID,
    ),
  ).toEqual([3, '9']);
});

// An empty text stands for an empty list, but a message leaves the list undefined, so that callers
// can tell the two apart.
test.each([
  [{ DataList: { Country: '' } }, { DataList: {} }],
  [{ DataList: '' }, { DataList: [] }],
  [{ DataList: 'No Record Found' }, {}],
  [{ code: 1, data: 'No Record Found' }, { code: 1 }],
])('treats a text in place of a list as no list: %o', (reply, read) => {
  expect(normaliseReply(reply)).toEqual(read);
});

/*
 * Checks both directions of the import: answers become the person in the request, and the reply
 * becomes a code and a text. The titles are followed all the way, from the list that is offered to
 * the title and gender that are sent.
 */
import { expect, test } from 'vitest';
import { buildImportRequest, type NewCandidate, readImportReply, titlesForBoth } from './import-request';
import type { KycRecord } from './kyc-record';

const login = { ClientId: 'demo', UserId: 'e100', AuthToken: 'token', Password: 'secret' };
/**
 * The stray spaces in the names are deliberate, as the request must contain them tidied.
 */
const typed: NewCandidate = {
  RequisitionID: '2101',
  Salutation: 'Ms.',
  FirstName: ' Asha ',
  LastName: 'Rao  Bhat',
  MiddleName: '',
  EmailId: '',
  AadharId: '',
  MobileNo: '9845012345',
  DateOfBirth: '01/02/1990',
  Address: '',
};
const kyc: KycRecord = { source: 'aadhaar', name: 'Asha Rao', gender: 'F', city: 'Kochi' };

const personOf = (answers: Partial<NewCandidate>, known?: KycRecord) =>
  buildImportRequest(login, { ...typed, ...answers }, known).CandidateData[0]?.PersonnelData[0];

test('builds the request from answers that were typed by hand', () => {
  const person = personOf({});
  expect(person).toMatchObject({
    FirstName: 'Asha',
    LastName: 'Rao Bhat',
    DateOfBirth: '1990-02-01',
    SourcingDetails: 'VelkHR',
  });
  // The key itself must be absent, because one with the value `undefined` would still count as a
  // property.
  expect(person).not.toHaveProperty('PermanentCity');
  expect(person).not.toHaveProperty('FatherName');
  expect(personOf({}, kyc)).toMatchObject({ SourcingDetails: 'Aadhaar', PermanentCity: 'Kochi' });
});

// "Dr." is offered as "Dr. (Ms.)" and "Dr. (Mr.)", which gives two people; "Doctorate (Mr.)"
// already states the gender and stays single.
test.each([
  ['Mr.', ['Mr. Male']],
  ['Ms.', ['Mrs. Female']],
  ['Mrs.', ['Mrs. Female']],
  ['Miss', ['Mrs. Female']],
  ['Mx.', ['Mrs. Female']],
  ['Doctorate (Mr.)', ['Mr. Male']],
  ['Dr.', ['Mrs. Female', 'Mr. Male']],
  ['', []],
])('offers the title %s for each gender that it can mean', (SalutationName, sent) => {
  const offered = titlesForBoth([{ SalutationName }]);
  const people = offered.map((title) => personOf({ Salutation: title.SalutationName }));
  expect(people.map((person) => `${person?.Salutation} ${person?.Gender}`)).toEqual(sent);
});

// A numeric code becomes a string. If `JobData` is no list, the text falls back to the outer
// `Message`.
test.each([
  [{ JobData: '[{"candidatecode":4711,"Message":"Imported"}]' }, { code: '4711', text: 'Imported' }],
  [{ JobData: 'no list', Message: 'Imported' }, { text: 'Imported' }],
])('%j', (reply, imported) => expect(readImportReply(reply)).toEqual(imported));

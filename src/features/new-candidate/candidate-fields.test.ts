/*
 * Checks what the form makes of a document's data and which typed answers it refuses. The first
 * three tables pass a minimal record through `initialAnswers`; the last one runs `candidateChecks`
 * in order and compares the message of the first fault.
 */
import { expect, test } from 'vitest';
import { candidateChecks, initialAnswers } from './candidate-fields';
import type { NewCandidate } from './import-request';

// The first word and the last word become first and last name, and whatever stands between them
// the middle name.
test.each([
  ['Asha', 'Asha', '', ''],
  ['Asha Rao', 'Asha', '', 'Rao'],
  ['  Asha  Devi Rao ', 'Asha', 'Devi', 'Rao'],
  ['Asha Devi Maria Rao', 'Asha', 'Devi Maria', 'Rao'],
])('splits the name "%s" from a document', (name, FirstName, MiddleName, LastName) => {
  expect(initialAnswers({ source: 'video', name })).toMatchObject({ FirstName, MiddleName, LastName });
});

// An Aadhaar number with hidden digits is left for typing in, while the X's of a PAN belong to it.
test.each([
  ['AadharId', '1234 5678 9012', '123456789012'],
  ['AadharId', 'xxxx xxxx 9012', undefined],
  ['PanNo', 'AXXPK1234F', 'AXXPK1234F'],
] as const)('fills in %s from "%s" as %s', (field, number, expected) => {
  expect(initialAnswers({ source: 'video', name: '', document: { field, number } })[field]).toBe(expected);
});

test.each([
  ['01/02/1990', '01/02/1990'],
  ['1990', undefined],
])('fills in the date of birth "%s" as %s', (born, expected) => {
  expect(initialAnswers({ source: 'video', name: '', born }).DateOfBirth).toBe(expected);
});

/**
 * Faultless answers, so that a message can only come from what a row changes.
 */
const valid: Partial<NewCandidate> = { FirstName: 'Asha', MobileNo: '9845012345', DateOfBirth: '01/02/1990' };

// Digits of any script count as numbers, hence "٣". Somebody born on 1 January 17 years back is
// under 18 on every day of this year.
test.each<[Partial<NewCandidate>, string | undefined]>([
  [{}, undefined],
  [{ FirstName: 'Zoë Maria', LastName: "O'Brien", MiddleName: 'लक्ष्मी' }, undefined],
  [{ FirstName: 'നായര്\u200d', LastName: '卡尔·约翰', MiddleName: 'O’Neil (Jr.) Anne–Marie' }, undefined],
  [{ MiddleName: 'Maria 2' }, 'numbersNotAllowed'],
  [{ LastName: 'Rao ٣' }, 'numbersNotAllowed'],
  [{ EmailId: 'asha.rao@mail.co.example' }, undefined],
  [{ EmailId: '"asha rao"@[10.0.0.1]' }, undefined],
  [{ EmailId: 'asha..rao@mail.example' }, 'InvalidEmail'],
  [{ EmailId: 'asha@mail' }, 'InvalidEmail'],
  [{ DateOfBirth: `01/01/${new Date().getFullYear() - 17}` }, 'ageLessThan18Years'],
])('%j', (answers, message) => {
  const candidate = { ...valid, ...answers } as NewCandidate;
  expect(candidateChecks.find(({ findFault }) => findFault(candidate, []))?.message).toBe(message);
});

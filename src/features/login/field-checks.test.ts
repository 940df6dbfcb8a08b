/*
 * Tests the checks of single login fields: which message a value gets, and which texts pass as a
 * subscription ID. An empty message means that the value is accepted.
 */
import { expect, test } from 'vitest';
import { messages } from '../../config/messages';
import { fieldMessage, validateSpecialChar } from './field-checks';

const { subject } = messages;

// The last row has a field name without a rule, so even an empty value gets no message. For the
// applicant's ID, ten digits pass and eleven do not.
test.each([
  ['subscriptionid', '', subject.subsIdValid],
  ['subscriptionid', 'D', subject.userNameValid],
  ['subscriptionid', 'Demo Co_1.2-3x', ''],
  ['subscriptionid', 'a'.repeat(16), subject.userNameValid],
  ['subscriptionid', 'Demo!', subject.alphaSubsId],
  ['applicantid', '1234567890', ''],
  ['applicantid', '12345678901', subject.appliIdLimit],
  ['applicantid', '10 01', subject.alphaApplId],
  ['companycode', 'x'.repeat(20), subject.compCodeLen],
  ['employeecode', 'E1', subject.empCodeLen],
  ['employeepassword', 'pass word!', ''],
  ['subscriptioncode', '', ''],
])('field %s with "%s" says "%s"', (name, value, message) => {
  expect(fieldMessage(name, value)).toBe(message);
});

// Stricter than the field's message above, which lets spaces and hyphens pass: here both are
// refused, as are accented letters and an empty text.
test.each([
  ['DEMO1', true],
  ['DE MO', false],
  ['DE-MO', false],
  ['DÉMO', false],
  ['', false],
])('subscription ID "%s" is valid: %s', (text, isValid) => {
  expect(validateSpecialChar(text)).toBe(isValid);
});

/*
 * Checks that unsent answers are kept apart by candidate, by typing into one form and opening new
 * ones under different applicant IDs.
 */
import { expect, test } from 'vitest';
import { sessionVars } from '../../app/session';
import { chooseRole } from '../../service/session/identity';
import { json, startService } from '../../service/wire/fixture';
import { employeeCode } from './employee-code';
import { PaperForm } from './paper-form';

test('what HR has typed for one candidate does not appear in the form of another', () => {
  startService(() => json({}));
  chooseRole('employer');
  const openFor = (ApplicantId: string) => {
    sessionVars.ApplicantId = ApplicantId;
    return new PaperForm(employeeCode).render().find<HTMLInputElement>('.pan_no_h');
  };
  const pan = openFor('1002');
  if (pan) pan.value = 'ARNPN0468K';
  // Setting the value alone keeps nothing: the draft is stored by the input listener on the
  // surrounding form, which the event reaches by bubbling.
  pan?.dispatchEvent(new Event('input', { bubbles: true }));
  expect(openFor('1004')?.value).toBe('');
  expect(openFor('1002')?.value).toBe('ARNPN0468K');
});

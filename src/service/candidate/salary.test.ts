/*
 * Changes the service's salary between looking and accepting, and checks that the difference is
 * noticed once and forgotten with the session.
 */
import { expect, test } from 'vitest';
import { resetSession } from '../../app/person';
import { alertShown, json, startService } from '../wire/fixture';
import { isSalaryAsSeen, loadSalary } from './salary';

const offer = (Amount: number) => startService(() => json({ DataList: [{ Name: 'Basic', Amount }] }));

test('candidates see a changed salary before they accept it, but not because of the last candidate', async () => {
  offer(900_000);
  await loadSalary({});
  expect(await isSalaryAsSeen()).toBe(true);
  const { router } = offer(800_000);
  expect(await isSalaryAsSeen()).toBe(false);
  alertShown()?.okay();
  expect(router.fragment).toBe('offer');
  // Empties what was seen. Without this, 700,000 would be compared with the 800,000 that the last
  // check loaded.
  resetSession();
  offer(700_000);
  expect(await isSalaryAsSeen()).toBe(true);
});

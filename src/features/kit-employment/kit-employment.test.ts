/*
 * Tests a past employment as the forms see it: kindIn first picks the settings of a mode, then the
 * checks, the amended update or the change handler of the result are called directly. One test
 * needs a real form, because the last day is remembered for each form. The clock is fixed so that
 * today's date can be written out.
 */
import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import type { PastEmployment, PastEmploymentUpdate } from '../../contracts/kit';
import { Form } from '../../kit/form/form';
import { kindIn } from '../../kit/kind';
import { cardLines, pastEmployment } from './kit-employment';

const update = (change: Partial<PastEmploymentUpdate> = {}) =>
  ({ FromDate: '', ToDate: '', WebLink: '', IsTillDateValue: false, ...change }) as PastEmploymentUpdate;

/**
 * Most of the special behaviour, such as sending today's date, belongs to this mode and is absent
 * from the general kind.
 */
const configured = kindIn(pastEmployment, 'configured');

/**
 * The empty list stands for the controls, so a fault that depends on them can't show up here.
 */
const refusal = ({ checks }: typeof configured, change: Partial<PastEmploymentUpdate>) =>
  checks?.find(({ findFault }) => findFault(update(change), []))?.message;

test.each([
  [{ FromDate: '10/04/2020', ToDate: '05/03/2020' }, 'frmToDtValid'],
  [{ FromDate: '13/01/2020', ToDate: '25/12/2019' }, 'frmToDtValid'],
  [{ FromDate: '05/03/2020', ToDate: '05/03/2020' }, undefined],
  [{ FromDate: '05/03/2020' }, undefined],
  [{ WebLink: '   ' }, undefined],
  [{ WebLink: 'paperboat' }, 'validWebLink'],
  [{ WebLink: 'www.paperboat.example' }, undefined],
])('%o: %s', (change, message) => expect(refusal(configured, change)).toBe(message));

// HR's mode has no entry in the kind and so gets the general checks, with their own message.
test('fixed forms refuse wrong dates with a message of their own', () => {
  const dates = { FromDate: '13/01/2020', ToDate: '25/12/2019' };
  expect(refusal(kindIn(pastEmployment, 'fixedForHr'), dates)).toBe('ToDateLessThanFromDate');
});

// Late in the evening in UTC, so that a day taken from a zone further east would differ.
beforeEach(() => {
  vi.useFakeTimers({ now: new Date('2026-03-05T23:30:00Z') });
});
afterEach(() => vi.useRealTimers());

test('the last day of a current employment is today', () => {
  const sent = configured.amend?.(update({ ToDate: '01/01/2019', IsTillDateValue: true }), {});
  expect(sent?.ToDate).toBe('05/03/2026');
});

// Ticks the box and clears it again on one form. The first step must remember 31/03/2024 before it
// writes today's date, or the second has nothing to restore.
test('a last day comes back if the employment turns out to have ended', () => {
  const form = new Form(configured, []);
  form.open({ ToDate: '31/03/2024' });
  const days = [true, false].map((isCurrent) => {
    form.set('IsTillDateValue', isCurrent);
    // The handler is called by hand after each change, as the test has no page that would do it.
    configured.changed?.('IsTillDateValue', form, {});
    return form.get('ToDate');
  });
  expect(days).toEqual(['05/03/2026', '31/03/2024']);
});

// An unknown flag must not read as "No".
test.each([
  [true, 'Yes'],
  [false, 'No'],
  [undefined, undefined],
])('a row with the flag %s shows "Current Company: %s"', (IsTilldateCHecked, text) => {
  const lines = Object.fromEntries(
    cardLines({ IsTilldateCHecked } as Partial<PastEmployment> as PastEmployment),
  );
  expect(lines['Current Company:']).toBe(text);
  expect(lines['Date:']).toBe('na - ');
});

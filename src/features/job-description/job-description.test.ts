/*
 * Builds the job page with various URL parts while the session holds job 7 of the company DEMO,
 * and checks whether its title appears. Both company and number must match, unless the URL names
 * neither.
 */
import { expect, test } from 'vitest';
import { sessionVars } from '../../app/session';
import { JobDescriptionLayout } from './job-description';

test.each([
  ['the scanned job', {}, true],
  ['the job of the link', { company: 'DEMO', requisition: '7' }, true],
  ['another job', { company: 'DEMO', requisition: '8' }, false],
  ['the job of the same number in another company', { company: 'ACME', requisition: '7' }, false],
])('shows the job only if the URL is of the same one: %s', (_what, address, shown) => {
  const params = { subscriptionName: 'DEMO', requisitionID: '7' };
  sessionVars.mRecruitment = { params, config: { jobTitle: 'Deckhand' } };
  const page = new JobDescriptionLayout(address).render();
  expect(page.el.textContent?.includes('Deckhand')).toBe(shown);
  page.close();
});

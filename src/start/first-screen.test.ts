/*
 * Sets an analytics address first, then checks that drawing the first screen gives the login form
 * and sends no beacon.
 */
import { expect, test, vi } from 'vitest';
import { deployment } from '../config/deployment';
import { drawFirstScreen } from './first-screen';

test('the build draws the login form without reporting a visit', () => {
  deployment.services.analytics = 'https://stats.example.com/collect';
  const report = vi.spyOn(navigator, 'sendBeacon').mockReturnValue(true);
  expect(drawFirstScreen()).toContain('Applicant ID');
  expect(report).not.toHaveBeenCalled();
});

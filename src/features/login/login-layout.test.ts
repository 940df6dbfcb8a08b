/*
 * Checks that merely constructing the login page in browser mode applies the rule for the page's
 * host, so the server is set before any input.
 */
import { expect, test } from 'vitest';
import { deployment } from '../../config/deployment';
import { settings } from '../../config/settings';
import { LoginLayout } from './login-layout';

test("in a browser, the login selects the servers of the page's host, which also have the list of languages", () => {
  deployment.hostRules = [{ host: location.hostname, server: 'clientuat', mrec: 'liverec_uat' }];
  settings.webApp = true;
  new LoginLayout();
  expect(settings.mrec_server).toBe('liverec_uat');
});

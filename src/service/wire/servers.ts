// Chooses the environments that requests go to: by the page's address in the browser build, elsewhere by the
// company code. Called before the first request of every login.
import { sessionVars } from '../../app/session';
import { deployment } from '../../config/deployment';
import type { HostRule, ServerRow } from '../../config/environments';
import { settings } from '../../config/settings';
import { isEmployer } from '../session/identity';

export function setServerUrl(address = location.href, company = companyOfLogin()): void {
  if (settings.webApp && !address.startsWith('file:')) {
    const rule = ruleOf(address);
    if (rule) choose({ server_name: rule.server, mrec: rule.mrec });
    return;
  }
  const code = company.toUpperCase();
  const row = settings.serverConfig[code];
  if (row) choose(row);
  else if (code.includes('UAT')) choose({ server_name: 'clientuat', mrec: 'liverec_uat' });
  else choose({ server_name: 'portal' });
}

/** The one whose host is closest to the page's: a test environment may live below the real one. */
export function ruleOf(address: string, rules = deployment.hostRules): HostRule | undefined {
  const { host, hostname } = new URL(address);
  return rules
    .filter((rule) => [host, hostname].some((name) => `.${name}`.endsWith(`.${rule.host}`)))
    .sort((one, other) => other.host.length - one.host.length)[0];
}

function companyOfLogin(): string {
  const { SubscriptionName = '', SubscriptionNameEmployerLogin } = sessionVars;
  return (isEmployer() && SubscriptionNameEmployerLogin) || SubscriptionName;
}

function choose({ server_name, production_server = server_name, mrec, tarvBuild = false }: ServerRow): void {
  Object.assign(settings, { server_name, production_server, tarvBuild, mrec_server: mrec || 'liverec_live' });
}

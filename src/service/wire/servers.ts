// The addresses of the servers. Before the first request of every login, the environment is chosen: by the page's
// address in the browser build, and by the company code on phones.
import { isEmployer } from '../../app/person';
import { sessionVars } from '../../app/session';
import { deployment } from '../../config/deployment';
import type { ServerRow } from '../../config/environments';
import { findHostRule } from '../../config/host-rules';
import { settings } from '../../config/settings';
import { serviceAddress } from '../../config/urls';
import type { Operation } from '../../contracts/operation';
import { type OperationName, operations, pathOf } from '../../contracts/operations';

/**
 * The operation names the setting that holds its server. It is read on each call, so a new choice
 * applies from the next address on.
 */
export function addressOf(name: OperationName): string {
  const { server, base }: Operation = operations[name];
  return serviceAddress(server ? settings[server] : '', base, pathOf(name));
}

export function setServerUrl(address = location.href, company = companyOfLogin()): void {
  if (settings.webApp && !address.startsWith('file:')) {
    const rule = findHostRule(address, deployment.hostRules);
    if (rule) choose({ server_name: rule.server, mrec: rule.mrec });
    // Without a matching rule the earlier choice stays; the company code is not tried.
    return;
  }
  const code = company.toUpperCase();
  // A company's own row wins over the UAT test, even if its code contains UAT. 'BankUaT2' has no
  // row in the tests, becomes 'BANKUAT2' and gets 'clientuat'.
  const row = settings.serverConfig[code];
  if (row) choose(row);
  else if (code.includes('UAT')) choose({ server_name: 'clientuat', mrec: 'liverec_uat' });
  else choose({ server_name: 'portal' });
}

function companyOfLogin(): string {
  const { SubscriptionName = '', SubscriptionNameEmployerLogin } = sessionVars;
  return (isEmployer() && SubscriptionNameEmployerLogin) || SubscriptionName;
}

/**
 * Writes all four settings each time, so nothing of an earlier company remains: `{ server_name:
 * 'portal' }` also sets `production_server` to 'portal' and `tarvBuild` to false.
 */
function choose({ server_name, production_server = server_name, mrec, tarvBuild = false }: ServerRow): void {
  Object.assign(settings, { server_name, production_server, tarvBuild, mrec_server: mrec || 'liverec_live' });
}

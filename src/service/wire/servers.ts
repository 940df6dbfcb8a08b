// Where requests go. The environments are chosen before the first request of every login: by the page's address in the
// browser build, elsewhere by the company code.
import { sessionVars } from '../../app/session';
import { deployment, type ServerRow } from '../../config/deployment';
import { settings } from '../../config/settings';
import { serviceAddress } from '../../config/urls';
import type { Operation } from '../../contracts/operation';
import { type OperationName, operations, pathOf } from '../../contracts/operations';
import { isEmployer } from '../session/identity';

export function addressOf(name: OperationName): string {
  const { server, base }: Operation = operations[name];
  return serviceAddress(server ? settings[server] : '', base, pathOf(name));
}

export function setServerUrl(address = location.href, company = companyOfLogin()): void {
  // A link may write anything behind the page's own address.
  const [page = ''] = address.split(/[?#]/);
  if (settings.webApp && !page.startsWith('file:')) {
    const rule = deployment.hostRules.find(({ host }) => page.includes(host));
    if (rule) choose(rule.server, rule.mrec);
    return;
  }
  const code = company.toUpperCase();
  const row = settings.serverConfig[code];
  if (row) choose(row.server_name, row.mrec, row);
  else if (code.includes('UAT')) choose('clientuat', 'liverec_uat');
  else choose('portal', '');
}

function companyOfLogin(): string {
  const { SubscriptionName = '', SubscriptionNameEmployerLogin } = sessionVars;
  return (isEmployer() && SubscriptionNameEmployerLogin) || SubscriptionName;
}

function choose(server_name: string, mrec: string, row: Partial<ServerRow> = {}): void {
  const { production_server = server_name, tarvBuild = false } = row;
  Object.assign(settings, { server_name, production_server, tarvBuild, mrec_server: mrec || 'liverec_live' });
}

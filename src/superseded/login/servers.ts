// How the login used to select the servers: by the page's URL on a few hosts, otherwise by the company code
// unless it contains "UAT".
import { sessionVars } from '../../app/session';
import { deployment } from '../../config/deployment';
import { findHostRule } from '../../config/host-rules';
import { type Settings, settings } from '../../config/settings';

type Choice = Pick<Settings, 'server_name' | 'tarvBuild'>;

const environments = ['dev', 'qa', 'demo', 'apistaging', 'portal', 'liveV4', 'preprod'];

/** Undefined for unknown pages, which keep the current servers. */
function selectServers(company = '', address = location.href): Choice | undefined {
  if (settings.webApp && !address.startsWith('file:')) {
    const rule = findHostRule(address, deployment.hostRules);
    return rule && environments.includes(rule.server)
      ? { server_name: rule.server, tarvBuild: false }
      : undefined;
  }
  const code = company.toUpperCase();
  if (code.includes('UAT')) return { server_name: 'clientuat', tarvBuild: false };
  const { server_name = 'portal', tarvBuild = false } = settings.serverConfig[code] ?? {};
  return { server_name, tarvBuild };
}

export function setServerUrl(address?: string): void {
  Object.assign(settings, selectServers(sessionVars.SubscriptionName, address));
}

/** HR's logins select the server of the HR web API, but never the client bank's version. */
export function setServerUrl_EmployerLogin(address?: string): void {
  const { server_name } = selectServers(sessionVars.SubscriptionNameEmployerLogin, address) ?? {};
  if (server_name) Object.assign(settings, { server_name, production_server: server_name });
}

// The paths of an operation, one for each environment that a company or page can select.
import { classicEnvironments, microEnvironments } from '../src/config/environments';
import { serviceAddress, urls } from '../src/config/urls';
import type { Operation } from '../src/contracts/operation';
import { type OperationName, operations, pathOf } from '../src/contracts/operations';

/** Ignores the hosts, so this also works for a deployment that is configured for real servers. */
export function operationPaths(name: OperationName): Set<string> {
  return new Set(fullAddresses(name).map((address) => new URL(address, 'http://localhost').pathname));
}

function fullAddresses(name: OperationName): string[] {
  const { server, base }: Operation = operations[name];
  const environments = server ? (server === 'mrec_server' ? microEnvironments : classicEnvironments) : [''];
  return environments
    .filter((environment) => !base || environment + base in urls.baseUrls)
    .map((environment) => serviceAddress(environment, base, pathOf(name)));
}

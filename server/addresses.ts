// The paths under which an operation is served: one for every environment that a company or a page may select.
import { classicEnvironments, microEnvironments } from '../src/config/environments';
import { serviceAddress, urls } from '../src/config/urls';
import type { Operation } from '../src/contracts/operation';
import { type OperationName, operations, pathOf } from '../src/contracts/operations';

/** Where a deployment names real servers, their paths are served all the same. */
export function addresses(name: OperationName): Set<string> {
  return new Set(fullAddresses(name).map((address) => new URL(address, 'http://localhost').pathname));
}

function fullAddresses(name: OperationName): string[] {
  const { server, base }: Operation = operations[name];
  const environments = server ? (server === 'mrec_server' ? microEnvironments : classicEnvironments) : [''];
  return environments
    .filter((environment) => !base || environment + base in urls.baseUrls)
    .map((environment) => serviceAddress(environment, base, pathOf(name)));
}

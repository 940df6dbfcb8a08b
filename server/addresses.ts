// The paths under which an operation is served: one for every environment that a company or a page may select.
import { classicEnvironments, microEnvironments } from '../src/config/environments';
import { urls } from '../src/config/urls';
import { type OperationName, operations } from '../src/contracts/operations';

/** Where a deployment names real servers, their paths are served all the same. */
export function addresses(name: OperationName): Set<string> {
  return new Set(fullAddresses(name).map((address) => new URL(address, 'http://localhost').pathname));
}

function fullAddresses(name: OperationName): string[] {
  const operation = operations[name];
  if (operation.frame === 'outside') return [(urls.baseUrls[operation.base] ?? '') + operation.path];
  const isHr = operation.frame === 'hr';
  const paths: Record<string, string> = isHr ? urls.urlFunctionNew : urls.urlFunction;
  const suffix = isHr ? '_server_new' : operation.base;
  const isMicro =
    operation.frame === 'micro' || (operation.frame === 'upload' && !suffix.endsWith('file_upload_path'));
  return (isMicro ? microEnvironments : classicEnvironments).flatMap((environment) => {
    const base = urls.baseUrls[environment + suffix];
    return base === undefined ? [] : [base + (paths[name] ?? '')];
  });
}

// Fills a model or a collection straight from an address.
import { DataCollection, type DataModel } from '../screen/model';
import { showLoader } from './popups';

export interface FetchOptions<Target> {
  url: string;
  suppressloader?: boolean;
  /** Without it a request that got no answer is told to the `error` event only. */
  suppressNetworkCheck?: boolean;
  timeout?: number;
  /** Collections: the answer takes the place of the rows there are. */
  reset?: boolean;
  success?(target: Target, answer: unknown, options: FetchOptions<Target>): void;
  error?(target: Target, failure: Failure, options: FetchOptions<Target>): void;
}

interface Failure {
  status: number;
}

/** A GET of the service's request functions. */
export type Get = (request: {
  url: string;
  timeout: number;
  successCallback(answer: unknown): void;
  errorCallback(failure: Failure): void;
}) => unknown;

export function fetchInto<Target extends DataModel | DataCollection>(
  target: Target,
  options: FetchOptions<Target>,
  get: Get,
): void {
  const loader = options.suppressloader ? undefined : showLoader();
  get({
    url: options.url,
    timeout: options.timeout || 20_000,
    successCallback: (answer) => {
      loader?.close();
      if (!(target instanceof DataCollection)) target.set(answer as object);
      else if (options.reset) target.reset(answer as []);
      else target.add(answer as []);
      options.success?.(target, answer, options);
      target.trigger('sync', target, answer, options);
    },
    errorCallback: (failure) => {
      loader?.close();
      if (failure.status || options.suppressNetworkCheck) options.error?.(target, failure, options);
      target.trigger('error', target, failure, options);
    },
  });
}

// Fetches a model or a collection from an address.
import { showLoader } from '../../app/popups';
import { DataCollection, type DataModel } from '../../screen/model';
import { type Outcome, send } from './http';

export interface FetchOptions<Target> {
  url: string;
  suppressloader?: boolean;
  /** Without it, a request that gets no response triggers the `error` event, but not the `error` callback. */
  suppressNetworkCheck?: boolean;
  timeout?: number;
  /** For collections: replaces the existing rows instead of adding to them. */
  reset?: boolean;
  success?(target: Target, answer: unknown, options: FetchOptions<Target>): void;
  error?(target: Target, failure: Outcome, options: FetchOptions<Target>): void;
}

export async function fetchInto<Target extends DataModel | DataCollection>(
  target: Target,
  options: FetchOptions<Target>,
): Promise<void> {
  const { url, reset, timeout } = options;
  const loader = options.suppressloader ? undefined : showLoader();
  const outcome = await send({ method: 'GET', url, timeout: timeout || 20_000 });
  loader?.close();
  const answer = outcome.responseJSON;
  if (!outcome.ok) {
    if (outcome.status || options.suppressNetworkCheck) options.error?.(target, outcome, options);
    target.trigger('error', target, outcome, options);
    return;
  }
  if (!(target instanceof DataCollection)) target.set(answer as object);
  else if (reset) target.reset(answer as []);
  else target.add(answer as []);
  options.success?.(target, answer, options);
  target.trigger('sync', target, answer, options);
}

// Selects the version of the joining kit that this session uses.
import { App, type KitMode } from '../../app/app';
import { currentPerson } from '../../app/person';
import { sessionVars } from '../../app/session';
import { settings } from '../../config/settings';
import { ajaxErrorCall } from '../wire/errors';
import { classic } from '../wire/frames';
import type { RequestError } from '../wire/http';

/** The person for whom the mode was set. */
let modeOwner: number | undefined;

/** Runs at every login and every refresh of the applicant info. */
export function setKitMode(mode: KitMode): void {
  modeOwner = currentPerson();
  App.kitMode = mode;
  settings.isDynamicProfileEnabled = mode === 'configured';
}

/**
 * Runs after an HR login: the service knows whether the company has configured its kit. If the request fails, that
 * remains open, because the wrong forms could store what the company does not want.
 */
export async function loadConfig(failed: (error: RequestError) => void = () => {}): Promise<void> {
  const request = { SubscriptionName: sessionVars.companyCode ?? '' };
  const reply = await classic('GetSystemConfig', request, { failed });
  if (!reply) return;
  const row = reply.DataList?.[0];
  setKitMode(row?.IsDynamicForm === true ? 'configured' : 'fixedForHr');
  if (reply.DataList?.length) sessionVars.IsGlobalClient = row?.IsGlobalClient === true;
}

/**
 * Repeats a request that failed, or that HR did not wait for. Services without this operation have fixed forms. False
 * if the reply is lost again.
 */
export async function isKitModeSettled(): Promise<boolean> {
  const failed = (error: RequestError) => (error.status ? setKitMode('fixedForHr') : ajaxErrorCall(error));
  if (modeOwner !== currentPerson()) await loadConfig(failed);
  return modeOwner === currentPerson();
}

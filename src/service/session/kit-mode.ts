// Which of the joining kit's screens this session uses.
import { App, type KitMode } from '../../app/app';
import { currentPerson } from '../../app/person';
import { sessionVars } from '../../app/session';
import { settings } from '../../config/settings';
import { classic } from '../wire/frames';

/** Whose login the mode belongs to. */
let settledFor: number | undefined;

/** Every login and every refresh of the applicant info settles it. */
export function setKitMode(mode: KitMode): void {
  settledFor = currentPerson();
  App.kitMode = mode;
  settings.isDynamicProfileEnabled = mode === 'configured';
}

/** After an employer's login: whether the company's kit is drawn from its configuration. */
export async function loadConfig(): Promise<void> {
  const reply = await classic(
    'GetSystemConfig',
    { SubscriptionName: sessionVars.companyCode ?? '' },
    { failed: () => setKitMode('fixedForHr') },
  );
  if (!reply) return;
  const row = reply.DataList?.[0];
  setKitMode(row?.IsDynamicForm === true ? 'configured' : 'fixedForHr');
  if (reply.DataList?.length) sessionVars.IsGlobalClient = row?.IsGlobalClient === true;
}

/** HR may have gone on before the answer: it is asked for again then. False when it did not come this time either. */
export async function isKitModeSettled(): Promise<boolean> {
  if (settledFor !== currentPerson()) await loadConfig();
  return settledFor === currentPerson();
}

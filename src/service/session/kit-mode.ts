// Which of the joining kit's screens this session uses.
import { App, type KitMode } from '../../app/app';
import { sessionVars } from '../../app/session';
import { settings } from '../../config/settings';
import { classic } from '../wire/frames';

/** Every login and every refresh of the applicant info settles it. */
export function setKitMode(mode: KitMode): void {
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

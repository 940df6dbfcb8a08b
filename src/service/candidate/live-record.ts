// What a candidate sees of the offer may have changed since the login: HR names another day, another device answers.
// A screen that shows it looks behind the scenes when it opens, and when somebody comes back to it.
import { onReturn } from '../../app/returning';
import { sessionVars } from '../../app/session';
import { currentUser } from '../../app/user';
import { settings } from '../../config/settings';
import type { ApplicantInfo } from '../../contracts/session';
import type { View } from '../../screen/view';
import { isEmployer } from '../session/identity';
import { decryptLocalStorage } from '../session/storage';
import { inBackground, micro } from '../wire/frames';
import { keepRecord, wasJustRead } from './applicant-info';
import { type LandingRules, land } from './landing';
import { storedFlag } from './offer-status';

/** Draws the view anew where something has changed, and lands the candidate when the offer has been answered. */
export function followRecord(view: View, rules: LandingRules = []): void {
  // Who has chosen to proceed with an open offer is ahead of the record.
  if (isEmployer() || storedFlag('isProceedAccepted')) return;
  const look = async () => {
    const request = { AuthToken: sessionVars.AuthToken ?? '' };
    const record = (await micro('GetApplicantInfoMser', request, { view, ...inBackground }))?.data;
    if (!record || !hasNews(record)) return;
    const offer = decryptLocalStorage('OfferStatus') ?? '';
    keepRecord(record);
    if ((record.offerStatus ?? '') !== offer) land(rules, record);
    if (!view.closed) view.render();
  };
  if (!wasJustRead()) void look();
  // A phone asks on its own return, and may go to another screen then.
  if (settings.webApp) onReturn(view, look);
}

function hasNews({ mServiceJWT, ...record }: ApplicantInfo): boolean {
  const user = currentUser();
  return Object.entries(record).some(
    ([field, value]) => JSON.stringify(user?.get(field)) !== JSON.stringify(value),
  );
}

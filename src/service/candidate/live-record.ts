// Keeps the candidate's record up to date: HR may send the offer or change the joining date, or the candidate may answer
// the offer on another device. The menu and most screens depend on it, so it is loaded again on every return.
import { vent } from '../../app/events';
import { isEmployer, isLoggedIn } from '../../app/person';
import type { View } from '../../screen/view';
import { type CallOptions, inBackground } from '../wire/frames';
import { refuseRejected, storeRecord, wasJustFetched } from './applicant-info';
import { land, loginLanding } from './landing';
import { type Candidate, candidate, decisionOf, isRecordKnown, learn, onCandidateChange } from './record';
import { requestRecord } from './record-request';

vent.on('app:returned', () => {
  if (isLoggedIn() && !isEmployer() && isRecordKnown()) void refreshRecord();
});

/** Orders the requests: on a slow line, the reply to the last one may not be the last to arrive. */
let asked = 0;
let answered = 0;

/**
 * Resolves to the new record, or to nothing if there was no answer. If the offer has been answered elsewhere, the
 * screens that depend on the answer are left.
 */
export async function refreshRecord(options: CallOptions = inBackground): Promise<Candidate | undefined> {
  const { offerStatus, isProceedAccepted } = candidate();
  const request = ++asked;
  const data = await requestRecord(options);
  // The record is newer than this reply.
  if (data && request < answered) return candidate();
  // The reply is stale if the offer has been answered meanwhile.
  const isStale = !options.isLookUp && candidate().offerStatus !== offerStatus;
  if (!data || isStale) return undefined;
  // An answer without a record changes nothing, and does not tell what has become of a change.
  if (!Object.keys(data).length) return options.isLookUp ? undefined : candidate();
  answered = request;
  // The service may not know yet that this candidate has chosen to proceed.
  const isProceeding = isProceedAccepted && !data.offerStatus;
  storeRecord({ record: isProceeding ? { ...data, offerStatus } : data });
  learn({ isProceedAccepted: isProceeding });
  // After a look-up, the caller decides what comes next.
  const isSameDecision = decisionOf(candidate().offerStatus) === decisionOf(offerStatus);
  if (!options.isLookUp && !isSameDecision) leaveAnswered();
  return candidate();
}

/** Leaves the screens that depend on the answer. */
export function leaveAnswered(): void {
  if (candidate().offerStatus === 'Rejected') refuseRejected();
  else vent.trigger('offer:answered');
}

const retryDelay = 10_000;

/**
 * Redraws a screen whenever the record changes. If the offer has been answered elsewhere, the candidate continues as
 * after a login, unless the screen does not depend on the answer and `stays`.
 */
export function watchRecord(
  view: View,
  { stays = false, draw = () => view.render() }: { stays?: boolean; draw?: () => unknown } = {},
): void {
  onCandidateChange(view, draw);
  if (!stays) view.onceClosed(vent.on('offer:answered', () => land(loginLanding)));
  const load = async (): Promise<void> => {
    // A phone that has started without a connection knows only a part of the record.
    if (!(await refreshRecord())) view.later(retryDelay, load);
  };
  if (!wasJustFetched()) void load();
}

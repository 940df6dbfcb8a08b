// Brings one candidate to the service, once. When the answer is lost the roster is looked at before anything is told
// or sent again.
import { hrPassword } from '../../app/hr-credentials';
import { serverTime, sessionVars } from '../../app/session';
import { translateText } from '../../app/translation';
import type { CandidateListRow } from '../../contracts/candidates';
import { attempt } from '../../service/wire/attempt';
import type { CallOptions } from '../../service/wire/frames';
import { classic, withoutAlerts } from '../../service/wire/frames';
import {
  buildImportRequest,
  type Imported,
  type Login,
  type NewCandidate,
  readImportReply,
} from './import-request';
import type { KycRecord } from './kyc-record';

const login = (): Login => ({
  ClientId: sessionVars.cCode ?? '',
  UserId: sessionVars.eCode ?? '',
  AuthToken: sessionVars.AuthToken ?? '',
  Password: hrPassword(),
});

/** One for each form: it remembers what was sent and never answered. */
export class Importing {
  #unanswered?: string;

  constructor(private readonly kyc?: KycRecord) {}

  /** Nothing once a failure has been told. */
  async run(candidate: NewCandidate, call: CallOptions): Promise<Imported | undefined> {
    const text = JSON.stringify(candidate);
    const arrived = text === this.#unanswered && (await findOnRoster(candidate));
    if (arrived) return arrived;
    const request = buildImportRequest(login(), candidate, this.kyc);
    const { reply, error } = await attempt((failed) =>
      classic('ImportCandidateData', request, { ...call, failed }),
    );
    this.#unanswered = error && text;
    if (!error) return reply && readImportReply(reply);
    const found = await findOnRoster(candidate);
    if (!found) call.failed?.(error);
    return found;
  }
}

async function findOnRoster(candidate: NewCandidate): Promise<Imported | undefined> {
  const search = {
    ApplicationStageID: '',
    SearchText: candidate.MobileNo,
    RequisitionID: candidate.RequisitionID,
  };
  const reply = await classic('GetSearchAllCandidateDetails', search, withoutAlerts);
  const row = reply?.DataList?.find((found) => isSame(found, candidate));
  return (
    row && { done: true, code: String(row.ApplicantID), text: translateText('The candidate has been added.') }
  );
}

/** Whoever was there days ago has not come by this form. */
const recently = 2 * 24 * 3_600_000;

function isSame({ CandidateName, Mobile, SourcedOn }: CandidateListRow, candidate: NewCandidate): boolean {
  const words = ` ${CandidateName} `.toLowerCase();
  const named = [candidate.FirstName, candidate.LastName].every((name) =>
    words.includes(` ${name.trim().toLowerCase()} `),
  );
  const isNew = serverTime() - new Date(SourcedOn).getTime() < recently;
  return named && Mobile === candidate.MobileNo && isNew;
}

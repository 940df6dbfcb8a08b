// Imports one candidate without creating duplicates: if the reply is lost, the roster is searched for the candidate
// before anything is reported or sent again.
import { hrPassword } from '../../app/hr-credentials';
import { serverTime, sessionVars } from '../../app/session';
import { translateText } from '../../app/translation';
import type { CandidateListRow } from '../../contracts/candidates';
import { phoneNumber } from '../../lib/phone-numbers';
import { toSearchText } from '../../lib/texts';
import { attempt, lookUp } from '../../service/wire/attempt';
import { type CallOptions, classic, rowsOf, withoutAlerts } from '../../service/wire/frames';
import {
  buildImportRequest,
  type Imported,
  type Login,
  type NewCandidate,
  readImportReply,
  tidy,
} from './import-request';
import type { KycRecord } from './kyc-record';

const login = (): Login => ({
  ClientId: sessionVars.cCode ?? '',
  UserId: sessionVars.eCode ?? '',
  AuthToken: sessionVars.AuthToken ?? '',
  Password: hrPassword(),
});

/** Each form has its own instance, which remembers a request whose reply was lost. */
export class Importing {
  #unanswered?: NewCandidate;

  constructor(private readonly kyc?: KycRecord) {}

  /** Returns `undefined` if an error has been shown. */
  async run(candidate: NewCandidate, call: CallOptions): Promise<Imported | undefined> {
    const before = this.#unanswered;
    if (JSON.stringify(before) === JSON.stringify(candidate)) {
      const found = await findOnRoster(candidate);
      if (!found || found.length) return found?.[0];
    }
    const request = buildImportRequest(login(), candidate, this.kyc);
    const { reply, error } = await attempt((failed) =>
      classic('ImportCandidateData', request, { ...call, failed }),
    );
    const mayBeAdded = error && (error.isUncertain || personIn(before) === personIn(candidate));
    this.#unanswered = mayBeAdded ? candidate : undefined;
    if (reply) return withCode(readImportReply(reply), candidate);
    if (!error) return undefined;
    const [known] = (mayBeAdded && (await lookUp(error, (look) => findOnRoster(candidate, look)))) || [];
    if (!known) return void call.failed?.(error);
    // The service knows the candidate from an earlier attempt, perhaps with other answers, or from a colleague.
    return error.reason ? { ...known, text: error.reason } : known;
  }
}

/** The photo needs the code, which the reply may lack. */
async function withCode(imported: Imported, candidate: NewCandidate): Promise<Imported> {
  const [known] = (!imported.code && (await findOnRoster(candidate, withoutAlerts))) || [];
  return known ? { ...imported, code: known.code } : imported;
}

const personIn = (candidate?: NewCandidate): string =>
  JSON.stringify([candidate?.FirstName, candidate?.LastName, candidate?.MobileNo]);

/** Resolves to an empty list if the candidate is not on the roster, and to nothing if there was no answer. */
async function findOnRoster(
  candidate: NewCandidate,
  call: CallOptions = {},
): Promise<Imported[] | undefined> {
  // Not all services find people by their number, but all of them list a requisition's candidates.
  const search = { ApplicationStageID: '', SearchText: '', RequisitionID: candidate.RequisitionID };
  const reply = await classic('GetSearchAllCandidateDetails', search, call);
  return rowsOf(reply)
    ?.filter((row) => isSame(row, candidate))
    .map(({ ApplicantID }) => ({
      code: String(ApplicantID),
      text: translateText('The candidate has been added.'),
    }));
}

/** Older entries on the roster cannot come from this form. */
const maxAge = 2 * 24 * 3_600_000;

function isSame({ CandidateName, Mobile, SourcedOn }: CandidateListRow, candidate: NewCandidate): boolean {
  const words = ` ${toSearchText(tidy(CandidateName))} `;
  const hasSameName = [candidate.FirstName, candidate.LastName].every((name) =>
    words.includes(` ${toSearchText(tidy(name))} `),
  );
  // The date may be missing.
  const isOld = serverTime() - new Date(SourcedOn).getTime() > maxAge;
  return hasSameName && phoneNumber(Mobile) === phoneNumber(candidate.MobileNo) && !isOld;
}

// Ids and requisitions for HR's lists of candidates.
import type { Requisition } from '../../src/contracts/candidates';
import type { Candidate } from './candidates';
import type { Company } from './companies';
import { requisitions } from './requisitions';
import { perStore, type Store } from './store';

/** Each type of id has its own range, so that mixed-up ids are noticed. */
export const idsOf = ({ id }: Pick<Candidate, 'id'>) => ({
  CandidateID: String(300_000 + Number(id)),
  ApplicationID: String(500_000 + Number(id)),
  SignUpID: String(800_000 + Number(id)),
  CountryID: '1',
});

/** The push service's id for the candidate's phone. Most candidates with an offer have installed the app. */
export const deviceOf = ({ id, stageId }: Candidate): string =>
  stageId >= 90 && Number(id) % 9 ? `5e7c1a40-0000-4000-8000-${id.padStart(12, '0')}` : '';

/** The requisition ids of each company by job title. */
const positions = perStore(({ candidates }) => {
  const titles = new Map<Company, Map<string, string>>();
  for (const { company, designation } of candidates) {
    const own = titles.get(company) ?? new Map<string, string>();
    titles.set(company, own);
    if (own.has(designation)) continue;
    const published = requisitions.find(
      ({ company: code, jobTitle }) => code === company.code && jobTitle === designation,
    );
    own.set(designation, published?.id ?? String(2200 + own.size));
  }
  return titles;
});

export function requisitionsOf(store: Store, company: Company): Requisition[] {
  return [...(positions(store).get(company) ?? [])]
    .map(([RequisitionTitle, RequisitionID]) => ({ RequisitionID, RequisitionTitle }))
    .sort((one, other) => one.RequisitionTitle.localeCompare(other.RequisitionTitle));
}

export function requisitionOf(store: Store, { company, designation }: Candidate): Requisition {
  const RequisitionID = positions(store).get(company)?.get(designation) ?? '';
  return { RequisitionID, RequisitionTitle: designation };
}

/** These positions have no vacancies. */
const filled = ['Deck Officer', 'Shop Manager'];

export const isFilled = (store: Store, company: Company, requisition: unknown): boolean =>
  requisitionsOf(store, company).some(
    ({ RequisitionID, RequisitionTitle }) =>
      String(RequisitionID) === String(requisition) && filled.includes(RequisitionTitle),
  );

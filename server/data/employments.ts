// Previous jobs of some candidates.
import type { PastEmployment } from '../../src/contracts/kit';
import type { Candidate } from './candidates';
import { keyOf } from './names';

/**
 * An empty ToDate goes together with a set IsTilldateCHecked: the job still continues. Dates are
 * day/month/year with a time at midnight. The unusual spelling of some fields belongs to the
 * shared contract, so it can't be corrected here alone.
 */
const byCandidate: Record<string, PastEmployment[]> = {
  'DEMO/1016': [
    {
      EmploymentHistoryID: '702',
      ComponyName: 'Coral Coast Shipping',
      Designation: 'Berth Planner',
      FromDate: '01/08/2021 00:00:00',
      ToDate: '',
      CandidateRole: 'Planning',
      LastDrawnSalary: '720000',
      ReportingManager: 'Joseph Mathew',
      ResoneForChange: '',
      AboutCompony: 'Container feeders along the west coast.',
      ComponyAddress: '3 Harbour Road, Kochi',
      WebLink: 'https://coralcoast.example',
      IsTilldateCHecked: true,
    },
  ],
  'FIXED/2001': [
    {
      EmploymentHistoryID: '701',
      ComponyName: 'Paper Boat Books',
      Designation: 'Bookseller',
      FromDate: '04/06/2018 00:00:00',
      ToDate: '28/02/2022 00:00:00',
      CandidateRole: 'Floor lead',
      LastDrawnSalary: '540000',
      ReportingManager: 'Tara Menezes',
      ResoneForChange: 'Moved to Goa',
      AboutCompony: 'A bookshop on two floors with a reading garden.',
      ComponyAddress: '14 Church Road, Bengaluru',
      WebLink: 'https://paperboat.example',
      IsTilldateCHecked: false,
    },
  ],
};

export function pastEmployments(candidate: Candidate): PastEmployment[] {
  // Copies keep the table unchanged when a caller edits a row. A shallow copy is enough, because
  // the fields are plain strings and a boolean. Candidates without an entry get an empty list.
  return (byCandidate[keyOf(candidate)] ?? []).map((row) => ({ ...row }));
}

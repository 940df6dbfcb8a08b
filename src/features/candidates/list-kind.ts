// What a list of candidates says about itself; the machine in `candidate-list.ts` makes the screen from it.
import type { TemplateResult } from 'lit-html';
import type { CandidateListRow, Requisition } from '../../contracts/candidates';
import type { ClassicReply } from '../../contracts/operation';
import type { CallOptions } from '../../service/wire/frames';

type Rows = Promise<ClassicReply<CandidateListRow[]> | undefined>;

interface SearchRequest {
  SearchText: string;
  /** Only when one is picked. */
  RequisitionID?: string;
}

export interface Column {
  name: string;
  /** On a wide screen, as a track of its grid. */
  width: string;
  /** "-" stands for an empty text. */
  text(row: CandidateListRow): string;
  /** Stands before the text where the columns have no heads. */
  lead?: string;
}

export interface ListKind {
  /** Says who is in it, where the page's title does not. */
  title?: string;
  /** All rows in one answer; searching, filtering and scrolling then ask nobody. */
  load(options: CallOptions): Rows;
  /** Finds at the servers what the list does not know: somebody who has come since, or another detail. */
  search?(request: SearchRequest, options: CallOptions): Rows;
  columns: readonly Column[];
  /** What a tap on a row does. */
  open?(row: CandidateListRow): void;
  /** At the row's end, where a tap does not open it. */
  aside?(row: CandidateListRow): TemplateResult;
  /** Beside the search; it gets the requisition that is picked. */
  tools?(picked: () => Requisition | undefined): TemplateResult;
}

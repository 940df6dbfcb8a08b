// The description of one list of candidates, from which `candidate-list.ts` makes the screen.
import type { TemplateResult } from 'lit-html';
import type { CandidateListRow, Requisition } from '../../contracts/candidates';
import type { ClassicReply } from '../../contracts/operation';
import type { CallOptions } from '../../service/wire/frames';

type Rows = Promise<ClassicReply<CandidateListRow[]> | undefined>;

interface SearchRequest {
  SearchText: string;
  /** Only when HR has chosen one. */
  RequisitionID?: string;
}

export interface Column {
  name: string;
  /** The column's grid track on a wide screen. */
  width: string | (() => string);
  /** Returns "-" when there is nothing to show. */
  text(row: CandidateListRow): string;
  /** Precedes the text on small screens, which have no column headings. */
  lead?: string;
}

export interface ListKind {
  /** Only where the page's title does not say who is in the list. */
  title?: string;
  /** Loads all rows at once; searching, filtering and scrolling then need no request. */
  load(options: CallOptions): Rows;
  /** Returning to the list does not load it again for so many milliseconds, unless HR has changed a candidate. */
  freshFor?: number;
  /** Searches on the service, which may know newer candidates or match other details. */
  search?(request: SearchRequest, options: CallOptions): Rows;
  columns: readonly Column[];
  /** The source of candidates whose row names none. Without it, they get no icon. */
  unknownSource?: string;
  /** Called when HR picks a requisition, or all of them. */
  picked?(requisition: Requisition | undefined): void;
  /** What a tap on a row does. */
  open?(row: CandidateListRow): void;
  /** Shown at the end of the row, outside the part that opens the candidate. */
  aside?(row: CandidateListRow): TemplateResult;
  /** Shown beside the search. `requireRequisition` returns the chosen one, or asks HR to choose one first. */
  tools?(requireRequisition: () => Promise<Requisition | undefined>): TemplateResult;
}

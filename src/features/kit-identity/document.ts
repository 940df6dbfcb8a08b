// What the documents with a number have in common. One operation saves them all, and expects an empty text for fields
// that a document does not have.
import { translateText } from '../../app/translation';
import type { SubjectKey } from '../../config/messages';
import { settings } from '../../config/settings';
import {
  type DocumentType,
  documentIds,
  type IdentityDocument,
  type IdentityDocumentUpdate,
} from '../../contracts/kit-identity';
import type { CardLine } from '../../kit/cards';
import { type Check, inOrder, lettersFirst } from '../../kit/checks';
import { storedDate } from '../../kit/dates';
import type { Field } from '../../kit/field';
import type { Hooks, Kind } from '../../kit/kind';
import { listIn } from '../../kit/replies';
import { classic } from '../../service/wire/frames';
import { loadProofs } from './proofs';

/**
 * Builds the kinds of the numbered identity documents from short descriptions. A document combines
 * helpers such as `numberField` and `issueFields` into its answers, and `documentKind` spreads
 * these over the fixed list of request fields and adds loading and saving. The remaining helpers
 * supply class names, card lines and checks in the shape that `documentKind` expects, so that a
 * document states only what is special about it.
 */
type DocumentKind = Kind<IdentityDocumentUpdate, IdentityDocument>;
type DocumentCheck = Check<IdentityDocumentUpdate>;
export type Answer = Omit<Field<IdentityDocumentUpdate, IdentityDocument>, 'send'>;
type Answers = Partial<Record<(typeof request)[number], Answer>>;

/**
 * The fields of a document are made from this list alone and in this order, so a new one has to be
 * added here to be sent.
 */
const request = [
  'TransType',
  'Number',
  'DateofIssue',
  'DateofExpiry',
  'PlaceofIssue',
  'TypeOfDocument',
  'UploadedDocument',
  'CoverName',
  'UpdatedBy',
] as const;

interface Details extends Pick<DocumentKind, 'hooks' | 'checks' | 'modes' | 'remove'> {
  title: string;
  answers: Answers;
  heading(row: IdentityDocument): string;
  lines(row: IdentityDocument): readonly CardLine[];
}

export function documentKind(
  code: string,
  type: DocumentType,
  { answers, heading, lines, ...kind }: Details,
): DocumentKind {
  // The answer of the document comes first, then these constants, then an empty text. Without an
  // answer `TransType` is sent as the document type and `PlaceofIssue` as "".
  const always: Partial<Record<string, string>> = { TransType: type, UpdatedBy: 'SiteAdmin' };
  return {
    ...kind,
    code,
    name: code,
    id: { send: 'IdentityProofId', read: documentIds[type] },
    fields: request.map((send) => ({ send, ...(answers[send] ?? { value: always[send] ?? '' }) })),
    list: { emptyText: 'Nothing on file yet.', heading, lines, opensFormWhenEmpty: true },
    load: listIn(loadProofs, type),
    save: (update, call) => classic('AddUpdateCandidateOtherIndentityDetails', update, call),
    // The reply to a saved Aadhaar number may not say "Success".
    ...(type === 'AADHARCARD' && { mayBeSaved: () => true }),
  };
}

/**
 * `hooksOf('x')` gives `x_listing_h`, `x_form_data_h` and `edit_x_h`. A second argument `y`
 * changes only the form, save and cancel classes; add and edit still follow the list.
 */
export const hooksOf = (list: string, form = list, edit = `edit_${list}_h`): Hooks => ({
  list: `${list}_listing_h`,
  form: `${list}_form_data_h`,
  add: `add_${list}_h`,
  edit,
  save: `${form}_save_candidate_h`,
  cancel: `${form}_cancel_h`,
});

/** Configured forms share their classes and allow one document of each kind. */
export const configured = (...checks: readonly DocumentCheck[]) => ({
  hooks: {
    form: 'ids_form_data_h',
    add: undefined,
    save: 'save_from_data_h save_form_h',
    cancel: 'cancel_form_data_h',
  },
  checks: [lettersFirst, ...checks],
});

/**
 * A constant, so that the fields below can use the shorthand property.
 */
export const mandatory = true;

/**
 * `more` is spread last, so a document can override every default, including `mandatory`.
 */
export const numberField = (hook: string, hint: string, more: Answer = {}): Answers => ({
  Number: { hook, label: 'Number', content: 'serial', mandatory, hint, ...more },
});

export const nameField = (hook: string, label: string, more: Answer = {}): Answers => ({
  CoverName: { hook, label, content: 'name', mandatory, ...more },
});

export const date = 'date';
export const untilToday = [100, 0] as const;
export const ahead = [100, 30] as const;

/**
 * With `expires` false the date of expiry is still shown and sent, but may be left empty.
 */
export const issueFields = (form: string, expires = true): Answers => ({
  DateofIssue: {
    hook: `${form}_date_of_issue_h`,
    kind: date,
    label: 'Date of Issue',
    years: untilToday,
    mandatory,
  },
  DateofExpiry: {
    hook: `${form}_date_of_expiry_h`,
    kind: date,
    label: 'Date of Expiry',
    years: ahead,
    mandatory: expires,
  },
  PlaceofIssue: { hook: `${form}_place_of_issue_selection_h`, label: 'Place of Issue', mandatory },
});

/**
 * Without a number the heading is the caption alone, with no space after it.
 */
export const numberHeading = (caption: string) => (row: IdentityDocument) =>
  [translateText(caption), row.Number].filter(Boolean).join(' ');

/**
 * Returns a list with a single line, so it can serve directly as the `lines` of a document.
 */
export const nameLine = (caption: string) => (row: IdentityDocument) => [[caption, row.CoverName]] as const;

export const issueLines = (row: IdentityDocument): CardLine[] => [
  ['Date of Issue:', storedDate(row.DateofIssue)],
  ['Date of Expiry:', storedDate(row.DateofExpiry)],
  ['Place of Issue:', row.PlaceofIssue],
];

export const datesInOrder = (message: SubjectKey, strictly = false): DocumentCheck =>
  inOrder(message, 'DateofIssue', 'DateofExpiry', strictly);

export const expiresLater = datesInOrder('IssueDatevalidation');
/**
 * Chosen once, when the module is loaded. Both variants compare the same two dates and differ only
 * in the message.
 */
export const expiresLaterFixed = settings.webApp ? expiresLater : datesInOrder('doiToDoeValid');
/**
 * The only one of these checks that asks `inOrder` for the strict comparison.
 */
export const expiresAnotherDay = datesInOrder('dtIsGtEqDtExpValid', true);

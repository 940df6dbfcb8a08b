// The columns from which HR's lists choose, and how a row shows its candidate.
import { html, nothing, type TemplateResult } from 'lit-html';
import briefcase from 'lucide-static/icons/briefcase.svg?raw';
import file from 'lucide-static/icons/file-user.svg?raw';
import steps from 'lucide-static/icons/footprints.svg?raw';
import globe from 'lucide-static/icons/globe.svg?raw';
import handshake from 'lucide-static/icons/handshake.svg?raw';
import { dayText, statusText } from '../../app/on-screen';
import { translateKnown } from '../../app/translation';
import type { CandidateListRow } from '../../contracts/candidates';
import { isDate } from '../../lib/dates';
import { icon } from '../../screen/icon';
import type { Column } from './list-kind';

export const columns = {
  requisition: {
    name: 'Requisition',
    width: 'minmax(0, 1fr)',
    lead: 'Requisition - ',
    text: (row) => row.RequisitionTitle || '-',
  },
  /** Takes two lines. */
  contact: {
    name: 'Contact',
    width: 'minmax(0, 1.7fr)',
    text: (row) => `${row.EmailID || '-'}\n+ 91 ${row.Mobile || '-'}`,
  },
  aadhaar: { name: 'Aadhaar', width: '7rem', lead: 'Aadhaar: ', text: (row) => row.AadharID || '-' },
  sourced: {
    name: 'Sourced on',
    width: () => widthOf(months.map(dayText)),
    text: (row) => dayOf(row.SourcedOn),
  },
} satisfies Record<string, Column>;

/** The longest day of each month. */
const months = Array.from({ length: 12 }, (_, month) => new Date(2000, month, 28));

/** The width of the longest text in a column, whose length depends on the language. In rem, so that it grows with the text. */
function widthOf(texts: readonly string[], padding = 0): string {
  const { fontFamily, fontSize } = getComputedStyle(document.documentElement);
  const canvas = document.createElement('canvas').getContext('2d');
  if (!canvas) return 'auto';
  canvas.font = `600 ${fontSize} ${fontFamily}`;
  const widest =
    Math.max(...texts.map((text) => canvas.measureText(text).width)) / Number.parseFloat(fontSize);
  return `${(widest * smallText + padding).toFixed(2)}rem`;
}

/** `--type-small` */
const smallText = 0.875;

/** The grid tracks of a row on a wide screen, after the picture and the name. */
export const tracksOf = (shown: readonly Column[]): string =>
  [
    ...shown.map(({ width }) => (typeof width === 'string' ? width : width())),
    widthOf(Object.keys(offers).map(statusText), 1.25),
  ].join(' ');

/** Empty for a text that is not a date. */
function dayOf(text: string): string {
  if (!text) return '-';
  return isDate(text) ? dayText(text) : '';
}

/** The class of each offer status's badge; other statuses have no badge. */
const offers: Partial<Record<string, string>> = {
  Accepted: 'done',
  'Not Accepted': '',
  Rejected: 'bad',
  ConfirmLater: '',
};

export function offerBadge({ OfferStatus }: CandidateListRow): TemplateResult | typeof nothing {
  const look = offers[OfferStatus];
  return look === undefined ? nothing : html`<span class="badge ${look}">${statusText(OfferStatus)}</span>`;
}

const sources: Partial<Record<string, string>> = {
  'job portal': briefcase,
  referral: handshake,
  'walk-in': steps,
  'career site': globe,
};

/** An icon for where the resume came from. */
export function sourceBadge(source: string | undefined): TemplateResult | typeof nothing {
  if (!source) return nothing;
  return html`<span class="source" title=${translateKnown(source)}>${icon(sources[source.toLowerCase()] ?? file)}</span>`;
}

// One row of a section's table: a field of its record, and how the forms show it.
import type { KitMode } from '../app/app';
import type { SubjectKey } from '../config/messages';
import type { Markup } from '../screen/view';
import type { Choices } from './choices';
import type { Content } from './controls/spec';
import type { OpenForm } from './form/open-form';

/** A record of any section; the sections declare their own types. */
// biome-ignore lint/suspicious/noExplicitAny: the fields of all sections
export type AnyRecord = any;

export interface Field<Update extends object = AnyRecord, Row extends object = AnyRecord>
  extends Answer<Update, Row>,
    FixedLook {
  /** The name in the request. Replies and configured forms use the same one unless `read` and `id` say otherwise. */
  send: keyof Update & string;
  /** The modes whose requests have this field. Default: all. */
  only?: readonly KitMode[];
  /** The field is on the form but not in the request, such as "same as". */
  formOnly?: boolean;
  /** The code of another section without which the field is useless. The company may hide that section. */
  needs?: string;
  /** Whether this person has to answer, if the company makes the field mandatory. Default: everybody. */
  isDemanded?(form: OpenForm): boolean;
  /** What differs by mode. HR's fixed form inherits the differences of the candidate's. */
  modes?: Differences<Answer<Update, Row> & FixedLook>;
}

export type Differences<What> = Partial<Record<KitMode, Partial<What>>>;

interface Answer<Update extends object, Row extends object> {
  read?: keyof Row & string;
  /**
   * The field of the reply that shows the answer: the text of a choice, in case the list no longer has it, or the
   * address of a photo.
   */
  text?: keyof Row & string;
  /** Tells whether a stored answer is still the same, although its text differs. By default, it is not. */
  isSame?(seen: Partial<Row>, now: Row): boolean;
  /** Sent as it is; the field has no control. */
  value?: string | (() => string);
  /** Sent if neither the form nor the record has an answer. Default: "0" for a choice, otherwise empty. */
  emptyValue?: string;
  /** Sent instead of `emptyValue` if the form does not show the field. */
  hiddenValue?: string;
  /** `number` accepts digits only, `amount` also a decimal point. `custom` fields are drawn by `extra`. */
  kind?: 'text' | 'area' | 'number' | 'amount' | 'date' | 'choice' | 'tick' | 'custom';
  /** Makes the field a select. */
  choices?: Choices;
  /** The control's id in a configured form. */
  id?: string;
  /** The control's class in a fixed form. Default: the id and "_h". */
  hook?: string;
  /** The longest answer, in characters. Configured forms have default limits. */
  limit?: number;
  /**
   * Cannot be changed once it is stored: always, or if the company's configuration says so. The service then masks it,
   * and the section offers to reveal it.
   */
  locked?: boolean | 'ifConfigured';
  /** Shown below the control. */
  hint?: string;
  /** The language code of the answer if it differs from the page's, for screen readers. */
  lang?: string;
  /** Selects the on-screen keyboard, the browser's suggestions and the accepted format. */
  content?: Content;
  /** The field with the country that a phone number belongs to, or a function that returns its name or code. */
  country?: (keyof Update & string) | ((form: OpenForm) => string);
  /** How many years back and ahead a date may be. With 0 ahead, today is the latest date. */
  years?: readonly [back: number, ahead: number];
  /** The year that a phone's date picker opens with while there is no date. Default: this year. */
  opensIn?: number;
  /** Shown after the control and redrawn after every change, such as a lock or a note. */
  extra?(form: OpenForm<Update, Row>, row: Partial<Row>): Markup;
}

/** Configured forms get these from the server, unless `modes` overrides them. */
interface FixedLook {
  /** Fixed forms show only fields with a label. */
  label?: string;
  /** "marked" shows the mark but accepts an empty answer; "always" needs one even if the list has no entries. */
  mandatory?: boolean | 'marked' | 'always';
  /** Shown if a mandatory answer is missing. */
  missingMessage?: SubjectKey;
  /** The field to show this one after, if the order on the screen differs from the request; "" puts it first. */
  after?: string;
}

export type Fields<Update extends object = AnyRecord, Row extends object = AnyRecord> = readonly Field<
  Update,
  Row
>[];

export function inMode<What extends object>(modes: Differences<What> = {}, mode: KitMode): Partial<What> {
  return { ...(mode === 'fixedForHr' ? modes.fixed : {}), ...modes[mode] };
}

export function fieldsIn(fields: Fields, mode: KitMode): Field[] {
  return fields
    .filter(({ only }) => !only || only.includes(mode))
    .map(({ modes, ...field }) => {
      const { label, mandatory, missingMessage, after, ...answer } = field;
      return { ...(mode === 'configured' ? answer : field), ...inMode(modes, mode) };
    });
}

export const kindOf = ({ kind, choices }: Field): NonNullable<Field['kind']> =>
  kind ?? (choices ? 'choice' : 'text');

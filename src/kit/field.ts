// One row of a section's table: a field of its record, and how the forms show it.
import type { KitMode } from '../app/app';
import type { SubjectKey } from '../config/messages';
import type { Markup } from '../screen/view';
import type { Choices } from './choices';
import type { Content } from './controls/spec';
import type { OpenForm } from './form/open-form';

/** A record of whichever section; the sections name their own types. */
// biome-ignore lint/suspicious/noExplicitAny: the fields of all sections
export type AnyRecord = any;

export interface Field<Update extends object = AnyRecord, Row extends object = AnyRecord>
  extends Answer<Update, Row>,
    FixedLook {
  /** Its name in the request; in the reply and in configured forms too, unless `read` and `id` say otherwise. */
  send: keyof Update & string;
  /** The modes whose requests have it: all, if not told. */
  only?: readonly KitMode[];
  /** It stands on the form for what it does there ("same as"); the request has no such field. */
  formOnly?: boolean;
  /** What differs in one mode. HR's fixed form follows the candidate's, but for what it says itself. */
  modes?: Differences<Answer<Update, Row> & FixedLook>;
}

export type Differences<What> = Partial<Record<KitMode, Partial<What>>>;

interface Answer<Update extends object, Row extends object> {
  read?: keyof Row & string;
  /** The reply's field with the words of a choice, for a choice that the list lacks. */
  text?: keyof Row & string;
  /** A field without a control always sends this. */
  value?: string | (() => string);
  /** What is sent where neither form nor record has an answer: "0" for a choice, if not told. */
  emptyValue?: string;
  /** What is sent instead where the form does not ask at all, if that differs. */
  hiddenValue?: string;
  /** How the answer is read: `number` has digits only, `amount` may have a decimal point. */
  kind?: 'text' | 'area' | 'number' | 'amount' | 'date' | 'choice' | 'tick' | 'custom';
  /** Makes it a select. */
  choices?: Choices;
  /** The control's id in a configured form. */
  id?: string;
  /** The control's class in a fixed form: the id and "_h", if not told. */
  hook?: string;
  /** Of characters; configured forms have one for every kind of control. */
  limit?: number;
  /** Once stored it cannot be changed, whatever the configuration says. */
  locked?: boolean;
  /** A line under the control, for what its label leaves open. */
  hint?: string;
  /** The code of its language, where that is not the page's: a reader speaks it accordingly. */
  lang?: string;
  /** It chooses the phone's keyboard and what the browser offers. */
  content?: Content;
  /** Years before and after this one that a date may lie in; with none after, it is today at the latest. */
  years?: readonly [back: number, ahead: number];
  /** The year in which a phone's picker opens while there is no date: this one, if not told. */
  opensIn?: number;
  /** Drawn behind the control, and again after every change: a lock, a note. With the kind `own` it is all there is. */
  extra?(form: OpenForm<Update, Row>, row: Partial<Row>): Markup;
}

/** A configured form has all this from the server, unless its own mode says otherwise here. */
interface FixedLook {
  /** Without a label the form does not show the field. */
  label?: string;
  /** "marked" looks so, and is not asked for. */
  mandatory?: boolean | 'marked';
  /** What is told when it is missing. */
  missingMessage?: SubjectKey;
  /** The field behind which it stands on the screen, where that is not its place in the request; "" is the top. */
  after?: string;
}

export type Fields<Update extends object = AnyRecord, Row extends object = AnyRecord> = readonly Field<
  Update,
  Row
>[];

/** What one mode makes of a table with differences. */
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

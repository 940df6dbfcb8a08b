// How one tab of the joining kit is written down: its sections and their fields.
import type { KitField } from '../../../src/contracts/kit';

export interface Tab {
  code: string;
  title: string;
  sections: readonly Section[];
}

export interface Section {
  code: string;
  title: string;
  fields: readonly Field[];
}

/** Control, name in the record, label, and what differs from a usual row; a mandatory field's label ends in "*". */
export type Field = readonly [control: string, name: string, label: string, different?: Partial<KitField>];

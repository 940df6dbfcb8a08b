// The format in which the tabs of the joining kit are defined.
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

/** Labels of mandatory fields end with "*". The last entry overrides default values. */
export type Field = readonly [control: string, name: string, label: string, different?: Partial<KitField>];

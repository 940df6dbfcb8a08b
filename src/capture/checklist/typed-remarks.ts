// What has been typed about a document and not been sent: it waits for the same person and record.
import { identityValue } from '../../service/session/identity';
import { unsentStore } from '../../service/session/unsent';

export interface TypedRemarks {
  get(row: string): string | undefined;
  /** The empty text forgets it. */
  set(row: string, text: string): void;
}

const store = unsentStore<string>({ counts: (text) => !!text });
const keyOf = (row: string) => `${identityValue('ApplicantID')}/${row}`;

export const typedRemarks: TypedRemarks = {
  get: (row) => store().get(keyOf(row)),
  set: (row, text) => store().set(keyOf(row), text),
};

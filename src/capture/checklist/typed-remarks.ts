// What has been typed about a document and not been sent: it waits for the same person and record.
import { identityValue } from '../../service/session/identity';
import { unsentStore } from '../../service/session/unsent';

export interface TypedRemarks {
  get(row: string): string | undefined;
  /** The empty text forgets it. */
  set(row: string, text: string): void;
}

const store = unsentStore<string>({ counts: (text) => !!text, aside: 'remarks' });

/** Those of the record that is open now, also once HR has opened the next one. */
export function typedRemarks(): TypedRemarks {
  const record = identityValue('ApplicantID');
  return {
    get: (row) => store().get(`${record}/${row}`),
    set: (row, text) => store().set(`${record}/${row}`, text),
  };
}

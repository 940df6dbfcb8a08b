// Remarks that have not been submitted yet, for each user and record.
import { identityValue } from '../../service/session/identity';
import { unsentStore } from '../../service/session/unsent';

export interface RemarkDrafts {
  get(row: string): string | undefined;
  /** An empty text deletes the remark. */
  set(row: string, text: string): void;
}

const store = unsentStore<string>({ counts: (text) => !!text, savedAs: 'remarks' });

/** Returns the remarks of the open record, even if HR opens another one later. */
export function remarkDrafts(): RemarkDrafts {
  const record = identityValue('ApplicantID');
  return {
    get: (row) => store().get(`${record}/${row}`),
    set: (row, text) => store().set(`${record}/${row}`, text),
  };
}

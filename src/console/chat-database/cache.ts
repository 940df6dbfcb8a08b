// Stores a user's profile or dashboard as an encrypted record. Its key is stored outside the database.
import { serverTime } from '../../app/session';
import { deviceStorage } from '../../device/storage';
import { getDateTime } from '../../lib/dates';
import { encryptLocalStorage } from '../../service/session/storage';
import { encryptPassword } from '../../service/wire/password';
import { type Callback, insertOrUpdate, noData, readCommitted, readFailed, run, toBase64 } from './reports';
import { select, type Table } from './tables';

export function cache(table: Table, column: string) {
  // `save` and `read` both build the key here. Because of the lower case, "ACME" and "acme" lead
  // to the same row.
  const keyOf = (company: string, employee: string) => ({
    CompanyCode: company.toLowerCase(),
    EmployeeCode: employee.toLowerCase(),
  });
  return {
    save(
      company: string,
      employee: string,
      text: string,
      success?: Callback,
      error?: Callback,
      final?: Callback,
    ): false | undefined {
      // Empty text is refused as well, so a save cannot blank an existing record. No callback runs
      // in this case, not even `final`.
      if (!company || !employee || !text) return false;
      const { password, syncValue } = encryptPassword(toBase64(text));
      // Each save uses a new random name, so storing the phrase does not overwrite the one that
      // the existing row still refers to.
      const phrase = `phrase_${crypto.randomUUID()}`;
      encryptLocalStorage(phrase, syncValue);
      const key = keyOf(company, employee);
      const now = getDateTime(serverTime(), { sqlTime: true }).sqlTime ?? '';
      const content = { [column]: password, UpdatedPhraseId: phrase };
      insertOrUpdate({
        table,
        key,
        row: { ...key, ...content, CreatedDate: now },
        change: { ...content, UpdatedDate: now },
        success,
        error,
        final,
        // Once the row has new content, the phrase of the old content has no further use. Without
        // this step, each save would leave another entry on the device.
        replaced: ({ UpdatedPhraseId }) => deviceStorage.removeItem(String(UpdatedPhraseId)),
      });
    },
    read(
      company: string,
      employee: string,
      success?: Callback,
      error?: Callback,
      final?: Callback,
    ): false | undefined {
      if (!company || !employee) return false;
      run({
        statements: [select(table, keyOf(company, employee))],
        // The row is passed on still encrypted, so the caller needs the phrase that
        // `UpdatedPhraseId` names. A query that succeeds without finding a row counts as an error.
        success: ([found]) => {
          const [data] = found?.rows ?? [];
          if (data) success?.({ Code: 1, data });
          else error?.(noData);
        },
        failures: [readFailed],
        error,
        final,
        committed: readCommitted,
      });
    },
  };
}

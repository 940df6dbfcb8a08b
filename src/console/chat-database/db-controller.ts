// The local chat store: profiles, dashboards and chats in a database on the device. Operations report to callbacks, and
// return false if an argument is missing.
import { serverTime, sessionVars } from '../../app/session';
import { cache } from './cache';
import { LocalDatabase, type TransactionError } from './database';
import {
  type Callback,
  checkTable,
  createTable,
  inserted,
  insertFailed,
  insertOrUpdate,
  readCommon,
  readFailed,
  reportRows,
  run,
  toBase64,
  updated,
  updateFailed,
} from './reports';
import {
  checkTableExitQuery,
  commonTable,
  contactTable,
  create,
  dashboards,
  exists,
  insert,
  profiles,
  select,
  type Table,
  update,
} from './tables';

/**
 * Sent to the worker with each transaction, and also given to the success callback of
 * `openDefaultDataBase`.
 */
const databaseName = 'backup25012016.db';

/** There can be only one, since it locks its files. */
const database = new LocalDatabase(databaseName);

/**
 * The second argument names the column for the encrypted text, so it has to match the table's
 * definition.
 */
const profile = cache(profiles, 'EmployeeProfile');
const dashboard = cache(dashboards, 'EmployeeDashboard');

/** Runs an operation on the table of one contact's messages. */
const onContactTable =
  (act: (table: Table, success?: Callback, error?: Callback) => void) =>
  (
    contact: string,
    companyCode: string,
    employeeCode: string,
    success?: Callback,
    error?: Callback,
  ): false | undefined => {
    // Checked before the table is derived from these values. If one is empty, neither callback
    // runs.
    if (!contact || !companyCode || !employeeCode) return false;
    // Callers pass the contact first, but `contactTable` takes it last. All three are strings, so
    // the compiler would not notice a mix-up.
    act(contactTable(companyCode, employeeCode, contact), success, error);
  };

/**
 * The operations remember no current user or contact: the chat operations derive their table from
 * the codes in each call. They return before the database has answered, so `undefined` only means
 * that the request was accepted, and the outcome arrives in a callback.
 */
export const dbController = {
  checkTableExitQuery,

  // The connection is stored before the outcome is known, so a value in `DBConnection` does not
  // prove that the database could be opened.
  openDefaultDataBase(successCallBack?: Callback, errorCallBack?: Callback): void {
    sessionVars.DBConnection = database;
    // The empty transaction changes nothing, but it starts the worker if necessary. As both
    // handlers are passed to one `then`, an exception in the success callback does not also
    // trigger the error callback.
    database.transaction([]).then(
      () => successCallBack?.({ Code: 1, data: databaseName }),
      (error: TransactionError) => errorCallBack?.({ Code: 0, errorData: error.message }),
    );
  },

  checkProfileTableExist: (isTableExist?: Callback, transactionError?: Callback, final?: Callback) =>
    checkTable(profiles, isTableExist, transactionError, final),
  createProfileTable: (success?: Callback, error?: Callback, final?: Callback) =>
    createTable(profiles, success, error, final),
  insertUpdateDataInProfileTable: profile.save,
  getLoggedInEmployeeProfile: profile.read,

  checkDashboardTableExist: (isTableExist?: Callback, transactionError?: Callback, final?: Callback) =>
    checkTable(dashboards, isTableExist, transactionError, final),
  createDashboardTable: (success?: Callback, error?: Callback, final?: Callback) =>
    createTable(dashboards, success, error, final),
  insertUpdateDataInDashboardTable: dashboard.save,
  getLoggedInEmployeeDashboard: dashboard.read,

  saveChatMessages(
    message: string,
    contact: string,
    companyCode: string,
    employeeCode: string,
    isSendByMe: boolean,
    success?: Callback,
    error?: Callback,
  ): false | undefined {
    if (!message || !contact || !companyCode || !employeeCode) return false;
    // The table is created in the same transaction as the insert, so the first message of a
    // contact needs no earlier call of `createTablesForChats`.
    const table = contactTable(companyCode, employeeCode, contact);
    // `!!` turns a missing flag into `false`, which is stored as 0; `Number(undefined)` would be
    // `NaN`.
    const row = { ChatMessage: toBase64(message), SendByMe: Number(!!isSendByMe), CreatedDate: serverTime() };
    run({
      statements: [create(table), insert(table, row)],
      failures: [undefined, insertFailed],
      // Results have the order of the statements. The first belongs to `create`, so it is skipped.
      success: ([, data]) => success?.({ ...inserted, data }),
      error,
    });
  },

  checkContactTableExist: onContactTable(checkTable),
  createTablesForChats: onContactTable(createTable),
  getMessagesFromSelectedPerson: onContactTable((table, success, error) =>
    run({
      statements: [exists(table), create(table), select(table, {}, 'CreatedDate, ID')],
      failures: [undefined, undefined, readFailed],
      // `exists` has to run before `create`, or the table would be found each time. `create` in
      // turn has to precede `select`, which would fail for a contact without a table.
      success: ([known, , found]) => {
        if (known?.rows.length) reportRows(found?.rows, success, error);
        else error?.({ Code: 0, message: 'Table does not exist' });
      },
      error,
    }),
  ),

  // Keeps one row per contact with the latest message, whereas `saveChatMessages` adds a row per
  // message. Neither calls the other, so a message that belongs in both tables takes two calls.
  // The unread count is stored as passed, not added: if the row has 2 and the call passes 3, the
  // result is 3.
  commonChatTableInsertUpdate(
    message: string,
    contact: string,
    contactName: string,
    companyCode: string,
    employeeCode: string,
    isSendByMe: boolean,
    unReadCount: number,
    success?: Callback,
    error?: Callback,
  ): false | undefined {
    if (!message || !contact || !contactName || !companyCode || !employeeCode) return false;
    const table = commonTable(companyCode, employeeCode);
    // The lookups below use lower case too, so "E12" and "e12" share a row.
    const key = { ReceiverEmployeeCode: contact.toLowerCase() };
    const now = serverTime();
    const change = {
      ReceiverEmployeeName: toBase64(contactName),
      ChatMessage: toBase64(message),
      SendByMe: Number(!!isSendByMe),
      UpdatedDate: now,
      UnReadCount: unReadCount,
    };
    // Only a new row gets `CreatedDate`. It is absent from `change`, so an update keeps the
    // original date.
    const row = { ...key, ...change, CreatedDate: now };
    insertOrUpdate({ table, key, row, change, before: [create(table)], success, error });
  },

  commonChatTableGetData(
    companyCode: string,
    employeeCode: string,
    success?: Callback,
    error?: Callback,
    final?: Callback,
  ): false | undefined {
    if (!companyCode || !employeeCode) return false;
    // The empty condition does not limit the result to one contact. The promise is discarded
    // because the outcome goes to the callbacks.
    void readCommon(commonTable(companyCode, employeeCode), {}, success, error, final);
  },

  getCommonChatOfAPerson(
    receiverEmpCode: string | undefined,
    companyCode: string,
    employeeCode: string,
    success?: Callback,
    error?: Callback,
  ): false | undefined {
    if (!companyCode || !employeeCode) return false;
    // A missing contact does not return `false` here. The search runs with an empty code, which
    // matches no row from `commonChatTableInsertUpdate`, since that refuses an empty contact.
    const where = { ReceiverEmployeeCode: receiverEmpCode?.toLowerCase() ?? '' };
    void readCommon(commonTable(companyCode, employeeCode), where, success, error);
  },

  updateUnReadMessageCountInCommonChat(
    receiverEmpCode: string,
    unReadCount: number,
    companyCode: string,
    employeeCode: string,
    success?: Callback,
    error?: Callback,
  ): false | undefined {
    // `unReadCount` is left out of this check, because 0 is a valid count and would be taken for a
    // missing argument.
    if (!receiverEmpCode || !companyCode || !employeeCode) return false;
    run({
      statements: [
        update(
          commonTable(companyCode, employeeCode),
          { ReceiverEmployeeCode: receiverEmpCode.toLowerCase() },
          { UnReadCount: unReadCount },
        ),
      ],
      failures: [updateFailed],
      // If the contact has no row, `rowsAffected` is 0 and the success callback does not run.
      success: ([data]) => data?.rowsAffected && success?.({ ...updated, data }),
      error,
    });
  },
};

/** Pending transactions fail, and the database is reopened. */
export function abortDatabaseConnections(): void {
  // Before the first `openDefaultDataBase`, there is no connection to renew.
  if (!sessionVars.DBConnection) return;
  // Has to come first: a transaction sent before it would go to the old worker and be rejected
  // with the others.
  database.close();
  dbController.openDefaultDataBase();
}

// The tables of the local store, and the SQL statements for them. All values are bound; table names are quoted.
import type { Statement } from './worker';

type Value = string | number;
type Values = Record<string, Value>;

/**
 * With AUTOINCREMENT, SQLite does not reuse the IDs of deleted rows, so ordering by ID is ordering
 * by insertion.
 */
const id = 'ID INTEGER PRIMARY KEY AUTOINCREMENT';

const cacheColumns = (content: string) =>
  `${id}, CompanyCode TEXT NOT NULL, EmployeeCode TEXT NOT NULL, ${content} TEXT NOT NULL, ` +
  'CreatedDate TEXT NOT NULL, UpdatedDate TEXT, UpdatedPhraseId TEXT NOT NULL';

export const profiles = { name: 'UserProfiles', columns: cacheColumns('EmployeeProfile') };
export const dashboards = { name: 'UserDashboard', columns: cacheColumns('EmployeeDashboard') };

export type Table = typeof profiles;

/** All messages exchanged with one contact. */
export const contactTable = (company: string, employee: string, contact: string): Table => ({
  name: `chat_table_${company}_${employee}_${contact}`.toLowerCase(),
  columns: `${id}, ChatMessage TEXT NOT NULL, SendByMe INTEGER NOT NULL, CreatedDate INTEGER NOT NULL, UpdatedDate INTEGER`,
});

/** The latest message of each contact. */
export const commonTable = (company: string, employee: string): Table => ({
  name: `CommonChatForAll_${`${company}_${employee}`.toLowerCase()}`,
  columns:
    `${id}, ReceiverEmployeeCode TEXT NOT NULL, ReceiverEmployeeName TEXT NOT NULL, ChatMessage TEXT NOT NULL, ` +
    'SendByMe INTEGER NOT NULL, CreatedDate INTEGER NOT NULL, UpdatedDate INTEGER, UnReadCount INTEGER',
});

/**
 * Names cannot be bound as parameters, so they are quoted, with inner quotes doubled: a"b becomes
 * "a""b".
 */
const quoted = (name: string) => `"${name.replaceAll('"', '""')}"`;
/**
 * Turns { A: 1, B: 2 } into `A = ?, B = ?` for a comma separator. The marks follow the key order,
 * which `Object.values` shares, so callers can bind the values in the same order.
 */
const equal = (values: Values, separator: string) =>
  Object.keys(values)
    .map((column) => `${column} = ?`)
    .join(separator);

/**
 * This comparison is case-sensitive, unlike table names elsewhere in SQLite, so the name must be
 * spelled as it was at creation.
 */
export const checkTableExitQuery = 'SELECT name FROM sqlite_master WHERE name = ? ORDER BY name';

export const exists = ({ name }: Table): Statement => ({ sql: checkTableExitQuery, bind: [name] });

/**
 * An existing table keeps its columns, even if `columns` differs.
 */
export const create = ({ name, columns }: Table): Statement => ({
  sql: `CREATE TABLE IF NOT EXISTS ${quoted(name)} (${columns})`,
});

/**
 * An empty `where` selects all rows. `order` becomes part of the SQL text.
 */
export const select = ({ name }: Table, where: Values, order = 'ID'): Statement => ({
  sql: `SELECT * FROM ${quoted(name)} WHERE ${equal(where, ' AND ') || 'TRUE'} ORDER BY ${order}`,
  bind: Object.values(where),
});

/**
 * The values of `change` are bound first because SET precedes WHERE. Neither object may be empty,
 * or the SQL is invalid.
 */
export const update = ({ name }: Table, where: Values, change: Values): Statement => ({
  sql: `UPDATE ${quoted(name)} SET ${equal(change, ', ')} WHERE ${equal(where, ' AND ')}`,
  bind: [...Object.values(change), ...Object.values(where)],
});

/** Inserts the row only if no other one matches `unless`. */
export const insert = ({ name }: Table, row: Values, unless?: Values): Statement => {
  const table = quoted(name);
  const marks = Object.keys(row).map(() => '?');
  // The row comes from a SELECT because VALUES cannot take a WHERE. For row { A: 1 } and the same
  // `unless`, 1 is bound twice: once to insert, once to compare.
  const condition = unless
    ? ` WHERE NOT EXISTS (SELECT 1 FROM ${table} WHERE ${equal(unless, ' AND ')})`
    : '';
  return {
    sql: `INSERT INTO ${table} (${Object.keys(row).join(', ')}) SELECT ${marks.join(', ')}${condition}`,
    bind: [...Object.values(row), ...Object.values(unless ?? {})],
  };
};

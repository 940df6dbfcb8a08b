// Requests to employee self-service in the HR web API, which replies with numbered tables.
import { showAlert } from '../../app/notices';
import { sessionVars } from '../../app/session';
import type { SelfServiceName, SelfServiceRequest, TableReply } from '../../contracts/superseded';
import { hr } from '../../service/wire/frames';
import type { CallOptions } from '../../service/wire/run-request';

export type Row = Record<string, string | number | null | undefined>;

/** Undefined if there is no HR session or the request failed, which has already been reported. */
export async function requestTables(
  name: SelfServiceName,
  request: Partial<SelfServiceRequest>,
  options?: CallOptions,
): Promise<TableReply | undefined> {
  const { employeeCode: EmployeeCode, AuthToken: Token, companyCode: TokenValue } = sessionVars;
  if (!EmployeeCode || !Token || !TokenValue) return void showAlert('sessionExpired');
  const reply = await hr(name, { EmployeeCode, Token, TokenValue, ...request }, options);
  if (!reply || reply.Code === 1) return reply;
  const { Message: message } = reply;
  showAlert('somethingwentwrong', { title: 'No data fetch', ...(message && { message }) });
  return undefined;
}

/**
 * Parses a table, which is the JSON text of a list or a single record. Returns an empty list if it is
 * invalid.
 */
export function parseRows(table = ''): Row[] {
  try {
    return [JSON.parse(table) ?? []].flat();
  } catch {
    return [];
  }
}

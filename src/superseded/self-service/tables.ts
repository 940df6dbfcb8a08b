// The employees' self-service of the HR web API, which answers every question in numbered tables.
import { showAlert } from '../../app/notices';
import { sessionVars } from '../../app/session';
import type { SelfServiceName, SelfServiceRequest, TableReply } from '../../contracts/superseded';
import { hr } from '../../service/wire/frames';
import type { CallOptions } from '../../service/wire/run-request';

export type Row = Record<string, string | number | null | undefined>;

/** Nothing without a session of HR's, or once the user has read why not. */
export async function askTables(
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

/** Of a table that travels as JSON text: a list, or one record. None when it cannot be read. */
export function rowsOf(table = ''): Row[] {
  try {
    return [JSON.parse(table) ?? []].flat();
  } catch {
    return [];
  }
}

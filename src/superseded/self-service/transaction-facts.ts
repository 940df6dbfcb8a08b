// The details of a leave, an outdoor duty or an attendance correction, from the rows of the service.
import { parseDate, storedDate } from '../../kit/dates';
import { sameId } from '../../lib/ids';
import type { Row } from './tables';

/** The hook is a CSS class. */
export type Fact = readonly [hook: string, label: string, value: Row[string]];

export function outdoorFacts(row: Row = {}): Fact[] {
  const time = (day: Row[string]) => Number(parseDate(storedDate(day)));
  const days = (time(row.ToDate) - time(row.FromDate)) / 86_400_000 + 1;
  return [
    ['start_date_h', 'From', row.FromDate],
    ['end_date_h', 'To', row.ToDate],
    ['leave_number_days_h', 'Days', Math.round(days) || ''],
    ['in_time_h', 'In', row.InTime],
    ['out_time_h', 'Out', row.OutTime],
    ['working_hours_h', 'Working hours', hoursBetween(row.InTime, row.OutTime)],
    ['tr_remark_h', 'Remark', row.EmpRemarks],
  ];
}

export function leaveFacts(row: Row = {}, reasons: readonly Row[] = []): Fact[] {
  const reason = reasons.findLast(({ ReasonID }) => sameId(ReasonID, row.ReasonID));
  return [
    ['start_date_h', 'From', `${row.FromDate ?? ''} ${getDayInitials(row.FromDayPart)}`],
    ['end_date_h', 'To', `${row.ToDate ?? ''} ${getDayInitials(row.ToDayPart)}`],
    ['leave_number_days_h', 'Days', row.NoOfDays],
    ['tr_reason_h', 'Reason', reason?.ReasonDescription],
    ['tr_remark_h', 'Remark', row.Remarks],
    ['tr_self_c_no_h', 'Contact number', row.ContactNo],
    ['tr_email_h', 'E-mail', row.EmailID],
    ['tr_add_h', 'Address', row.AlternateAddress],
  ];
}

export function balanceFacts(taken: Row = {}, balance: Row = {}): Fact[] {
  return [
    ['lapsed_leave_h', 'Lapsed or encashed', taken.LapsedEncashed],
    ['carry_fwd_bal_h', 'Carried over', balance.CarryOver],
    ['accrude_bal_h', 'Accrued till date', balance.AccruedTillDate],
    ['other_bal_h', 'Other credits', taken.OtherCredits],
    ['total_bal_h', 'Total', balance.Total],
    ['taken_leave_h', 'Taken', taken.TakenBalance],
    ['balance_leave_h', 'Balance', balance.LeaveBalance],
  ];
}

export function regularisationFacts(row: Row = {}): Fact[] {
  return [
    ['leave_main_type_h', 'Cycle', row.RegulariseCyclename],
    ['tr_reason_h', 'Reason', row.RegularizationReason],
    ['start_date_h', 'Date', getOnlyDate(row.DATE)],
    ['shift_name_h', 'Shift', row.ShiftName],
    ['app_shift_name_h', 'Shift applied for', row.AppShiftDesc],
    ['r_in_time_h', 'In, regularised', getOnlyTime(row.Regin)],
    ['r_out_time_h', 'Out, regularised', getOnlyTime(row.Regout)],
    ['a_in_time_h', 'In, actual', getOnlyTime(row.ActualIn)],
    ['a_out_time_h', 'Out, actual', getOnlyTime(row.ActualOut)],
    ['s_in_time_h', 'In, scheduled', getOnlyTime(row.ScheduleIn)],
    ['s_out_time_h', 'Out, scheduled', getOnlyTime(row.ScheduleOut)],
  ];
}

const getDayInitials = (part: Row[string]): string => (part === 'Half Day' ? 'HD' : 'FD');

const twoDigits = (value: string | number = ''): string => String(value).padStart(2, '0');

/** Returns dd/mm/yyyy, or an empty string if the text does not start with a date. */
export function getOnlyDate(text: Row[string]): string {
  const [, day, month, year] = /^(\d{1,2})\/(\d{1,2})\/(\d{4})\b/.exec(String(text)) ?? [];
  return year ? [twoDigits(day), twoDigits(month), year].join('/') : '';
}

/** Returns HH:mm for a time with or without a date. Other texts are returned unchanged. */
export function getOnlyTime(text: Row[string]): string {
  const [, given, minutes, half] = /(\d{1,2}):(\d{2})(?::\d{2})?\s*([AP]M)?/i.exec(String(text)) ?? [];
  if (!minutes) return String(text || '00:00');
  const hours = half ? (Number(given) % 12) + (/p/i.test(half) ? 12 : 0) : given;
  return `${twoDigits(hours)}:${minutes}`;
}

/** If the end is earlier than the start, it is on the next day. */
function hoursBetween(from: Row[string], to: Row[string]): number | '' {
  const [start = 0, end = 0] = [from, to].map((time) => {
    const [hours, minutes] = getOnlyTime(time).split(':');
    return Number(hours) + Number(minutes) / 60;
  });
  return from && to ? (end - start + 24) % 24 || '' : '';
}

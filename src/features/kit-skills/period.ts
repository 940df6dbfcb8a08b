// Rules for the order of dates that consist of a year and a month.
import type { SubjectKey } from '../../config/messages';
import { type Check, rule } from '../../kit/checks';
import { parseDate } from '../../kit/dates';
import type { AnyRecord } from '../../kit/field';

/** The names of the fields: a year and its month, or a full date. */
export type Time = readonly [year: string, month: string] | readonly [day: string];

const numberIn = (update: AnyRecord, field = ''): number => Number(update[field] || 0);

/** The number of months since year 0; undefined if the year or the month is missing. */
function monthsOf(update: AnyRecord, [first, second]: Time): number | undefined {
  const day = second ? undefined : parseDate(String(update[first] ?? ''));
  const year = day ? day.getFullYear() : numberIn(update, first);
  const month = day ? day.getMonth() + 1 : numberIn(update, second);
  return year && month ? year * 12 + month : undefined;
}

export const yearsInOrder = ([first]: Time, [last]: Time): Check<AnyRecord> =>
  rule(
    'fromToYearValid',
    last,
    (update) => !!numberIn(update, last) && numberIn(update, first) > numberIn(update, last),
    [first, last],
  );

/** Compares months of the same year. A missing last month counts as before January, unless it is `optional`. */
export const monthsInOrder = (
  [firstYear, first = '']: Time,
  [lastYear, last = '']: Time,
  { message = 'fromToMonValid', optional = false }: { message?: SubjectKey; optional?: boolean } = {},
): Check<AnyRecord> =>
  rule(
    message,
    last,
    (update) =>
      !!numberIn(update, firstYear) &&
      numberIn(update, firstYear) === numberIn(update, lastYear) &&
      numberIn(update, first) > numberIn(update, last) &&
      !(optional && !numberIn(update, last)),
    [firstYear, first, lastYear, last],
  );

/** Compares months, but only if the whole `period` is given. The same month is accepted. */
export const notBefore = (
  message: SubjectKey,
  later: Time,
  earlier: Time,
  period: readonly Time[],
): Check<AnyRecord> =>
  rule(
    message,
    later[0],
    (update) => {
      const [end, start] = [later, earlier].map((time) => monthsOf(update, time));
      return !!end && !!start && end < start && period.every((time) => monthsOf(update, time));
    },
    [...later, ...earlier],
  );

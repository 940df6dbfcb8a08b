// In which order the times lie at which something was learned or used. They are compared as numbers.
import type { SubjectKey } from '../../config/messages';
import { type Check, rule } from '../../kit/checks';
import { parseDate } from '../../kit/dates';
import type { AnyRecord } from '../../kit/field';

/** The request's fields of a year and its month, or the one of a day. */
export type Time = readonly [year: string, month: string] | readonly [day: string];

const numberIn = (update: AnyRecord, field = ''): number => Number(update[field] || 0);

function partsOf(update: AnyRecord, [first, second]: Time): readonly [year?: number, month?: number] {
  if (second) return [numberIn(update, first), numberIn(update, second)];
  const day = parseDate(String(update[first] ?? ''));
  return day ? [day.getFullYear(), day.getMonth() + 1] : [];
}

const yearOf = (update: AnyRecord, time: Time): number | undefined => partsOf(update, time)[0];

/** Counted in months; nothing while a part of it is not told. */
function monthsOf(update: AnyRecord, time: Time): number | undefined {
  const [year, month] = partsOf(update, time);
  return year && month ? year * 12 + month : undefined;
}

export const yearsInOrder = ([first]: Time, [last]: Time): Check<AnyRecord> =>
  rule(
    'fromToYearValid',
    last,
    (update) => !!numberIn(update, last) && numberIn(update, first) > numberIn(update, last),
    [first, last],
  );

/** Within one year. A last month that is not told comes before January, unless it may be left out. */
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

/** The same month is not before. A year tells enough; months are compared once the whole period is told. */
export const notBefore = (
  message: SubjectKey,
  later: Time,
  earlier: Time,
  period: readonly Time[] = [later, earlier],
): Check<AnyRecord> =>
  rule(
    message,
    later[0],
    (update) => {
      const isTold = period.every((time) => monthsOf(update, time));
      const [end, start] = [later, earlier].map((time) => (isTold ? monthsOf : yearOf)(update, time));
      return !!end && !!start && end < start;
    },
    [...later, ...earlier],
  );

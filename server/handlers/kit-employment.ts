// Previous jobs of the candidates.
import type { kitOperations, PastEmployment } from '../../src/contracts/kit';
import { changeDateFormat } from '../../src/lib/dates';
import type { Handlers } from '../call';
import { pastEmployments } from '../data/employments';
import { dayFirst, recordsOf, refused, saved, valuesOf } from './kit-records';

export const employments = recordsOf<PastEmployment>('EmploymentHistoryID', pastEmployments);

export const employmentHandlers = {
  GetEmploymentHistory: (_request, call) => ({ DataList: employments.rows(call) }),

  AddUpdateEmploymentHistory(request, call) {
    const { Attachment, IsTillDateValue, ...row } = valuesOf(request);
    const [FromDate, ToDate] = [dayFirst(row.FromDate), dayFirst(row.ToDate)];
    if (FromDate && ToDate && changeDateFormat(FromDate) > changeDateFormat(ToDate)) {
      return refused('The end date is before the start date');
    }
    const again = employments
      .rows(call)
      .some(
        (known) =>
          known.EmploymentHistoryID !== row.EmploymentHistoryID &&
          known.ComponyName === row.ComponyName &&
          known.FromDate === FromDate,
      );
    if (again) return refused(`You have already added ${row.ComponyName} with this start date`);
    const known = employments.save(call, {
      ...row,
      FromDate,
      ToDate,
      IsTilldateCHecked: !!IsTillDateValue,
    });
    return known ? saved : refused('This employment is not on file');
  },

  DeleteEmploymentHistory({ EmploymentHistoryID }, call) {
    return employments.remove(call, EmploymentHistoryID) ? saved : refused('This employment is not on file');
  },
} satisfies Partial<Handlers<typeof kitOperations>>;

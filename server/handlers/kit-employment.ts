// Previous jobs of the candidates.
import type { kitOperations, PastEmployment } from '../../src/contracts/kit';
import { changeDateFormat } from '../../src/lib/dates';
import type { Handlers } from '../call';
import { pastEmployments } from '../data/employments';
import { dayFirst, recordsOf, refused, valuesOf } from './kit-records';

/**
 * Exported so that other sections can read the same rows. Ids are compared as strings.
 */
export const employments = recordsOf<PastEmployment>(
  'EmploymentHistoryID',
  pastEmployments,
  'This employment is not on file',
);

export const employmentHandlers = {
  GetEmploymentHistory: (_request, call) => ({ DataList: employments.rows(call) }),

  AddUpdateEmploymentHistory(request, call) {
    // The attachment is not stored, and IsTillDateValue is saved as a boolean under the record's
    // own name.
    const { Attachment, IsTillDateValue, ...row } = valuesOf(request);
    const [FromDate, ToDate] = [dayFirst(row.FromDate), dayFirst(row.ToDate)];
    // A job without an end date skips the check, and equal dates pass. The dates are converted
    // first, because as dd/mm/yyyy text they would be ordered by day: "02/01/2024" sorts before
    // "15/03/2020".
    if (FromDate && ToDate && changeDateFormat(FromDate) > changeDateFormat(ToDate)) {
      return refused('The end date is before the start date');
    }
    return employments.save(call, {
      ...row,
      FromDate,
      ToDate,
      IsTilldateCHecked: !!IsTillDateValue,
    });
  },

  DeleteEmploymentHistory: ({ EmploymentHistoryID }, call) => employments.remove(call, EmploymentHistoryID),
} satisfies Partial<Handlers<typeof kitOperations>>;

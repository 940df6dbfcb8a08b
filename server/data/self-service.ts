// Sample data for the employee self-service: one request of each type, birthdays and anniversaries.
import { getDateTime } from '../../src/lib/dates';

/**
 * In milliseconds, like the `now` that it is added to.
 */
const day = 86_400_000;
const formatDate = (time: number) => getDateTime(time, { date: true, month: true }).date;

/**
 * The leave request refers to its attachment by this name only; the content is not part of this
 * data.
 */
export const leaveSlip = 'Boarding pass.pdf';

/**
 * Dates are relative to `now`, so the requests stay close to the current day, but the numbers are
 * fixed and must be kept consistent by hand. The leave covers three days and starts with a half
 * day, hence 2.5. Its `ReasonID` 2 is "Family" in `reasons`. The total of 17 is 4 carried over, 12
 * accrued and 1 other credit; less the 6 taken, 11 remain. `ActualOut` is empty to match the
 * reason "Forgot to clock out".
 */
export const selfService = (now: number) => ({
  outdoor: {
    EmpRemarks: 'Sea trial of the new ferry',
    FromDate: formatDate(now + day),
    ToDate: formatDate(now + 2 * day),
    InTime: '09:00',
    OutTime: '17:30',
  },
  leave: {
    FromDate: formatDate(now + 7 * day),
    FromDayPart: 'Half Day',
    ToDate: formatDate(now + 9 * day),
    ToDayPart: 'Full Day',
    NoOfDays: 2.5,
    Remarks: "My sister's wedding on the island",
    ContactNo: '98460 12345',
    EmailID: 'leena@larkfield.example',
    AlternateAddress: 'Lighthouse Road, Kavaratti',
    ReasonID: 2,
    StatusID: 2,
    StatusDescription: 'On hold',
    Attachment: leaveSlip,
  },
  reasons: [
    { ReasonID: 1, ReasonDescription: 'Illness' },
    { ReasonID: 2, ReasonDescription: 'Family' },
  ],
  taken: { LapsedEncashed: 0, OtherCredits: 1, TakenBalance: 6 },
  balance: { CarryOver: 4, AccruedTillDate: 12, Total: 17, LeaveBalance: 11 },
  regularisation: {
    RegulariseCyclename: 'This month',
    RegularizationReason: 'Forgot to clock out',
    DATE: getDateTime(now - day, { date: true }).date,
    ShiftName: 'Day',
    AppShiftDesc: 'Day',
    Regin: '09:00',
    Regout: '18:00',
    ActualIn: '08:56',
    ActualOut: '',
    ScheduleIn: '09:00',
    ScheduleOut: '18:00',
  },
  celebrating: [
    { EmpName: 'Samir Khoury', Email: 'samir@larkfield.example', Type: 'BirthDay' },
    { EmpName: 'Ingrid Solberg', Email: '', Type: 'Work_Anniversary' },
  ],
  greetings: [
    { WishContent: 'Wishing you calm waters and fair winds this year.' },
    { WishContent: 'Thank you for another year on board.' },
    { WishContent: "Here's to the two of you." },
  ],
});

// Adds candidates for HR. Rejects duplicates and filled positions.
import type { newCandidateOperations, PersonnelData } from '../../src/contracts/new-candidates';
import { type Call, type Handlers, Refusal } from '../call';
import { addCandidate } from '../data/applications';
import { fullName } from '../data/names';
import { isFilled, requisitionsOf } from '../data/roster';
import { findCompany, findEmployee } from '../data/store';

/**
 * The reason is placed inside the JSON text of JobData and the outer Message stays empty. A
 * successful import uses the same layout with Code 1.
 */
const refused = (Message: string) => ({ Code: 0, JobData: JSON.stringify([{ Message }]), Message: '' });

export const newCandidateHandlers = {
  // Runs its checks from the cheapest to the most specific: identity of the sender, open
  // requisition, complete details, free position, duplicate. Nothing is stored until the last one
  // has passed.
  ImportCandidateData(request, call) {
    const { store, now } = call;
    const { company, employee } = call.employer;
    // The request repeats the login data, and it has to belong to the same company and employee as
    // the session. The objects are compared by identity, so the lookups must return the stored
    // objects and not copies.
    const isOwn =
      findCompany(store, request.ClientId) === company &&
      findEmployee(company, request.UserId) === employee &&
      request.Password === employee.password;
    if (!isOwn) throw new Refusal('Invalid Token');
    // Just the first person of the first entry is imported. An empty CandidateData list gives
    // undefined and is answered below.
    const person = request.CandidateData[0]?.PersonnelData[0];
    // ReferenceCode is a text, so the RequisitionID is converted before the strict comparison.
    const position = requisitionsOf(store, company).find(
      ({ RequisitionID }) => String(RequisitionID) === request.ReferenceCode,
    );
    if (!person || !position) return { Code: 0, JobData: '', Message: 'This requisition is not open' };
    if (!isComplete(person)) return refused('The details are not complete');
    if (isFilled(store, company, request.ReferenceCode))
      return refused('This position has already been filled.');
    const known = findSame(call, person);
    if (known) return refused(`${fullName(known)} is already on your list of candidates.`);
    // The candidate has no separate middle name here: "Kumar" and "Rao" become the last name
    // "Kumar Rao", and an empty middle name leaves "Rao" without a leading space. The T00:00 makes
    // the birthday local midnight; a date alone would be parsed as UTC and could fall on the
    // previous day in some time zones.
    const { id } = addCandidate(store, now, request.ReferenceCode, {
      company,
      designation: position.RequisitionTitle,
      resumeSource: person.SourcingDetails,
      firstName: person.FirstName,
      lastName: [person.MiddleName, person.LastName].filter(Boolean).join(' '),
      email: person.EmailId,
      mobile: person.MobileNo,
      born: new Date(`${person.DateOfBirth}T00:00`),
      // A number that was entered manually is not verified.
      aadhaar: person.SourcingDetails === 'Aadhaar' ? person.AadharId : '',
    });
    const Message = `${person.FirstName} ${person.LastName} has been added with the applicant ID ${id}.`;
    return { Code: 1, JobData: JSON.stringify([{ candidatecode: id, Message }]), Message: '' };
  },
} satisfies Handlers<typeof newCandidateOperations>;

/**
 * The gender must fit the salutation: "Mr." needs Male, and every other salutation needs Female.
 * Names of spaces alone count as missing, and the mobile number must be exactly ten digits without
 * a prefix.
 */
const isComplete = ({ Salutation, Gender, FirstName, LastName, MobileNo, DateOfBirth }: PersonnelData) =>
  !!FirstName.trim() &&
  !!LastName.trim() &&
  Gender === (Salutation === 'Mr.' ? 'Male' : 'Female') &&
  /^\d{10}$/.test(MobileNo) &&
  /^\d{4}-\d\d-\d\d$/.test(DateOfBirth);

/**
 * One matching detail is enough, but only within the same company. Empty e-mail addresses and
 * Aadhaar numbers are skipped, since otherwise two people who lack them would count as the same
 * person.
 */
function findSame({ store, employer: { company } }: Call, { MobileNo, EmailId, AadharId }: PersonnelData) {
  return store.candidates.find(
    ({ company: own, mobile, email, aadhaar }) =>
      own === company &&
      (mobile === MobileNo || (!!EmailId && email === EmailId) || (!!AadharId && aadhaar === AadharId)),
  );
}

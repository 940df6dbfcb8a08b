// Personal details of the candidates.
import type { aboutMeOperations, PersonalDetails } from '../../src/contracts/kit-about-me';
import type { FieldValue } from '../../src/contracts/recruitment';
import type { Call, Handlers } from '../call';
import { type AboutMe, aboutMeOf, identityOf } from '../data/about-me';
import type { Candidate } from '../data/candidates';
import { commonMaster } from '../data/common-master';
import { textOf } from '../data/master-rows';
import { citiesOf, statesOf } from '../data/places';
import { perCandidate } from '../data/store';
import { photoOf, setPhoto } from '../photos';
import { dateOf, dayFirst, refused, saved, valuesOf } from './kit-records';

/**
 * The two parts of a call that the records need, so that details can also be prefilled where there
 * is no complete call.
 */
type Owner = Pick<Call, 'store' | 'candidate'>;

const known = perCandidate(aboutMeOf);

/**
 * Both the reading and the writing code get the record here. It is the stored object itself, and
 * merge assigns its parts directly.
 */
export function aboutMe({ store, candidate }: Owner): AboutMe {
  const own = known(store, candidate);
  // The candidate's own fields replace the copies in the record on each read, so a change to the
  // candidate also shows here. Missing personal details stay missing, which GetBasicDetails relies
  // on for its empty reply.
  if (own.personal) Object.assign(own.personal, identityOf(candidate));
  return own;
}

/** Updates the fields that are also used in HR's lists and in letters. */
function updateCandidate(candidate: Candidate, person: Partial<PersonalDetails>): void {
  const given = {
    firstName: person.CandidateFirstName?.trim(),
    lastName: person.CandidateLastName?.trim(),
    email: person.EmailId,
    mobile: person.Mobile,
    born: dateOf(person.ActualDateofBirth),
  };
  // Empty and missing values are dropped, so they never erase what the candidate already has. A
  // first name of "  " is trimmed to "" and ignored, for example.
  Object.assign(candidate, Object.fromEntries(Object.entries(given).filter(([, value]) => value)));
}

/** Copies the details from the application, so that the candidate need not enter them again. */
export function prefillPersonalDetails(owner: Owner, fields: readonly FieldValue[]): void {
  // Each field name becomes a key. If a name occurs twice, the last value counts.
  const person = Object.fromEntries(fields.map(({ fieldName, value }) => [fieldName, value.trim()]));
  updateCandidate(owner.candidate, person);
  merge(owner, 'personal', person);
}

/** Keeps the values of missing fields. */
function merge<Part extends keyof AboutMe>(call: Owner, part: Part, update: object): { DataList: object[] } {
  // The name of a field decides whether it is a date: with "Date" in it, 2024-03-09 is stored as
  // 09/03/2024. A date field that is present but undefined becomes "" and replaces the stored
  // date, so callers must leave out the key to keep it.
  const days = Object.entries(update).map(([name, value]) => [
    name,
    name.includes('Date') ? dayFirst(value) : value,
  ]);
  const own = aboutMe(call);
  own[part] = { ...own[part], ...Object.fromEntries(days) };
  return saved;
}

/** The names for the selected ids. A place of birth that is not in the lists keeps its name. */
function namesOf(update: PersonalDetails, before: Partial<PersonalDetails> = {}): Partial<PersonalDetails> {
  const { CountryofBirth, StateofBirth, PlaceofBirth, MaritalStatusID } = update;
  // The old name is a fallback only while the id is unchanged. After a change to an id without a
  // name in the lists, the old name would describe the wrong place, so it becomes empty.
  const state = StateofBirth === before.StateofBirth ? before.StateofBirthName : '';
  const place = PlaceofBirth === before.PlaceofBirth ? before.PlaceofBirthName : '';
  return {
    StateofBirthName: textOf(statesOf(CountryofBirth), StateofBirth) || state,
    PlaceofBirthName: textOf(citiesOf(CountryofBirth, StateofBirth), PlaceofBirth) || place,
    MaritalStatusName: commonMaster.MaritalStatus?.find((row) => row.MaritalStatusID === MaritalStatusID)
      ?.MaritalStatusName,
  };
}

export const aboutMeHandlers = {
  GetBasicDetails({ Stage }, call) {
    const { personal, ...others } = aboutMe(call);
    // A part may hold one record, a list or nothing. Flattening one level turns all three into a
    // list: a record becomes a list of one, a list stays as it is, and a missing part gives an
    // empty list.
    if (Stage !== 'personal') return { DataList: { Table: [others[Stage] ?? []].flat() } };
    const { name: ApplicantPhoto, path: ApplicantPhotoPath } = photoOf(call);
    // A photo alone is enough for a row, so it is shown even before any personal details are
    // saved.
    return {
      DataList: personal || ApplicantPhoto ? [{ ...personal, ApplicantPhoto, ApplicantPhotoPath }] : [],
    };
  },

  UpdateCandidatePersonalInfo(request, call) {
    // Age and UploadResume are not stored. DateOfMarriage is taken out because the record spells
    // it differently.
    const { Age, UploadResume, DateOfMarriage, ...person } = valuesOf(request);
    // Comes before the photo and the candidate are changed, so that a refusal here leaves both as
    // they were.
    if (!person.CandidateFirstName.trim()) return refused('Please enter a first name');
    setPhoto(call, person.ApplicantPhoto);
    updateCandidate(call.candidate, person);
    // The key is added only if the request has the date. Otherwise merge would turn undefined into
    // "" and erase the stored one.
    const marriage = DateOfMarriage === undefined ? {} : { DateofMarriage: DateOfMarriage };
    // The arguments are evaluated before merge writes, so namesOf still compares with the previous
    // ids.
    return merge(call, 'personal', { ...person, ...marriage, ...namesOf(person, aboutMe(call).personal) });
  },

  UpdateCandidateContactInfo(request, call) {
    const { MobileNo, PersonalEmail, AlternateEmail, ResidentialLandlineNo, AlternateMobileNo } = request;
    const own = { PersonalEmail, AlternateEmail, ResidentialLandlineNo, AlternateMobileNo };
    return merge(call, 'CONTACT', { ...own, Mobile: MobileNo });
  },

  UpdateCandidateSocialInfo: (request, call) => merge(call, 'SOCIAL', valuesOf(request)),

  UpdateCandidateEmploymentInfo(request, call) {
    // The record uses another spelling of this field, so it is renamed before merging.
    const { DateofSeparation, ...employment } = valuesOf(request);
    return merge(call, 'EMPLOYMENT', { ...employment, DateofSeperation: DateofSeparation });
  },

  /** A candidate has at most one referral. HR's fixed form does not send its id. */
  AddUpdateCandidateReferralDetails(request, call) {
    const { referral } = aboutMe(call);
    // The same operation also reads the referral, depending on TransType.
    if (request.TransType === 'GetDetails') return { DataList: referral ? [referral] : [] };
    const { TransType, FamilyID, ReferralContact, ReferralReleationShip, ...colleague } = valuesOf(request);
    // Both "" and "0" stand for the one possible referral, whether it exists yet or not. Any other
    // id has to match the stored one.
    const known = ['', '0', referral?.ReferralID];
    if (!known.includes(colleague.ReferralID)) return refused('Referral not found');
    // The id is set after the sent fields, as these may contain "" or "0". An existing id is kept;
    // otherwise candidate 12 would get "612".
    return merge(call, 'referral', {
      ...colleague,
      ReferralID: referral?.ReferralID ?? `6${call.candidate.id}`,
      ReferralContactNo: ReferralContact,
      ReferralRelationShip: ReferralReleationShip,
    });
  },

  GetCandidateReEmployedDetails(_request, call) {
    const { former } = aboutMe(call);
    return { DataList: former ? [former] : [] };
  },

  GetCandidateAttributeLevelInfo(_request, { candidate }) {
    const { company, location, designation } = candidate;
    return { DataList: [{ Company: company.name, Branch: location, Position: designation }] };
  },
} satisfies Handlers<typeof aboutMeOperations>;

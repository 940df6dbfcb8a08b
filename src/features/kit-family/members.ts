/*
 * Describes the relatives of a candidate as a kind: the table of fields, the checks, the list and
 * the requests to the service. The table ties the names that are sent to those that are read, and
 * the checks, the copied address and the amended update all use its names. Ages are judged by the
 * server's clock, and outside the web app also against the candidate's birth date from the
 * session. Deleting first asks the nominations whether the relative is still in use, so that the
 * user learns which plans stand in the way.
 */
import { embed } from '../../app/on-screen';
import { serverTime, sessionVars } from '../../app/session';
import { translateText } from '../../app/translation';
import { settings } from '../../config/settings';
import type { FamilyMember, FamilyMemberUpdate } from '../../contracts/kit-family';
import { deletedBy } from '../../kit/author';
import { yesOrNo } from '../../kit/cards';
import { type Check, latinMessages, latinNames, lettersFirst } from '../../kit/checks';
import { contactNumber } from '../../kit/controls/phone-fields';
import { type AddressType, copyAddress } from '../../kit/copy-address';
import { parseDate, storedDate } from '../../kit/dates';
import { specializations, streams } from '../../kit/education';
import type { Fields } from '../../kit/field';
import type { OpenForm } from '../../kit/form/open-form';
import type { Kind } from '../../kit/kind';
import { familyMaster } from '../../kit/masters';
import { cities, states } from '../../kit/places';
import { dateDiffInYears } from '../../lib/dates';
import { asOneChange } from '../../service/wire/attempt';
import { classic } from '../../service/wire/frames';
import { refusal } from '../../service/wire/run-request';
import { ageFault } from './ages';
import { plansWith } from './nominations';

/** With the fields that are on the form only. */
export interface MemberForm extends FamilyMemberUpdate {
  /**
   * Ticking it starts the copying of an address. It is marked `formOnly` in the table and is no
   * part of the service's own update type.
   */
  SameAsPostal?: boolean;
}

const [mandatory, formOnly] = [true, true];
const years = [110, 0] as const;

// biome-ignore format: a table, one row a field
const fields: Fields<MemberForm, FamilyMember> = [
  { send: 'FirstName', hook: 'fname_h', label: 'First Name', content: 'otherName', mandatory },
  { send: 'MiddleName', hook: 'mname_h', label: 'Middle Name', content: 'otherName' },
  { send: 'LastName', hook: 'lname_h', label: 'Last Name', content: 'otherName', mandatory },
  { send: 'FamilyRelationID', read: 'FamilyRelationId', text: 'FamilyRelation', id: 'FamilyRelationId', hook: 'family_member_h', label: 'Family Member', choices: familyMaster('FamilyRelation'), mandatory },
  { send: 'DateofBirth', hook: 'familymem_dob_h', label: 'Date of Birth', kind: 'date', years, opensIn: 1980, mandatory },
  { send: 'Age', value: '' },
  { send: 'QualificationID', text: 'Qualification', hook: 'qualification_selection_h', label: 'Qualification', choices: familyMaster('Qualification') },
  { send: 'StreamID', text: 'Stream', hook: 'stream_selection_h', label: 'Stream', choices: streams('QualificationID') },
  { send: 'SpecializationID', read: 'SpecializationId', text: 'Specialization', id: 'SpecializationId', hook: 'specialization_selection_h', label: 'Specialization', choices: specializations('StreamID') },
  { send: 'Occupation', hook: 'occupation_h', label: 'Occupation' },
  { send: 'ContactNo', hook: 'contactno_h', label: 'Contact Number', kind: 'number', limit: 16, content: contactNumber, country: 'CountryID' },
  { send: 'IsDependant', hook: 'is_dependent_h', label: 'Is dependent', kind: 'tick', hiddenValue: '' },
  { send: 'SameAsPostal', hook: 'same_as_postal_addr_h', label: 'Same as postal', kind: 'tick', formOnly, needs: 'PresentAddress' },
  { send: 'Address', hook: 'address_h', label: 'Address', kind: 'area', limit: 250, mandatory },
  { send: 'CountryID', read: 'CountryId', text: 'Nationality', hook: 'country_selection_h', label: 'Country', choices: familyMaster('Country'), mandatory },
  { send: 'GenderId', id: 'Gender', choices: familyMaster('Gender'), only: ['configured'] },
  { send: 'StateID', read: 'StateId', text: 'State', id: 'StateId', hook: 'state_selection_h', label: 'State', choices: states('CountryID'), mandatory },
  { send: 'CityID', read: 'CityId', text: 'City', id: 'CityId', hook: 'city_selection_h', label: 'City', choices: cities('CountryID', 'StateID'), mandatory },
  { send: 'BloodGroupID', hook: 'bloodgroup_selection_h', label: 'Blood Group', choices: familyMaster('BloodGroup') },
  { send: 'UpdatedBy', value: 'SiteAdmin' },
];

/** Checked together, because the relation may be chosen after the date. */
const ages = (['parentAgeValid', 'childParentDobValid', 'ageValidation'] as const).map(
  (message): Check<MemberForm> => ({
    message,
    fields: ['DateofBirth', 'FamilyRelationID'],
    // There is one check for each message, and `ageFault` returns one message at most, so no more
    // than one of the three reports a fault. For a father born on 1 June 1975 and a candidate born
    // on 10 May 1990 it returns 'parentAgeValid', and just the first check marks the date.
    findFault({ DateofBirth }, _names, form) {
      // The rules need the text of the relation, while the update holds its id, so the text comes
      // from the chosen option.
      const relation = form?.chosen('FamilyRelationID')?.Description;
      const birth = parseDate(DateofBirth);
      // `new Date(null)` would be 1 January 1970 and would switch on the comparison with the
      // candidate. `Number.NaN` gives an invalid date instead, which `ageFault` leaves out of
      // account.
      const candidate = settings.webApp ? undefined : new Date(sessionVars.CandidateDOB || Number.NaN);
      // Without a readable date there is nothing to judge, and no age message appears.
      const fault = birth && ageFault(relation, birth, new Date(serverTime()), candidate);
      return fault === message ? 'DateofBirth' : undefined;
    },
  }),
);

/**
 * Returns text, because the update holds the age as text. On 5 March 2026 a birth date of 5 March
 * 2008 gives '18', and an unreadable or empty date gives ''.
 */
function ageOf(birth: string): string {
  const date = parseDate(birth);
  return date ? String(dateDiffInYears(date, new Date(serverTime()))) : '';
}

/** Clearing the box keeps the copied address. */
const copyFrom = (type: AddressType) => (field: string, form: OpenForm<MemberForm, FamilyMember>) => {
  // This runs for changes to other fields too, so it has to pick out its own box, and only when
  // that is ticked.
  if (field !== 'SameAsPostal' || form.get(field) !== true) return;
  // The keys are the names under which a stored row is read, such as `CountryId`, not the sent
  // `CountryID`. State and city come with their texts as well as their ids. Nothing waits for the
  // copying, hence `void`.
  void copyAddress(form, field, type, (address) => ({
    Address: address[`${type}Address`],
    CountryId: address[`${type}CountryId`],
    StateId: address[`${type}StateId`],
    State: address[`${type}StateName`],
    CityId: address[`${type}CityId`],
    City: address[`${type}CityName`],
  }));
};

/** The service refuses to delete a nominee, but does not say why. */
const stillNominated = (plans: readonly string[]): string =>
  translateText('This relative is still nominated for #. Please change the nomination first.').replace(
    '#',
    () => plans.join(', '),
  );

/**
 * The id is sent as `FamilyID` but read as `FamilyId`. The entries under `modes` replace or extend
 * the ones here, so a change to the base needs a look at them too.
 */
export const member: Kind<MemberForm, FamilyMember> = {
  code: 'FamilyDetails',
  name: 'family member',
  flag: 'IsCandidateFamilyDetails',
  title: 'Member Details:',
  id: { send: 'FamilyID', read: 'FamilyId' },
  hooks: {
    list: 'family_member_listing_h',
    form: 'form_data_h',
    add: 'add_family_mem_h',
    edit: 'edit_family_mem_h',
    remove: 'delete_family_mem_h',
    save: 'save_familymember_h',
    cancel: 'cancel_familymember_h',
  },
  fields,
  list: {
    emptyText: 'No family members yet. Add the closest relatives first.',
    // Empty parts are dropped before joining, so a missing middle name leaves no second space and
    // a missing relation no trailing dash: 'Anu', no middle name, 'Nair' and 'Spouse' become 'Anu
    // Nair - Spouse'. Only the name goes through `embed`.
    heading: (row) =>
      [embed([row.FirstName, row.MiddleName, row.LastName].filter(Boolean).join(' ')), row.FamilyRelation]
        .filter(Boolean)
        .join(' - '),
    // The text of the country is in `Nationality`, as in the table of fields. `!!` turns a missing
    // answer about dependence into a no.
    lines: (row) => [
      ['Date of Birth:', storedDate(row.DateofBirth)],
      ['Qualification:', row.Qualification],
      ['Stream:', row.Stream],
      ['Specialization:', row.Specialization],
      ['Occupation:', row.Occupation],
      ['Contact Number:', row.ContactNo],
      ['Is dependent:', yesOrNo(!!row.IsDependant)],
      ['Address:', row.Address],
      ['Country:', row.Nationality],
      ['State:', row.State],
      ['City:', row.City],
    ],
    opensFormWhenEmpty: true,
  },
  checks: [...latinNames('FirstName', 'MiddleName', 'LastName'), ...ages],

  load: (call) => classic('GetCandidateFamilyMemberDetails', {}, call),
  save: (update, call) => classic('AddUpdateCandidateFamilyMemberDetails', update, call),
  // There are three outcomes. Plans that could not be loaded end it without a deletion, a list
  // with names becomes a refusal, and an empty list lets the deletion go ahead.
  remove: (FamilyID, call) =>
    asOneChange(async () => {
      const plans = await plansWith(FamilyID, call);
      // For the plans PF and Gratuity the message names 'PF, Gratuity'. `void` makes the result
      // undefined, the same as after a failed lookup.
      if (plans?.length) return void call.failed?.(refusal(stillNominated(plans)));
      return (
        plans && classic('DeleteCandidateFamilyMemberDetails', { FamilyID, DeletedBy: deletedBy() }, call)
      );
    }),

  // The table sends an empty `Age`, and this fills it in from the date of birth, so the two cannot
  // disagree.
  amend: (update) => ({ ...update, Age: ageOf(update.DateofBirth) }),
  changed: copyFrom('Postal'),

  modes: {
    fixed: { messages: latinMessages },
    configured: {
      hooks: { form: 'familymembers_form_h' },
      checks: [lettersFirst],
      // Takes the place of the base `amend`, so no age is worked out in configured forms.
      amend: (update) => update,
      changed: copyFrom('Residential'),
    },
  },
};

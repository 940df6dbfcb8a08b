// Describes the applicant's details as a record for the joining kit's forms: how to load, check and save them.
import { isLoggedIn } from '../../app/person';
import { type ChosenValue, serverTime } from '../../app/session';
import { translateText } from '../../app/translation';
import { currentUser } from '../../app/user';
import type { ChosenAttribute, FieldValue, SavedApplicant } from '../../contracts/recruitment';
import { lettersFirst, rule, valid } from '../../kit/checks';
import { parseDate } from '../../kit/dates';
import type { AnyRecord } from '../../kit/field';
import type { OpenForm } from '../../kit/form/open-form';
import type { KindInMode } from '../../kit/kind';
import { numericId } from '../../lib/ids';
import {
  emailValidation,
  iBanNoValidation,
  passportNoValidation,
  validateAgeis18Years,
} from '../../lib/validators';
import { attempt } from '../../service/wire/attempt';
import { type CallOptions, withoutAlerts } from '../../service/wire/frames';
import { isRefusal, type RequestError } from '../../service/wire/http';
import { applicantId, currentJob, recruitmentCall } from '../../service/wire/recruitment';
import { findApplicantId, openSessionFrom } from './applicant';
import { type Detail, firstFieldName, secondFieldName } from './field-rows';
import { hijriDate } from './hijri-dates';
import { codeFor, mobileCheck, splitMobile } from './mobile-field';
import { hasUnsavedAttributes, savedProgress, saveProgress } from './saved-progress';

/** The verified contact, by form field. */
const contactFields = { Mobile: 'mobile', EmailId: 'email', STDCode: 'countryCode' } as const;

/** Cannot be changed here once the service has a value. */
const permanentFields = ['EmailId', 'AadharId', 'Mobile'];

/**
 * Builds the description that RecordForm works with. The details decide the fields and are also
 * needed for saving and for arranging the form, so those functions receive them here.
 */
export function detailsKind(details: readonly Detail[]): KindInMode {
  // Keeps the names of the form fields for which the current user has a value. With only an e-mail
  // address verified, that is EmailId alone.
  const verified = Object.entries(contactFields).filter(([, contact]) => currentUser()?.get(contact));
  // The country code is locked only if it was verified, whereas the permanent fields are in the
  // set in any case.
  const locked = new Set([...permanentFields, ...verified.map(([name]) => name)]);
  return {
    name: 'application details',
    mode: 'configured',
    fields: details.map(({ field }) => ({
      ...field,
      locked: locked.has(firstFieldName(field.send)),
      extra: hijriDate(field),
    })),
    hooks: { save: 'save_h' },
    checks,
    messages: {
      MandatoryField: (label) => `${label} ${translateText('is mandatory')}`,
      validIban: () => translateText('Please enter a valid IBAN number.'),
      enterOnlyText: (label) => `${translateText('Please enter only alphabets into the')} ${label}`,
    },
    load,
    save: (update, call) => save(details, update, call),
    // Finding the details stored is not enough without a session, which only a reply opens, or if the attributes have
    // changed, which cannot be read.
    mayBeSaved: (error) => !!error.isUncertain && isLoggedIn() && !hasUnsavedAttributes(),
    savedText: ({ message }: SavedApplicant) => message,
    rejection: 'failedSaveInformation',
    changed: updateDependents,
    // Adapts the form through its controls: it shows the verified country code and skips lists
    // without choices.
    arrange(form) {
      showVerifiedCode(form);
      skipEmptyLists(details, form);
    },
  };
}

/**
 * Builds an age check for the field of the given name. An empty or unreadable date does not count
 * as of age, and the age is measured at the server's time.
 */
const ofAge = (name: string) =>
  rule<AnyRecord>('ageValidation', name, ({ [name]: birth }) => {
    const date = parseDate(birth ?? '');
    return !!date && validateAgeis18Years(date, serverTime());
  });

/**
 * The names in the first arguments select the messages, and those in the second are the fields. A
 * field that can occur under two names, such as the IBAN, needs an entry for each.
 */
const checks = [
  lettersFirst,
  valid<AnyRecord>('InvalidEmail', 'EmailId', emailValidation),
  mobileCheck('mobileNoLength'),
  mobileCheck('validMobileNumb'),
  valid<AnyRecord>('validIban', 'IBANNumber', iBanNoValidation),
  valid<AnyRecord>('validIban', 'IBANNumberMulti', iBanNoValidation),
  valid<AnyRecord>('ValidPassportNumber', 'PassportNumber', passportNoValidation),
  ofAge('ActualDateofBirth'),
  ofAge('RecordDateofBirth'),
];

/** The verified contact replaces the stored one. */
async function load(call: CallOptions) {
  const subscriptionName = currentJob().subscriptionName;
  const obApplicantId = applicantId();
  // Without an applicant ID there is nothing stored to ask for. The empty list still lets the
  // verified contact be filled in below.
  const reply = obApplicantId
    ? await recruitmentCall('CandidatePersonalInfo', { subscriptionName, obApplicantId }, call)
    : { data: [] };
  // A failed call must stay distinct from an applicant without stored details, so it returns
  // undefined instead of an empty record.
  if (!reply) return undefined;
  // Each stored row gives two entries, because its second value belongs to a form field with a
  // name of its own.
  const stored = (reply.data ?? []).flatMap(({ fieldName, value, secondaryValue }) => [
    [fieldName, value],
    [secondFieldName(fieldName), secondaryValue],
  ]);
  const user = currentUser();
  const contact = Object.entries(contactFields).map(([name, field]) => [name, user?.get(field)]);
  // For duplicate names Object.fromEntries keeps the last entry, so the contact must follow the
  // stored values. Empty contact values are filtered out first, or they would erase stored ones.
  return { DataList: [Object.fromEntries([...stored, ...contact.filter(([, value]) => value)])] };
}

/** The service does not take checkboxes. */
export function fieldValues(details: readonly Detail[], update: AnyRecord): FieldValue[] {
  // A field missing from the update is sent as an empty string, not left out.
  const given = (name: string) => String(update[name] ?? '').trim();
  // A second field gets no entry of its own. Its value travels as the secondaryValue of the first
  // field, whose name leads to it.
  return details
    .filter(({ isSecond, field }) => !isSecond && field.kind !== 'tick')
    .map(({ field: { send } }) => ({
      fieldName: send,
      value: given(send),
      secondaryValue: given(secondFieldName(send)),
    }));
}

/**
 * The names shift here: `unitId` holds the attribute's ID and `value` the ID of the chosen unit. A
 * choice with unitId '7' and value '72' is sent with attrId from '7' and attrUnitId from '72'.
 */
const toAttribute = ({ unitId, value }: ChosenValue): ChosenAttribute => ({
  attrId: numericId(unitId),
  attrUnitId: numericId(value),
  primaryUnit: false,
  approvalRequired: false,
});

/**
 * Sends the details with the chosen attributes, repeats the call once if the reply that opens the
 * session was lost, and returns the reply's data. Undefined means that nothing was confirmed as
 * saved.
 */
async function save(details: readonly Detail[], update: AnyRecord, call: CallOptions) {
  // Read once, so that both attempts send the same attributes and sentAttributes records exactly
  // those, even if the saved choices change in the meantime.
  const { attributes = [] } = savedProgress();
  const request = {
    ...currentJob(),
    fieldData: fieldValues(details, update),
    candidateAttributes: attributes.map(toAttribute),
  };
  const send = async (options: CallOptions) => {
    // Looked up for each attempt, because a first attempt whose reply was lost may have created
    // the ID. If the result is undefined, nothing is sent.
    const obApplicantId = await findApplicantId(options);
    if (obApplicantId === undefined) return undefined;
    // The page may be closed before the reply.
    saveProgress({ detailsSent: true });
    const failed = (error: RequestError) => {
      // After an uncertain error the service may have stored the details, so the mark stays. A
      // definite failure removes it.
      if (!error.isUncertain) saveProgress({ detailsSent: undefined });
      options.failed?.(error);
    };
    return recruitmentCall(
      'SaveCandidatePersonalInfo',
      { ...request, obApplicantId },
      { ...options, failed },
    );
  };
  // The error is captured here instead of going to the caller, who should not hear of it if the
  // repetition succeeds.
  const first = await attempt((failed) => send({ ...call, failed }));
  const { error } = first;
  // The lost reply would have opened the session. With an ID, the same details can be saved again.
  const isSessionLost = !isLoggedIn() && error?.isUncertain && !isRefusal(error);
  // The lookup runs without alerts, since it is only a test. If no ID is found, the first error is
  // reported and nothing is repeated.
  const mayRepeat = isSessionLost && !!(await findApplicantId(withoutAlerts));
  if (error && !mayRepeat) call.failed?.(error);
  // The repetition gets the caller's own options, so its failure is reported directly and there is
  // no third attempt.
  const reply = mayRepeat ? await send(call) : first.reply;
  if (!reply?.data) return undefined;
  openSessionFrom(reply.data);
  // The list is stored even if it is empty, because its presence tells BasicDetailsView that the
  // details were sent from here.
  saveProgress({ sentAttributes: attributes, latestId: applicantId() });
  return reply.data;
}

function updateDependents(name: string, form: OpenForm): void {
  // The gender follows the salutation, but not the other way round, so the applicant can still
  // change it afterwards.
  if (name === 'SalutationID') updateGender(form);
  if (name === 'Mobile' || name === 'STDCode') splitMobile(form);
}

function showVerifiedCode(form: OpenForm): void {
  const control = form.control('STDCode');
  const verified = currentUser()?.get('countryCode');
  // Only a locked control is filled. One that can be edited keeps its content.
  if (verified && control && form.isLocked(control)) form.reveal('STDCode', codeFor(verified, form));
}

/** Nobody could apply if a mandatory field had nothing to choose from. */
function skipEmptyLists(details: readonly Detail[], form: OpenForm): void {
  for (const { field } of details) {
    const control = form.control(field.send);
    // A list that depends on another field is left alone, because its options may be few just
    // until that field is chosen.
    const hasOwnList = field.choices && !('dependsOn' in field.choices);
    // A single option leaves no choice. The call is also made with false, so a field with enough
    // options is explicitly not skipped.
    if (hasOwnList && control instanceof HTMLSelectElement) form.skip(field.send, control.options.length < 2);
  }
}

/** Sets the gender for Mrs., Ms. and Mr.; other salutations leave it unchanged. */
function updateGender(form: OpenForm): void {
  const [salutation, gender] = [form.control('SalutationID'), form.control('Gender')];
  if (!(salutation instanceof HTMLSelectElement)) return;
  // Without a selected option the title is empty, and the gender stays unchanged.
  const title = salutation.selectedOptions[0]?.text.toLowerCase() ?? '';
  // The order matters: /mr/ also matches "mrs.", so the female titles are tested first. There the
  // r is optional, which covers "ms." too, while "mr." lacks the s and falls through to male.
  const wanted = /mr?s/.test(title) ? 'female' : /mr/.test(title) ? 'male' : '';
  if (!wanted || !(gender instanceof HTMLSelectElement)) return;
  const choice = [...gender.options].find(({ text }) => text.toLowerCase() === wanted);
  // If the list has no option with the wanted text, the value falls back to '0'.
  form.set('Gender', choice?.value ?? '0');
}

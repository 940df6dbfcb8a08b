// The colleague who recommended the candidate.
import type { Referral, ReferralUpdate } from '../../contracts/kit-about-me';
import { employeeCode } from '../../kit/author';
import { lettersFirst } from '../../kit/checks';
import { phone } from '../../kit/controls/phone-fields';
import type { Fields } from '../../kit/field';
import type { Kind } from '../../kit/kind';
import { type CallOptions, classic } from '../../service/wire/frames';
import { validEmail } from './rules';

/**
 * Loads and saves the referral through one service method, where TransType tells the two requests
 * apart. The stored type is partial, so code that reads a row must expect missing entries. The
 * base form and the configured form share the field table, the email check and the `save` helper,
 * but differ in how they treat the referral's id.
 */
type StoredReferral = Partial<Referral>;

const mandatory = true;

// biome-ignore format: a table, one row a field
const fields: Fields<ReferralUpdate, StoredReferral> = [
  { send: 'ReferralName', hook: 'referral_emp_name_h', label: 'Referral Employee Name', limit: 50, content: 'otherName', mandatory, missingMessage: 'referralEmpNameMandatory', after: 'ReferralCode' },
  { send: 'ReferralCode', hook: 'referral_emp_code_h', label: 'Referral Employee Code', limit: 50, content: 'code', mandatory, missingMessage: 'referralEmpCodeMandatory' },
  { send: 'ReferralEmail', hook: 'referral_email_h', label: 'Referral Email ID', limit: 50, content: 'otherEmail', after: 'ReferralContact' },
  { send: 'ReferralContact', read: 'ReferralContactNo', hook: 'referral_mobileno_h', label: 'Referral Mobile No', kind: 'number', limit: 16, content: phone('validMobileNumb') },
  { send: 'ReferralOrganization', hook: 'referral_organization_h', label: 'Organization', limit: 50 },
  { send: 'ReferralReleationShip', read: 'ReferralRelationShip', hook: 'relationship_with_emp_h', label: 'Relationship with employee', limit: 50 },
  { send: 'ReferralOccupation', hook: 'referral_occupation_h', label: 'Occupation', limit: 50 },
];

/**
 * TransType comes after the spread, so no entry of the update can turn a save into another kind of
 * request.
 */
const save = (update: ReferralUpdate, call: CallOptions) =>
  classic('AddUpdateCandidateReferralDetails', { ...update, TransType: 'SaveDetails' }, call);

const checks = [validEmail<ReferralUpdate>('InvalidEmail', 'ReferralEmail')];

/**
 * In `configured`, a ReferralID of 7 is sent both as FamilyID 7 and as ReferralID 7. The copy
 * stands before the spread, so a FamilyID already in the update would win.
 */
export const referral: Kind<ReferralUpdate, StoredReferral> = {
  code: 'ReferralForm',
  name: 'referral',
  hooks: { save: 'save_referral_info_h', cancel: 'cancel_h' },
  fields,
  checks,
  // Sends no id or other filter, only the type of request.
  load: (call) => classic('AddUpdateCandidateReferralDetails', { TransType: 'GetDetails' }, call),
  save,
  rejection: 'failedSaveInformation',
  // HR's fixed form always updates the candidate's only referral, so it sends no id.
  amend: (update) => ({ ...update, ReferralID: '', UpdatedBy: employeeCode() }),
  modes: {
    configured: {
      id: { send: 'ReferralID' },
      hooks: { save: 'save_personal_info_h' },
      checks: [lettersFirst, ...checks],
      // Leaves ReferralID alone, unlike the base `amend`, which blanks it. An empty employee code
      // becomes undefined, so UpdatedBy is never sent as an empty text.
      amend: (update) => ({ ...update, UpdatedBy: employeeCode() || undefined }),
      // The service expects the id under two names. It is copied here because it is not known yet in `amend`.
      save: (update, call) => save({ FamilyID: update.ReferralID, ...update }, call),
    },
  },
};

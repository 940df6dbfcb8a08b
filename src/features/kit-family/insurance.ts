// Medical insurance. The service stores the name of the policy in `MedicalInsurance` and its number in `MedicalPolicy`;
// in configured forms the ids of the two controls are swapped.
import type { MedicalInsurance, MedicalInsuranceUpdate } from '../../contracts/kit-family';
import { deletedBy } from '../../kit/author';
import { lettersFirst } from '../../kit/checks';
import { storedDate } from '../../kit/dates';
import type { Fields } from '../../kit/field';
import type { Kind } from '../../kit/kind';
import { classic } from '../../service/wire/frames';

/**
 * Named so that the rows of the table can use the shorthand property.
 */
const mandatory = true;
const years = [100, 30] as const;
/**
 * Shared by four rows of the table, which get a limit of 50 in the `fixedForHr` mode. The
 * membership number has the same limit in its base row, so there it does not depend on the mode.
 */
const forHr = { fixedForHr: { limit: 50 } };

// biome-ignore format: a table, one row a field
const fields: Fields<MedicalInsuranceUpdate, MedicalInsurance> = [
  { send: 'MedicalInsurance', id: 'MedicalPolicy', hook: 'medical_insurance_name_h', label: 'Medical Policy Name', mandatory, modes: forHr },
  { send: 'MedicalPolicy', id: 'MedicalInsurance', hook: 'medical_policy_number_h', label: 'Medical Policy No.', content: 'code', mandatory, modes: forHr },
  { send: 'MedicalPolicyCategory', hook: 'medical_policy_category_h', label: 'Medical Policy Category', mandatory, after: 'MedicalMemberShipNumber', modes: forHr },
  { send: 'MedicalMemberShipNumber', read: 'MedicalMembership', id: 'MedicalMembership', hook: 'medical_membership_number_h', label: 'Medical Membership No.', content: 'code', limit: 50, mandatory, modes: forHr },
  { send: 'MedicalPolicyExpiryDate', hook: 'medical_policy_expiry_h', label: 'Medical Policy Expiry', kind: 'date', years, mandatory },
  { send: 'UpdatedBy', value: 'SiteAdmin' },
];

/**
 * The base object holds what the modes share, and `modes` adds to it. A field can have one name in
 * the stored row and another in the update: the membership number is read as `MedicalMembership`
 * but sent as `MedicalMemberShipNumber`, so `lines` has to use the first.
 */
export const insurance: Kind<MedicalInsuranceUpdate, MedicalInsurance> = {
  code: 'MedicalInsurance',
  name: 'medical insurance',
  title: 'Medical Insurance:',
  id: { send: 'MedicalInsuranceId' },
  hooks: {
    list: 'medical_insurance_listing_h',
    form: 'medical_insurance_form_data_h',
    add: 'add_medical_insurance_h',
    edit: 'edit_medical_insurance_h',
    save: 'save_medical_insurance_candidate_h',
    cancel: 'cancel_medical_insurance_candidate_h',
  },
  fields,
  list: {
    emptyText: 'No insurance on file yet.',
    // Rows have the names of the service, so the swapped control ids do not matter here. A row
    // with `MedicalInsurance` 'Coastal Care' and `MedicalPolicy` 'CCF-204' has the heading
    // 'Coastal Care' and the number in its first line.
    heading: (row) => row.MedicalInsurance,
    lines: (row) => [
      ['Medical Policy No:', row.MedicalPolicy],
      ['Medical Membership No:', row.MedicalMembership],
      ['Medical Policy Category:', row.MedicalPolicyCategory],
      ['Medical Policy Expiry Date:', storedDate(row.MedicalPolicyExpiryDate)],
    ],
    opensFormWhenEmpty: true,
  },

  load: (call) => classic('GetCandidateMedicalInsuranceDetails', {}, call),
  save: (update, call) => classic('AddUpdateCandidateMedicalInsuranceDetails', update, call),
  // The parameter is spelled like the key of the request, so the shorthand property sends the
  // right name. `deletedBy()` is called at each deletion, not once when the module loads.
  remove: (MedicalInsuranceId, call) =>
    classic('DeleteCandidateMedicalInsuranceDetails', { MedicalInsuranceId, DeletedBy: deletedBy() }, call),

  // Candidates cannot delete in fixed forms.
  modes: {
    configured: { hooks: { remove: 'delete_medical_insurance_h' }, checks: [lettersFirst] },
    fixedForHr: { hooks: { remove: 'delete_medical_insurance_h' } },
  },
};

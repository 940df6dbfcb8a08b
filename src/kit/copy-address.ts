// "Same as": copies one of the candidate's two addresses, as it is stored, into another form.
import { showAlert } from '../app/notices';
import { translateText } from '../app/translation';
import type { Coordinates } from '../contracts/kit-coordinates';
import { isId } from '../lib/ids';
import { classic } from '../service/wire/frames';
import type { AnyRecord } from './field';
import { formKey, hasDraft } from './form/drafts';
import type { OpenForm } from './form/open-form';

/** What the service calls the present and the permanent address. */
export type AddressType = 'Residential' | 'Postal';

export const stages = { Residential: 'RESIDENTIAL', Postal: 'POSTAL' } satisfies Record<
  AddressType,
  keyof Coordinates
>;
export const addressSection = 'Coordinate';
export const addressForms = { Residential: 'present address', Postal: 'permanent address' } as const;

/**
 * Runs when the user has ticked `box`. If the address cannot be copied, the box is unticked. `answersIn` returns the
 * answers to fill in.
 */
export async function copyAddress(
  form: OpenForm,
  box: string,
  type: AddressType,
  answersIn: (address: AnyRecord) => AnyRecord,
): Promise<void> {
  const refuse = () => {
    form.set(box, false);
    showAlert({ text: translateText('That address has not been saved yet.') });
  };
  // The user would take the old address for the one that they have just typed.
  if (hasDraft([formKey(addressSection, addressForms[type])])) return refuse();
  const reply = await classic('GetCandidateCoordinates', { Stage: stages[type] });
  if (form.get(box) !== true) return;
  const address: AnyRecord = reply?.DataList?.[0] ?? {};
  if (address[`${type}Address`] || isId(address[`${type}CountryId`])) form.fill(answersIn(address));
  else if (reply) refuse();
  else form.set(box, false);
}

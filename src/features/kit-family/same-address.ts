// "Same as": copies the candidate's stored address to a relative.
import { showAlert } from '../../app/notices';
import { translateText } from '../../app/translation';
import type { PostalRecord, ResidentialRecord } from '../../contracts/kit-coordinates';
import type { FamilyMember } from '../../contracts/kit-family';
import type { OpenForm } from '../../kit/form/open-form';
import { isId } from '../../lib/ids';
import { classic } from '../../service/wire/frames';

/**
 * Translates the address columns of either stage into the fields of a relative. `copyAddress`
 * requests the stage, picks the converter of the same name and fills the form with the result, or
 * clears the box if there is nothing to copy.
 */
const addressOf = {
  RESIDENTIAL: (row: Partial<ResidentialRecord>): Partial<FamilyMember> => ({
    Address: row.ResidentialAddress,
    CountryId: row.ResidentialCountryId,
    StateId: row.ResidentialStateId,
    State: row.ResidentialStateName,
    CityId: row.ResidentialCityId,
    City: row.ResidentialCityName,
  }),
  POSTAL: (row: Partial<PostalRecord>): Partial<FamilyMember> => ({
    Address: row.PostalAddress,
    CountryId: row.PostalCountryId,
    StateId: row.PostalStateId,
    State: row.PostalStateName,
    CityId: row.PostalCityId,
    City: row.PostalCityName,
  }),
};

/** Clearing the box keeps the copied address. */
export async function copyAddress(
  form: OpenForm<{ SameAsPostal?: boolean }, FamilyMember>,
  Stage: keyof typeof addressOf,
): Promise<void> {
  if (form.get('SameAsPostal') !== true) return;
  const reply = await classic('GetCandidateCoordinates', { Stage });
  // Checked again because the user may have cleared the box while the request was running.
  if (form.get('SameAsPostal') !== true) return;
  const answers = addressOf[Stage](reply?.DataList?.[0] ?? {});
  // Either a text or a country is enough to count as an address.
  if (answers.Address || isId(answers.CountryId)) return form.fill(answers);
  form.set('SameAsPostal', false);
  // After a failed request it is unknown whether an address is on file, so the box is cleared
  // without this message.
  if (reply) showAlert({ text: translateText('This address is not on file yet.') });
}

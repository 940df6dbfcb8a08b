// The candidate's photo at the top of the personal details.
import './photo.css';
import { html } from 'lit-html';
import type { PersonalDetails, PersonalUpdate } from '../../contracts/kit-about-me';
import type { OpenForm } from '../../kit/form/form';
import type { Markup } from '../../screen/view';

const nobody = 'img/no-user-home.svg';

export function photo(
  _form: OpenForm<PersonalUpdate, PersonalDetails>,
  row: Partial<PersonalDetails>,
): Markup {
  return html`<img
    class="personal_profile_pic_h"
    id="ApplicantPhotoPath"
    src=${row.ApplicantPhotoPath || nobody}
    width="112"
    height="112"
    alt=""
  />`;
}

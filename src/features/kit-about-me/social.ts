// Where somebody is found on social networks.
import type { SocialDetails, SocialUpdate } from '../../contracts/kit-about-me';
import { employeeCode } from '../../kit/author';
import { lettersFirst } from '../../kit/checks';
import type { Fields } from '../../kit/field';
import type { Kind } from '../../kit/kind';
import { byReason } from '../../kit/outcome';
import { classic } from '../../service/wire/frames';
import { email } from './rules';
import { tableOf } from './stages';

const content = 'email';
const hint = 'The email address used to log in there';

// biome-ignore format: a table, one row a field
const fields: Fields<SocialUpdate, SocialDetails> = [
  { send: 'LinkedIn', hook: 'linkedin_id_h', label: 'Linked In', content, hint },
  { send: 'Twitter', hook: 'twitter_id_h', label: 'Twitter', content, hint, after: 'Facebook' },
  { send: 'Facebook', hook: 'facebook_id_h', label: 'Facebook', content, hint },
  { send: 'UpdatedBy', value: 'SiteAdmin', modes: { fixedForHr: { value: employeeCode } } },
];

const addresses = [
  email<SocialUpdate>('validLnkId', 'LinkedIn'),
  email<SocialUpdate>('validFbId', 'Facebook'),
  email<SocialUpdate>('validTwitId', 'Twitter'),
];

export const social: Kind<SocialUpdate, SocialDetails> = {
  code: 'SocialConnect',
  name: 'social networks',
  hooks: { save: 'save_social_info_h', cancel: 'cancel_h' },
  fields,
  checks: addresses,
  load: tableOf('SOCIAL'),
  save: (update, call) => classic('UpdateCandidateSocialInfo', update, call),
  verdict: byReason,
  modes: { configured: { hooks: { save: 'save_personal_info_h' }, checks: [lettersFirst, ...addresses] } },
};

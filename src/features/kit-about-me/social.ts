// Profiles on social networks.
import type { SocialDetails, SocialUpdate } from '../../contracts/kit-about-me';
import { employeeCode } from '../../kit/author';
import { lettersFirst, valid } from '../../kit/checks';
import type { Fields } from '../../kit/field';
import type { Kind } from '../../kit/kind';
import { emailValidation } from '../../lib/validators';
import { classic } from '../../service/wire/frames';
import { loadStage } from './stages';

/**
 * Describes the form for three social profiles, each of which may be given as a link or as an
 * email address. One test, `isProfile`, serves all three fields, and the resulting checks are
 * shared by the base form and the configured one.
 */
const content = 'web';
const hint = 'The link to the profile, or the email address used to log in there';
/** Links shared from an app have long tracking parameters. */
const limit = 250;

// biome-ignore format: a table, one row a field
const fields: Fields<SocialUpdate, SocialDetails> = [
  { send: 'LinkedIn', hook: 'linkedin_id_h', label: 'Linked In', limit, content, hint },
  { send: 'Twitter', hook: 'twitter_id_h', label: 'Twitter', limit, content, hint, after: 'Facebook' },
  { send: 'Facebook', hook: 'facebook_id_h', label: 'Facebook', limit, content, hint },
  { send: 'UpdatedBy', value: 'SiteAdmin', modes: { fixedForHr: { value: employeeCode } } },
];

/** With or without https://. A domain alone is not a profile. */
const isPage = (text: string): boolean => /^(https?:\/\/)?([\w-]+\.)+[a-z]{2,}\/\S+$/i.test(text);
const isProfile = (text: string): boolean => emailValidation(text) || isPage(text);

/**
 * Follows the order on the form, where Twitter is placed after Facebook, and not the order of the
 * table.
 */
const profiles = [
  valid<SocialUpdate>('validLnkId', 'LinkedIn', isProfile),
  valid<SocialUpdate>('validFbId', 'Facebook', isProfile),
  valid<SocialUpdate>('validTwitId', 'Twitter', isProfile),
];

export const social: Kind<SocialUpdate, SocialDetails> = {
  code: 'SocialConnect',
  name: 'social networks',
  hooks: { save: 'save_social_info_h', cancel: 'cancel_h' },
  fields,
  checks: profiles,
  load: loadStage('SOCIAL'),
  save: (update, call) => classic('UpdateCandidateSocialInfo', update, call),
  rejection: 'failedSaveInformation',
  modes: { configured: { hooks: { save: 'save_personal_info_h' }, checks: [lettersFirst, ...profiles] } },
};

// About Me: personal details, contact, social networks, and earlier ties to the company.
import { section } from '../../kit/section';
import { attributes } from './attributes';
import { contact } from './contact';
import { formerEmployment } from './former-employment';
import { personal } from './personal';
import { referral } from './referral';
import { social } from './social';

// Registers the About Me section with a single call that runs on import; nothing is exported, so
// the module must be imported for its effect. Five of the six kinds have a fixed tab, with
// `attributes` the exception, and the referral tab is limited to `fixedForHr`.
section({
  code: 'AboutMe',
  page: 'aboutMe',
  hrPage: 'cp_aboutMe',
  kinds: [personal, contact, social, formerEmployment, referral, attributes],
  fixedTabs: [
    { caption: 'Personal', key: 'personal_info_tab', kinds: [personal] },
    { caption: 'Contact', key: 'contact_tab', kinds: [contact] },
    { caption: 'Social', key: 'social_tab', kinds: [social] },
    { caption: 'Employment Details', key: 'employment_tab', kinds: [formerEmployment] },
    { caption: 'Referral Form', key: 'referal_tab', kinds: [referral], only: ['fixedForHr'] },
  ],
});

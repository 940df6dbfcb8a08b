// The family section: relatives, medical insurance and nominations.
import { section } from '../../kit/section';
import { insurance } from './insurance';
import { member } from './members';
import { nomination } from './nominations';
import { planScreen } from './plan-nominations';

// Relatives and insurance have the same kind in both lists. Nominations do not: `kinds` has
// `planScreen`, while the fixed tab has `nomination`, which takes one relative at a time.
section({
  code: 'Family',
  page: 'family',
  hrPage: 'cp_family',
  kinds: [member, insurance, planScreen],
  fixedTabs: [
    { caption: 'Members', key: 'members_tab', kinds: [member] },
    { caption: 'Medical Insurance', key: 'medical_insurance_tab', kinds: [insurance] },
    { caption: 'Nominations', key: 'nominations_tab', kinds: [nomination] },
  ],
});

// The plans that somebody can be nominated for, and their shares.
import type { Nomination, NominationGroup, PlanShares } from '../../contracts/kit-family';
import { parseDate, storedDate } from '../../kit/dates';
import { dateDiffInYears } from '../../lib/dates';

export type Tick = 'PF' | 'ESIC' | 'Insurance' | 'Gratuity' | 'Tolvan';

interface Plan {
  group: NominationGroup;
  heading: string;
  /** Its checkbox and its share in fixed forms; left out if they do not have the plan. */
  fixed?: { tick: Tick; share: keyof PlanShares };
}

/** In the order of the list. */
export const plans: readonly Plan[] = [
  { group: 'PROVIDENT_FUND', heading: 'PROVIDENT FUND :', fixed: { tick: 'PF', share: 'PFShare' } },
  { group: 'ESIC', heading: 'ESIC :', fixed: { tick: 'ESIC', share: 'ESICShare' } },
  { group: 'INSURANCE', heading: 'Insurance :', fixed: { tick: 'Insurance', share: 'InsuranceShare' } },
  { group: 'GRATUITY', heading: 'Gratuity :', fixed: { tick: 'Gratuity', share: 'GratuityShare' } },
  { group: 'MEDICAL', heading: 'Medical :' },
  { group: 'TOLVANPLAN', heading: 'Tolvan Family Plan :', fixed: { tick: 'Tolvan', share: 'TolvanShare' } },
];

/** What the nominations of fixed and configured forms have in common. */
export const nominations = {
  code: 'NominationDetails',
  title: 'Nominations:',
  hooks: {
    list: 'nomination_listing_h',
    form: 'nominations_form_data_h',
    add: 'add_nominations_h',
    edit: 'edit_nominations_h',
    remove: 'delete_nominations_h',
    save: 'save_nomination_info_h',
    cancel: 'cancel_add_nomination_h',
  },
  rejection: 'failedSaveInformation',
} as const;

/** Whether the reply names any plans, with or without nominees. */
export const hasGroups = (groups: object): boolean => Object.keys(groups).length > 0;

/** Rounded, because shares such as 33.3 add up with tiny errors. */
export function totalOf(shares: readonly (string | number)[]): number {
  const total = shares.reduce<number>((sum, share) => sum + (Number(share) || 0), 0);
  return Math.round(total * 1e6) / 1e6;
}

/** Undefined if nothing is left. */
export function remainingShare(shares: readonly (string | number)[]): string | undefined {
  const open = 100 - totalOf(shares);
  return open > 0 ? `${totalOf([open])} %` : undefined;
}

export const remainingIn = (nominees: readonly Nomination[]): string | undefined =>
  nominees.length ? remainingShare(nominees.map(({ Share }) => Share)) : undefined;

/** Sorted, because the service returns the nominees in any order. */
export const textOf = (
  nominees: readonly Pick<Partial<Nomination>, 'FamilyMemberName' | 'GuardianName' | 'Share'>[],
) =>
  nominees
    .map(({ FamilyMemberName, GuardianName, Share }) =>
      [FamilyMemberName, GuardianName, `${Number(Share)} %`].filter(Boolean).join(' '),
    )
    .sort()
    .join(', ');

export function isMinor(birth: string, today: Date): boolean {
  const date = parseDate(storedDate(birth));
  return !!date && dateDiffInYears(date, today) < 18;
}

// The nominees of one plan as their form edits them, and what can be wrong with them.
import { translateText } from '../../app/translation';
import { messages } from '../../config/messages';
import type { NomineeUpdate } from '../../contracts/kit-family';
import { type Id, isId, numericId } from '../../lib/ids';
import { totalOf } from './plans';

export interface Nominee {
  /** "0" until it is stored. */
  nominationId: string;
  /** "0" for somebody outside the family, who is named in `guardianName`. */
  familyId: string;
  guardianName: string;
  share: string;
  /** Removed by the user. The service is told when the plan is saved. */
  discarded?: boolean;
}

interface Fault {
  field: 'familyId' | 'guardianName' | 'share';
  text: string;
}

/** The faults in fields that can be edited. `needsRelative`: the name of somebody else is not enough. */
export function faultsOf(
  { familyId, guardianName, share }: Nominee,
  isOpen: (field: Fault['field']) => boolean = () => true,
  needsRelative = false,
): Fault[] {
  const faults: (Fault | false)[] = [
    !isId(familyId) &&
      (needsRelative || !guardianName.trim()) && {
        field: isOpen('familyId') ? 'familyId' : 'guardianName',
        text: translateText(messages.subject.MandatoryField),
      },
    !(Number(share) > 0) && { field: 'share', text: translateText('Share value cannot be zero.') },
  ];
  return faults.filter((fault) => !!fault).filter(({ field }) => isOpen(field));
}

/** A new card that is still empty. */
export const isBlank = ({ nominationId, familyId, guardianName, share }: Nominee): boolean =>
  [nominationId, familyId, guardianName, share].every((answer) => !answer || answer === '0');

/** The shares of the nominees that have not been discarded. */
export const sharesOf = (nominees: readonly Nominee[]): string[] =>
  nominees.filter(({ discarded }) => !discarded).map(({ share }) => share);

export const exceedsWhole = (nominees: readonly Nominee[]): boolean => totalOf(sharesOf(nominees)) > 100;

/** Gives new nominees the ids of the same people on file, whom somebody else or an earlier save may have added. */
export function matchIds(nominees: readonly Nominee[], stored: readonly Nominee[]): string[] {
  const free = stored.filter(
    ({ nominationId }) => !nominees.some((known) => known.nominationId === nominationId),
  );
  return nominees.map(({ nominationId, familyId, guardianName }) => {
    if (isId(nominationId)) return nominationId;
    const index = free.findIndex((row) => row.familyId === familyId && row.guardianName === guardianName);
    return index < 0 ? '0' : (free.splice(index, 1)[0]?.nominationId ?? '0');
  });
}

/**
 * Applies the unsaved changes to the nominees that are stored now: others may have edited the same plan. If they have
 * deleted it, the next save adds all nominees again.
 */
export function merged(
  typed: readonly Nominee[],
  before: readonly Nominee[],
  now: readonly Nominee[],
): Nominee[] {
  const find = (all: readonly Nominee[], { nominationId }: Nominee) =>
    all.find((known) => known.nominationId === nominationId);
  const ids = matchIds(typed, now);
  const own = typed
    .map((nominee, index) => ({ ...nominee, nominationId: ids[index] ?? '0' }))
    .filter((nominee) => !now.length || !isSame(nominee, find(before, nominee)));
  const added = own.filter((nominee) => !nominee.discarded && !find(now, nominee));
  return [
    ...now.map((stored) => find(own, stored) ?? stored),
    ...added.map((nominee) => ({ ...nominee, nominationId: '0' })),
  ];
}

const isSame = (one: Nominee, other?: Nominee): boolean =>
  !one.discarded &&
  !!other &&
  (['familyId', 'guardianName', 'share'] as const).every((name) => one[name] === other[name]);

/** The service expects the number 0 for nominees of a new plan, and the text "0" for new ones of a stored plan. */
export const toUpdate = (
  { nominationId, familyId, guardianName, share, discarded }: Nominee,
  familyRelationId: Id | undefined,
  isNewPlan: boolean,
): NomineeUpdate => ({
  nominationId: isNewPlan && !isId(nominationId) ? 0 : nominationId,
  familyId: numericId(familyId),
  familyRelationId: numericId(familyRelationId),
  guardianName,
  share: Number(share),
  isActive: !discarded,
});

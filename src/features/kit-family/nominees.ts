// The nominees of one plan, as the cards of its form have them, and what can be wrong with them.
import { translateText } from '../../app/translation';
import { messages } from '../../config/messages';
import type { NomineeUpdate } from '../../contracts/kit-family';
import { totalOf } from './plans';

export interface Nominee {
  /** "0" until it is stored. */
  nominationId: string;
  /** "0" for somebody outside the family, whom `guardianName` names. */
  familyId: string;
  guardianName: string;
  share: string;
  /** A card that was taken away tells the service so when the others are saved. */
  discarded?: boolean;
}

interface Fault {
  field: 'familyId' | 'guardianName' | 'share';
  text: string;
}

/** The first thing that is wrong with one of them alone, and can be mended: `isOpen` tells which fields take answers. */
export function faultOf(
  { familyId, guardianName, share }: Nominee,
  isOpen: (field: Fault['field']) => boolean = () => true,
): Fault | undefined {
  const faults: (Fault | false)[] = [
    !Number(familyId) &&
      !guardianName.trim() && {
        field: isOpen('familyId') ? 'familyId' : 'guardianName',
        text: translateText(messages.subject.MandatoryField),
      },
    !(Number(share) > 0) && { field: 'share', text: translateText('Share value cannot be zero.') },
  ];
  return faults.filter((fault) => !!fault).find(({ field }) => isOpen(field));
}

/** A new card into which nothing has been written. */
export const isBlank = ({ nominationId, familyId, guardianName, share }: Nominee): boolean =>
  [nominationId, familyId, guardianName, share].every((answer) => !answer || answer === '0');

/** What those who stay have in all. */
export const sharesOf = (nominees: readonly Nominee[]): string[] =>
  nominees.filter(({ discarded }) => !discarded).map(({ share }) => share);

export const exceedsWhole = (nominees: readonly Nominee[]): boolean => totalOf(sharesOf(nominees)) > 100;

/** Cards that may have been stored by a save whose answer was lost: what the service has of them is theirs. */
export function matchIds(nominees: readonly Nominee[], stored: readonly Nominee[]): string[] {
  const free = stored.filter(
    ({ nominationId }) => !nominees.some((known) => known.nominationId === nominationId),
  );
  return nominees.map(({ nominationId, familyId, guardianName }) => {
    if (Number(nominationId)) return nominationId;
    const index = free.findIndex((row) => row.familyId === familyId && row.guardianName === guardianName);
    return index < 0 ? '0' : (free.splice(index, 1)[0]?.nominationId ?? '0');
  });
}

/** What was typed, put over what is stored by now: others may have been at work on the same plan. */
export function merged(
  typed: readonly Nominee[],
  before: readonly Nominee[],
  now: readonly Nominee[],
): Nominee[] {
  const find = (all: readonly Nominee[], { nominationId }: Nominee) =>
    all.find((known) => known.nominationId === nominationId);
  const own = typed.filter((nominee) => !isSame(nominee, find(before, nominee)));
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

/** Nominees of a new plan have the number 0, others who are new the text. */
export const toUpdate = (
  { nominationId, familyId, guardianName, share, discarded }: Nominee,
  familyRelationId: unknown,
  isNewPlan: boolean,
): NomineeUpdate => ({
  nominationId: isNewPlan && !Number(nominationId) ? 0 : nominationId,
  familyId: Number(familyId),
  familyRelationId: Number(familyRelationId ?? 0),
  guardianName,
  share: Number(share),
  isActive: !discarded,
});

// Nominations. The fixed forms save one relative's shares in all plans, while the configurable forms save all nominees
// of one plan. Both use the same records.
import type { familyOperations, Nomination, PlanShares } from '../../src/contracts/kit-family';
import type { Call, Handlers } from '../call';
import { familyOf, plans, type StoredNomination } from '../data/families';
import { recordsOf, refused, saved } from './kit-records';
import { ageOf, nameOf, relationOf, relatives } from './relatives';

/**
 * One row is one relative's share in one plan. Both kinds of forms read and write these rows.
 */
export const nominations = recordsOf<StoredNomination>(
  'id',
  (owner) => familyOf(owner).nominations,
  'This nomination is not on file',
);

/**
 * Used before a relative is deleted, because nominations keep only the relative's id.
 */
export const isNominee = (call: Call, relativeId: string): boolean =>
  nominations.rows(call).some(({ memberId }) => memberId === relativeId);

/** The plan for each field of the fixed forms. */
const shareIds: Record<keyof PlanShares, string> = {
  PFShare: '1',
  ESICShare: '2',
  InsuranceShare: '3',
  GratuityShare: '5',
  TolvanShare: '6',
};

/**
 * Turns a stored row into the reply for the fixed forms. Without a matching relative, the name and
 * relation stay empty and the relation id is "0". A stored minor flag takes precedence; rows
 * without one, as saved by the configurable forms, use the relative's age at the time of the call.
 */
function rowOf(call: Call, { id, planId, memberId, guardian, share, minor }: StoredNomination): Nomination {
  const member = relatives.find(call, memberId);
  return {
    NominationID: id,
    NominationTypeID: planId,
    NominationTypeName: plans.find((plan) => plan.id === planId)?.short ?? '',
    FamilyMemberName: member ? nameOf(member) : '',
    FamilyRelationID: member?.FamilyRelationId ?? '0',
    Description: member ? relationOf(member) : '',
    GuardianName: guardian,
    Share: String(share),
    IsMinor: minor ?? (!!member && ageOf(member, call.now) < 18),
  };
}

/** Checks all nominees of a plan. Returns an error message, or undefined if they are valid. */
function findProblem(call: Call, planId: string, nominees: readonly StoredNomination[]): string | undefined {
  const plan = plans.find(({ id }) => id === planId)?.name;
  if (!plan) return 'Unknown plan';
  for (const [index, { memberId, guardian, share }] of nominees.entries()) {
    // Written as a negation so that NaN fails too: Number("abc") is NaN, and every comparison with
    // it is false. A share of 0 is valid.
    if (!(share >= 0)) return `${plan}: one of the shares is not a valid number`;
    const member = relatives.find(call, memberId);
    // Somebody who is not a listed relative is accepted only with the id "0" and a guardian's
    // name.
    if (!member && (memberId !== '0' || !guardian.trim())) return `${plan}: nominee not found`;
    // The first row with the same relative is at another index, so this is a repetition. Rows with
    // the id "0" have no relative and may occur more than once.
    if (member && nominees.findIndex((other) => other.memberId === memberId) !== index) {
      return `${plan}: ${nameOf(member)} is already nominated`;
    }
  }
  const total = nominees.reduce((sum, { share }) => sum + share, 0);
  // The small tolerance allows for rounding in sums of decimals, such as 0.1 + 0.2 giving
  // 0.30000000000000004. Less than 100% is accepted, so a plan can be filled step by step.
  return total > 100.000001 ? `${plan}: the shares add up to more than 100%` : undefined;
}

/**
 * Returns a new array with the stored rows themselves. Code below relies on both: it compares rows
 * by identity, and removes rows while going through the array.
 */
const inPlan = (call: Call, planId: string): StoredNomination[] =>
  nominations.rows(call).filter((row) => row.planId === planId);

export const nominationHandlers = {
  GetCandidateNominationDetails: (_request, call) => ({
    DataList: Object.fromEntries(
      plans.map(({ id, group }) => [group, inPlan(call, id).map((row) => rowOf(call, row))]),
    ),
  }),

  GetFamilyMemberListByApplicantForDDL: (_request, call) => ({
    DataList: relatives.rows(call).map((member) => ({
      FamilyMemberId: member.FamilyId,
      FamilyMemberName: nameOf(member),
      FamilyRelation: relationOf(member),
      FamilyRelationId: member.FamilyRelationId,
      DateofBirth: member.DateofBirth,
    })),
  }),

  AddUpdateCandidateNominationDetails(request, call) {
    const { NominationID, FamilyID, GuardianName, IsMinor } = request;
    const known = nominations.find(call, NominationID);
    if (!known && String(NominationID) !== '0') return refused('This nomination is not on file');
    // A new nomination gives one row for each plan with a share: PFShare "50" and GratuityShare
    // "40" become rows for plans 1 and 5. An existing one belongs to a single plan, so shares for
    // the others are ignored.
    const wanted = (Object.keys(shareIds) as (keyof PlanShares)[])
      .filter((share) => request[share] && (!known || shareIds[share] === known.planId))
      .map((share) => ({
        id: String(NominationID),
        planId: shareIds[share],
        memberId: FamilyID,
        guardian: GuardianName,
        share: Number(request[share]),
        minor: String(IsMinor) === 'true',
      }));
    if (!wanted.length) return refused('Please enter a share for at least one plan');
    if (String(IsMinor) === 'true' && !GuardianName.trim()) {
      return refused('A nominee under 18 needs a guardian. Please enter their name.');
    }
    // All plans are checked before the first row is saved. Otherwise a problem in the second plan
    // would leave the first one already changed.
    for (const row of wanted) {
      // Leaves out the old version of the edited row, so that its share does not count twice. With
      // 60 from others, changing 40 to 30 gives 90, not 130.
      const others = inPlan(call, row.planId).filter((other) => other !== known);
      const fault = findProblem(call, row.planId, [...others, row]);
      if (fault) return refused(fault);
    }
    for (const row of wanted) nominations.save(call, row);
    return saved;
  },

  DeleteCandidateNominationDetails: ({ NominationID }, call) => nominations.remove(call, NominationID),

  // The configurable forms use numeric ids, while the records use text, so the ids are converted
  // here and converted back when saving.
  CandidateNominationDetailsById: ({ nominationTypeId }, call) => ({
    code: 1,
    data: {
      familyNomination: relatives.rows(call).map((member) => ({
        familyId: Number(member.FamilyId),
        familyMemberName: nameOf(member),
        familyRelation: relationOf(member),
        familyRelationId: Number(member.FamilyRelationId),
        dateofBirth: member.DateofBirth,
      })),
      nominationMaster: plans.map(({ id, name }) => ({
        nominationTypeId: Number(id),
        nominationTypeName: name,
      })),
      nominationDetails: inPlan(call, String(nominationTypeId)).map((row) => ({
        nominationId: Number(row.id),
        nominationTypeId: Number(row.planId),
        familyId: Number(row.memberId),
        guardianName: row.guardian,
        share: row.share,
      })),
    },
  }),

  /** Does not change nominees that are missing from the request. */
  SaveCandidateNominationDetails({ nominationTypeId, nominationDetails }, call) {
    const planId = String(nominationTypeId);
    const sent = nominationDetails.map(({ nominationId, familyId, guardianName, share, isActive }) => ({
      isActive,
      row: { id: String(nominationId), planId, memberId: String(familyId), guardian: guardianName, share },
    }));
    // Stored nominees that were not sent still count towards the total. If A has 40 and B has 60,
    // sending only A with 50 is refused, because the sum is 110.
    const others = inPlan(call, planId).filter(({ id }) => !sent.some(({ row }) => row.id === id));
    // Nominees that are about to be removed must not count, so their share can be given to others
    // in the same request.
    const active = sent.filter(({ isActive }) => isActive).map(({ row }) => row);
    const message = findProblem(call, planId, [...others, ...active]);
    if (message) return { code: 0, message };
    for (const { row, isActive } of sent) {
      // These rows have no minor flag, so updating a nomination from a fixed form keeps the flag
      // it already has.
      if (isActive) nominations.save(call, row);
      else nominations.remove(call, row.id);
    }
    return { code: 1 };
  },

  DeleteCandidateNominationDetailsById({ nominationTypeId }, call) {
    // Goes through the filtered copy. Removing from the list being iterated would skip the row
    // after each removed one.
    for (const { id } of inPlan(call, String(nominationTypeId))) nominations.remove(call, id);
    return { code: 1 };
  },
} satisfies Partial<Handlers<typeof familyOperations>>;

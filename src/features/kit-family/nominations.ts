// Nominations in fixed forms: one relative at a time, with a share in each plan.
import './nominations.css';
import { serverTime } from '../../app/session';
import { translateKnown, translateText } from '../../app/translation';
import type { SubjectKey } from '../../config/messages';
import type { EligibleMember, Nomination, NominationUpdate, PlanShares } from '../../contracts/kit-family';
import { deletedBy } from '../../kit/author';
import { yesOrNo } from '../../kit/cards';
import { type Check, rule } from '../../kit/checks';
import { masterList } from '../../kit/choices';
import type { Fields } from '../../kit/field';
import type { OpenForm } from '../../kit/form/open-form';
import type { Kind } from '../../kit/kind';
import { shareRequest } from '../../kit/replies';
import { isId, sameId } from '../../lib/ids';
import { type CallOptions, classic, dataOf } from '../../service/wire/frames';
import { hasGroups, isMinor, nominations, plans, remainingIn, type Tick } from './plans';

/** With the fields that are on the form only. */
type NominationForm = NominationUpdate & Partial<Record<Tick, boolean>> & { Plans?: string };

/** The stored nomination, and the values of the form's own fields. */
type Row = Nomination &
  Partial<PlanShares & Record<Tick, boolean>> & { group: string; FamilyID: string; Plans?: string };

/**
 * Named so that the tables can use shorthand properties.
 */
const [mandatory, formOnly, locked] = [true, true, true];
const share = {
  kind: 'amount',
  limit: 3,
  mandatory,
  missingMessage: 'pleaseEnterPercentage',
} as const;
/**
 * Ticks only steer the form: `arrange` shows the share of a ticked plan, and `changed` empties the
 * share of an unticked one. What describes a nomination to the service is the shares.
 */
const tick = { kind: 'tick', formOnly, locked } as const;

/**
 * The choices of the form, `load` and `plansWith` all need this list, so they go through the same
 * shared request.
 */
const eligible = shareRequest((call) => classic('GetFamilyMemberListByApplicantForDDL', {}, call));

/**
 * Adds the text of each option, such as 'Anu Nair(Daughter)', and keeps the rest of the reply. A
 * failed request stays undefined and does not turn into an empty list.
 */
async function members(call: CallOptions) {
  const reply = await eligible(call);
  const rows = reply?.DataList?.map((member) => ({
    ...member,
    text: `${member.FamilyMemberName}(${member.FamilyRelation})`,
  }));
  return reply && { ...reply, DataList: rows };
}

// biome-ignore format: a table, one row a field
const fields: Fields<NominationForm, Row> = [
  { send: 'FamilyID', hook: 'familymember_nominate_selection_h', label: 'Family Member:', choices: masterList(members, 'FamilyMemberId', 'text'), hint: 'Add missing relatives under Members first', mandatory: 'always' },
  { send: 'PF', hook: 'pf_checkbox_h', label: 'PF', ...tick },
  { send: 'PFShare', hook: 'pf_val_h', label: 'PF (%)', ...share },
  { send: 'ESIC', hook: 'esic_checkbox_h', label: 'ESIC', ...tick },
  { send: 'ESICShare', hook: 'esic_val_h', label: 'ESIC (%)', ...share },
  { send: 'Insurance', hook: 'insurance_checkbox_h', label: 'Insurance', ...tick },
  { send: 'InsuranceShare', hook: 'insurance_val_h', label: 'Insurance (%)', ...share },
  { send: 'Tolvan', hook: 'tolvan_plan_checkbox_h', label: 'Tolvan Family Plan', ...tick },
  { send: 'TolvanShare', hook: 'tolvan_plan_val_h', label: 'Tolvan Family Plan (%)', ...share },
  { send: 'Gratuity', hook: 'gratuity_checkbox_h', label: 'Gratuity', ...tick },
  { send: 'GratuityShare', hook: 'gratuity_val_h', label: 'Gratuity (%)', ...share },
  { send: 'IsMinor', hook: 'member_is_minor_h', label: 'Is Minor', kind: 'tick', after: 'GuardianName' },
  { send: 'GuardianName', hook: 'guardian_name_h', label: 'Guardian Name', content: 'otherName', hint: 'The adult who acts for a nominee under 18', after: 'FamilyID' },
  { send: 'Plans', kind: 'custom', label: 'Select Nominations & Percentage:', after: 'IsMinor', formOnly, mandatory: 'marked' },
  { send: 'FamilyRelationID' },
  { send: 'GuardianAddress', value: '' },
  { send: 'PreviousPFAvailability', value: '' },
  { send: 'PreviousPFNumber', value: '' },
  { send: 'Witness1Name', value: '' },
  { send: 'Witness1Address', value: '' },
  { send: 'Witness2Name', value: '' },
  { send: 'Witness2Address', value: '' },
  { send: 'PreviousPensionAvailability', value: '' },
  { send: 'UpdatedBy', value: 'SiteAdmin' },
];

/**
 * Leaves out plans without a `fixed` part and lifts the values of that part to the top, where they
 * win over values of the same name. The list, the loading, the checks and `arrange` all go through
 * this array, so a plan added to it also needs its tick and share in the table above.
 */
const fixedPlans = plans.flatMap(({ fixed, ...plan }) => (fixed ? { ...plan, ...fixed } : []));

/**
 * Both limits are allowed: '0' and '100' pass, '101' and '-1' do not. An empty share counts as 0
 * and passes here, because `mandatory` in the table deals with missing ones.
 */
const inRange = (message: SubjectKey, field: keyof PlanShares): Check<NominationForm> =>
  rule(message, field, (update) => Number(update[field]) > 100 || Number(update[field]) < 0);

/** One save adds a record for each plan. Repeating it as an update would change only one of them. */
const onePlan: Check<NominationForm> = {
  message: { text: 'These nominations have already been saved. Please change them in the list.' },
  fields: ['FamilyID', 'GuardianName', 'IsMinor', ...fixedPlans.map(({ share }) => share)],
  // New nominations arrive with the id '0' from `amend`, which does not count as an id, so they
  // may have several shares. With the id '7', an insurance share of 50 and a gratuity share of 60
  // are a fault, reported at the second of the two in the order of `fixedPlans`. One share is fine
  // either way.
  findFault({ NominationID, ...update }) {
    const [, second] = fixedPlans.filter(({ share }) => update[share]);
    return isId(NominationID) ? second?.share : undefined;
  },
};

/** Without a middle name, some replies have two spaces in a name, and others one. */
const singleSpaced = (name = ''): string => name.replace(/\s+/g, ' ');

/**
 * The service returns the name and relation of the relative, but no id. If two relatives match, the user has to choose.
 */
function relativeId(
  { FamilyMemberName, FamilyRelationID }: Nomination,
  members: readonly EligibleMember[],
): string {
  // The name alone is not enough, as relatives can share it. `sameId` lets the relation '7' match
  // the number 7.
  const matches = members.filter(
    (member) =>
      singleSpaced(member.FamilyMemberName) === singleSpaced(FamilyMemberName) &&
      sameId(member.FamilyRelationId, FamilyRelationID),
  );
  // '0' stands for no relative, both when nobody matches and when several do.
  return matches.length === 1 ? String(matches[0]?.FamilyMemberId) : '0';
}

/** The names of the plans for which a relative is nominated. Resolves to undefined if they could not be loaded. */
export async function plansWith(memberId: string, call: CallOptions): Promise<string[] | undefined> {
  // If the nominations cannot be loaded, the relatives are not requested. Callers must tell
  // undefined from an empty list, which means that the relative is free to be deleted.
  const groups = dataOf(await classic('GetCandidateNominationDetails', {}, call), {});
  const members = groups && dataOf(await eligible(call), []);
  if (!members) return undefined;
  // Goes through all groups of the reply, not just the plans of the fixed form, since a nomination
  // in any of them matters. A group can be empty or missing its list.
  return Object.values(groups)
    .flatMap((nominees) => nominees ?? [])
    .filter((nominee) => sameId(relativeId(nominee, members), memberId))
    .map(({ NominationTypeName }) => translateKnown(NominationTypeName));
}

/**
 * A new nomination offers all plans, but a stored one belongs to certain plans and shows only
 * their ticks. A share appears once its plan is ticked.
 */
function arrange(form: OpenForm<NominationForm, Row>, row: Partial<Row>): void {
  for (const { tick, share } of fixedPlans) {
    form.show(tick, !row.NominationID || !!row[tick]);
    form.show(share, form.get(tick) === true);
  }
  const member = form.chosen('FamilyID');
  // The relation has no control of its own, so it follows the chosen relative. The update needs it
  // as text.
  if (member) form.set('FamilyRelationID', String(member.FamilyRelationId));
}

/**
 * The spread comes first, so that the properties below win over those shared with the other way of
 * editing nominations. Ids are only unique within a plan, hence `within`: number 5 may exist for
 * both ESIC and gratuity.
 */
export const nomination: Kind<NominationForm, Row> = {
  ...nominations,
  name: 'nomination',
  flag: 'IsCandidateNominationDetails',
  id: { send: 'NominationID', within: 'group' },
  fields,
  list: {
    emptyText: 'No nominees yet.',
    opensFormWhenEmpty: 'withoutList',
    groups: (rows) =>
      fixedPlans.map(({ heading, tick }) => {
        // Each loaded row has the tick of one plan, so it appears under one heading.
        const own = rows.filter((row) => row[tick]);
        const open = remainingIn(own);
        // If `remainingIn` gives '10 %', the note ends in 'Not assigned yet: 10 %' in the user's
        // language. If it gives nothing, there is no note.
        const note = open && `${translateText('Not assigned yet:')} ${open}`;
        return { heading, note, rows: own };
      }),
    // Somebody who is not a relative has no member name and is listed under the guardian's name.
    heading: (row) => row.FamilyMemberName || row.GuardianName,
    lines: (row) => [
      ['Member Relation:', translateKnown(row.Description ?? '')],
      ['Guardian Name:', row.GuardianName],
      ['Share (%):', row.Share],
      ['Is Minor:', row.Gratuity || row.Tolvan ? undefined : yesOrNo(row.IsMinor)],
    ],
  },
  // The service checks whether a minor has a guardian, and whether the shares of a plan add up.
  checks: [
    inRange('pfValid', 'PFShare'),
    inRange('esicValid', 'ESICShare'),
    inRange('insuranceValid', 'InsuranceShare'),
    onePlan,
  ],

  // The replies are independent, so both requests run at once. Both are needed, because a
  // nomination only names its relative and the id has to be looked up.
  async load(call) {
    const [reply, members] = await Promise.all([
      classic('GetCandidateNominationDetails', {}, call),
      eligible(call),
    ]);
    const groups = dataOf(reply, {});
    // Undefined means failure, unlike the reply without rows at the end.
    if (!groups || !members) return undefined;
    // Turns the groups into one flat list with the field names of the form. A row of the ESIC
    // group with the share 50 gets `ESIC: true` and `ESICShare: 50`, along with its group and the
    // id of its relative. A plan without a group adds nothing.
    const rows = fixedPlans.flatMap(({ group, tick, share }) =>
      (groups[group] ?? []).map((row) => ({
        ...row,
        group,
        FamilyID: relativeId(row, members.DataList ?? []),
        [tick]: true,
        [share]: row.Share,
      })),
    );
    // No groups at all means that there is no list yet, and `DataList` is left undefined. Groups
    // without nominees give an empty list.
    return { DataList: hasGroups(groups) ? rows : undefined };
  },
  // Gives each row the ticks and shares of all rows for the same relative, so two rows with ESIC
  // 50 and gratuity 60 both end up with both. The number of rows stays the same. Where rows differ
  // in a common property, such as `NominationID`, the last one wins. The empty object keeps the
  // loaded rows unchanged.
  joined: (rows) =>
    rows.map((row) => Object.assign({}, ...rows.filter(({ FamilyID }) => FamilyID === row.FamilyID))),
  save: (update, call) => classic('AddUpdateCandidateNominationDetails', update, call),
  remove: (NominationID, call) =>
    classic('DeleteCandidateNominationDetails', { NominationID, DeletedBy: deletedBy() }, call),

  // The default '0' marks a new nomination, and `onePlan` relies on the id set here to recognize a
  // repeated save.
  amend: (update, { NominationID = '0' }) => ({ ...update, NominationID }),
  arrange,
  changed(field, form) {
    const member = field === 'FamilyID' && form.chosen('FamilyID');
    // Choosing a relative sets the tick for minors from the birth date and the server's clock. For
    // an adult the guardian's name is emptied, so that one typed for an earlier choice does not
    // remain.
    if (member) {
      const needsGuardian = isMinor(member.DateofBirth, new Date(serverTime()));
      form.set('IsMinor', needsGuardian);
      if (!needsGuardian) form.set('GuardianName', '');
    }
    const plan = fixedPlans.find(({ tick }) => tick === field);
    // A share left behind after unticking would be hidden but still filled in, and `onePlan`
    // counts the filled shares.
    if (plan && form.get(plan.tick) !== true) form.set(plan.share, '');
  },
};

// Nominations in configured forms: one plan at a time, with all its nominees.
import { translateKnown } from '../../app/translation';
import type { Nomination, PlanUpdate } from '../../contracts/kit-family';
import type { Fields } from '../../kit/field';
import { specsOf } from '../../kit/form/form';
import { type Kind, kindIn } from '../../kit/kind';
import { RecordList } from '../../kit/screens/record-list';
import type { CustomScreen } from '../../kit/section';
import { sameId } from '../../lib/ids';
import { identityValue } from '../../service/session/identity';
import { classic, dataOf, micro } from '../../service/wire/frames';
import { NomineeForm } from './nominee-form';
import type { Nominee } from './nominees';
import { hasGroups, nominations, plans, remainingIn, textOf } from './plans';

/**
 * Describes nominations to the general list and form screens, with one row for each plan that has
 * nominees. `load` turns the groups of the reply into rows, and the list shows each row's nominees
 * as parts of one card. Editing is left to `NomineeForm`, which saves all nominees of the plan at
 * once. Each row also carries a text of its nominees, which serves to find out whether somebody
 * else has changed them.
 */
interface Row {
  NominationTypeID: string;
  heading: string;
  nominees: Nomination[];
  /** All the nominees, to compare them. */
  text: string;
}

/** A relative whose name has been changed is still the same nominee. */
function onlyRenamed({ nominees = [] }: Partial<Row>, now: Row): boolean {
  // Gives the earlier nominees their present names before comparing. "A 50 %" that is now "B 50 %"
  // becomes equal and is no conflict, but with a present share of 60 the texts still differ. Id
  // and relation both have to match, so replacing the relative is not taken for a new name.
  const renamed = nominees.map((nominee) => {
    const same = now.nominees.find(
      ({ NominationID, FamilyRelationID }) =>
        sameId(NominationID, nominee.NominationID) && sameId(FamilyRelationID, nominee.FamilyRelationID),
    );
    return { ...nominee, FamilyMemberName: same?.FamilyMemberName };
  });
  return textOf(renamed) === now.text;
}

// biome-ignore format: a table, one row a field
const fields: Fields<PlanUpdate & Nominee, Row> = [
  { send: 'nominationTypeId', read: 'NominationTypeID', text: 'heading', id: 'NominationTypeID', choices: { value: 'nominationTypeId', text: 'nominationTypeName' }, hint: 'To change a plan that has nominees, edit it in the list', locked: true },
  { send: 'familyId', id: 'FamilyID', choices: { value: 'familyId', text: 'text' } },
  { send: 'guardianName', id: 'GuardianName', content: 'otherName', hint: 'If the nominee is not a relative' },
  { send: 'share', id: 'Share', kind: 'amount' },
  { send: 'nominationDetails', read: 'text', isSame: onlyRenamed },
];

const planNominations: Kind<PlanUpdate & Nominee, Row> = {
  ...nominations,
  name: 'nominations',
  id: { send: 'nominationTypeId', read: 'NominationTypeID' },
  fields,
  list: {
    emptyText: 'No nominations present.',
    opensFormWhenEmpty: 'withoutList',
    heading: ({ heading }) => heading,
    parts: ({ nominees }) =>
      nominees.map(({ FamilyMemberName, GuardianName, Description, Share }) => ({
        heading: FamilyMemberName || GuardianName,
        lines: [
          ['Member Relation:', translateKnown(Description ?? '')],
          ['Guardian Name:', FamilyMemberName && GuardianName],
          ['Share (%):', Share],
        ],
      })),
    // Shares of 60 and 25 leave "15 %". Nothing is left at 100 or more, and the value is then
    // undefined.
    lines: ({ nominees }) => [['Not assigned yet:', remainingIn(nominees)]],
  },

  async load(call) {
    const groups = dataOf(await classic('GetCandidateNominationDetails', {}, call), {});
    if (!groups) return undefined;
    // Follows the order of `plans`, not that of the reply. The groups are keyed by name, so the id
    // of a plan is taken from its first nominee, and a plan without nominees gets no row.
    const rows = plans.flatMap(({ group, heading }) => {
      const nominees = groups[group] ?? [];
      const [first] = nominees;
      if (!first) return [];
      return {
        NominationTypeID: String(first.NominationTypeID),
        heading,
        nominees,
        text: textOf(nominees),
      };
    });
    // Groups that are all empty give an empty list, whereas a reply without groups gives no list
    // at all.
    return { DataList: hasGroups(groups) ? rows : undefined };
  },
  save: (update, call) => micro('SaveCandidateNominationDetails', update, call),
  remove: (nominationTypeId, call) =>
    micro(
      'DeleteCandidateNominationDetailsById',
      { nominationTypeId, obApplicantId: identityValue('ApplicantID') },
      call,
    ),
};

export const planScreen: CustomScreen = {
  code: planNominations.code,
  name: planNominations.name,
  flag: 'IsCandidateNominationDetails',
  open(mode, rows, name) {
    // The name given by the caller replaces the default one, and the kind has to be settled for
    // the mode first, because the specs are derived from it.
    const kind = kindIn({ ...planNominations, name }, mode) as RecordList['options']['kind'];
    return new RecordList({ kind, specs: specsOf(kind, rows), form: NomineeForm });
  },
};

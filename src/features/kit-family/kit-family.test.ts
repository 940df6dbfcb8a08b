/*
 * Checks the family rules at three levels: plain functions for ages, shares and the merging of
 * nominees, then the loading of nominations against a simulated service, and finally real forms
 * rendered into a detached page. The plain functions get fixed dates and small nominee records, so
 * their results do not depend on the clock. The loading test goes through `kindIn`, as the form
 * tests do, because a kind takes its final shape only for a given mode.
 */
import { render } from 'lit-html';
import { expect, test } from 'vitest';
import type { MedicalInsuranceUpdate, NominationUpdate } from '../../contracts/kit-family';
import { faultsOf as faultsIn } from '../../kit/form/faults';
import { Form, specsOf } from '../../kit/form/form';
import { idOf, kindIn } from '../../kit/kind';
import { json, startService } from '../../service/wire/fixture';
import { ageFault } from './ages';
import { insurance } from './insurance';
import { nomination } from './nominations';
import { exceedsWhole, faultsOf, matchIds, merged, type Nominee } from './nominees';
import { remainingShare } from './plans';

/**
 * Months count from 0, so this is 5 March 2026, and the candidate below was born on 10 May 1990.
 */
const today = new Date(2026, 2, 5);
const candidate = new Date(1990, 4, 10);

// The columns are the relation, the birth date, the candidate's birth date and the expected
// message. A spouse born on 6 March 2008 is a day short of 18, and one born on 5 March is just old
// enough. A son or a sister may be a child, as neither counts among the adults. The father born in
// 1975 passes alone but is under 18 years older than the candidate. The one born in 2015 breaks
// two rules, and the parent rule has to win.
test.each([
  ['Spouse', new Date(2008, 2, 6), undefined, 'ageValidation'],
  ['Spouse', new Date(2008, 2, 5), undefined, undefined],
  ['Son', new Date(2020, 0, 1), undefined, undefined],
  ['Sister', new Date(2020, 0, 1), undefined, undefined],
  ['Father', new Date(1975, 5, 1), undefined, undefined],
  ['Father', new Date(1975, 5, 1), candidate, 'parentAgeValid'],
  ['Father', new Date(2015, 5, 1), candidate, 'parentAgeValid'],
  ['Father', new Date(1960, 0, 1), candidate, undefined],
  ['Son', new Date(1970, 0, 1), candidate, 'childParentDobValid'],
  ['Daughter', new Date(2015, 0, 1), candidate, undefined],
])('%s, born %s: %s', (relation, birth, born, message) => {
  expect(ageFault(relation, birth, today, born)).toBe(message);
});

/**
 * A card without faults that is not stored yet, which the id '0' expresses. Tests change only the
 * values they are about.
 */
const nominee = (change: Partial<Nominee>): Nominee => ({
  nominationId: '0',
  familyId: '801',
  guardianName: '',
  share: '50',
  ...change,
});

// A `familyId` of '0' means that no relative is chosen, which a guardian's name makes up for. The
// order of the expected fields counts too.
test.each([
  [{}, []],
  [{ familyId: '0', share: '' }, ['familyId', 'share']],
  [{ familyId: '0', guardianName: 'Old friend' }, []],
  [{ share: '-10' }, ['share']],
  [{ share: 'half' }, ['share']],
])('a nominee with %o has faults in %j', (change, fields) => {
  expect(faultsOf(nominee(change)).map((fault) => fault.field)).toEqual(fields);
});

test('the total of the shares has no rounding errors and leaves out discarded nominees', () => {
  const shares = (...all: string[]) => all.map((share) => nominee({ share }));
  // In decimals these add up to exactly 100, which is still allowed.
  expect(exceedsWhole(shares('15.4', '65.4', '19.2'))).toBe(false);
  expect(exceedsWhole(shares('60', '41'))).toBe(true);
  // With the default share of 50, the discarded nominee would bring the total to 150 if it
  // counted.
  expect(exceedsWhole([...shares('60', '40'), nominee({ discarded: true })])).toBe(false);
  expect(remainingShare(['60', '30'])).toBe('10 %');
  // A plan that is fully assigned gives undefined, not '0 %', so callers can leave out the note.
  expect(remainingShare(['33.3', '66.7'])).toBeUndefined();
});

test('a nominee whom a save with a lost reply has stored is not added again', () => {
  const stored = [nominee({ nominationId: '7', familyId: '802' }), nominee({ nominationId: '8' })];
  // The first card already has its id. The other two are both for relative 801, but only one such
  // record is stored: the second card gets its id '8', and the third stays new with '0', because a
  // stored id may be given out once.
  const cards = [nominee({ nominationId: '7', familyId: '802' }), nominee({}), nominee({})];
  expect(matchIds(cards, stored)).toEqual(['7', '8', '0']);
});

test('a company can demand a relative', () => {
  const friend = nominee({ familyId: '0', guardianName: 'Old friend' });
  // The guardian's name alone no longer suffices when the third argument is true. The second
  // argument tells which fields are shown.
  expect(faultsOf(friend, () => true, true)).toMatchObject([{ field: 'familyId' }]);
});

test('a missing share does not matter if the company hides the field', () => {
  expect(faultsOf(nominee({ share: '0' }), (field) => field !== 'share')).toEqual([]);
});

test('unsaved changes to a plan are merged with what others have stored since', () => {
  const stored = ['1', '2', '3'].map((nominationId) =>
    nominee({ nominationId, familyId: `80${nominationId}` }),
  );
  // The defaults only satisfy the type checker, since `stored` has three entries.
  const [first = nominee({}), second = nominee({}), third = nominee({})] = stored;
  // The user left the first nominee alone, changed the shares of the second and third, and added
  // one for relative 804.
  const typed = [first, { ...second, share: '20' }, { ...third, share: '30' }, nominee({ familyId: '804' })];
  // Meanwhile somebody else changed the first share to 10, deleted the third nominee and added
  // number 5.
  const now = [{ ...first, share: '10' }, second, nominee({ nominationId: '5', familyId: '805' })];
  // An untouched card takes the newly stored share, and a typed one keeps its own. The third
  // nominee was edited here, so it survives its deletion, but as a new record with the id '0'. New
  // cards come last.
  expect(
    merged(typed, stored, now).map(({ nominationId, familyId, share }) => [nominationId, familyId, share]),
  ).toEqual([
    ['1', '801', '10'],
    ['2', '802', '20'],
    ['5', '805', '50'],
    ['0', '803', '30'],
    ['0', '804', '50'],
  ]);
  // If nothing is stored any more, all four cards stay, even the untouched first one.
  expect(merged(typed, stored, []).map(({ share }) => share)).toEqual(['50', '20', '30', '50']);
});

/**
 * The relation is text here and the number 7 in the list of relatives, and the name there has two
 * spaces. Both differences must not prevent a match.
 */
const anu = { FamilyMemberName: 'Anu Nair', FamilyRelationID: '7' };

// Expected entries consist of the id, the group and the relative. Number 5 occurs in two plans, so
// the id needs the group to be unique. The gratuity row has no name, matches nobody and gets '0'.
// An empty group gives an empty list, while no groups at all give undefined.
test.each<[string, object, object, unknown]>([
  [
    'finds the relatives by their names',
    { ESIC: [{ NominationID: 5, ...anu }], GRATUITY: [{ NominationID: 5 }] },
    [{ FamilyMemberId: '803', FamilyMemberName: 'Anu  Nair', FamilyRelationId: 7 }],
    ['5 ESIC 803', '5 GRATUITY 0'],
  ],
  ['has no nominees yet', { ESIC: [] }, [], []],
  ['does not exist yet', {}, [], undefined],
  [
    'fails if the relatives cannot be loaded',
    { ESIC: [{ NominationID: 5 }] },
    new Response('', { status: 500 }),
    'failed',
  ],
])('the list of nominations %s', async (_, groups, relatives, expected) => {
  // Any request other than the one for nominations gets the relatives, or the failure.
  startService(({ url }) => {
    if (url.endsWith('GetCandidateNominationDetails')) return json({ DataList: groups });
    return relatives instanceof Response ? relatives : json({ DataList: relatives });
  });
  const kind = kindIn(nomination, 'fixed');
  const reply = await kind.load({ failed: () => {} });
  // A missing reply means failure. A reply without `DataList` means that there is no list yet, so
  // the two must stay distinct.
  expect(reply ? reply.DataList?.map((row) => `${idOf(kind, row)} ${row.FamilyID}`) : 'failed').toEqual(
    expected,
  );
});

// Without a stored id, `amend` sets '0' and two shares are fine. With the id '7' the same update
// would be a repetition, and the check with its own text has to report it.
test('one save that nominated somebody for several plans cannot be repeated as an update', () => {
  const update = { InsuranceShare: '50', GratuityShare: '60' } as NominationUpdate;
  const faultIn = (row: { NominationID?: string }) =>
    nomination.checks?.find(({ findFault }) => findFault(nomination.amend?.(update, row) ?? update, []))
      ?.message;
  expect(faultIn({})).toBeUndefined();
  expect(faultIn({ NominationID: '7' })).toHaveProperty('text');
});

test('nobody can be nominated before there are relatives to choose from', () => {
  const kind = kindIn(nomination, 'fixed');
  const form = new Form(kind, specsOf(kind));
  const page = document.createElement('div');
  render(form.template(), page);
  form.root = page;
  // The lists count as loaded but are empty, which differs from lists that are still on their way.
  form.fillSelects(Object.assign(() => [], { isComplete: true }));
  form.open();
  expect(faultsIn(form, {})[0]?.control?.id).toBe('familymember_nominate_selection');
});

test('configured forms have the name of an insurance in the control with the id of its number', () => {
  const kind = kindIn(insurance, 'configured');
  const row = { TabID: '1', SectionID: '1', ViewFlag: true, EditFlag: true };
  const form = new Form(
    kind,
    specsOf(kind, [
      { ...row, Control: 'sec' },
      { ...row, Control: 'txt', RecFieldName: 'MedicalPolicy', FieldName: 'Name' },
    ]),
  );
  const page = document.createElement('div');
  page.innerHTML = '<div data-field="MedicalPolicy"><input id="MedicalPolicy" data-type="txt"></div>';
  // The form works on this handwritten control instead of its own template.
  form.root = page;
  form.open({ MedicalInsurance: 'Coastal Care', MedicalPolicy: 'CCF-204' });
  expect(page.querySelector('input')?.value).toBe('Coastal Care');
  // The number has no control on this page, yet it must come back unchanged from the opened row.
  expect(form.read<MedicalInsuranceUpdate>()).toMatchObject({
    MedicalInsurance: 'Coastal Care',
    MedicalPolicy: 'CCF-204',
  });
});

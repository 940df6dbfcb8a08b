/*
 * Opens pages in a test frame through `updates`, as the app does, and reads the resulting menu
 * from the DOM: which items are visible, disabled or highlighted, and whether they sit in the bar
 * or the panel. Session, settings and menu state are shared between the tests, so they are reset
 * before each one.
 */
import { beforeEach, expect, test } from 'vitest';
import { changeMenu, resetMenu } from '../app/menu';
import { updates } from '../app/pages';
import { sessionVars } from '../app/session';
import { newUser } from '../app/user';
import { settings } from '../config/settings';
import { find, findAll, isVisible } from '../screen/dom';
import { learn } from '../service/candidate/record';
import { chooseRole } from '../service/session/identity';
import { json } from '../service/wire/fixture';
import { routes } from './pages';
import { setUpFrame } from './test-frame';

/**
 * Sets `currentPage` first, so that code run by the update already sees the new page.
 */
function open(page: string): void {
  sessionVars.currentPage = page;
  updates[page]?.();
}

beforeEach(() => {
  setUpFrame();
  resetMenu();
  settings.isMenuOpen = false;
  chooseRole('candidate');
  newUser();
  sessionVars.AuthToken = 'token';
  // Comes last, because the header creates the menu only once a user is logged in.
  open('dashboard');
});

const { happyDOM } = window as never as {
  happyDOM: { setViewport(size: { width: number; height: number }): void };
};

/**
 * Keeps only visible items, in the order of the page.
 */
const items = () =>
  findAll('#menuPanel li button')
    .filter(isVisible)
    .map((item) => item.textContent?.trim());

test('a company without a list of documents has no menu item for them', () => {
  expect(items()).toContain('Documents');
  changeMenu({ hasNoChecklist: true });
  expect(items()).toContain('Home');
  expect(items()).not.toContain('Documents');
});

test('a blocked item explains why, and a disabled one ignores taps', async () => {
  newUser().set('mServiceJWT', 'bearer');
  // An empty `offerStatus` counts as undecided, so `decisionGate` answers 'offerFirst'.
  globalThis.fetch = async () => json({ code: 1, data: { offerStatus: '' } });
  find('.connect_h')?.click();
  // Polls, because the message appears only some time after the click.
  await expect
    .poll(() => find('.subject_h')?.textContent)
    .toBe('Please accept the offer, for further access');
  // Greys only rows marked `staging`: Connect is one, Documents is not, since that is where the
  // candidate has to go.
  changeMenu({ greyStaging: () => true });
  expect([
    find<HTMLButtonElement>('.connect_h')?.disabled,
    find<HTMLButtonElement>('.todo_h')?.disabled,
  ]).toEqual([true, false]);
});

// Parentheses stand for a disabled item. The bar follows the `bar` numbers, not the order of the
// rows: HR users get Candidate Upload (2) before Add new candidate (3), although its row comes
// later.
test.each([
  ['candidates', () => {}, ['Home', 'Documents', 'Connect', 'My Profile', 'Menu']],
  [
    'candidates who have to send documents first',
    () => changeMenu({ greyStaging: () => true }),
    ['(Home)', 'Documents', '(Connect)', '(My Profile)', 'Menu'],
  ],
  [
    'trainees',
    () => learn({ IsTraining: true }),
    ['Home', 'Documents', 'Connect', 'Joining Details', 'Menu'],
  ],
  [
    'HR users without access to candidates',
    () => {
      chooseRole('employer');
      changeMenu({ disabled: { statistics_h: true, candidate_upload_h: true, show_canidate_list_h: true } });
    },
    ['(Candidate Upload)', '(Add new candidate)', '(Statistics)', 'Menu'],
  ],
])(
  'on phones, the menu of %s has its main items in the bar, and the others in the panel',
  (_, setUp, bar) => {
    newUser();
    setUp();
    const shown = (place: string) =>
      findAll<HTMLButtonElement>(`${place} li button`)
        .filter(isVisible)
        .map((item) => (item.disabled ? `(${item.textContent?.trim()})` : (item.textContent?.trim() ?? '')));
    // The full menu of the wide layout, taken as the reference before the window shrinks.
    const column = shown('#menuPanel');
    happyDOM.setViewport({ width: 390, height: 844 });
    expect(shown('.menu-bar')).toEqual(bar);
    // Sorted, because splitting the items changes their order. Each one must turn up exactly once,
    // in the bar or the panel, and the bar adds only its Menu button.
    expect([...shown('.menu-bar'), ...shown('#menuPanel')].sort()).toEqual([...column, 'Menu'].sort());
    happyDOM.setViewport({ width: 1024, height: 768 });
    expect(shown('#menuPanel')).toEqual(column);
  },
);

test('the button opens and closes the panel, and every page change closes it', () => {
  find('#menuBtn')?.click();
  expect(find('#menuBtn')?.getAttribute('aria-expanded')).toBe('true');
  expect(isVisible(find('.divOverlayScreen'))).toBe(true);
  // Any update of the header calls `hideMenu`, so no second click is needed.
  open('offer');
  expect(find('#menuBtn')?.getAttribute('aria-expanded')).toBe('false');
});

// `aria-current` is 'page' on the item's own page, but 'true' for a chat, which only belongs under
// Connect.
test.each([
  ['dashboard', 'Home', 'page'],
  ['offer', 'offer details', 'page'],
  ['chatLayout', 'Connect', 'true'],
])('on %s the menu highlights "%s"', (page, item, current) => {
  open(page);
  const marked = findAll('#menuPanel .selected').filter(isVisible);
  expect(marked.map((button) => [button.textContent?.trim(), button.getAttribute('aria-current')])).toEqual([
    [item, current],
  ]);
});

test.each([
  ['dashboard', 'token', { menu: true, bar: true, header: true, back: false }],
  ['offer', 'token', { menu: true, bar: true, header: true, back: true }],
  ['chatLayout', 'token', { menu: true, bar: false, header: true, back: true }],
  ['userLogin', 'token', { menu: false, bar: true, header: false, back: true }],
  ['survey', undefined, { menu: false, bar: true, header: true, back: true }],
])('%s with token %s shows %o', (page, token, expected) => {
  sessionVars.AuthToken = token;
  open(page);
  // `bar` and `back` read just the button's own `hidden` attribute, while `menu` and `header` test
  // real visibility. So on userLogin `back` is true although the header around it is not shown.
  expect({
    menu: isVisible(find('#menuRegion')),
    bar: !find('#menuBtn')?.hidden,
    header: isVisible(find('#headerRegion')),
    back: !find('.back_button_h')?.hidden,
  }).toEqual(expected);
});

// `updates` has one entry per page, so a second row for the same page would silently replace the
// first. Rows without a page are left out of the count.
test('every page has exactly one row', () => {
  const pages = routes.flatMap(({ page }) => page ?? []);
  expect(new Set(pages).size).toBe(pages.length);
});

/*
 * Checks how sections are looked up from the configuration held in the session. Each test starts
 * with freshly built rows, because openTab, resetSession and the tests themselves change that
 * shared state.
 */
import { beforeEach, expect, test } from 'vitest';
import { resetSession } from '../app/person';
import { sessionVars } from '../app/session';
import type { KitField, KitTab } from '../contracts/kit';
import { isSectionShown, openTab, sectionsOf } from './configuration';

const tab = (TabID: string, FieldCode: string): KitTab => ({
  TabID,
  FieldCode,
  FieldName: '',
  ViewFlag: true,
});
const field = (TabID: string, SectionID: string, Control: string, ViewFlag = true): KitField => ({
  TabID,
  SectionID,
  Control,
  ViewFlag,
});

beforeEach(() => {
  // Section 11 is hidden, 12 has a header and one field, 21 has a header only, and tabs 2 and 3
  // share a code.
  sessionVars.myProfileData = {
    tabsConfig: [tab('1', 'EmpHistory'), tab('2', 'BankDetail'), tab('3', 'BankDetail')],
    fieldsConfig: [
      field('1', '11', 'sec', false),
      field('1', '12', 'sec', true),
      field('1', '12', 'txt'),
      field('2', '21', 'sec'),
      field('3', '31', 'sec'),
      field('3', '31', 'txt'),
    ],
  };
});

const ids = (code: string) => sectionsOf(code).map(({ header }) => header.SectionID);

test('a section finds its own visible rows, whichever tab was opened last', () => {
  openTab('2');
  expect(ids('EmpHistory')).toEqual(['12']);
  // The header carries the same SectionID as its field, so it is counted too: 1 + 1 = 2.
  expect(sectionsOf('EmpHistory')[0]?.fields).toHaveLength(2);
  expect(ids('Family')).toEqual([]);
});

test('if two tabs have the same code, the one that was opened counts', () => {
  // No tab has been opened yet, so the first match, tab 2, is used.
  expect(ids('BankDetail')).toEqual(['21']);
  openTab('3');
  expect(ids('BankDetail')).toEqual(['31']);
});

test("the next person does not get the last company's forms", () => {
  resetSession();
  expect(ids('EmpHistory')).toEqual([]);
});

test('a section cannot be opened if the company hides it or its tab, or asks for nothing there', () => {
  const { tabsConfig = [], fieldsConfig = [] } = sessionVars.myProfileData ?? {};
  for (const row of fieldsConfig) if (row.Control === 'sec') row.FieldCode = `Section${row.SectionID}`;
  const shown = () => ['11', '12', '21'].filter((id) => isSectionShown(`Section${id}`));
  // 11 fails because its header is hidden, 21 because it has one row only.
  expect(shown()).toEqual(['12']);
  for (const tab of tabsConfig) tab.ViewFlag = false;
  expect(shown()).toEqual([]);
});

/*
 * Checks that the flags a kit section asks for, and so the readiness of the whole kit, follow the
 * configuration held in the session. The first table puts a one-tab configuration into
 * `sessionVars`, reads the section and the verdict, and removes it again. The second runs without
 * a configuration, where each flag in `complete` is needed.
 */
import { expect, test } from 'vitest';
import { sessionVars } from '../app/session';
import type { KitField } from '../contracts/kit';
import { isKitReady, kitSections } from './kit-status';

const shown = { ViewFlag: true, EditFlag: true };

/** The candidate has given everything but the family. */
const status = {
  IsPersonalDetails: true,
  IsPersonalContactDetails: true,
  IsCandidateCoordinates: true,
  IsEmergencyContact: true,
  IsCandidateIdentityProofDetails: true,
};

test.each<[string, tab: object, section: object, field: object, flags: string[], ready: boolean]>([
  ['asks for the family', {}, {}, {}, ['IsCandidateFamilyDetails'], false],
  ['hides the tab', { ViewFlag: false }, {}, {}, [], true],
  ['hides the section', {}, { ViewFlag: false }, {}, [], true],
  ['hides its fields', {}, {}, { ViewFlag: false }, [], true],
  ['lets nobody fill it in', {}, {}, { EditFlag: false }, [], true],
])('if a company %s, only what it asks for is needed', (_, tab, section, field, flags, ready) => {
  // Each case's override is spread last, so `{ ViewFlag: false }` beats the `true` from `shown`.
  const row = { TabID: '5', SectionID: '51', ...shown };
  sessionVars.myProfileData = {
    tabsConfig: [{ TabID: '5', FieldCode: 'Family', FieldName: 'Family', ViewFlag: true, ...tab }],
    fieldsConfig: [
      { ...row, Control: 'sec', FieldCode: 'FamilyDetails', ...section },
      { ...row, Control: 'txt', RecFieldName: 'FirstName', ...field },
    ] satisfies KitField[],
  };
  // `flags` is a getter that works out its answer on each read, so it sees the configuration set
  // just above. The nomination flag is not expected even in the first case, as only
  // `FamilyDetails` is configured.
  expect(kitSections.find(({ code }) => code === 'Family')?.flags).toEqual(flags);
  expect(isKitReady(status)).toBe(ready);
  delete sessionVars.myProfileData;
});

const complete = { ...status, IsCandidateFamilyDetails: true };

// The first expectation proves that the full status passes, so the refusal after it can only come
// from the one flag turned off.
test.each(Object.keys(complete))('a kit without %s is not complete', (flag) => {
  expect(isKitReady(complete)).toBe(true);
  expect(isKitReady({ ...complete, [flag]: false })).toBe(false);
});

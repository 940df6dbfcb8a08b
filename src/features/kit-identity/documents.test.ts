import { render } from 'lit-html';
import { expect, test } from 'vitest';
import type { KitMode } from '../../app/app';
import { vent } from '../../app/events';
import type { IdentityDocumentUpdate } from '../../contracts/kit-identity';
import { Form, specsOf } from '../../kit/form/form';
import { kindIn } from '../../kit/kind';
import { loadRows } from '../../kit/records';
import { row } from '../../kit/screens/fixture';
import { alertShown, json, startService } from '../../service/wire/fixture';
import { aadhaar, drivingLicense, passport, votersId } from './documents';

test.each<[typeof passport, KitMode, sameDay: boolean]>([
  [passport, 'configured', false],
  [passport, 'fixed', true],
  [drivingLicense, 'configured', false],
  [drivingLicense, 'fixedForHr', true],
  [votersId, 'configured', true],
])('no document expires before it was issued; some may on that day (%#)', (document, mode, sameDay) => {
  const { checks = [] } = kindIn(document, mode);
  const accepts = (DateofExpiry: string) => {
    // The empty number passes the number checks, so the dates alone decide.
    const update = { Number: '', DateofIssue: '05/03/2021', DateofExpiry } as IdentityDocumentUpdate;
    return checks.every(({ findFault }) => !findFault(update, []));
  };
  // Dates are read day first: 01/04/2021 has a smaller day than 05/03/2021 but is a later date, so
  // it must pass. A missing expiry date passes too.
  expect(['04/04/2020', '05/03/2021', '01/04/2021', ''].map(accepts)).toEqual([false, sameDay, true, true]);
});

test('an Aadhaar card can be completed until its number is stored, even if the company hides it', () => {
  const kind = kindIn(aadhaar, 'configured');
  const isOpen = (record: object, ...fields: string[]) => {
    const rows = ['', ...fields].map((name) => row(name ? 'txt' : 'sec', name, true));
    const form = new Form(kind, specsOf(kind, rows));
    const page = document.createElement('form');
    render(form.template(), page);
    form.root = page;
    form.open(record);
    // Comes after `open`, with the same record: the stored number decides whether the name is
    // locked.
    kind.arrange?.(form, record);
    return form.controls().map(({ disabled }) => !disabled);
  };
  const complete = { CoverName: 'Maya Rao', Number: '100482617359' };
  expect(isOpen({ CoverName: 'Maya Rao' }, 'Number', 'CoverName')).toEqual([true, true]);
  expect(isOpen(complete, 'Number', 'CoverName')).toEqual([false, false]);
  // The number has no control here, yet the name must be locked because the record holds one.
  expect(isOpen(complete, 'CoverName')).toEqual([false]);
});

test.each([
  ['none, if the kit has none', false, {}, []],
  ['a failure, if the kit has some', true, {}, undefined],
  ['a failure, if nobody knows whether the kit has some', undefined, {}, undefined],
  ['a failure, even with an empty list in place of the documents', true, { DataList: [] }, undefined],
  ['none, if the service says so', true, { Message: 'No Record Found' }, []],
])('a reply without any documents means %s', async (_, IsCandidateIdentityProofDetails, reply, rows) => {
  const status = { DataList: [{ IsPersonalDetails: true, IsCandidateIdentityProofDetails }] };
  const isKnown = IsCandidateIdentityProofDetails !== undefined;
  // An undefined flag turns the status reply into a 500, so the status stays unknown.
  startService(({ url }) => (url.includes('Status') ? json(status, isKnown ? 200 : 500) : json(reply)));
  vent.trigger('kit:changed');
  expect(await loadRows(kindIn(passport, 'configured'), {})).toEqual(rows);
  // An empty list is truthy, so an alert is expected just for the undefined rows of a failed load.
  expect(!!alertShown()).toBe(!rows);
});

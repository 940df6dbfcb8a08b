/*
 * Checks which decision buttons appear for combinations of offer status, training, staging and
 * having proceeded. The first table leaves out the right to reject, and the second grants it to
 * trainees.
 */
import { expect, it } from 'vitest';
import { decisionControls } from './decision-controls';

const single = (label: string, disabled = false) => ({ single: { label, disabled } });

it.each([
  ['', false, false, false, { reject: true, accept: true }],
  ['Discussed', false, false, false, { reject: true, accept: true }],
  ['ConfirmLater', false, false, false, { updateJoiningDate: true }],
  ['Accepted', false, false, false, { next: true }],
  ['Rejected', false, false, false, {}],
  ['Accepted', true, false, false, { next: true }],
  ['', true, false, false, single('Accept Offer')],
  ['', true, true, false, single('Proceed')],
  ['', true, true, true, single('Accept Offer')],
  ['ConfirmLater', true, true, true, single('Accept Offer')],
  ['ConfirmLater', true, false, false, { ...single('Offer Accepted', true), updateJoiningDate: true }],
  ['ConfirmLater', true, true, false, { ...single('Offer Accepted', true), updateJoiningDate: true }],
] as const)(
  'offer status "%s", training %s, staged %s, proceeded %s',
  (offerStatus, isTraining, isStagingFlag, isProceedAccepted, shown) => {
    // All four flags default to false, so a row names only what is shown. A single button that the
    // row does not expect also fails the test.
    expect(decisionControls({ offerStatus, isTraining, isStagingFlag, isProceedAccepted })).toEqual({
      reject: false,
      accept: false,
      updateJoiningDate: false,
      next: false,
      ...shown,
    });
  },
);

// Staging makes the difference: an unstaged trainee gets the ordinary pair, while a staged one
// keeps "Proceed" and gains only "Reject".
it.each([
  ['', false, { reject: true, accept: true }],
  ['', true, { reject: true, accept: false, ...single('Proceed') }],
  ['ConfirmLater', false, { reject: false, accept: false, updateJoiningDate: true }],
] as const)(
  'trainees who may reject, with offer status "%s", staged %s',
  (offerStatus, isStagingFlag, shown) => {
    const facts = { offerStatus, isStagingFlag, isTraining: true, isRejectActionAvailable: true };
    // Compares only the keys that a row names, so the first row would not notice an additional
    // single button.
    expect(decisionControls(facts)).toMatchObject(shown);
  },
);

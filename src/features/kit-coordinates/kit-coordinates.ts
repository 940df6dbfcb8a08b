// The coordinates: present address, permanent address and emergency contact.
import { addressSection } from '../../kit/copy-address';
import { section } from '../../kit/section';
import { classic } from '../../service/wire/frames';
import { address } from './address';
import { emergency } from './emergency';

/**
 * A row without any keys stands for an address that has not been saved yet.
 */
const isOnRecord = (row: object): boolean => Object.keys(row).length > 0;

/**
 * An empty row offers the box in both kinds of form. A saved row offers it in the configured form
 * if IsPermanent is set, and not at all in the candidate's fixed form, whose arrange replaces the
 * general one.
 */
export const present = address({
  record: 'Residential',
  prefix: '',
  extension: 'ResidentialContactNoExt',
  hooks: { save: 'save_resident_h', cancel: 'cancel_h' },
  save: (update, call) => classic('UpdateCandidateResidentialInfo', update, call),
  // Some companies want the present address to be typed.
  arrange: (form, row) => form.show('SameAsPermanent', !isOnRecord(row) || !!row.IsPermanent),
  modes: {
    fixed: { arrange: (form, row) => form.show('SameAsPermanent', !isOnRecord(row)) },
  },
});

/**
 * Has no arrange, so its own "same as" box is not shown or hidden by a rule here.
 */
export const permanent = address({
  record: 'Postal',
  prefix: 'postal_',
  extension: 'PostalContactNoExtension',
  hooks: { save: 'save_postal_h', cancel: 'cancel_postal_h' },
  save: (update, call) => classic('UpdateCandidatePostalInfo', update, call),
});

// Runs on import and registers both layouts: the configured page takes the kinds in their order,
// the fixed forms one tab for each.
section({
  code: addressSection,
  page: 'myCoordinates',
  hrPage: 'cp_myCoordinates',
  kinds: [present, permanent, emergency],
  fixedTabs: [
    { caption: 'Postal', key: 'postal_tab', kinds: [permanent] },
    { caption: 'Residential', key: 'residential_tab', kinds: [present] },
    { caption: 'Emergency', key: 'emergency_tab', kinds: [emergency] },
  ],
});

// The documents with a number: their fields, and the check of the number.
import { html, nothing } from 'lit-html';
import { translateText } from '../../app/translation';
import { settings } from '../../config/settings';
import { deletedBy } from '../../kit/author';
import { lettersFirst } from '../../kit/checks';
import { cannotBeChanged } from '../../kit/controls/renderers';
import { storedDate } from '../../kit/dates';
import { classic } from '../../service/wire/frames';
import {
  ahead,
  configured,
  date,
  datesInOrder,
  documentKind,
  expiresAnotherDay,
  expiresLater,
  expiresLaterFixed,
  hooksOf,
  issueFields,
  issueLines,
  mandatory,
  nameField,
  nameLine,
  numberField,
  numberHeading,
  untilToday,
} from './document';
import { lockable } from './lock';
import { panNumber, passportNumber, uanNumber, voterNumber } from './number-checks';

/**
 * The date rule depends on the mode. Fixed forms accept a passport issued and expiring on
 * 05/03/2021, while configured forms want the expiry on a later day. The checks of a mode take the
 * place of the shared ones, which is why `passportNumber` is named twice.
 */
export const passport = documentKind('Passport', 'PASSPORT', {
  title: 'Passport',
  hooks: hooksOf('passport'),
  answers: {
    ...numberField('passport_number_h', 'Letters and digits, like Z1234567', {
      ...lockable('passport', 'PASSPORT'),
    }),
    ...issueFields('passport'),
  },
  heading: numberHeading('Passport Number:'),
  lines: issueLines,
  checks: [passportNumber, expiresLaterFixed],
  modes: { configured: configured(passportNumber, expiresAnotherDay) },
});

/**
 * A PAN card has a name in place of dates, so `panNumber` is the one check of its own in both
 * modes. It lets an empty number pass.
 */
export const panCard = documentKind('PanCard', 'PANCARD', {
  title: 'Pan Card',
  hooks: hooksOf('pancard', 'pan'),
  answers: {
    ...numberField('pan_number_h', 'Ten letters and digits, like ABCPE1234F', {
      limit: 10,
      ...lockable('pan', 'PANCARD'),
    }),
    ...nameField('pan_name_h', 'Name as per PAN Card'),
  },
  heading: numberHeading('PAN Number:'),
  lines: nameLine('Name on PAN Card:'),
  checks: [panNumber],
  modes: { configured: configured(panNumber) },
});

/** A stored Aadhaar number cannot be changed, and neither can the name that was saved with it. */
const isLockedOnceStored = settings.disableEditAadharIfPresent;

/**
 * `add` has to follow the spread, or the hook from `hooksOf` would win. The number is locked by
 * the setting and not by `lockable`, so there is no way to reveal it here. No format check is
 * listed for this number.
 */
export const aadhaar = documentKind('AadharCard', 'AADHARCARD', {
  title: 'Aadhaar',
  hooks: { ...hooksOf('aadharId', 'aadhar', 'edit_aadhaarId_h'), add: undefined },
  answers: {
    ...numberField('aadhar_number_h', '12 digits', {
      kind: 'number',
      content: 'aadhaar',
      modes: {
        configured: {
          locked: isLockedOnceStored,
          // The note is tied to the lock of this form's control, not to the setting alone, so it
          // stays away while a number can still be entered. The control is missing if the company
          // hides the field.
          extra: (form) => {
            const control = form.control('Number');
            if (!control || !form.isLocked(control)) return nothing;
            return html`<p class="soft small">
              ${translateText('The Aadhaar number is on file and cannot be changed here.')}
            </p>`;
          },
        },
      },
    }),
    ...nameField('aadhar_name_h', 'Name as per Aadhaar Card', {
      modes: { configured: { hint: isLockedOnceStored ? cannotBeChanged : undefined } },
    }),
  },
  heading: numberHeading('Aadhaar Number:'),
  lines: nameLine('Name on Aadhaar Card:'),
  modes: {
    configured: {
      ...configured(),
      // Decides by the stored record and not by the control, since the number may be hidden. With
      // the setting on, a record with Number 100482617359 locks the name and the save button, and
      // one with a name alone leaves both open.
      arrange(form, row) {
        const isLocked = isLockedOnceStored && !!row.Number;
        form.skip('CoverName', isLocked);
        // Either control will do, as it serves to find the form around it. If both fields are
        // hidden, there is no button to reach and nothing happens.
        const control = form.control('Number') ?? form.control('CoverName');
        const save = control?.form?.querySelector<HTMLButtonElement>('.save_form_h');
        // Assigned in both cases, so a button disabled for one record is enabled again for a
        // record without a number.
        if (save) save.disabled = isLocked;
      },
    },
  },
});

/**
 * Unlike the passport, a configured voter's ID may expire on the day it was issued. The number
 * needs ten characters after trimming, if there is one.
 */
export const votersId = documentKind('VotersID', 'VOTERSID', {
  title: "Voter's ID",
  hooks: hooksOf('votersId', 'voter'),
  answers: {
    ...numberField('voter_number_h', 'Ten letters and digits, like ABC1234567', {
      ...lockable('voter', 'VOTERSID'),
    }),
    ...issueFields('voter', false),
  },
  heading: numberHeading("Voter's ID Number:"),
  lines: issueLines,
  checks: [voterNumber, expiresLaterFixed],
  modes: { configured: configured(voterNumber, expiresLater) },
});

/**
 * The number has no format check, so the order of the dates is all that is tested. `expiresLater`
 * is repeated for configured forms because their checks replace the shared list; without it they
 * would lose the date rule.
 */
export const rationCard = documentKind('RationCard', 'RATIONCARD', {
  title: 'Ration Card',
  hooks: hooksOf('ration_card'),
  answers: {
    ...numberField('ration_card_number_h', 'As printed on the card', {
      content: 'code',
      ...lockable('ration', 'RATIONCARD'),
    }),
    ...issueFields('ration_card', false),
  },
  heading: numberHeading('Ration Card Number:'),
  lines: issueLines,
  checks: [expiresLater],
  modes: { configured: configured(expiresLater) },
});

/**
 * Neither a lock nor a format check applies to this number. An expiry on the day of issue passes
 * in the fixed forms and is refused in configured ones.
 */
export const drivingLicense = documentKind('DriversLicense', 'DRIVERSLICENSE', {
  title: 'Driving License',
  hooks: hooksOf('driving_license', 'driving'),
  answers: {
    ...numberField('driving_number_h', 'Letters and digits, like KL0720190001234', { limit: 50 }),
    ...issueFields('driving'),
  },
  heading: numberHeading('Driving License Number:'),
  lines: issueLines,
  checks: [expiresLater],
  modes: { configured: configured(expiresAnotherDay) },
});

/**
 * The number is checked in configured forms alone, where it must have exactly 12 characters; there
 * is no shared list of checks.
 */
export const uan = documentKind('Uan', 'UAN', {
  title: 'UAN',
  hooks: hooksOf('uan', 'uan', 'edit_uan_data_h'),
  answers: {
    ...numberField('uan_number_h', '12 digits, as on a pay slip', {
      kind: 'number',
      limit: 15,
      ...lockable('uan', 'UAN'),
    }),
    ...nameField('uan_name_h', 'Name as per UAN', { id: 'IdentityID' }),
  },
  heading: numberHeading('UAN Number:'),
  lines: nameLine('Name on UAN Card:'),
  modes: { configured: configured(uanNumber) },
});

/**
 * The fields are written out here because this kind also asks for the type of document, which then
 * serves as the heading of its card. The issue date is mandatory and the expiry date is not.
 * `remove` is added to the hooks after the spread, so it holds whatever `hooksOf` returns.
 */
export const otherDocument = documentKind('Others', 'OTHERS', {
  title: 'Other Documents:',
  hooks: { ...hooksOf('other_docs', 'others'), remove: 'delete_other_docs_h' },
  answers: {
    TypeOfDocument: {
      id: 'OthersUploadedDocument',
      hook: 'others_type_of_doc_h',
      label: 'Type of Document',
      hint: 'Such as a certificate or a licence',
      mandatory,
      after: '',
    },
    ...numberField('others_number_h', 'As printed on the document', { content: 'code', limit: 50 }),
    DateofIssue: {
      id: 'OthersDateofIssue',
      hook: 'others_date_of_issue_h',
      kind: date,
      label: 'Date of Issue',
      years: untilToday,
      mandatory,
    },
    DateofExpiry: {
      id: 'OthersDateofExpiry',
      hook: 'others_date_of_expiry_h',
      kind: date,
      label: 'Date of Expiry',
      years: ahead,
    },
  },
  // A record without a type gets an empty heading instead of the text "undefined" or "null".
  heading: (row) => row.TypeOfDocument ?? '',
  lines: (row) => [
    ['Document No:', row.Number],
    ['Date of Issue:', storedDate(row.DateofIssue)],
    ['Date of Expiry:', storedDate(row.DateofExpiry)],
  ],
  checks: [datesInOrder(settings.webApp ? 'ToDateLessThanFromDate' : 'IssueDatevalidation')],
  // The record is identified by `IdentityProofId`. Number and UploadedDocument are constants of
  // the request and are not taken from the record.
  remove: (IdentityProofId, call) =>
    classic(
      'DeleteCandidateOtherIndentityDetails',
      { IdentityProofId, DeletedBy: deletedBy(), Number: 0, UploadedDocument: '' },
      call,
    ),
  modes: { configured: { checks: [lettersFirst, expiresLater] } },
});

// The identity proofs: documents with a number, visas and other documents.
import { section } from '../../kit/section';
import {
  aadhaar,
  drivingLicense,
  otherDocument,
  panCard,
  passport,
  rationCard,
  uan,
  votersId,
} from './documents';
import { esic } from './esic';
import { visa } from './visa';

/**
 * Used twice below, for the section and for its first tab, so a document added here reaches both.
 * One added to `kinds` alone would be in no fixed tab.
 */
const documents = [passport, panCard, aadhaar, votersId, esic, rationCard, drivingLicense, uan];

// `oneReply` fits `loadProofs`, which fetches the identity proofs together.
section({
  code: 'IdProof',
  page: 'identityProofs',
  hrPage: 'cp_identityProofs',
  kinds: [...documents, visa, otherDocument],
  oneReply: true,
  fixedTabs: [
    {
      caption: "ID's",
      key: 'ids_tab',
      note: 'Note: Filling any one document is mandatory *',
      kinds: documents,
    },
    { caption: 'Visa', key: 'visa_tab', kinds: [visa] },
    { caption: 'Other', key: 'other_docs_tab', kinds: [otherDocument] },
  ],
});

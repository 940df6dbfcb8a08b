// The form for somebody new: empty, or filled with what an e-KYC has told. The registration is the same without lists.
import { html } from 'lit-html';
import { navigate } from '../../app/router';
import { sessionVars } from '../../app/session';
import type { SubjectKey } from '../../config/messages';
import { type DraftSlot, draftSlot } from '../../kit/form/drafts';
import { specsOf } from '../../kit/form/form';
import type { KindInMode } from '../../kit/kind';
import { RecordForm } from '../../kit/screens/record-form';
import { candidateChecks, candidateFields, knownAnswers } from './candidate-fields';
import type { NewCandidate } from './import-request';
import { Importing } from './importing';
import type { KycRecord } from './kyc-record';
import { forgetPhoto, NewPhoto, sendPhoto } from './photo';

export interface Variant {
  name: string;
  registers: boolean;
  /** Where "Cancel" leads, what is asked before, and where HR goes on after the import. */
  leave: string;
  question: SubjectKey;
  next: string;
}

/** Then the next screen opens by itself, unless HR has gone somewhere else. */
const readingTime = 3000;

/** Typed by hand it waits, also for a look at another screen; what an e-KYC has told does not. */
function placeFor(name: string, kyc?: KycRecord): DraftSlot {
  if (kyc) return { find: () => undefined, keep() {}, drop() {} };
  const place = draftSlot(name, '');
  const drop = () => {
    place.drop();
    forgetPhoto(name);
  };
  if (!place.find()) forgetPhoto(name);
  return { ...place, drop };
}

export function newCandidateForm({ name, registers, leave, question, next }: Variant): RecordForm {
  const { kycInfo: kyc, RequisitionID } = sessionVars;
  const draft = placeFor(name, kyc);
  const importing = new Importing(kyc);
  const photo = new NewPhoto({ form: name, kyc });
  const kind: KindInMode = {
    name,
    mode: 'fixed',
    fields: candidateFields(() => html`${photo.render().el}`, { registers, kyc }),
    hooks: { save: 'save_candidate_details_h', cancel: 'cancel_candidate_details_h' },
    checks: candidateChecks,
    load: async () => ({ DataList: [{ RequisitionID, ...knownAnswers(kyc) }] }),
    async save(answers: NewCandidate, call) {
      const outcome = await importing.run(answers, call);
      if (!outcome) return undefined;
      if (outcome.code && photo.file) await sendPhoto(outcome.code, photo.file);
      return { DataList: [{ FLAG: outcome.done ? 1 : 0, Msg: outcome.text }] };
    },
    readResult: ({ FLAG, Msg } = {}) => ({ done: FLAG === 1, reason: Msg }),
  };
  const goOn = () => navigate(next);
  const form = new RecordForm({
    kind,
    specs: specsOf(kind),
    draftSlot: draft,
    loading: 'Getting the form ready …',
    notLoaded: 'The form could not be loaded.',
    cancelQuestion: question,
    cancelled: () => navigate(leave),
    next: goOn,
    saved: () => form.later(readingTime, goOn),
  });
  return form;
}

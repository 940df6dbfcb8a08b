// The form for a new candidate, empty or filled with the result of an e-KYC. The registration is a variant of it.
import { html } from 'lit-html';
import { vent } from '../../app/events';
import { navigate } from '../../app/router';
import { sessionVars } from '../../app/session';
import { translateText } from '../../app/translation';
import { messages, type SubjectKey } from '../../config/messages';
import { type DraftSlot, draftSlot } from '../../kit/form/drafts';
import { specsOf } from '../../kit/form/form';
import type { KindInMode } from '../../kit/kind';
import { RecordForm } from '../../kit/screens/record-form';
import { isId } from '../../lib/ids';
import { candidateChecks, candidateFields, initialAnswers } from './candidate-fields';
import type { Imported, NewCandidate } from './import-request';
import { Importing } from './importing';
import { forgetKyc, type KycRecord, kycDraftSlot } from './kyc-record';
import { forgetPhoto, NewPhoto } from './photo';

export interface Variant {
  name: string;
  isRegistration: boolean;
  /** The page after "Cancel", the question that "Cancel" asks first, and the page after the import. */
  leave: string;
  question: SubjectKey;
  next: string;
}

/** How long HR can read the confirmation before the next page opens. */
const readingTime = 3000;

/** The answers survive leaving the page. */
function draftSlotFor(name: string, kyc?: KycRecord): DraftSlot {
  const place = kyc ? kycDraftSlot(kyc) : draftSlot(name, '');
  const draft = place.find();
  // The requisition that HR has picked since then counts.
  if (draft && sessionVars.isRequisitionNew) {
    draft.typed.delete('RequisitionID');
    draft.seen = { ...draft.seen, RequisitionID: sessionVars.RequisitionID };
  }
  sessionVars.isRequisitionNew = false;
  if (kyc) return place;
  const drop = () => {
    place.drop();
    forgetPhoto(name);
  };
  if (!draft) forgetPhoto(name);
  return { ...place, drop };
}

export function newCandidateForm({ name, isRegistration, leave, question, next }: Variant): RecordForm {
  const { kycInfo: kyc, RequisitionID } = sessionVars;
  const draft = draftSlotFor(name, kyc);
  const importing = new Importing(kyc);
  const photo = new NewPhoto({ form: name, kyc });
  const kind: KindInMode = {
    name,
    mode: 'fixed',
    fields: candidateFields(() => html`${photo.render().el}`, { isRegistration, kyc }),
    hooks: { save: 'save_candidate_details_h', cancel: 'cancel_candidate_details_h' },
    checks: candidateChecks,
    messages: {
      selectRequisitionBlank: () => {
        const hasChoices = form.findAll('#Requisition option').length > 1;
        const { selectRequisitionBlank } = messages.subject;
        return translateText(hasChoices ? selectRequisitionBlank : 'No requisition is assigned to you.');
      },
    },
    load: async () => ({ DataList: [{ RequisitionID, ...initialAnswers(kyc) }] }),
    async save(answers: NewCandidate, call) {
      const imported = await importing.run(answers, call);
      if (!imported) return undefined;
      vent.trigger('candidate:added', answers.RequisitionID);
      // The answers must not come back if the page is closed while the photo is being sent.
      if (kyc) forgetKyc(kyc);
      else draft.keep({ typed: new Map() });
      if (imported.code) await photo.send(imported.code);
      return imported;
    },
    // `Importing` has looked already.
    mayBeSaved: () => false,
    savedText: ({ text }: Imported) => text,
    /** HR may have picked a requisition that has been closed since. */
    arrange(form) {
      const isListed = !isId(form.get('RequisitionID')) || form.chosen('RequisitionID');
      if (!isRegistration && !isListed) form.clear('RequisitionID');
    },
  };
  const openNextPage = () => navigate(next);
  const form = new RecordForm({
    kind,
    specs: specsOf(kind),
    step: {
      draftSlot: draft,
      loading: 'Getting the form ready …',
      notLoaded: 'The form could not be loaded.',
      cancelQuestion: question,
      next: openNextPage,
    },
    cancelled: () => {
      if (kyc) forgetKyc(kyc);
      navigate(leave);
    },
    saved: () => form.later(readingTime, openNextPage),
  });
  return form;
}

// The pages with the form for a new candidate, and with the older registration, which is only reachable by its URL.
import { html } from 'lit-html';
import { app } from '../../app/app';
import { sessionVars } from '../../app/session';
import { noCandidateChosen } from '../../kit/screens/record-owner';
import { PageLayout } from '../../screen/layout';
import type { Markup } from '../../screen/view';
import { checkSessionActiveOrNot } from '../../service/session/identity';
import { newCandidateForm, type Variant } from './candidate-form';
import { forgetKyc } from './kyc-record';

const variants: Record<string, Variant> = {
  candidateDetails: {
    name: 'new candidate',
    isRegistration: false,
    leave: 'employerDashboard',
    question: 'cancelAddCandi',
    next: 'addtoCandidateList',
  },
  registrationLayout: {
    name: 'registration',
    isRegistration: true,
    leave: 'user_login',
    question: 'cancelAddRegistration',
    next: 'user_login',
  },
};

for (const [page, variant] of Object.entries(variants)) {
  app.pages[page] = class extends PageLayout {
    /** The registration has no list of requisitions, so it needs the one that HR has chosen on the roster. */
    readonly #isReady = !variant.isRegistration || !!sessionVars.RequisitionID;

    override template(): Markup {
      return this.#isReady
        ? html`<div class="page kit-page"><div class="content_wrapper_h"></div></div>`
        : noCandidateChosen(
            'Choose a requisition in the list of candidates first, then add the candidate from there.',
          );
    }

    override init(): void {
      if (!checkSessionActiveOrNot() || !this.#isReady) return;
      // The back button asks whether to discard the result of an e-KYC.
      sessionVars.unSavedCandidate = !!sessionVars.kycInfo;
      this.content.show(newCandidateForm(variant));
    }

    override onCloseLayout(): void {
      const { kycInfo, unSavedCandidate } = sessionVars;
      if (kycInfo && !unSavedCandidate) forgetKyc(kycInfo);
      delete sessionVars.kycInfo;
      sessionVars.unSavedCandidate = false;
    }
  };
}

// The screens on which HR adds somebody: the form, and the older registration, which only its address opens.
import { html } from 'lit-html';
import { app } from '../../app/app';
import { sessionVars } from '../../app/session';
import { noCandidateChosen } from '../../kit/screens/record-owner';
import { PageLayout } from '../../screen/layout';
import type { Markup } from '../../screen/view';
import { checkSessionActiveOrNot } from '../../service/session/identity';
import { newCandidateForm, type Variant } from './candidate-form';

const variants: Record<string, Variant> = {
  candidateDetails: {
    name: 'new candidate',
    registers: false,
    leave: 'employerDashboard',
    question: 'cancelAddCandi',
    next: 'addtoCandidateList',
  },
  registrationLayout: {
    name: 'registration',
    registers: true,
    leave: 'user_login',
    question: 'cancelAddRegistration',
    next: 'user_login',
  },
};

for (const [page, variant] of Object.entries(variants)) {
  app.pages[page] = class extends PageLayout {
    /** Without a list of its own the registration is for the requisition that HR has picked on the roster. */
    readonly #isReady = !variant.registers || !!sessionVars.RequisitionID;

    override template(): Markup {
      return this.#isReady
        ? html`<div class="page kit-page"><div class="content_wrapper_h"></div></div>`
        : noCandidateChosen('Pick a requisition in the list of candidates first, and add a candidate there.');
    }

    override init(): void {
      if (!checkSessionActiveOrNot() || !this.#isReady) return;
      // What is typed by hand waits for HR to come back; what an e-KYC has told goes.
      sessionVars.unSavedCandidate = !!sessionVars.kycInfo;
      this.content.show(newCandidateForm(variant));
    }

    override onCloseLayout(): void {
      delete sessionVars.kycInfo;
      sessionVars.unSavedCandidate = false;
    }
  };
}

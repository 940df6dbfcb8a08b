// Compensation and benefits: the service calculates and stores the salary break-up from the yearly cost to company.
import '../../styles/amounts.css';
import { html, type TemplateResult } from 'lit-html';
import { app } from '../../app/app';
import { moveFocus } from '../../app/focus';
import { type Question, showAlert } from '../../app/notices';
import { embed } from '../../app/on-screen';
import { sessionVars } from '../../app/session';
import { translateText } from '../../app/translation';
import type { SalaryBreakUpRow } from '../../contracts/hr-kit';
import { inputFault, parseInput } from '../../kit/controls/input-formats';
import { draftSlot } from '../../kit/form/drafts';
import { showFaults } from '../../kit/form/show-fault';
import { noCandidateChosen, recordOwner } from '../../kit/screens/record-owner';
import { PageLayout } from '../../screen/layout';
import type { Markup } from '../../screen/view';
import { checkSessionActiveOrNot } from '../../service/session/identity';
import { classic } from '../../service/wire/frames';
import { showError } from '../../shell/field-error';
import type { OfferOnFile } from './offer-on-file';
import { PaperRequest } from './paper-request';

/** The stage at which the salary is set. */
const salaryFitment = 70;
/** The first one at which the candidate has the offer. */
const offered = 100;

/**
 * Shared by parseInput and inputFault, so the text is checked by the same format by which it is
 * read.
 */
const amount = { kind: 'number', inputHints: {} } as const;

/**
 * The typed text lives in #typed and in the draft. generateCTC refuses blank, malformed and
 * non-positive amounts, then hands PaperRequest the question, the call and what to do on success.
 * The rows of the reply end in #show, which draws the table.
 */
class CompensationLayout extends PageLayout {
  #rows: readonly SalaryBreakUpRow[] = [];
  /**
   * Has to stand before #typed, whose initial value is read from this draft; fields are
   * initialised in the order in which they are written.
   */
  readonly #draft = draftSlot('salary');
  /**
   * Brings back what was typed before the page was left. Without a draft it is an empty string,
   * never "undefined".
   */
  #typed = String(this.#draft.find()?.typed.get('CTCValue')?.value ?? '');
  readonly #request = new PaperRequest(this, {
    failure: 'failedToGenerateSalary',
    afterLostReply: {
      // The offer goes out with the salary. Later stages depend on the candidate.
      sign: ({ ApplicationStageID }) => Number(ApplicationStageID) > salaryFitment,
      text: 'The connection was lost, but this candidate has a salary now. Generate it again to see the break-up.',
    },
  });

  /**
   * The initial text is written to the draft slot at once, so the slot matches #typed even before
   * the first key is pressed.
   */
  constructor(options = {}) {
    super(options);
    checkSessionActiveOrNot();
    this.#keep();
  }

  /**
   * Without an applicant in the session there is nobody to save a salary for, so the form is not
   * drawn at all.
   */
  override template(): Markup {
    if (!sessionVars.ApplicantId) return noCandidateChosen();
    return html`<div class="page">
      ${recordOwner()}
      <form class="card" novalidate @submit=${this.#submit}>
        <div class="field">
          <label for="ctc_value">${translateText('Enter CTC Amount')}</label>
          <input id="ctc_value" name="ctc_value" class="ctc_value_h" type="text" inputmode="decimal" autocomplete="off"
            aria-describedby="ctc_value_error" .value=${this.#typed} @input=${this.#type} />
          <p class="field-error" id="ctc_value_error" aria-live="polite"></p>
        </div>
        <div class="actions">
          <button type="submit" class="button calcualte_ctc_h">${translateText('Generate & Submit')}</button>
        </div>
      </form>
      <section class="card">
        <h2 tabindex="-1">${translateText('Salary breakup')}</h2>
        ${this.#rows.length ? breakUp(this.#rows) : html`<p class="soft">${translateText('It appears here once it has been generated.')}</p>`}
      </section>
    </div>`;
  }

  async generateCTC(): Promise<void> {
    const input = this.find('#ctc_value');
    // Blank text gets its own notice and the focus; it does not reach the format check below.
    if (!this.#typed.trim()) {
      input?.focus();
      return void showAlert('MandatoryField', {}, 'sorry');
    }
    const CTCValue = parseInput(this.#typed, amount);
    // Zero and negative amounts are refused here. Text that is no number at all may become NaN,
    // and NaN <= 0 is false, so that case rests on inputFault in the next line.
    const isTooLow = Number(CTCValue) <= 0 && translateText('Please enter a number');
    // A format fault takes precedence over the message for a low amount. When neither applies, the
    // result is falsy and the request goes ahead.
    const text = inputFault(this.#typed, amount) || isTooLow;
    if (text) return void showFaults([{ control: input, text }]);
    // Values the session does not have are sent as empty strings instead of being left out of the
    // request.
    const { ApplicantId = '', RequisitionId = '', ApplicationID = '' } = sessionVars;
    const request = { ApplicantID: ApplicantId, RequisitionID: RequisitionId, CTCValue, ApplicationID };
    // The question is a function because its wording depends on the offer on file, which is passed
    // in. The amount is fixed by now: typing on while the question is open does not change what is
    // sent.
    await this.#request.send({
      question: (offer) => salaryQuestion(Number(CTCValue), offer),
      request: (call) => classic('SaveSalaryBreakUpStructure', request, { ...call, namesCandidate: true }),
      succeeded: ({ DataList }) => {
        // Once the salary is stored, the draft has served its purpose. The text in the field
        // stays, as #typed is not touched.
        this.#draft.drop();
        this.#show(DataList);
      },
    });
  }

  /**
   * A reply without a DataList counts as an empty one, which puts the placeholder text back in
   * place of the table.
   */
  #show(rows: readonly SalaryBreakUpRow[] = []): void {
    this.#rows = rows;
    // The page may have been left while the service was calculating. It is then neither drawn nor
    // focused, but the message below is still told.
    if (!this.closed) {
      this.render();
      // Comes after render, as the focus goes to the heading above the new break-up, which leads
      // keyboard and screen reader users to the result.
      moveFocus(this.find('h2'));
    }
    // The service puts its message into the first row, so an empty list has none and nothing is
    // told.
    const text = rows[0]?.Message;
    if (text) this.#request.tell(text);
  }

  /**
   * An arrow function, so that "this" is the page when the listener is called. It clears the old
   * error on each input, since that error was about the previous text.
   */
  #type = ({ currentTarget }: Event): void => {
    const input = currentTarget as HTMLInputElement;
    this.#typed = input.value;
    this.#keep();
    showError(input, '');
  };

  /**
   * An empty field is kept as an empty map, not as an entry with an empty value.
   */
  #keep(): void {
    const value = this.#typed;
    this.#draft.keep({ typed: new Map(value ? [['CTCValue', { value }]] : []) });
  }

  #submit = (event: Event): void => {
    // Otherwise the browser would submit the form itself and leave the page.
    event.preventDefault();
    void this.generateCTC();
  };
}

/** A salary is an offer as soon as it is saved, so HR always sees what a digit more or less would mean. */
export function salaryQuestion(yearly: number, offer: OfferOnFile): Question {
  // Without a salary on file the new one is compared with itself: the difference is 0, isOther is
  // false and the "Until now" fact stays empty.
  const { salary = yearly } = offer;
  // The amounts on file are rounded.
  const isOther = Math.abs(yearly - salary) > 10;
  // The name is put in by a function because replace would read "$&" and the like in a plain
  // string as patterns. The monthly figure is a twelfth, so 9,00,000 a year gives 75,000.
  return {
    message: translateText(effectOn(offer, isOther)).replace('#', () => embed(sessionVars.CandidateName)),
    facts: [
      ['Per month', grouped(yearly / 12)],
      ['Per year', grouped(yearly)],
      ['Until now, per year', isOther ? grouped(salary) : ''],
    ],
  };
}

/**
 * The order decides. A rejected offer at stage 109 would also pass the test for stages from 100
 * on, so the answers come first. An accepted salary that stays the same falls through to the
 * stage. An unknown stage is NaN, fails both comparisons and ends at the plain "you save this
 * salary".
 */
function effectOn({ stage, answer }: OfferOnFile, isOther: boolean): string {
  if (answer === 'Rejected') return '# has rejected the offer. With "Yes" you only save this salary:';
  if (answer === 'Accepted' && isOther) return 'With "Yes" you change the salary that # has accepted:';
  if (stage >= offered) return 'With "Yes" the offer to # will have this salary:';
  return stage >= salaryFitment
    ? 'With "Yes" this offer goes to # now:'
    : 'With "Yes" you save this salary for #:';
}

/** 9,00,000 in India, 900,000 elsewhere. */
const grouped = (amount: number): string =>
  amount.toLocaleString(sessionVars.IsGlobalClient ? 'en' : 'en-IN', { maximumFractionDigits: 0 });

function breakUp(rows: readonly SalaryBreakUpRow[]): TemplateResult {
  return html`<table class="amounts">
    <thead>
      <tr>${['Particulars', 'Monthly', 'Annually'].map((name) => html`<th scope="col">${translateText(name)}</th>`)}</tr>
    </thead>
    <tbody>
      ${rows.map(
        ({ PayHeadDescription, ComponentAmount }) => html`<tr>
          <th scope="row">${PayHeadDescription}</th>
          <td>${ComponentAmount}</td>
          <td>-</td>
        </tr>`,
      )}
    </tbody>
  </table>`;
}

// Importing this module is enough to register the page under this key.
app.pages.compensationBenefits = CompensationLayout;

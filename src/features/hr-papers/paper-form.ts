// The form for a paper that the service creates for the current candidate, such as the appointment letter. The service
// does not store the answers, so the form only restores what HR has typed and not sent yet.
import '../../kit/kit.css';
import { html } from 'lit-html';
import type { Question } from '../../app/notices';
import { dayText } from '../../app/on-screen';
import type { Fact } from '../../app/popups';
import { sessionVars } from '../../app/session';
import { translateText } from '../../app/translation';
import type { PaperOwner } from '../../contracts/hr-kit';
import type { Check } from '../../kit/checks';
import type { Control } from '../../kit/controls/controls';
import { drawField } from '../../kit/controls/renderers';
import { type FieldSpec, specsOfFields } from '../../kit/controls/spec';
import { formatDate, parseDate } from '../../kit/dates';
import type { AnyRecord, Fields } from '../../kit/field';
import { type DraftSlot, draftSlot } from '../../kit/form/drafts';
import { faultsOf } from '../../kit/form/faults';
import { Form } from '../../kit/form/form';
import { checkField, showFaults } from '../../kit/form/show-fault';
import { formActions } from '../../kit/screens/form-parts';
import { noCandidateChosen, recordOwner } from '../../kit/screens/record-owner';
import { type Markup, View } from '../../screen/view';
import { checkSessionActiveOrNot } from '../../service/session/identity';
import type { CallOptions } from '../../service/wire/frames';
import { showError } from '../../shell/field-error';
import type { OfferOnFile } from './offer-on-file';
import { type Outcome, PaperRequest } from './paper-request';

export interface Paper<Answers extends object, Reply = unknown> extends Outcome {
  name: string;
  fields: Fields<Answers>;
  /** Headings by the name of the field that they precede. */
  headings?: Partial<Record<keyof Answers & string, string>>;
  checks?: readonly Check<Answers>[];
  button: { hook: string; text: string };
  /** This field begins with the joining date on file. */
  joining: keyof Answers & string;
  /** What HR may have overlooked, besides another joining date than the accepted one. */
  doubts(answers: Answers, offer: OfferOnFile): (string | false | undefined)[];
  request(answers: Answers, call: CallOptions): Promise<Reply | undefined>;
  /** What to tell HR about the new paper, if the reply says more than that it exists. */
  news?(reply: Reply): string;
}

/** The IDs that tell the service whose paper it is. */
export function paperOwner(): PaperOwner {
  const { SignUpID, CountryId = '', ApplicationID = '', CandidateId = '', RequisitionId = '' } = sessionVars;
  return {
    SignUpID,
    CountryID: CountryId,
    ApplicationID,
    CandidateID: CandidateId,
    RequisitionID: RequisitionId,
  };
}

const otherDate = 'With "Yes" you replace the joining date that the candidate has accepted.';

export class PaperForm<Answers extends object = AnyRecord, Reply = unknown> extends View {
  readonly #form: Form;
  readonly #draft: DraftSlot;
  readonly #request: PaperRequest;
  #joining: string | undefined;

  constructor(private readonly paper: Paper<Answers, Reply>) {
    super();
    checkSessionActiveOrNot();
    const { name, fields } = paper;
    this.#form = new Form({ name, mode: 'fixedForHr', fields }, specsOfFields(fields));
    this.#draft = draftSlot(name);
    this.#request = new PaperRequest(this, paper);
    this.#request.follow((offer) => this.#showJoining(offer));
  }

  override template(): Markup {
    if (!sessionVars.ApplicantId) return noCandidateChosen();
    const { hook, text } = this.paper.button;
    return html`<div class="page kit-page">
      ${recordOwner()}
      <form class="kit-form" novalidate @submit=${this.#submit} @input=${this.#typed}
        @change=${this.#changed}>
        <div class="card form two-columns">${this.#form.specs.map(this.#field)}</div>
        ${formActions({ save: hook }, text)}
      </form>
    </div>`;
  }

  #field = (spec: FieldSpec): Markup => {
    const heading = this.paper.headings?.[spec.field?.send as keyof Answers & string];
    return html`${heading && html`<h2 class="whole">${translateText(heading)}</h2>`}${drawField(spec)}`;
  };

  protected override onRender(): void {
    this.#form.root = this.el;
    this.#form.fillSelects();
    this.#fill();
    this.#form.onChange = () => this.#keep();
  }

  #fill(typed = this.#draft.find()?.typed): void {
    this.#form.open({ [this.paper.joining]: this.#joining });
    if (typed) this.#form.restore(typed);
    // After a success, the form still shows what HR has sent.
    if (this.#draft.find()) this.#keep();
    this.#form.drawExtras();
  }

  #showJoining({ joining }: OfferOnFile): void {
    const date = joining && formatDate(joining.date);
    if (date === this.#joining) return;
    this.#joining = date;
    this.#fill(this.#form.changes());
  }

  /** With all dates, because the form may have scrolled away, and a wrong year is easily overlooked. */
  #question(answers: Answers, offer: OfferOnFile): Question | undefined {
    const { fields, joining, doubts } = this.paper;
    const accepted = offer.answer === 'Accepted' ? offer.joining?.date : undefined;
    const other = accepted && answers[joining] !== formatDate(accepted) ? dayText(accepted) : '';
    const texts = [other && otherDate, ...doubts(answers, offer)].flatMap((text) => text || []);
    if (!texts.length) return undefined;
    const dateOf = (name: string) => dayText(parseDate(String(answers[name as keyof Answers])) ?? '');
    return {
      title: translateText('Do you want to continue?'),
      message: texts.map((text) => translateText(text)).join('\n'),
      facts: fields.flatMap(({ send, kind, label = '' }): Fact[] => [
        [label, kind === 'date' ? dateOf(send) : ''],
        ['Until now', send === joining ? other : ''],
      ]),
    };
  }

  async create(): Promise<void> {
    const answers = this.#form.read<Answers>();
    if (showFaults(faultsOf(this.#form, answers, this.paper.checks))) return;
    const { paper } = this;
    await this.#request.send({
      question: (offer) => this.#question(answers, offer),
      request: (call) => paper.request(answers, call),
      succeeded: (reply: Reply) => {
        this.#draft.drop();
        if (paper.news) this.#request.tell(paper.news(reply), 'success');
      },
    });
  }

  #submit(event: Event): void {
    event.preventDefault();
    void this.create();
  }

  #typed({ target }: Event): void {
    showError(target as Control, '');
    this.#keep();
  }

  #keep(): void {
    this.#draft.keep({ typed: this.#form.changes() });
  }

  #changed({ target }: Event): void {
    checkField(this.#form, target, () => this.#form.read<Answers>(), this.paper.checks);
  }
}

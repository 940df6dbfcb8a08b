// The form for a paper that the service creates for the current candidate, such as the appointment letter. The service
// does not store the answers, so the form only restores what HR has typed and not sent yet.
import '../../kit/kit.css';
import { html } from 'lit-html';
import { vent } from '../../app/events';
import { showAlert } from '../../app/notices';
import { sessionVars } from '../../app/session';
import { translateText } from '../../app/translation';
import type { SubjectKey } from '../../config/messages';
import type { HrProfileStatus, PaperOwner } from '../../contracts/hr-kit';
import type { Check } from '../../kit/checks';
import type { Control } from '../../kit/controls/controls';
import { drawField } from '../../kit/controls/renderers';
import { type FieldSpec, specsOfFields } from '../../kit/controls/spec';
import type { AnyRecord, Fields } from '../../kit/field';
import { type DraftSlot, draftSlot } from '../../kit/form/drafts';
import { faultsOf, firstFault, firstMissing } from '../../kit/form/faults';
import { Form } from '../../kit/form/form';
import { showFault, updateFieldErrors } from '../../kit/form/show-fault';
import { afterTap } from '../../kit/form/taps';
import { areSet } from '../../kit/kit-status';
import { cachedStatus, loadStatus } from '../../kit/profile-status';
import { formActions } from '../../kit/screens/form-parts';
import { noCandidateChosen, recordOwner } from '../../kit/screens/record-owner';
import { type Markup, View } from '../../screen/view';
import { checkSessionActiveOrNot } from '../../service/session/identity';
import { attempt } from '../../service/wire/attempt';
import { ajaxErrorCall } from '../../service/wire/errors';
import { type CallOptions, inBackground, withoutAlerts } from '../../service/wire/frames';
import type { RequestError } from '../../service/wire/http';
import { rememberRecord } from '../../service/wire/remember-record';
import { showError } from '../../shell/field-error';

export interface Paper<Answers extends object, Reply = unknown> {
  name: string;
  fields: Fields<Answers>;
  /** Headings by the name of the field that they precede. */
  headings?: Partial<Record<keyof Answers & string, string>>;
  checks?: readonly Check<Answers>[];
  button: { hook: string; text: string };
  request(answers: Answers, call: CallOptions): Promise<Reply | undefined>;
  /** Shown if the service does not create the paper and gives no reason. */
  failure: SubjectKey;
  /** Tells HR about the new paper, if the reply says more than that it exists. */
  onSuccess?(reply: Reply): void;
  /** When the reply was lost: the status flag that shows whether the paper exists, and what to tell HR if it does. */
  afterLostReply: { flag: keyof HrProfileStatus; text: string };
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

export class PaperForm<Answers extends object = AnyRecord, Reply = unknown> extends View {
  readonly #record = rememberRecord();
  readonly #form: Form;
  readonly #draft: DraftSlot;
  #isRunning = false;
  /** Undefined until it has loaded. */
  #status: HrProfileStatus | undefined;

  constructor(private readonly paper: Paper<Answers, Reply>) {
    super();
    checkSessionActiveOrNot();
    const { name, fields } = paper;
    this.#form = new Form({ name, mode: 'fixedForHr', fields }, specsOfFields(fields));
    this.#draft = draftSlot(name);
  }

  override template(): Markup {
    if (!sessionVars.CandidateId) return noCandidateChosen();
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
    if (sessionVars.CandidateId) {
      void this.#loadStatus();
      this.onceClosed(vent.on('kit:changed', () => this.#loadStatus()));
    }
    this.#form.root = this.el;
    this.#form.fillSelects();
    this.#form.open();
    const draft = this.#draft.find();
    if (draft) this.#form.restore(draft.typed);
    this.#keep();
    this.#form.onChange = () => this.#keep();
    this.#form.drawExtras();
  }

  /**
   * Loads the status in advance. The tap must not wait for it: browsers would block the paper's window, and HR might
   * have opened the next candidate.
   */
  async #loadStatus(): Promise<void> {
    this.#status = undefined;
    this.#status = await cachedStatus({ view: this, ...inBackground });
  }

  async create(): Promise<void> {
    if (this.#isRunning) return;
    const answers = this.#form.read<Answers>();
    const fault = firstFault(this.#form, answers, this.paper.checks);
    if (fault) return showFault(fault.text, fault.control);
    this.#isRunning = true;
    const before = this.#status;
    const { paper } = this;
    const doneLate = () => this.#draft.drop();
    const { reply, error } = await attempt((failed) => paper.request(answers, { failed, doneLate }));
    if (reply) paper.onSuccess?.(reply);
    const done = error ? await this.#wasCreated(error, before) : !!reply;
    this.#isRunning = false;
    if (!done) return;
    this.#draft.drop();
    vent.trigger('kit:changed');
  }

  /** After a lost reply, the candidate's status shows whether the paper was created, unless one existed before. */
  async #wasCreated(error: RequestError, before?: HrProfileStatus): Promise<boolean> {
    const { flag, text } = this.paper.afterLostReply;
    const isNew = error.isUncertain && before && !areSet(before, [flag]);
    const now = isNew && (await loadStatus(withoutAlerts));
    const created = !!now && areSet(now, [flag]);
    if (created) this.#tell(translateText(text));
    else if (this.closed) this.#record.warn(error.reason);
    else ajaxErrorCall(error, {}, this.paper.failure);
    return created;
  }

  /** Once HR has left the form, the message has to name the candidate. */
  #tell(text: string): void {
    if (this.closed) this.#record.warn(text);
    else showAlert({ text });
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
    afterTap(() => {
      const faults = faultsOf(this.#form, this.#form.read<Answers>(), this.paper.checks);
      updateFieldErrors(this.#form.controls(), faults, target, firstMissing(this.#form)?.control);
    });
  }
}

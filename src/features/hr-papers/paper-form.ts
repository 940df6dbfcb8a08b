// A paper that the servers make for the candidate in hand: HR fills in what it needs, and the servers answer with
// it. Nothing of the form is stored, so only what was typed and not sent yet is kept.
import '../../kit/kit.css';
import { html } from 'lit-html';
import { vent } from '../../app/events';
import { showAlert } from '../../app/notices';
import { sessionVars } from '../../app/session';
import { translateText } from '../../app/translation';
import { messages, type SubjectKey } from '../../config/messages';
import type { HrProfileStatus, PaperOwner } from '../../contracts/hr-kit';
import type { Check } from '../../kit/checks';
import type { Control } from '../../kit/controls/controls';
import { drawField } from '../../kit/controls/renderers';
import { type FieldSpec, specsOfFields } from '../../kit/controls/spec';
import type { AnyRecord, Fields } from '../../kit/field';
import { draftSlot } from '../../kit/form/drafts';
import { type Fault, faultsOf } from '../../kit/form/faults';
import { Form } from '../../kit/form/form';
import { FormDraft, formAnswers } from '../../kit/form/form-draft';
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
import { openRecord } from '../../service/wire/open-record';
import { showError } from '../../shell/field-error';

export interface Paper<Answers extends object, Reply = unknown> {
  name: string;
  fields: Fields<Answers>;
  /** What stands over a field, by its name: the beginning of a new subject. */
  headings?: Partial<Record<keyof Answers & string, string>>;
  checks?: readonly Check<Answers>[];
  button: { hook: string; text: string };
  ask(answers: Answers, call: CallOptions<Reply>): Promise<Reply | undefined>;
  /** Why there is no paper; nothing where there is one. */
  refusal(reply: Reply): string | undefined;
  /** What the reply has to say of a paper that is there. */
  tell?(reply: Reply): void;
  /** Tells that the paper is there, and what is said when only that is known of it. */
  made: { flag: keyof HrProfileStatus; text: string };
}

/** By these ids the servers know whose paper it is. */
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

/** In place of a reason some operations answer with their own name, such as "GetCheckList Errors". */
const isReason = (text: string) => text && !/^\w+ Errors$/.test(text);

/** What was refused, and why if the servers say so. */
export function refusalOf(subject: SubjectKey, reason = ''): string {
  const text = translateText(messages.subject[subject]);
  return isReason(reason) ? `${text}\n${reason}` : text;
}

export class PaperForm<Answers extends object = AnyRecord, Reply = unknown> extends View {
  readonly #record = openRecord();
  readonly #form: Form;
  readonly #draft: FormDraft;
  #making = false;

  constructor(private readonly paper: Paper<Answers, Reply>) {
    super();
    checkSessionActiveOrNot();
    const { name, fields } = paper;
    this.#form = new Form({ name, mode: 'fixedForHr', fields }, specsOfFields(fields));
    this.#draft = new FormDraft(formAnswers(this.#form), draftSlot(name));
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
    // Known by the time of the tap: a paper's window opens only within that.
    if (sessionVars.CandidateId) void cachedStatus({ view: this, ...inBackground });
    this.#form.root = this.el;
    this.#form.open();
    this.#form.drawExtras();
    this.#draft.startFrom();
    if (this.#draft.restore(() => true)) this.#draft.keep('0');
  }

  async make(): Promise<void> {
    if (this.#making) return;
    const missing = this.#form.firstMissing();
    if (missing) return showFault(messages.subject[missing.message], missing.control);
    const [fault] = this.#faults();
    if (fault) return showFault(fault.text, fault.control);
    const answers = this.#form.read<Answers>();
    this.#making = true;
    const before = await cachedStatus({ view: this, ...inBackground });
    const { paper } = this;
    // HR may have opened the next candidate by then.
    const refused = (late: Reply) => {
      const reason = paper.refusal(late);
      if (!reason) this.#draft.drop();
      return reason;
    };
    const { reply, error } = await attempt((failed) => paper.ask(answers, { failed, refused }));
    const reason = reply && paper.refusal(reply);
    if (reason) this.#tell(reason);
    else if (reply) paper.tell?.(reply);
    const done = error ? await this.#wasMade(error, before) : reply && !reason;
    this.#making = false;
    if (!done) return;
    this.#draft.drop();
    vent.trigger('kit:changed');
  }

  /** Without an answer the candidate's status tells what has happened, unless there was such a paper before. */
  async #wasMade(error: RequestError, before?: HrProfileStatus): Promise<boolean> {
    const { flag, text } = this.paper.made;
    const isNew = before && !areSet(before, [flag]);
    const now = isNew && (await loadStatus(withoutAlerts));
    const made = !!now && areSet(now, [flag]);
    if (made) this.#tell(translateText(text));
    else if (this.closed) this.#record.tell();
    else ajaxErrorCall(error);
    return made;
  }

  /** Elsewhere the text has to say whose paper it was. */
  #tell(text: string): void {
    if (this.closed) this.#record.tell(text);
    else showAlert({ text });
  }

  #faults(): Fault[] {
    return faultsOf(this.#form, this.#form.read<Answers>(), this.paper.checks);
  }

  #submit(event: Event): void {
    event.preventDefault();
    void this.make();
  }

  #typed({ target }: Event): void {
    showError(target as Control, '');
    this.#draft.keep('0');
  }

  #changed({ target }: Event): void {
    const missing = this.#form.firstMissing()?.control;
    afterTap(() => updateFieldErrors(this.#form.controls(), this.#faults(), target, missing));
  }
}

// Has the service create something for the open candidate, and tells HR what has come of it, even if the reply is lost or
// HR has opened another candidate meanwhile.
import { vent } from '../../app/events';
import { showAlert } from '../../app/notices';
import { onReturn } from '../../app/returning';
import { sessionVars } from '../../app/session';
import { translateText } from '../../app/translation';
import type { SubjectKey, TitleKey } from '../../config/messages';
import type { HrProfileStatus } from '../../contracts/hr-kit';
import { cachedStatus, loadStatus } from '../../kit/profile-status';
import type { View } from '../../screen/view';
import { asOneChange, attempt, lookUp } from '../../service/wire/attempt';
import { ajaxErrorCall } from '../../service/wire/errors';
import { type CallOptions, inBackground } from '../../service/wire/frames';
import type { RequestError } from '../../service/wire/http';
import { rememberRecord } from '../../service/wire/remember-record';

export interface Outcome {
  /** Shown if the service refuses and gives no reason. */
  failure: SubjectKey;
  /** When the reply was lost: whether the candidate's status shows that the request has arrived, and what HR is told. */
  afterLostReply: { sign(status: HrProfileStatus): unknown; text: string };
  /**
   * Gets the candidate's latest status before anything is sent. Returns false if HR must not go on, and has been told
   * why, or does not want to. Papers that open in a window cannot have it, because they must not wait for the status.
   */
  mayCreate?(status: HrProfileStatus): boolean | Promise<boolean>;
}

export class PaperRequest {
  readonly #record = rememberRecord();
  /** Undefined until it has loaded. */
  #status: HrProfileStatus | undefined;

  constructor(
    private readonly view: View,
    private readonly outcome: Outcome,
  ) {
    if (!sessionVars.ApplicantId) return;
    void this.#loadStatus();
    view.onceClosed(vent.on('kit:changed', () => this.#loadStatus()));
    // A colleague's change must not be taken for this request's.
    onReturn(view, () => this.#loadStatus());
  }

  /**
   * Loads the status in advance. The tap must not wait for it: browsers would block the paper's window, and HR might
   * have opened the next candidate.
   */
  async #loadStatus(): Promise<void> {
    this.#status = undefined;
    this.#status = await cachedStatus({ view: this.view, ...inBackground });
  }

  /** `succeeded` gets the reply, unless it was lost. */
  async send<Reply>(
    request: (call: CallOptions) => Promise<Reply | undefined>,
    succeeded: (reply: Reply) => void,
  ): Promise<void> {
    if (await asOneChange(() => this.#send(request, succeeded))) vent.trigger('kit:changed');
  }

  /** Resolves to false if nothing was created, which HR has been told. */
  async #send<Reply>(
    request: (call: CallOptions) => Promise<Reply | undefined>,
    succeeded: (reply: Reply) => void,
  ): Promise<boolean> {
    const { mayCreate } = this.outcome;
    const before = mayCreate ? await loadStatus({ view: this.view }) : this.#status;
    if (mayCreate && !(before && (await mayCreate(before)))) return false;
    const { reply, error } = await attempt((failed) => request({ failed }));
    if (reply) succeeded(reply);
    return error ? this.#hasArrived(error, before) : !!reply;
  }

  /** If the status had the sign before the request, it shows nothing. */
  async #hasArrived(error: RequestError, before?: HrProfileStatus): Promise<boolean> {
    const { sign, text } = this.outcome.afterLostReply;
    const canTell = before && !sign(before) && !this.#record.isClosed;
    const find = async (call: CallOptions) => (canTell ? loadStatus(call) : undefined);
    const now = error.isUncertain ? await lookUp(error, find) : undefined;
    const arrived = !!now && !!sign(now);
    if (arrived) this.tell(translateText(text));
    else if (this.view.closed) this.#record.warn(error.reason);
    else ajaxErrorCall(error, {}, this.outcome.failure);
    return arrived;
  }

  /** Once HR has left the screen, the message has to name the candidate. */
  tell(text: string, title?: TitleKey): void {
    if (this.view.closed) this.#record.warn(text);
    else showAlert({ text }, {}, title);
  }
}

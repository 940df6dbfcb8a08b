// Has the service create something for the open candidate, and tells HR what has come of it, even if the reply is lost or
// HR has opened another candidate meanwhile.
import { confirmed } from '../../app/confirmed';
import { vent } from '../../app/events';
import { type Question, showAlert } from '../../app/notices';
import { onReturn } from '../../app/returning';
import { sessionVars } from '../../app/session';
import { translateText } from '../../app/translation';
import type { SubjectKey, TitleKey } from '../../config/messages';
import type { HrProfileStatus } from '../../contracts/hr-kit';
import { hasStatus, loadStatus } from '../../kit/profile-status';
import { startStopwatch } from '../../lib/stopwatch';
import type { View } from '../../screen/view';
import { asOneChange, attempt, lookUp } from '../../service/wire/attempt';
import { ajaxErrorCall } from '../../service/wire/errors';
import { type CallOptions, inBackground } from '../../service/wire/frames';
import type { RequestError } from '../../service/wire/http';
import { rememberRecord } from '../../service/wire/remember-record';
import { loadOffer, type OfferOnFile } from './offer-on-file';

export interface Outcome {
  /** Shown if the service refuses and gives no reason. */
  failure: SubjectKey;
  /** When the reply was lost: whether the candidate's status shows that the request has arrived, and what HR is told. */
  afterLostReply: { sign(status: HrProfileStatus): unknown; text: string };
  /**
   * Browsers block a window that opens after a request. So what was loaded while HR was filling in the form has to do,
   * unless it is old.
   */
  opensWindow?: boolean;
}

interface Creation<Reply> {
  /** What HR has to confirm first, if anything. */
  question(offer: OfferOnFile): Question | undefined;
  request(call: CallOptions): Promise<Reply | undefined>;
  /** Gets the reply, unless it was lost. */
  succeeded(reply: Reply): void;
}

/** In milliseconds. */
const oldAfter = 20_000;

export class PaperRequest {
  readonly #record = rememberRecord();
  #offer: OfferOnFile | undefined;
  #age = startStopwatch();

  constructor(
    private readonly view: View,
    private readonly outcome: Outcome,
  ) {}

  /** Calls `show` with the offer on file now, and whenever it may have changed. */
  follow(show: (offer: OfferOnFile) => void): void {
    if (!sessionVars.ApplicantId) return;
    const load = async () => {
      const offer = await this.#load(inBackground);
      if (offer && !this.view.closed) show(offer);
    };
    void load();
    this.view.onceClosed(vent.on('kit:changed', load));
    onReturn(this.view, load);
    if (this.outcome.opensWindow)
      this.view.el.addEventListener('change', () => void (this.#recent() ?? load()));
  }

  async #load(call: CallOptions): Promise<OfferOnFile | undefined> {
    const age = startStopwatch();
    const offer = await loadOffer({ view: this.view, ...call });
    if (offer) [this.#offer, this.#age] = [offer, age];
    return offer;
  }

  #recent(): OfferOnFile | undefined {
    return this.outcome.opensWindow && this.#age() < oldAfter ? this.#offer : undefined;
  }

  async send<Reply>(creation: Creation<Reply>): Promise<void> {
    if (await asOneChange(() => this.#send(creation))) vent.trigger('kit:changed');
  }

  /** Resolves to false if nothing was created, which HR has been told. */
  async #send<Reply>({ question, request, succeeded }: Creation<Reply>): Promise<boolean> {
    const before = await confirmed(async () => this.#recent() ?? this.#load({}), question);
    if (!before) return false;
    const { reply, error } = await attempt((failed) => request({ failed }));
    this.#offer = undefined;
    if (reply) succeeded(reply);
    return error ? this.#hasArrived(error, before.status) : !!reply;
  }

  /** If the status had the sign before the request, it shows nothing. Nor does one without a record. */
  async #hasArrived(error: RequestError, before: HrProfileStatus): Promise<boolean> {
    const { sign, text } = this.outcome.afterLostReply;
    const canTell = hasStatus(before) && !sign(before) && !this.#record.isClosed;
    const find = async (call: CallOptions) => {
      const status = canTell ? await loadStatus(call) : undefined;
      return hasStatus(status) ? status : undefined;
    };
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

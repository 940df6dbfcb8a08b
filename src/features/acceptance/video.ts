// The last step of an acceptance: the candidate answers the company's questions on video, watches it and sends it.
import { render } from 'lit-html';
import { moveFocus } from '../../app/focus';
import { askConfirmation, showAlert, toastAlert } from '../../app/notices';
import { currentPerson } from '../../app/person';
import { protectUnread } from '../../app/second-tap';
import { sessionVars } from '../../app/session';
import { translateText } from '../../app/translation';
import { startCountdown } from '../../capture/countdown';
import { openRecorder, playRecording, type Recorder, recordingFile } from '../../capture/recorder';
import { messages } from '../../config/messages';
import type { AcceptanceQuestion } from '../../contracts/acceptance';
import { setVisible } from '../../screen/dom';
import { View } from '../../screen/view';
import { askToAccept } from '../../service/candidate/ask-to-accept';
import { candidate } from '../../service/candidate/record';
import { showMarkup } from '../../service/markup';
import { upload } from '../../service/wire/upload';
import { acceptOffer, needsVideo } from './accept-offer';
import { compareFaces, needsFaceCheck } from './faces';
import { forgetRecording, keepRecording, recorded } from './recording';
import { isSigned } from './signature';
import { question, videoTemplate } from './video-template';

declare module '../../app/session' {
  interface SessionVars {
    /** A recording was started but not finished. */
    isVideoUnfinished?: boolean;
  }
}

/**
 * "introScreen" leads to "currentQuestion" and then to "quizOver", from where a retake goes back
 * to "currentQuestion". An interrupted or failed recording returns to "introScreen". "noData"
 * stands alone, for acceptances without questions.
 */
export type VideoState = 'introScreen' | 'noData' | 'currentQuestion' | 'quizOver';

/**
 * Applies if a question has no time of its own, or 0.
 */
const defaultSeconds = 10;
/** "Next" is disabled for this long, because no answer takes less time. */
const nextDelay = 6000;
const faceDelay = 5000;

/** For candidates who leave while the video is being sent. */
const notAcceptedYet =
  'You have not accepted your offer yet. Your video is kept: choose "Accept" again to send it.';

export class VideoView extends View {
  readonly quizArr: readonly AcceptanceQuestion[];
  /** After a logout, this screen is only closed once the next session has started. */
  readonly #person = currentPerson();
  state: VideoState;
  #index = 0;
  #recorder?: Recorder;
  /**
   * True from the tap on "Start" until the camera is open or has been refused. It blocks a second
   * start in the meantime.
   */
  #opening = false;
  #cancelTimers: (() => void)[] = [];
  /**
   * Set while the video is being sent. It blocks a second submission, and `stopSending` and
   * `onClose` abort through it.
   */
  #sending?: AbortController;
  /** The uploaded video, which need not be sent again if accepting has to be retried. */
  #uploaded?: File;

  constructor(private readonly sign: () => void) {
    super();
    this.quizArr = sessionVars.appointment?.questions ?? [];
    const first = needsVideo() ? 'introScreen' : 'noData';
    // A finished video that is still kept goes straight to playback, so it can be sent without
    // recording again. The questions and the kept files must have been loaded before this view is
    // created.
    this.state = recorded().superBuffer ? 'quizOver' : first;
  }

  override template() {
    return videoTemplate(this);
  }

  /**
   * Fills in what the template leaves empty. The function that `playRecording` returns is run when
   * the view closes.
   */
  protected override onRender(): void {
    const { instructions } = sessionVars.appointment?.instructions ?? {};
    const place = this.find('.instructions');
    if (place && instructions) void showMarkup(place, instructions);
    const player = this.find<HTMLVideoElement>('.player');
    const { superBuffer } = recorded();
    if (player && superBuffer) this.onceClosed(playRecording(player, superBuffer));
  }

  /**
   * Closing during an upload cancels it and tells the candidate that the offer is still open.
   * After a logout `#person` differs from the current person, so the next candidate does not see a
   * message meant for the last one.
   */
  protected override onClose(): void {
    this.#stopTimers();
    if (!this.#sending) return;
    this.#sending.abort();
    const isOpen = this.#person === currentPerson() && candidate().offerStatus !== 'Accepted';
    if (isOpen) showAlert({ text: translateText(notAcceptedYet) });
  }

  /** Also true while the browser asks for permission to use the camera. */
  get isRecording(): boolean {
    return this.#opening || this.state === 'currentQuestion';
  }

  #showState(state: VideoState): void {
    this.state = state;
    this.render();
    moveFocus(this.find('h2'));
    // Scroll after the question has been rendered.
    requestAnimationFrame(() => this.el.parentElement?.scrollIntoView());
  }

  async startVerification(): Promise<void> {
    if (this.#opening) return;
    this.#opening = true;
    // The camera may be refused, or the user may take long to answer. Until a recorder is there,
    // nothing has been discarded.
    const recorder = await openRecorder({ view: this, onInterrupted: () => this.#interrupt() });
    this.#opening = false;
    if (!recorder) return;
    this.#recorder = recorder;
    this.#uploaded = undefined;
    // The old video and face go only now that a new recording can start. If the camera had been
    // refused, the old video could still be sent. The old face must go too, because `#captureFace`
    // keeps the first one it gets.
    forgetRecording();
    sessionVars.isVideoUnfinished = true;
    this.#showState('currentQuestion');
    // Exists only after "currentQuestion" has been rendered.
    const live = this.find<HTMLVideoElement>('.live');
    if (live) recorder.showIn(live);
    this.#showQuestion(0);
    if (needsFaceCheck()) this.#runLater(faceDelay, () => void this.#captureFace());
  }

  /** Shows a question. The recording continues from one to the next. */
  #showQuestion(index: number): void {
    // An index past the last question finds nothing and ends the recording, so `goNext` needs no
    // test for the end.
    const asked = this.quizArr[index];
    const place = this.find('.question');
    if (!asked?.question || !place) return void this.finishQuiz();
    this.#index = index;
    render(question(asked, index + 1), place);
    moveFocus(place.querySelector('h3') ?? undefined);
    // With three questions, index 2 shows "Finish". A single question keeps "Next", because index
    // 0 does not count as last: tapping it asks for index 1, which does not exist, and the
    // recording finishes as well.
    const isLast = index > 0 && index === this.quizArr.length - 1;
    setVisible('.next_h', !isLast, this.el);
    setVisible('.finish_h', isLast, this.el);
    const next = this.find<HTMLButtonElement>('.next_h');
    if (next) next.disabled = true;
    // "Finish" takes the place of "Next".
    protectUnread(this.el);
    const time = this.find('.time_left');
    // Otherwise the countdown of the question before would run on and report a timeout during this
    // one.
    this.#stopCountdown();
    this.#stopCountdown = startCountdown({
      seconds: asked.questionTimer || defaultSeconds,
      onTick: (text) => {
        if (time) time.textContent = text;
      },
      // The next question waits until the alert is closed. The recording goes on in the meantime.
      onEnd: () =>
        void showAlert(
          { text: translateText('Video recording timeout.') },
          { callBack: () => this.goNext() },
        ),
    });
    // The button is the same element for each question, and this timer is not cancelled by the
    // next one. If a question of 3 seconds is left after 4, its timer fires at 6, finds another
    // index and leaves the newer question's button disabled.
    this.#runLater(nextDelay, () => {
      if (next && this.#index === index) next.disabled = false;
    });
  }

  /**
   * Does nothing until the first countdown replaces it, so it can be called at any time.
   */
  #stopCountdown = () => {};

  #runLater(milliseconds: number, run: () => void): void {
    const timer = setTimeout(run, milliseconds);
    this.#cancelTimers.push(() => clearTimeout(timer));
  }

  #stopTimers(): void {
    this.#stopCountdown();
    // `splice(0)` empties the list while handing over its entries, so a later recording starts
    // with no old timers.
    for (const stop of this.#cancelTimers.splice(0)) stop();
  }

  /**
   * The timeout alert can be closed after the recording was interrupted. Then there is no next
   * question to show.
   */
  goNext(): void {
    if (this.isRecording) this.#showQuestion(this.#index + 1);
  }

  /**
   * Called some seconds into the recording and again at its end. The first frame found is kept. If
   * none was found, the second call gets another chance. A frame that arrives after a change of
   * person is dropped, or it would be stored for the wrong candidate.
   */
  async #captureFace(): Promise<void> {
    const face = await this.#recorder?.takeFrame();
    if (this.#person === currentPerson() && !recorded().capturedBlob) keepRecording({ capturedBlob: face });
  }

  /**
   * Ends the recording, by button or after the last question. The face has to be taken before the
   * recorder stops.
   */
  async finishQuiz(): Promise<void> {
    const recorder = this.#recorder;
    if (!this.isRecording || !recorder) return;
    this.#stopTimers();
    if (needsFaceCheck()) await this.#captureFace();
    const recording = await recorder.stop();
    // Kept even if the view has closed in the meantime, so that the candidate finds the video on
    // returning. It is not kept if someone else has logged in by then.
    if (recording && this.#person === currentPerson()) {
      keepRecording({ superBuffer: recording });
      sessionVars.isVideoUnfinished = false;
    }
    if (this.closed) return;
    // Without a video, `isVideoUnfinished` is still true, so the first screen also says that the
    // recording has to be repeated.
    this.#showState(recording ? 'quizOver' : 'introScreen');
    if (!recording) showAlert('somethingwentwrong');
  }

  /** If the phone sleeps or takes the camera away, answers are missing and the recording has to start again. */
  #interrupt(): void {
    // Pending timers would otherwise report a timeout or take a frame on the first screen.
    this.#stopTimers();
    this.#showState('introScreen');
  }

  retakeVideo(): void {
    askConfirmation({
      title: translateText(messages.title.confirmation),
      message: translateText(messages.subject.videoRetake),
      callBack: () => void this.startVerification(),
    });
  }

  /**
   * Three steps in a row: the signature must exist, the candidate confirms, and then the video is
   * sent.
   */
  uploadConfirm(): void {
    this.#onceSigned(() =>
      askToAccept(() => void this.submitManager(), {
        message: translateText(messages.subject.uploadConfirm),
      }),
    );
  }

  /** Without questions, the signature is enough to accept. */
  skip(): void {
    this.#onceSigned(() => askToAccept(() => void this.#accept()));
  }

  /**
   * Signature and video are separate tabs, so the video can be ready first. Closing the alert then
   * leads to the signature tab.
   */
  #onceSigned(callback: () => void): void {
    if (isSigned()) callback();
    else showAlert({ text: translateText('Please sign first.') }, { callBack: this.sign });
  }

  /**
   * Compares the faces, sends the video and accepts, in this order, and stops at the first step
   * that fails. If only accepting fails, `#uploaded` still holds the same file, and the next
   * attempt goes straight to accepting.
   */
  async submitManager(): Promise<void> {
    const { superBuffer } = recorded();
    if (!superBuffer || this.#sending) return;
    if (superBuffer !== this.#uploaded) {
      if (needsFaceCheck() && !(await compareFaces(this))) return;
      if (!(await this.uploadVideoAndSubmitForm(superBuffer))) return;
      this.#uploaded = superBuffer;
    }
    await this.#accept();
  }

  /**
   * Returns true once the service has answered and the view is still open. `submitManager` does
   * not accept the offer otherwise.
   */
  async uploadVideoAndSubmitForm(recording: File): Promise<boolean> {
    const sending = new AbortController();
    this.#sending = sending;
    this.#showSending(true);
    const bar = this.find<HTMLProgressElement>('progress');
    const FileObject = recordingFile(recording, sessionVars.ApplicantId || 'Video');
    const reply = await upload(
      'AcceptanceVideo',
      { UploadType: 'OfferLetter', FileObject },
      {
        view: this,
        signal: sending.signal,
        // `share` is a fraction: 0.5 fills half of the bar.
        progress: (share) => {
          if (bar) bar.value = share;
        },
      },
    );
    this.#sending = undefined;
    // Someone who has left the page must not accept the offer by an upload that finishes
    // afterwards.
    if (this.closed) return false;
    this.#showSending(false);
    return !!reply;
  }

  /**
   * "Retake" and "Submit" are hidden while sending, so the video cannot be replaced during its
   * upload.
   */
  #showSending(isSending: boolean): void {
    setVisible('.sending', isSending, this.el);
    setVisible('.review_actions', !isSending, this.el);
  }

  /**
   * Just gives the signal. The waiting `uploadVideoAndSubmitForm` then ends and brings the buttons
   * back.
   */
  stopSending(): void {
    this.#sending?.abort();
  }

  /**
   * When this resolves to true, `acceptOffer` has already dropped the recording and opened the
   * next page, so the message appears there. Any other answer shows no success.
   */
  async #accept(): Promise<void> {
    if (await acceptOffer()) toastAlert(translateText('Verificaton done successfully.'), 4000);
  }
}

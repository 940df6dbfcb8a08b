// The job's questions. Some are answered on video, the others by choosing an option. The recording is uploaded while
// the applicant answers the rest. If it is interrupted, the applicant continues with the same question.
import { showAlert } from '../../app/notices';
import { protectUnread } from '../../app/second-tap';
import { translateText } from '../../app/translation';
import { startCountdown } from '../../capture/countdown';
import { isApple, openRecorder, type Recorder } from '../../capture/recorder';
import type { Quiz, QuizQuestion } from '../../contracts/recruitment-files';
import { type Id, sameId } from '../../lib/ids';
import { LiveView } from '../../screen/live-view';
import type { CallOptions } from '../../service/wire/frames';
import { currentJob, jobSettings, recruitmentCall } from '../../service/wire/recruitment';
import { Loaded } from '../../shell/loaded';
import { isSpoken, type QuizProgress, resumeQuiz } from './quiz';
import { QuizAnswers } from './quiz-answers';
import { quizTemplate } from './quiz-template';
import { savedProgress, saveProgress } from './saved-progress';
import type { ApplicationFrame } from './tab';

const answerSeconds = 300;
/** The minimum length of an answer on video, until which "Next" is disabled. */
const nextDelay = 30_000;

export class QuizView extends LiveView<{ frame: ApplicationFrame }> {
  readonly answers = new QuizAnswers(this);
  readonly canRecord = !isApple();
  readonly quiz = new Loaded(this, (options) => this.getQuizData(options));
  state: 'introScreen' | 'noData' | 'currentQuestion' | 'quizOver' = 'noData';
  asked: readonly QuizQuestion[] = [];
  progress: QuizProgress = { asked: [], position: -1, chosen: {} };
  recorder?: Recorder;
  timeLeft = '';
  /** True once the current video answer has its minimum length. */
  isLongEnough = false;
  /** True from "Submit" until the last recording and the answers have been sent. */
  sending = false;
  #opening = false;
  /** The IDs of the questions that are answered in the current recording. */
  #answered: Id[] = [];
  #stopTimers = () => {};

  constructor(options: { frame: ApplicationFrame }) {
    super(options);
    const { outbox } = this.answers;
    outbox.listen(this, () => {
      if (!this.closed) this.render();
    });
    void this.quiz.load();
  }

  override template() {
    return quizTemplate(this);
  }

  protected override onRender(): void {
    const live = this.find<HTMLVideoElement>('video');
    if (live && !live.srcObject) this.recorder?.showIn(live);
  }

  protected override onClose(): void {
    void this.#endRecording();
  }

  #show(state: QuizView['state']): void {
    this.state = state;
    this.render();
  }

  // --- Questions and navigation ---

  async getQuizData(options: CallOptions): Promise<Quiz | undefined> {
    const { quiz: saved } = savedProgress();
    if (saved?.sent) {
      this.state = 'quizOver';
      return {};
    }
    const { requisitionId } = currentJob();
    const reply = await recruitmentCall('QuizDetails', { requisitionId }, { ...options, loader: false });
    await this.answers.outbox.restored;
    if (reply && !this.closed) this.#resumeQuiz(reply.data ?? {}, saved);
    return reply && (reply.data ?? {});
  }

  #resumeQuiz({ configuration, questions: given }: Quiz, saved?: QuizProgress): void {
    const questions = given ?? [];
    // The page was closed before the reply to the answers. After them, some services return no questions.
    if (saved?.submitted && !questions.length) return this.#finish(saved);
    this.progress = resumeQuiz({ configuration, questions }, this.canRecord, saved);
    this.asked = this.progress.asked.flatMap((id) =>
      questions.filter(({ questionId }) => sameId(questionId, id)),
    );
    if (!configuration || !this.asked.length) return;
    this.#returnToMissing();
    this.state = this.progress.position < 0 ? 'introScreen' : 'currentQuestion';
  }

  /** Recordings are lost if the page is closed before they are stored, or if the service refuses them. */
  #returnToMissing(): void {
    const isMissing = (question: QuizQuestion) => isSpoken(question) && !this.answers.isRecorded(question);
    const missing = this.asked.findIndex(isMissing);
    if (missing >= 0 && missing < this.progress.position) this.#saveProgress({ position: missing });
  }

  #saveProgress(change: Partial<QuizProgress>): void {
    this.progress = { ...this.progress, ...change };
    saveProgress({ quiz: this.progress });
  }

  get current(): QuizQuestion | undefined {
    return this.asked[this.progress.position];
  }

  get isLast(): boolean {
    return this.progress.position === this.asked.length - 1;
  }

  get canSkip(): boolean {
    return !jobSettings().isVideoInterviewMandatory;
  }

  /** True if the user can continue to the next question. */
  get canContinue(): boolean {
    const { current } = this;
    if (!current || !isSpoken(current)) return true;
    return this.recorder ? this.isLongEnough : this.answers.isRecorded(current);
  }

  startQuiz(): void {
    void this.#ask(0);
  }

  skipQuiz(): void {
    this.options.frame.goToNextTab();
  }

  selectOption(number: string): void {
    const { current, progress } = this;
    if (current) this.#saveProgress({ chosen: { ...progress.chosen, [current.questionId]: number } });
    this.render();
  }

  goNext(): void {
    if (!this.canContinue || !this.#isAnswered()) return;
    this.#finishAnswer();
    if (!this.isLast) void this.#ask(this.progress.position + 1);
  }

  goPrev(): void {
    const { position } = this.progress;
    const previous = this.asked[position - 1];
    if (previous && isSpoken(previous))
      showAlert({ text: translateText('Previous action for video interview questions is not allowed.') });
    else if (previous) void this.#ask(position - 1);
  }

  #isAnswered(): boolean {
    const { current, progress } = this;
    const missing =
      current && !isSpoken(current) && current.isMandatory && !progress.chosen[current.questionId];
    if (missing) showAlert('selectOption');
    return !missing;
  }

  async #ask(position: number): Promise<void> {
    const question = this.asked[position];
    if (!question || this.#opening) return;
    this.#stopTimers();
    if (!isSpoken(question)) await this.#endRecording();
    else if (!(await this.#record())) return;
    if (this.closed) return;
    this.#saveProgress({ position });
    if (isSpoken(question)) this.#startTimers();
    this.#show('currentQuestion');
    protectUnread(this.el);
    this.find('h3')?.focus();
  }

  // --- Answers on video ---

  /** Asks the current question again, also after an interrupted recording. */
  answerAgain(): void {
    void this.#ask(this.progress.position);
  }

  /** A single recording continues through all questions that are answered on video. */
  async #record(): Promise<boolean> {
    if (this.recorder) return true;
    this.#opening = true;
    this.recorder = await openRecorder({ view: this, onInterrupted: () => void this.#interrupt() });
    this.#opening = false;
    return !!this.recorder;
  }

  #startTimers(): void {
    this.isLongEnough = false;
    this.timeLeft = '';
    const timer = setTimeout(() => {
      this.isLongEnough = true;
      this.render();
    }, nextDelay);
    const stopCountdown = startCountdown({
      seconds: answerSeconds,
      onTick: (text) => {
        this.timeLeft = text;
        this.render();
      },
      onEnd: () => void this.#timeOut(),
    });
    this.#stopTimers = () => {
      clearTimeout(timer);
      stopCountdown();
    };
  }

  /** Turns the camera off, because the applicant may have left. */
  async #timeOut(): Promise<void> {
    await this.#interrupt();
    showAlert({ text: translateText('Quiz time out!!') }, { callBack: () => this.goNext() });
  }

  async #interrupt(): Promise<void> {
    await this.#endRecording();
    if (this.closed) return;
    this.#returnToMissing();
    this.render();
  }

  #finishAnswer(): void {
    const { current } = this;
    if (this.recorder && current && isSpoken(current)) this.#answered.push(current.questionId);
  }

  async #endRecording(): Promise<void> {
    this.#stopTimers();
    const { recorder } = this;
    if (!recorder) return;
    if (this.isLongEnough) this.#finishAnswer();
    // Until the camera has stopped, nothing else can be tapped.
    this.isLongEnough = false;
    const answered = new Set(this.#answered.splice(0));
    const recording = await recorder.stop();
    this.recorder = undefined;
    if (recording && answered.size) this.answers.add(answered, recording);
  }

  async submitQuiz(): Promise<void> {
    if (this.sending || !this.#isAnswered()) return;
    this.sending = true;
    await this.#endRecording();
    const outcome = (await this.answers.sendRecordings()) ? await this.#sendAnswers() : undefined;
    this.sending = false;
    if (this.closed) return;
    const { isSaved, text } = outcome ?? {};
    if (isSaved) this.#finish();
    else {
      this.#returnToMissing();
      this.render();
    }
    if (isSaved === undefined) return;
    const callBack = () => this.options.frame.goToNextTab();
    const standard = isSaved ? 'quizSubmitSuccess' : 'quizSubmitFailure';
    showAlert(text ? { text } : standard, { callBack }, isSaved ? 'alert' : 'error');
  }

  async #sendAnswers(): ReturnType<QuizAnswers['send']> {
    const { progress, asked, quiz } = this;
    if (this.closed) return undefined;
    // The page may be closed before the reply.
    this.#saveProgress({ submitted: true });
    const outcome = await this.answers.send(quiz.data?.configuration?.quizId ?? 0, asked, progress);
    const isUnanswered = outcome ? outcome.isSaved === undefined : progress.submitted;
    if (!this.closed) this.#saveProgress({ submitted: isUnanswered });
    return outcome;
  }

  #finish(progress = this.progress): void {
    const { outbox } = this.answers;
    this.#saveProgress({ ...progress, sent: true, chosen: {} });
    outbox.remove(...outbox.files());
    this.#show('quizOver');
  }
}

// The markup of the quiz: instructions, one question at a time, and the confirmation.
import './quiz.css';
import { html, nothing, type TemplateResult } from 'lit-html';
import circleCheck from 'lucide-static/icons/circle-check.svg?raw';
import video from 'lucide-static/icons/video.svg?raw';
import { translateText } from '../../app/translation';
import { outboxRow } from '../../capture/outbox-row';
import { videoInstructions } from '../../capture/video-instructions';
import type { QuizQuestion } from '../../contracts/recruitment-files';
import { icon } from '../../screen/icon';
import type { Markup } from '../../screen/view';
import { isSpoken, optionsOf } from './quiz';
import type { QuizView } from './quiz-view';

const instructionsWithoutVideo = [
  'Click on start to answer the multiple choice questions.',
  'You can go previous and next to reanswer the quesiton before submission.',
  'Answers can be submitted only once.',
];

/**
 * Draws only from the view's fields and keeps no state of its own. The handlers call view methods,
 * and those render again when something has changed. The timer is in the header only while a
 * recorder is open, and its text stays empty until the countdown's first tick.
 */
export function quizTemplate(view: QuizView): TemplateResult {
  return html`<section class="card quiz">
    <header>
      <h2>${translateText('Quiz')}</h2>
      ${
        view.recorder
          ? html`<p class="timer" role="timer">${translateText('Timer')} <span>${view.timeLeft}</span></p>`
          : nothing
      }
    </header>
    ${content(view)}
  </section>`;
}

/**
 * The order of the checks matters. The view's state starts as 'noData', so without the check for
 * data the applicant would read that there are no questions while they are still loading. The view
 * sets the state before its loader returns, so it is settled once data is there.
 */
function content(view: QuizView): Markup {
  const { data, failed, reason } = view.quiz;
  if (failed) {
    // A failure that comes with a reason also gets a "Next" button, which leaves the quiz even
    // where canSkip is false.
    return html`${view.quiz.orTryAgain('The questions could not be loaded.')}
      ${reason ? button('Next', 'skip_h', () => view.skipQuiz()) : nothing}`;
  }
  if (!data) return html`<p class="soft" role="status">${translateText('Loading...')}</p>`;
  return screens[view.state](view);
}

type Act = () => unknown;
/**
 * Translates the label itself, so callers pass the untranslated text. The hook may hold several
 * class names, as in 'quiet skip_h'.
 */
const button = (label: string, hook: string, act: Act, disabled = false) => html`
  <button type="button" class="button ${hook}" ?disabled=${disabled} @click=${act}>${translateText(label)}</button>`;

/**
 * Keyed by the view's state type, so a state added there without a screen here does not compile.
 */
const screens: Record<QuizView['state'], (view: QuizView) => TemplateResult> = {
  introScreen: (view) => html`
    <h3>${translateText('Instructions')}</h3>
    <ol>
      ${(view.canRecord ? videoInstructions : instructionsWithoutVideo).map((text) => html`<li>${translateText(text)}</li>`)}
    </ol>
    <div class="actions">
      ${view.canSkip ? button('Skip', 'quiet skip_h', () => view.skipQuiz()) : nothing}
      ${button('Start', 'start_h', () => view.startQuiz())}
    </div>`,

  noData: (view) => html`
    <p>${translateText('No questions present as of now.')}</p>
    ${button('Next', 'skip_h', () => view.skipQuiz())}`,

  quizOver: (view) => html`
    <p class="sent">${icon(circleCheck)} ${translateText('Your answers have been sent.')}</p>
    ${button('Next', 'skip_h', () => view.skipQuiz())}`,

  // There is no current question while the position is -1 or beyond the list; the screen is then
  // empty instead of failing.
  currentQuestion: (view) => (view.current ? question(view, view.current) : html``),
};

/**
 * Positions count from 0, so the first of six questions is shown as "1 / 6". The heading has a
 * tabindex of -1 because the view moves the focus to it after each change of question.
 */
function question(view: QuizView, asked: QuizQuestion): TemplateResult {
  const spoken = isSpoken(asked);
  const { position } = view.progress;
  // canContinue is true for every multiple choice question, so a mandatory one without an answer
  // does not disable the button; goNext and submitQuiz check that when it is tapped. A video
  // question disables it until the answer is long enough or, with no recorder open, until a
  // recording of it exists.
  const isDisabled = view.sending || !view.canContinue;
  return html`
    <p class="soft small">${position + 1} / ${view.asked.length}</p>
    <h3 tabindex="-1">${position + 1} . ${asked.questionText}</h3>
    ${spoken ? recording(view) : options(view, asked)}
    <div class="actions">
      ${spoken ? nothing : button('Prev', 'quiet prev_h', () => view.goPrev(), !position || view.sending)}
      ${
        view.isLast
          ? button(view.sending ? 'Sending…' : 'Submit', 'submit_h', () => view.submitQuiz(), isDisabled)
          : button('Next', 'next_h', () => view.goNext(), isDisabled)
      }
    </div>
    ${sending(view)}`;
}

/** Shows failed uploads at once, but those in progress only while the quiz is being submitted. */
function sending(view: QuizView): TemplateResult {
  const shown = view.answers.outbox.files().filter(({ state }) => view.sending || state === 'failed');
  return html`<ul class="parcels">${shown.map((item) => outboxRow(view.answers.outbox, item, { fixed: true }))}</ul>`;
}

/**
 * The value is the number of the option field, not the place in the list: if option2 is empty, the
 * first and third options keep the numbers '1' and '3' and the letters A and C. The checked state
 * is bound as a property, because the attribute no longer affects a radio button once the user has
 * tapped it, and lit-html reuses these inputs for the next question.
 */
function options(view: QuizView, asked: QuizQuestion): TemplateResult {
  return html`<div role="radiogroup" aria-label=${asked.questionText} class="options">
    ${optionsOf(asked).map(
      ({ number, letter, text }) => html`<label class="answer-box">
        <input
          type="radio"
          name="option"
          value=${number}
          .checked=${view.progress.chosen[asked.questionId] === number}
          ?disabled=${view.sending}
          @change=${() => view.selectOption(number)}
        />
        <span class="letter">${letter}</span> ${text}
      </label>`,
    )}
  </div>`;
}

/**
 * The video element is drawn without a source; the view connects the camera to it after rendering.
 * With no recorder open, the text depends on whether the outbox holds a recording for this
 * question.
 */
function recording(view: QuizView): TemplateResult {
  if (view.recorder) return html`<video aria-label=${translateText('Your camera')}></video>`;
  const recorded = view.current && view.answers.isRecorded(view.current);
  // At position 0 there is no earlier answer, so the text does not claim that one is saved.
  const again = view.progress.position
    ? 'The recording has stopped. Please answer this question again; what came before is saved.'
    : 'The recording has stopped. Please answer this question again.';
  return html`<div class="empty">
    <p>
      ${translateText(
        recorded ? 'The recording has stopped. Your answer is saved: go on, or give it again.' : again,
      )}
    </p>
    <button type="button" class="button quiet again_h" ?disabled=${view.sending} @click=${() => view.answerAgain()}>
      ${icon(video)} ${translateText(recorded ? 'Answer again' : 'Answer this question')}
    </button>
    ${recorded || !view.canSkip ? nothing : button('Skip all questions', 'quiet skip_h', () => view.skipQuiz())}
  </div>`;
}

// The markup of the video's screens: instructions, recording with questions, and playback.
import { html, nothing, type TemplateResult } from 'lit-html';
import { sessionVars } from '../../app/session';
import { translateText } from '../../app/translation';
import { videoInstructions } from '../../capture/video-instructions';
import type { AcceptanceQuestion } from '../../contracts/acceptance';
import { lastStepName } from './accept-offer';
import type { VideoState, VideoView } from './video';

/**
 * The view's `state` selects the screen below the heading. The heading can take the focus by code,
 * which `VideoView` uses to announce a new screen.
 */
export function videoTemplate(view: VideoView): TemplateResult {
  return html`<h2 class="visually-hidden" tabindex="-1">${translateText(lastStepName())}</h2>
    ${screens[view.state](view)}`;
}

/**
 * The type demands a screen for each `VideoState`, so a new state does not compile without one.
 * Some elements are left empty for `VideoView` to fill after rendering: the company's
 * instructions, the question, the time left, and the sources of both videos.
 */
const screens: Record<VideoState, (view: VideoView) => TemplateResult> = {
  introScreen: (view) => html`
    <p class="badge" ?hidden=${!sessionVars.isVideoUnfinished}>
      ${translateText('The recording was interrupted. Please record it again.')}
    </p>
    <h3>${translateText('Instructions')}</h3>
    <div class="company-text instructions" dir="auto">
      ${
        sessionVars.appointment?.instructions?.instructions
          ? nothing
          : html`<ul>${videoInstructions.map((text) => html`<li>${translateText(text)}</li>`)}</ul>`
      }
    </div>
    <button type="button" class="button wide" @click=${view.startVerification}>${translateText('Start')}</button>`,

  // Shown if the company asks no question. No camera is needed, and the button leads to the
  // acceptance itself.
  noData: (view) => html`<p>${translateText('This last step accepts the offer.')}</p>
    <button type="button" class="button wide" @click=${view.skip}>${translateText('Accept Offer')}</button>`,

  // "Next" starts disabled and "Finish" hidden. `#showQuestion` switches both for each question,
  // without rendering this screen again, so the live picture keeps running.
  currentQuestion: (view) => html`
    <p class="timer" role="timer">${translateText('Timer')} <span class="time_left"></span></p>
    <div class="question"></div>
    <video class="live" aria-label=${translateText('Your camera')}></video>
    <div class="actions">
      <button type="button" class="button next_h" disabled @click=${view.goNext}>${translateText('Next')}</button>
      <button type="button" class="button finish_h" hidden @click=${view.finishQuiz}>${translateText('Finish')}</button>
    </div>`,

  // The buttons and the progress take turns: `#showSending` hides one group while it shows the
  // other. The bar runs from 0 to 1, the share of the video that has been sent.
  quizOver: (view) => html`
    <video class="player" controls controlslist="nodownload" muted playsinline aria-label=${translateText('Your video')}>
      ${translateText('Your browser does not support video')}
    </video>
    <div class="actions review_actions">
      <button type="button" class="button quiet" @click=${view.retakeVideo}>${translateText('Retake')}</button>
      <button type="button" class="button" @click=${view.uploadConfirm}>${translateText('Submit')}</button>
    </div>
    <div class="sending" hidden>
      <p role="status">${translateText('Sending your video…')}</p>
      <progress max="1" value="0" aria-label=${translateText('Sending your video…')}></progress>
      <button type="button" class="button quiet" @click=${view.stopSending}>${translateText('Cancel')}</button>
    </div>`,
};

/**
 * A question of type "number", in upper or lower case, can have digits to show: "4-7-1" is split
 * into three separate boxes. Other types and an absent `number` give an empty list and no
 * paragraph. `position` counts from 1.
 */
export function question({ question: text, questionType, number }: AcceptanceQuestion, position: number) {
  const digits = questionType?.toLowerCase() === 'number' && number ? number.split('-') : [];
  return html`<h3 tabindex="-1">${position} . ${text}</h3>
    ${digits.length ? html`<p class="digits">${digits.map((digit) => html`<span>${digit}</span>`)}</p>` : nothing}`;
}

// The markup of home: the greeting, the offer's key facts, the company's message, and the buttons for the decision.
import { html, nothing, type TemplateResult } from 'lit-html';
import calendar from 'lucide-static/icons/calendar-days.svg?raw';
import clock from 'lucide-static/icons/clock.svg?raw';
import mapPin from 'lucide-static/icons/map-pin.svg?raw';
import { translateDate } from '../../app/on-screen';
import { navigate } from '../../app/router';
import { translateCount, translateText } from '../../app/translation';
import { icon } from '../../screen/icon';
import { candidate } from '../../service/candidate/record';
import { offerButtons } from '../../shell/offer-buttons';
import { companyLogo, portrait } from '../../shell/pictures';
import { decisionControls } from './decision-controls';
import type { HomeView } from './home';

/**
 * Combines the candidate's record with the view's strip. Handlers are passed on as bare functions,
 * and lit-html does not call them as methods of the view, so they must not count on that for
 * "this".
 */
export function homeTemplate(view: HomeView): TemplateResult {
  const { companyLogo: logo, candidateFirstName, applicantPhoto } = candidate();
  // The section "welcomemsg" is empty and holds no expression, so a new render leaves alone any
  // content placed there from outside.
  return html`<div class="page wide home">
    ${expiryStrip(view)}
    <section class="welcome">
      ${companyLogo(logo)}
      <p class="greeting">
        ${translateText('Welcome')} <span id="name">${candidateFirstName}</span>&#8239;!
      </p>
      ${portrait(applicantPhoto)} ${offerButtons()}
      <h2 class="hero">${translateText('Congratulations!')}</h2>
      ${keyFacts()}
    </section>
    <div class="answer">
      <section class="card company-text" dir="auto" id="welcomemsg" aria-label=${translateText('A message from the company')}></section>
      ${decision(view)}
    </div>
  </div>`;
}

function expiryStrip({ strip }: HomeView): TemplateResult {
  // The strip is hidden rather than left out, because setTimer looks up "timeStatus" and gives up
  // if it is missing. That element has no expression inside, since setTimer overwrites its text
  // every second and would destroy what lit-html keeps there.
  return html`<section class="expiry req_ext_sec_h" ?hidden=${!strip?.text}>
    ${icon(clock)}
    <p>
      <span id="textStatus">${strip?.text && translateCount(strip.text)}</span>
      <strong id="timeStatus" role="timer" ?hidden=${strip?.deadline === undefined}></strong>
    </p>
  </section>`;
}

function keyFacts() {
  const { joining, location, designation } = candidate();
  // A fact with an empty text gets no list item, so a candidate without a location sees only the
  // joining date. The hidden label tells screen readers what the icon shows to others.
  const facts = [
    [calendar, 'Joining date', translateDate(joining?.text)],
    [mapPin, 'Place of work', location],
  ] as const;
  return html`<p class="designation">${designation}</p>
    <ul class="key-facts">
      ${facts.map(([picture, label, text]) => (text ? html`<li>${icon(picture)} <span class="visually-hidden">${translateText(label)}:</span> ${text}</li>` : nothing))}
    </ul>`;
}

/**
 * Every group of buttons stays in the page, and decisionControls only determines which are hidden.
 * For an unstaged trainee who may not reject, "ConfirmLater" shows two groups: the disabled "Offer
 * Accepted" and the button for the joining date.
 */
function decision(view: HomeView): TemplateResult {
  const { reject, accept, single, updateJoiningDate, next } = decisionControls(candidate());
  // Without a strip there is no deadline to respect, so accepting is allowed and no extension is
  // offered. If canAccept is false, only "Accept" is disabled; "Reject" and the training button do
  // not depend on it.
  const { canAccept = true, canRequestExtension = false } = view.strip ?? {};
  return html`<section class="decision" aria-label=${translateText('Your answer')}>
    <div class="actions request_extension_cont_h" ?hidden=${!canRequestExtension}>
      <button type="button" class="button request_extension_h" @click=${view.requestOfferExtension}>
        ${translateText('Request Extension')}
      </button>
    </div>
    <div class="actions confirm_joining_h" ?hidden=${!updateJoiningDate}>
      <button
        type="button"
        class="button confirm_offer_h"
        ?disabled=${!updateJoiningDate}
        @click=${view.confirmJoining}
      >
        ${translateText('Update tentative joining date')}
      </button>
    </div>
    <div class="actions 3_btn_container_h RejectActionAvailable_div_h" ?hidden=${!reject && !accept}>
      <button type="button" class="button danger reject_offer_h" ?hidden=${!reject} @click=${view.rejectOffer}>
        ${translateText('Reject')}
      </button>
      <button
        type="button"
        class="button accept_offer_h"
        ?hidden=${!accept}
        ?disabled=${!canAccept}
        @click=${view.acceptOffer}
      >
        ${translateText('Accept')}
      </button>
    </div>
    <div class="actions RejectActionNotAvailable_div_h" ?hidden=${!single}>
      <button
        type="button"
        class="button accept_offer_training_available_h"
        ?disabled=${single?.disabled}
        @click=${view.acceptOfferForTrainingEnabled}
      >
        ${single && translateText(single.label)}
      </button>
    </div>
    <div class="actions" ?hidden=${!next}>
      <button type="button" class="button" @click=${() => navigate('dashboard')}>
        ${translateText('See what comes next')}
      </button>
    </div>
  </section>`;
}

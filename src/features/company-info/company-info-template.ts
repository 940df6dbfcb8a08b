// The markup of the company's page, with built-in text for companies that have not written any.
import { html, nothing, type TemplateResult } from 'lit-html';
import play from 'lucide-static/icons/circle-play.svg?raw';
import { translateText } from '../../app/translation';
import { icon } from '../../screen/icon';
import { candidate } from '../../service/candidate/record';
import type { CompanyInfoView } from './company-info';
import type { CompanyVideo } from './video';

/** A heading and its paragraphs. */
type BuiltIn = readonly [title: string, ...paragraphs: string[]];

const product: BuiltIn = [
  'About VelkHR',
  'VelkHR brings people and their new companies together, from the first offer to the first day at work. Documents, answers and good news reach you here, wherever you are.',
  'Our hope is simple: nobody should feel lost in a new job.',
];

/**
 * Takes the place of the product's text for those who see the bank's page, but also gives way to a
 * text that was loaded.
 */
const clientBank: BuiltIn = [
  'About TARV',
  'TARV is a bank for everyday life: for the first salary, the first home and the plans that follow. Its people learn together from the first week on, and what you learn here stays with you.',
];

export function companyInfoTemplate(view: CompanyInfoView): TemplateResult {
  const { page, showsClientBank } = view;
  const { companyLogo, companyName = '' } = candidate();
  // The bank's logo goes before the company's own. An empty companyLogo also falls through to the
  // default, which `??` would not allow.
  const logo = showsClientBank ? 'img/tarv_logo.svg' : companyLogo || 'img/new_logo.svg';
  return html`<article class="page narrow company-info">
    <img class="company-page-logo" src=${logo} height="96" alt=${showsClientBank ? 'TARV' : companyName} />
    <h2 class="visually-hidden">${translateText('Your company')}</h2>
    ${page.data || page.failed ? content(view, showsClientBank ? clientBank : product) : waiting()}
  </article>`;
}

/**
 * Runs when there is data or loading has failed. After a failure there may be no data, so every
 * access to it is optional: the video is left out, and the built-in text appears above the message
 * about the failure.
 */
function content(view: CompanyInfoView, [title, ...paragraphs]: BuiltIn): TemplateResult {
  const { data } = view.page;
  // A function, so that the built-in text is made and translated only when the company has none.
  const builtIn = () => html`<h3>${translateText(title)}</h3>
    ${paragraphs.map((text) => html`<p>${translateText(text)}</p>`)}`;
  return html`${data?.video ? videoArea(view, data.video) : nothing}
    <section class="card company-text" dir="auto">${data?.text ?? builtIn()}</section>
    ${view.page.orTryAgain('Your company’s own page could not be loaded.')}`;
}

/**
 * A player video gets a button, since it opens outside the page; a frame is embedded. Whatever
 * remains is played by the browser's own video element.
 */
function videoArea(view: CompanyInfoView, video: CompanyVideo): TemplateResult {
  if (video.kind === 'player') {
    return html`<button type="button" class="button quiet showVideo" @click=${view.showVideo}>
      ${icon(play)} ${translateText('Show Video')}
    </button>`;
  }
  if (video.kind === 'frame') {
    return html`<iframe class="video" src=${video.address} title=${translateText('Company video')} allowfullscreen></iframe>`;
  }
  // Preloading is limited to metadata, so that the video itself is not fetched before somebody
  // plays it. With `nothing`, the type attribute is left out and the browser finds out the format
  // itself.
  return html`<video class="video" controls controlslist="nodownload" playsinline preload="metadata">
    <source src=${video.address} type=${video.type ?? nothing} />
    ${translateText('Your browser does not support video')}
  </video>`;
}

/** Reserves the space of the video, so that the page does not jump. */
const waiting = () => html`<div class="waiting video" aria-hidden="true"></div>
  <p class="soft" role="status">${translateText('Opening your company’s page…')}</p>`;

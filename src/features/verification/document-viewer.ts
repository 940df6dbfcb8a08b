// Shows the candidate's files in a row that can be swiped: one at a time on a phone, two side by side on a wide screen.
import './document-viewer.css';
import { html, nothing } from 'lit-html';
import { guard } from 'lit-html/directives/guard.js';
import { repeat } from 'lit-html/directives/repeat.js';
import left from 'lucide-static/icons/chevron-left.svg?raw';
import right from 'lucide-static/icons/chevron-right.svg?raw';
import open from 'lucide-static/icons/external-link.svg?raw';
import cross from 'lucide-static/icons/x.svg?raw';
import larger from 'lucide-static/icons/zoom-in.svg?raw';
import smaller from 'lucide-static/icons/zoom-out.svg?raw';
import { announce } from '../../app/announce';
import { app } from '../../app/app';
import { closePopupView, type PopupOptions } from '../../app/popups';
import { translateText } from '../../app/translation';
import { isPicture, openStoredFile } from '../../capture/stored';
import { icon } from '../../screen/icon';
import { LiveView } from '../../screen/live-view';
import type { Markup } from '../../screen/view';
import { decisionButtons } from './decisions';
import { remarksOn } from './remark-box';
import { fileName, type Review, type ReviewedDocument } from './review';
import { Zoom } from './zoom';

interface Slide {
  /** Identifies the file, however often the documents are loaded again. */
  key: string;
  document: ReviewedDocument;
  address: string;
  title: string;
}

class DocumentViewer extends LiveView<PopupOptions & { review: Review; first: string }> {
  #selected = this.#slides.find(({ document }) => document.id === this.options.first);
  readonly #zooms = new Map<Element, Zoom>();
  /** Pictures that the browser cannot show; they get the "Open" button that other files have. */
  readonly #broken = new Set<string>();
  #observer?: IntersectionObserver;
  /** The keys of the slides. */
  #drawn: readonly string[] = [];

  constructor(options: { review: Review; first: string }) {
    super(options);
    this.onceClosed(options.review.on('change', () => this.#update()));
    this.onceClosed(() => this.#observer?.disconnect());
  }

  /** If the candidate has sent another file for the selected document, that one is shown. */
  #update(): void {
    const isNew = ({ key, document }: Slide) =>
      document.id === this.#selected?.document.id && !this.#drawn.includes(key);
    this.#selected = this.#slides.find(isNew) ?? this.#selected;
    this.render();
  }

  get #slides(): readonly Slide[] {
    return (this.options.review.documents ?? []).flatMap((document) =>
      document.files.map((address, index, { length }) => ({
        key: `${document.id}/${fileName(address)}`,
        document,
        address,
        title: length > 1 ? `${document.name} (${index + 1}/${length})` : document.name,
      })),
    );
  }

  /** The index of the selected slide or, if its file has been deleted, of another one of the same document. */
  get #current(): number {
    const slides = this.#slides;
    const { key, document } = this.#selected ?? {};
    const same = slides.findIndex((slide) => slide.key === key);
    if (same >= 0) return same;
    const next = slides.findIndex((slide) => slide.document.id === document?.id);
    return Math.max(0, next);
  }

  override template(): Markup {
    const slides = this.#slides;
    const shown = slides[this.#current];
    // Not `disabled`, because the last press of "Next" would lose the focus, and the arrow keys with it.
    const tool = (picture: string, label: string, act: () => void, off = false) =>
      html`<button type="button" class="icon-button" aria-label=${translateText(label)} aria-disabled=${off} @click=${act}>
        ${icon(picture)}
      </button>`;
    const zoomable = !!shown && this.#isPicture(shown);
    return html`<section class="document-viewer" role="dialog" aria-modal="true" aria-labelledby="viewer-title" aria-describedby="viewer-document"
      @keydown=${this.#onKey}>
      <header>
        <h2 id="viewer-title">${this.options.review.candidate.CandidateName}</h2>
        ${tool(smaller, 'Smaller', () => this.#zoom(1 / 1.5), !zoomable)}
        ${tool(larger, 'Larger', () => this.#zoom(1.5), !zoomable)}
        ${tool(cross, 'Close', () => closePopupView(this))}
      </header>
      <ul id="slider" class="doc_slider_ul_h">${repeat(slides, ({ key }) => key, this.#slide)}</ul>
      <div class="viewer-actions">
        ${shown ? remarksOn(this.options.review, shown.document) : nothing}
        ${tool(left, 'Previous document', () => this.#goTo(this.#current - 1), this.#current <= 0)}
        ${shown ? decisionButtons(this.options.review, shown.document) : nothing}
        ${tool(right, 'Next document', () => this.#goTo(this.#current + 1), this.#current >= slides.length - 1)}
      </div>
    </section>`;
  }

  #slide = (slide: Slide, index: number): Markup => {
    const { key, address, title } = slide;
    const isSelected = index === this.#current;
    // A new URL of the same file would load the picture again.
    const picture =
      () => html`<div class="zoom-box"><img src=${guard([key], () => address)} alt="" draggable="false"
      @error=${() => this.#markBroken(key)} /></div>`;
    // Tab must lead from a document to its decision, not to the next document.
    const openButton = () => html`<button type="button" class="button quiet download_doc_pdf"
      aria-label="${translateText('Open')}: ${title}" tabindex=${isSelected ? 0 : -1} @click=${() => openStoredFile(address)}>
      ${icon(open)} ${translateText('Open')}
    </button>`;
    return html`<li class=${isSelected ? 'selectedrating' : ''} @click=${() => this.#select(index)}>
      <h3 id=${isSelected ? 'viewer-document' : nothing}>${title}</h3>
      ${this.#isPicture(slide) ? picture() : openButton()}
    </li>`;
  };

  protected override onRender(): void {
    for (const box of this.findAll('.zoom-box')) {
      const picture = box.querySelector('img');
      if (picture && !this.#zooms.has(box)) this.#zooms.set(box, new Zoom(box, picture));
    }
    const keys = this.#slides.map(({ key }) => key);
    if (String(keys) !== String(this.#drawn)) queueMicrotask(() => this.#showSelected());
    this.#drawn = keys;
  }

  /** Scrolls to the selected document, and selects whichever one is swiped into view. */
  #showSelected(): void {
    const slides = this.findAll('#slider > li');
    slides[this.#current]?.scrollIntoView({ behavior: 'instant', inline: 'start', block: 'nearest' });
    this.#observer?.disconnect();
    const seen = new Set<Element>();
    this.#observer = new IntersectionObserver(
      (changes) => {
        for (const { target, intersectionRatio } of changes)
          seen[intersectionRatio > 0.6 ? 'add' : 'delete'](target);
        const current = slides[this.#current];
        if (current && !seen.has(current) && seen.size)
          this.#select(slides.findIndex((slide) => seen.has(slide)));
      },
      { root: this.find('#slider'), threshold: [0.4, 0.6, 0.8] },
    );
    for (const slide of slides) this.#observer.observe(slide);
  }

  #isPicture = ({ key, address }: Slide): boolean => isPicture(address) && !this.#broken.has(key);

  #markBroken(key: string): void {
    this.#broken.add(key);
    this.render();
  }

  #select(index: number): void {
    if (index === this.#current) return;
    this.#selected = this.#slides[index];
    this.render();
    announce(this.#selected?.title ?? '');
  }

  #goTo(index: number): void {
    const slide = this.findAll('#slider > li')[index];
    if (!slide) return;
    this.#select(index);
    slide.scrollIntoView({ inline: 'nearest', block: 'nearest' });
  }

  #zoom(factor: number): void {
    const box = this.find('.selectedrating .zoom-box');
    if (box) this.#zooms.get(box)?.by(factor);
  }

  #onKey = ({ key, target }: KeyboardEvent): void => {
    if (target instanceof Element && target.matches('.zoomed')) return;
    const forward = document.dir === 'rtl' ? 'ArrowLeft' : 'ArrowRight';
    if (key === 'ArrowLeft' || key === 'ArrowRight') this.#goTo(this.#current + (key === forward ? 1 : -1));
  };
}

app.views.documentViewer = DocumentViewer;

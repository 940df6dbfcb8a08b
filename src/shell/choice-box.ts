// A select for long lists: shows all options on tap and filters them while typing.
import './choice-box.css';
import { html, nothing, render, type TemplateResult } from 'lit-html';
import down from 'lucide-static/icons/chevron-down.svg?raw';
import { announce } from '../app/announce';
import { translateText } from '../app/translation';
import { toSearchText } from '../lib/texts';
import { icon } from '../screen/icon';
import { View } from '../screen/view';

export interface Choice {
  id: string;
  text: string;
}

export interface ChoiceBoxOptions {
  /** The input's id. The ids of the other elements are derived from it. */
  id: string;
  /** For screen readers only. The screen has its own visible label. */
  label: string;
  placeholder: string;
  /** Options that are already loaded. An empty list is loaded again when it is opened. */
  choices?: readonly Choice[];
  load(): Promise<readonly Choice[] | undefined>;
  chosen?: Choice;
  mandatory?: boolean;
  /** The text of the option that clears the selection. Without it, a selection can only be changed. */
  clearText?: string;
  onChange(choice: Choice | undefined): void;
}

/** Nobody scrolls further than this. People type to narrow the list instead. */
const maxShown = 100;

/** Keeps the focus in the input, because losing it closes the list. */
const keepFocus = (event: Event): void => event.preventDefault();

export class ChoiceBox extends View<ChoiceBoxOptions> {
  #shown: readonly (Choice | undefined)[] = [];
  #hasMore = false;
  #active = -1;
  #query = '';
  #choices: readonly Choice[];
  #isLoading = false;

  constructor(options: ChoiceBoxOptions) {
    super(options);
    this.#choices = options.choices ?? [];
    this.el.className = 'choice-box';
    this.el.addEventListener('focusout', ({ relatedTarget }) => {
      const target = relatedTarget as Element | null;
      // Popups give the focus back, and the user goes on typing.
      if (!this.el.contains(target) && !target?.closest('[aria-modal]')) this.#close();
    });
    void this.#load();
  }

  override template(): TemplateResult {
    const { id, label, placeholder, chosen, mandatory = false } = this.options;
    return html`
      <label for=${id} class="visually-hidden">${translateText(label)}</label>
      <div class="choice-control">
        <input
          id=${id}
          type="text"
          role="combobox"
          aria-expanded="false"
          aria-controls="${id}-list"
          aria-autocomplete="list"
          aria-required=${mandatory}
          autocomplete="off"
          placeholder=${translateText(placeholder)}
          .value=${chosen?.text ?? ''}
          @click=${this.#showAll}
          @input=${this.#type}
          @keydown=${this.#onKeyDown}
        />
        <button type="button" class="icon-button" tabindex="-1" aria-label=${translateText('Show the list')}
          @mousedown=${keepFocus} @click=${this.#toggle}>${icon(down)}</button>
      </div>
      <ul id="${id}-list" role="listbox" aria-label=${translateText(label)} hidden></ul>`;
  }

  async #load(): Promise<void> {
    if (this.#isLoading) return;
    this.#isLoading = true;
    this.#choices = (await this.options.load()) ?? this.#choices;
    this.#isLoading = false;
    if (this.#isOpen) this.#open(this.#query);
  }

  get #input(): HTMLInputElement | undefined {
    return this.find<HTMLInputElement>('input');
  }

  get #list(): HTMLElement | undefined {
    return this.find('ul');
  }

  get #isOpen(): boolean {
    return this.#list?.hidden === false;
  }

  #open(typed: string): void {
    const { clearText } = this.options;
    this.#query = typed;
    const query = toSearchText(typed.trim());
    const found = search(this.#choices, query);
    this.#shown = [...(clearText && !query ? [undefined] : []), ...found.slice(0, maxShown)];
    this.#hasMore = found.length > maxShown;
    this.#active = query ? 0 : -1;
    this.#draw();
    if (!typed) this.#input?.select();
  }

  #draw(): void {
    const list = this.#list;
    if (!list) return;
    const { id, clearText = '', chosen } = this.options;
    const options = this.#shown.map(
      (choice, index) => html`<li
        id="${id}-${index}"
        role="option"
        class=${index === this.#active ? 'active' : ''}
        aria-selected=${choice?.id === chosen?.id}
        @pointerdown=${keepFocus}
        @click=${() => this.#select(choice)}
      >${choice ? choice.text : translateText(clearText)}</li>`,
    );
    const message = this.#isLoading ? 'Loading the list …' : 'No matches';
    if (!options.length) announce(translateText(message));
    const note = options.length ? this.#hasMore && 'Type to find more' : message;
    render(html`${options}${note ? html`<li class="no-choice">${translateText(note)}</li>` : nothing}`, list);
    list.hidden = false;
    this.#input?.setAttribute('aria-expanded', 'true');
    this.#input?.setAttribute('aria-activedescendant', this.#active < 0 ? '' : `${id}-${this.#active}`);
    list.querySelector('.active')?.scrollIntoView({ block: 'nearest' });
  }

  /** Also discards typed text that was not selected. */
  #close(): void {
    const [input, list] = [this.#input, this.#list];
    if (!input || !list) return;
    const isCleared = this.#isOpen && !input.value.trim() && this.options.clearText && this.options.chosen;
    if (isCleared) return this.#select(undefined);
    list.hidden = true;
    input.value = this.options.chosen?.text ?? '';
    input.setAttribute('aria-expanded', 'false');
    input.removeAttribute('aria-activedescendant');
  }

  #type = (): void => {
    // Loading the list may have failed before.
    if (!this.#isOpen && !this.#choices.length) void this.#load();
    this.#open(this.#input?.value ?? '');
  };

  #showAll = (): void => {
    if (!this.#choices.length) void this.#load();
    this.#open('');
  };

  #toggle = (): void => {
    if (this.#isOpen) return this.#close();
    this.#input?.focus();
    this.#showAll();
  };

  #select(choice: Choice | undefined): void {
    const changed = choice?.id !== this.options.chosen?.id;
    this.options.chosen = choice;
    if (this.#input) this.#input.value = choice?.text ?? '';
    this.#close();
    if (changed) this.options.onChange(choice);
  }

  #onKeyDown = (event: KeyboardEvent): void => {
    const step = { ArrowDown: 1, ArrowUp: -1 }[event.key];
    if (step) {
      if (!this.#isOpen) this.#showAll();
      this.#active = Math.min(Math.max(this.#active + step, 0), this.#shown.length - 1);
      this.#draw();
    } else if (event.key === 'Enter' && this.#isOpen) {
      if (this.#active in this.#shown) this.#select(this.#shown[this.#active]);
    } else if (event.key === 'Escape' && this.#isOpen) {
      if (this.#input) this.#input.value = this.options.chosen?.text ?? '';
      this.#close();
    } else return;
    event.preventDefault();
  };
}

/** Lists texts with a word that starts with the search text first. */
function search(choices: readonly Choice[], query: string): readonly Choice[] {
  const startsWord = ({ text }: Choice) => ` ${toSearchText(text)}`.includes(` ${query}`);
  const found = choices.filter(({ text }) => toSearchText(text).includes(query));
  return [...found.filter(startsWord), ...found.filter((choice) => !startsWord(choice))];
}

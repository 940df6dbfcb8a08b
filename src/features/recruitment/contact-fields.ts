// The fields for an applicant's mobile number with its country code, or e-mail address.
import { html } from 'lit-html';
import { translateText } from '../../app/translation';
import { inputValue } from '../../screen/dom';
import { type Markup, View } from '../../screen/view';
import { showError } from '../../shell/field-error';
import { type contactFault, type Entry, readEntry } from './contact';

/**
 * Maps the properties of an Entry to the IDs and names of the inputs. Drawing, reading and finding
 * a control all go through this map.
 */
const fields = { countryCode: 'CountryCode', mobileNumber: 'MobileNumber', emailId: 'EmailId' } as const;

interface Keyboard {
  inputmode: 'tel' | 'email';
  autocomplete: string;
}

/**
 * Draws the inputs and keeps them consistent while the applicant types. Once shown, the inputs
 * hold the current state, and read() turns their text into an Entry.
 */
export class ContactFields extends View {
  /**
   * Used for the inputs' values when the template is drawn. Typing does not update it.
   */
  #initial?: Entry;

  /**
   * The known entry must be set before rendering, because the template reads it. The caller gets
   * the element and places it.
   */
  show(known?: Entry): HTMLElement {
    this.#initial = known;
    return this.render().el;
  }

  override template(): Markup {
    return html`
      <div class="verification_number">
        ${this.#field('countryCode', 'Country Code', { inputmode: 'tel', autocomplete: 'tel-country-code' })}
        ${this.#field('mobileNumber', 'Mobile Number', { inputmode: 'tel', autocomplete: 'tel-national' })}
      </div>
      <p class="verification_or"><b>${translateText('or')}</b></p>
      ${this.#field('emailId', 'Email', { inputmode: 'email', autocomplete: 'email' })}`;
  }

  /**
   * The input's ID also links its label and its error text, whose ID is the same with "_error"
   * added.
   */
  #field(name: keyof Entry, label: string, { inputmode, autocomplete }: Keyboard): Markup {
    const id = fields[name];
    return html`<div class="field">
      <label for=${id}>${translateText(label)}</label>
      <input
        id=${id}
        name=${id}
        type="text"
        inputmode=${inputmode}
        autocomplete=${autocomplete}
        autocapitalize="none"
        spellcheck="false"
        dir="ltr"
        value=${this.#initial?.[name] ?? ''}
        aria-describedby="${id}_error"
        @input=${this.#typed}
        @change=${this.#tidy}
      />
      <p class="field-error" id="${id}_error"></p>
    </div>`;
  }

  protected override onRender(): void {
    this.el.className = 'form';
  }

  /**
   * Returns the entry as readEntry understands it, not the raw text, so a country code typed with
   * the number can end up in `countryCode`.
   */
  read(): Entry {
    const typed = (name: keyof Entry) => inputValue(`#${fields[name]}`, this.el);
    return readEntry({
      mobileNumber: typed('mobileNumber'),
      emailId: typed('emailId'),
      countryCode: typed('countryCode'),
    });
  }

  showFault({ field, text }: NonNullable<ReturnType<typeof contactFault>>): void {
    // Old errors go first, so that only the current fault is shown.
    this.#clearErrors();
    const control = this.#control(field);
    if (control) showError(control, text);
    control?.focus();
  }

  /** One contact is enough. The other fields are disabled, so that it is clear which one is used. */
  #typed({ target }: Event): void {
    const { id, value } = target as HTMLInputElement;
    // Typing a number shuts off the e-mail address, and typing an address shuts off both the
    // number and its code. The country code has no entry, because a code alone is not a contact.
    const others: Partial<Record<string, readonly (keyof Entry)[]>> = {
      [fields.mobileNumber]: ['emailId'],
      [fields.emailId]: ['mobileNumber', 'countryCode'],
    };
    for (const name of others[id] ?? []) {
      const other = this.#control(name);
      if (!other) continue;
      // Emptying the field enables the others again. Their earlier text does not come back, as the
      // next line has removed it.
      other.disabled = !!value;
      if (value) other.value = '';
    }
    // An error may concern a field that is now disabled, so all of them are cleared.
    this.#clearErrors();
  }

  /** Shows how the number is understood: +44 7911 123456 belongs into two fields. */
  #tidy(): void {
    const { countryCode, mobileNumber } = this.read();
    // Without a number there is nothing to split, and a country code typed first stays as it is.
    if (!mobileNumber) return;
    for (const [name, text] of Object.entries({ countryCode, mobileNumber })) {
      const control = this.#control(name as keyof Entry);
      // Setting a value from code fires no input event, so #typed does not run again. For +44 7911
      // 123456 the fields become 44 and 7911123456.
      if (control) control.value = text;
    }
  }

  #clearErrors(): void {
    for (const control of this.findAll('input')) showError(control, '');
  }

  #control(name: keyof Entry): HTMLInputElement | undefined {
    return this.find<HTMLInputElement>(`#${fields[name]}`);
  }
}

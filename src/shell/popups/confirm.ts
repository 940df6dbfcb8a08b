// A question with "Yes" and "No". Approvals also ask for a remark.
import { html, nothing } from 'lit-html';
import { type Answered, closePopupView, type PopupOptions } from '../../app/popups';
import { translateText } from '../../app/translation';
import { device } from '../../device/device';
import { withNarrowSpace } from '../../lib/texts';
import { textValidation } from '../../lib/validators';
import { type Markup, View } from '../../screen/view';
import { card, factList } from './card';

/**
 * Only `from` is ever looked at. The other values go to the callback as they came, which is why
 * they are `unknown`.
 */
interface Approval {
  from?: string;
  selectedChoice?: unknown;
  model?: unknown;
  itemId?: unknown;
  timings?: unknown;
}

export interface ConfirmOptions extends PopupOptions {
  message?: string;
  callBack?: (...values: unknown[]) => void;
  /** Called on "No". */
  closePopup?: () => void;
  passingData?: Approval;
  editedData?: Approval;
}

export class ConfirmView extends View<ConfirmOptions> implements Answered {
  /**
   * Set once when the view is created: with `outlivesPage` it is a 'call', otherwise a 'question'.
   */
  readonly kind = this.options.outlivesPage ? 'call' : 'question';

  override template(): Markup {
    const { title, message = '', facts } = this.options;
    return card(
      { title: title || translateText('Want To Exit'), urgent: true },
      html`
        <div class="subject_h" ?hidden=${!message && !facts}>${withNarrowSpace(message)}${factList(facts)}</div>
        ${this.#approval() ? this.#remarkBox() : nothing}`,
      html`
        <button type="button" class="button quiet" @click=${this.no}>${translateText('No')}</button>
        <button type="button" class="button" @click=${this.yes}>${translateText('Yes')}</button>`,
    );
  }

  /** Closes before calling the callback, so that a loader or alert opened by the callback stays open. */
  yes(): void {
    // The remark is read from the textarea, so this has to come before closing. An empty list is
    // truthy and goes on; only undefined keeps the popup open.
    const values = this.#callbackArguments();
    if (!values) return this.#rejectRemark();
    closePopupView(this);
    this.options.callBack?.(...values);
  }

  no(): void {
    closePopupView(this);
    this.options.closePopup?.();
  }

  /**
   * Leaving counts as "No", so `closePopup` is called here too.
   */
  leave(): void {
    this.no();
  }

  /**
   * Data with another `from` is ignored. If both are approvals, `passingData` wins.
   */
  #approval(): Approval | undefined {
    const { passingData, editedData } = this.options;
    return [passingData, editedData].find((data) => data?.from === 'approval');
  }

  /** The callback's arguments, or undefined if the remark is not valid. */
  #callbackArguments(): unknown[] | undefined {
    const approval = this.#approval();
    if (!approval || !this.options.callBack) return [];
    // Compares the objects themselves, not their contents. An edited approval skips
    // `textValidation`, but blanks alone are refused for both kinds.
    const edited = approval === this.options.editedData;
    const remark = this.find<HTMLTextAreaElement>('textarea')?.value ?? '';
    if (!remark.trim() || (!edited && textValidation(remark))) return undefined;
    const { selectedChoice, model, itemId, timings } = approval;
    // The callback reads its arguments by position. An edited approval gives five, with `timings`
    // before the remark, and a passed one gives four.
    return [selectedChoice, model, itemId, ...(edited ? [timings] : []), remark];
  }

  /**
   * The popup stays open and the typed text is kept, so the user can correct it and press "Yes"
   * again.
   */
  #rejectRemark(): void {
    const box = this.find<HTMLTextAreaElement>('textarea');
    if (!box) return;
    box.classList.add('remark_box');
    box.setAttribute('aria-invalid', 'true');
    box.placeholder = translateText('Enter Remark');
    box.focus();
    device.vibrate?.(200);
  }

  #remarkBox(): Markup {
    const hint = translateText('Remark');
    return html`<textarea dir="auto" aria-label=${hint} placeholder=${hint}></textarea>`;
  }
}

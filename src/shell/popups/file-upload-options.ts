// Lets the user choose between camera and gallery, and passes the choice to `options.chosen`.
import './file-upload-options.css';
import { html } from 'lit-html';
import camera from 'lucide-static/icons/camera.svg?raw';
import images from 'lucide-static/icons/images.svg?raw';
import { app } from '../../app/app';
import { closePopupView, type PopupOptions } from '../../app/popups';
import { translateText } from '../../app/translation';
import { icon } from '../../screen/icon';
import { type Markup, View } from '../../screen/view';
import { card } from './card';

/**
 * The caller gets exactly these strings, and each button also carries its own in the `source`
 * attribute.
 */
export type PictureSource = 'CAMERA' | 'SAVEDPHOTOALBUM';

export interface UploadChoice extends PopupOptions {
  chosen?: (source: PictureSource) => void;
}

export class FileUploadOptionsView extends View<UploadChoice> {
  /**
   * A subclass can replace the picture and label. The button still reports 'SAVEDPHOTOALBUM',
   * because the source is fixed in the template.
   */
  protected readonly gallery: readonly [picture: string, label: string] = [images, 'Gallery'];

  override template(): Markup {
    // Takes the label untranslated, because it is translated here.
    const choice = (source: PictureSource, picture: string, label: string) => html`
      <button
        type="button"
        class="button quiet upload_doc_opt_h"
        source=${source}
        @click=${() => this.choose(source)}
      >
        ${icon(picture)} ${translateText(label)}
      </button>`;
    return card(
      { title: translateText('Upload'), closes: this },
      html`
        <div class="upload_choices">
          ${choice('SAVEDPHOTOALBUM', ...this.gallery)} ${choice('CAMERA', camera, 'Take Photo')}
        </div>`,
    );
  }

  /**
   * Closes first, so that `chosen` starts without this popup and can open another one. Nothing
   * else in this class calls `chosen`, so closing the popup in another way reports no choice.
   */
  choose(source: PictureSource): void {
    closePopupView(this);
    this.options.chosen?.(source);
  }
}

// `showPopup` finds the view by this name, so the module has to be imported before the popup is
// opened.
app.views.fileUploadOptionsView = FileUploadOptionsView;

// Where a picture or document comes from. The choice goes to the screen that asked for it.
import './file-upload-options.css';
import { html } from 'lit-html';
import camera from 'lucide-static/icons/camera.svg?raw';
import images from 'lucide-static/icons/images.svg?raw';
import { App, app } from '../../app/app';
import { closePopupView, type PopupOptions } from '../../app/popups';
import { sessionVars } from '../../app/session';
import { translateText } from '../../app/translation';
import { icon } from '../../screen/icon';
import { type Markup, View } from '../../screen/view';
import { card } from './card';

interface Handler {
  view: string;
  operation: string;
}

const byPage: Record<string, Handler> = {
  cp_aboutMe: { view: 'cp_aboutMe', operation: 'addProfilePic' },
  aboutMe: { view: 'aboutMe', operation: 'addProfilePic' },
  documentUpload: { view: 'documentUpload', operation: 'getPermissionsAddAtachment' },
  candidateApplicationLayout: { view: 'resumeDetailsView', operation: 'askPermissionAndAddPhoto' },
};

export function uploadHandler(): Handler {
  const { currentPage = '', manualUpload, SubscriptionNameEmployerLogin } = sessionVars;
  const own = byPage[currentPage];
  if (own) return own;
  const view = manualUpload
    ? 'candidateDetails'
    : SubscriptionNameEmployerLogin
      ? 'cp_documents'
      : 'documentUpload';
  return { view, operation: 'addAtachment' };
}

type Operations = Record<string, ((event: Event, options: PopupOptions) => void) | undefined>;

export class FileUploadOptionsView extends View<PopupOptions> {
  override template(): Markup {
    const choice = (source: string, picture: string, label: string) => html`
      <button type="button" class="button quiet upload_doc_opt_h" source=${source} @click=${this.choose}>
        ${icon(picture)} ${translateText(label)}
      </button>`;
    return card(
      { title: translateText('Upload'), closes: this },
      html`
        <div class="upload_choices">
          ${choice('SAVEDPHOTOALBUM', images, 'Gallery')} ${choice('CAMERA', camera, 'Take Photo')}
        </div>`,
    );
  }

  choose(event: Event): void {
    const { view, operation } = uploadHandler();
    closePopupView(this);
    const screen = App.views[view] as unknown as Operations | undefined;
    screen?.[operation]?.(event, this.options);
  }
}

app.views.fileUploadOptionsView = FileUploadOptionsView;

// The candidate's photo at the top of the personal details. It is uploaded as soon as it is chosen, while the user goes
// on with the form. If that fails, the previous photo stays, and the new one can be sent again. The photo is stored
// with the next save of the details; until then it is kept here, even while other screens are open.
import { html, nothing } from 'lit-html';
import { showAlert } from '../../app/notices';
import { isEmployer } from '../../app/person';
import { showLoader } from '../../app/popups';
import { translateText } from '../../app/translation';
import { choosePicture, lostPicture } from '../../capture/choose';
import { type OutboxFile, outboxFor } from '../../capture/outbox';
import { objectUrl, photoButton } from '../../capture/photo-button';
import { messages } from '../../config/messages';
import type { PersonalDetails, PersonalUpdate } from '../../contracts/kit-about-me';
import { draftSlot, formKey } from '../../kit/form/drafts';
import type { OpenForm } from '../../kit/form/open-form';
import { LiveView } from '../../screen/live-view';
import type { Markup } from '../../screen/view';
import { learn } from '../../service/candidate/record';
import { storeFile } from '../../service/wire/store-file';
import type { UploadOptions } from '../../service/wire/upload';

type Form = OpenForm<PersonalUpdate, PersonalDetails>;

const outbox = () => outboxFor('photo', uploadImage, { title: 'Photo' });

/** The name of the form that contains the photo. */
export const personalFormName = 'personal details';

class Photo extends LiveView<{ form: Form }> {
  readonly #outbox = outbox();
  /** The address of the photo on file. */
  #stored = '';
  #shown = '';
  /** The name of the uploaded photo, until the form is saved. */
  #unsaved?: string;

  constructor(options: { form: Form }) {
    super(options);
    this.#outbox.listen(this, () => this.#update());
    this.#update();
    this.#send(lostPicture('photo'));
  }

  override template(): Markup {
    const item = this.#outbox.files().find(({ name }) => !name);
    const failed = item?.state === 'failed';
    const address = item && !failed ? objectUrl(item.file) : this.#shown;
    return html`<div class="photo" aria-busy=${!!item && !failed}>
      ${photoButton(address, () => this.addProfilePic())}
      <p role="status">
        ${
          item && !failed
            ? html`<progress max="1" .value=${item.progress} aria-label=${translateText('Uploading the photo')}></progress>`
            : (item?.error ?? this.#note)
        }
      </p>
      ${
        failed
          ? html`<button type="button" class="link-button" @click=${() => this.#outbox.retry()}>${translateText('Try again')}</button>`
          : nothing
      }
    </div>`;
  }

  get #note(): string {
    if (!this.#unsaved) return translateText('A clear picture of the face');
    return [messages.subject.fileUploadSucc, 'Save the form to keep it'].map(translateText).join('. ');
  }

  /** Others may change the photo while the form is open. */
  showStored(address: string): void {
    if (address === this.#stored) return;
    this.#stored = address;
    this.#shown = address;
    this.#update();
  }

  async addProfilePic(): Promise<void> {
    const file = await choosePicture({ maxSide: 840, quality: 0.7, front: !isEmployer(), place: 'photo' });
    this.#send(file);
  }

  #send(file?: File): void {
    if (!file) return;
    this.#outbox.remove(...this.#outbox.files().filter(({ name }) => !name));
    this.#outbox.add('photo', [file]);
  }

  #update(): void {
    const { form } = this.options;
    const { name, file } = this.#outbox.files().findLast(({ name }) => name) ?? {};
    this.#unsaved = name;
    if (name && file) {
      this.#shown = objectUrl(file);
      if (form.get('ApplicantPhoto') !== name) form.set('ApplicantPhoto', name);
    }
    this.render();
  }
}

async function uploadImage({ file }: OutboxFile, options: UploadOptions): Promise<string | undefined> {
  const request = { FileType: 'IMAGE', FileFor: 'CandidatePhoto', file } as const;
  const slot = draftSlot(formKey('AboutMe', personalFormName));
  const name = await storeFile('CandidateFileHandler', request, options);
  // The form may be closed by now, so the photo goes into its draft.
  const { typed = [], ...draft } = slot.find() ?? {};
  if (name) slot.keep({ ...draft, typed: new Map(typed).set('ApplicantPhoto', { value: name }) });
  return name;
}

/**
 * A save waits for a photo that is still being uploaded. If the upload fails, the user is told, and nothing is saved.
 */
export function waitForPhoto(): Promise<boolean> | undefined {
  const box = outbox();
  if (!box.isUploading()) return undefined;
  let leave = () => {};
  const left = new Promise<false>((resolve) => {
    leave = () => resolve(false);
  });
  // Nobody who leaves right after "Save" must believe that it was saved.
  void left.then(() => showAlert({ text: translateText('You have unsaved changes.') }));
  const loader = showLoader(leave);
  const arrived = box.retryAndWait().then((isStored) => {
    const text = translateText('The photo could not be uploaded. Save again to continue without it.');
    if (!isStored && loader.isOpen) showAlert({ text });
    return isStored;
  });
  return Promise.race([arrived, left]).finally(() => loader.close());
}

/** Runs whenever the details have been loaded. */
export async function compareWithStored(stored?: string): Promise<void> {
  const box = outbox();
  await box.restored;
  const slot = draftSlot(formKey('AboutMe', personalFormName));
  const draft = slot.find();
  const typed = new Map(draft?.typed);
  // After a reload, the photo may no longer be on this device. The form must not save what it cannot show.
  if (!box.files().length && typed.delete('ApplicantPhoto')) slot.keep({ ...draft, typed });
  // With unsaved changes, the form shows the record as it was before the upload.
  if (!typed.size) forgetSavedPhotos(stored);
}

/** Drops the photo that has been saved with the details, and all photos before it. */
export function forgetSavedPhotos(stored = ''): void {
  const box = outbox();
  const index = box.files().findIndex(({ name }) => name === stored);
  const saved = box.files()[index];
  if (saved && !isEmployer()) learn({ applicantPhoto: objectUrl(saved.file) });
  box.remove(...box.files().slice(0, index + 1));
}

const photos = new WeakMap<Form, Photo>();

export function discardPhoto(form: Form): void {
  outbox().remove(...outbox().files());
  photos.delete(form);
}

export function photo(form: Form, row: Partial<PersonalDetails>): Markup {
  const view = photos.get(form) ?? new Photo({ form });
  photos.set(form, view);
  view.showStored(row.ApplicantPhotoPath ?? '');
  return html`${view.el}`;
}

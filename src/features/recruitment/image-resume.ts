// Turns photographed pages into a resume: the applicant adds and orders pictures, which become one PDF.
import './image-resume.css';
import { html, nothing } from 'lit-html';
import { repeat } from 'lit-html/directives/repeat.js';
import earlier from 'lucide-static/icons/arrow-left.svg?raw';
import camera from 'lucide-static/icons/camera.svg?raw';
import images from 'lucide-static/icons/images.svg?raw';
import cross from 'lucide-static/icons/x.svg?raw';
import { app } from '../../app/app';
import { showAlert } from '../../app/notices';
import { closePopupView, type PopupOptions, showLoader } from '../../app/popups';
import { blockSecondTap } from '../../app/second-tap';
import { translateCount, translateText } from '../../app/translation';
import { chooseFiles, lostPicture, takePicture } from '../../capture/choose';
import { loadFromDevice, saveOnDevice } from '../../capture/device-store';
import { picturesToPdf } from '../../capture/picture-pdf';
import { isPhone } from '../../device/device';
import { icon } from '../../screen/icon';
import { LiveView } from '../../screen/live-view';
import type { Markup } from '../../screen/view';
import { ownerKey, recordKey } from '../../service/session/identity';
import { card } from '../../shell/popups/card';

export interface ImageResumeOptions extends PopupOptions {
  /** Called with the finished document, which has to be uploaded. */
  onCreated: (pdf: File) => void;
}

const hint = 'Add a picture of each page of your resume. They will be combined into one document.';
export const imageResumeName = 'Image_resume.pdf';
const maxSize = 10 * 2 ** 20;
/** Large enough to keep small print legible. */
const page = { maxSide: 2000, quality: 0.75, place: 'pages' };

/** Pages are stored per applicant, because phones may close the page while the camera is open. */
const storageKey = () => `${recordKey()}/pages`;

/**
 * Reads the stored pages and adds a picture that was taken but never reached the popup. It is
 * saved at once, so that the next reading finds it among the pages. The place in page has to be
 * the same for taking and recovering a picture.
 */
async function pagesOnDevice(): Promise<File[]> {
  const pages = (await loadFromDevice<File[]>(storageKey(), ownerKey())) ?? [];
  const lost = lostPicture(page.place);
  if (!lost) return pages;
  await saveOnDevice(storageKey(), [...pages, lost], ownerKey());
  return [...pages, lost];
}

/** The popup is reopened for saved pages, since nobody would look for them behind a button. */
export const hasSavedPages = async (): Promise<boolean> => (await pagesOnDevice()).length > 0;

/**
 * The address is an object URL, which keeps the file's data in memory until it is revoked.
 */
interface Page {
  file: File;
  address: string;
}

/**
 * Keeps the list of pages on screen and on the device in step. Adding, removing and moving pages
 * all go through #setPages, and submitting turns the list into a PDF for onCreated.
 */
class ImageResumeView extends LiveView<ImageResumeOptions> {
  #pages: readonly Page[] = [];
  /**
   * Key and owner are fixed when the popup opens, so all its later saves go to the same entry.
   */
  readonly #storageKey = storageKey();
  readonly #owner = ownerKey();

  constructor(options: ImageResumeOptions) {
    super(options);
    this.onceClosed(() => {
      for (const { address } of this.#pages) URL.revokeObjectURL(address);
    });
    void pagesOnDevice().then((files) => {
      // Pages added while the stored ones were loading are kept behind them: stored A and B with a
      // new C give A, B, C.
      if (!this.closed) this.#setPages([...files.map(pageOf), ...this.#pages]);
    });
  }

  override template(): Markup {
    const add = (hook: string, picture: string, label: string, act: () => void) => html`
      <button type="button" class="button quiet ${hook}" @click=${act}>${icon(picture)} ${translateText(label)}</button>`;
    // The list is keyed by file, and moving a page keeps its File object, so a moved page takes
    // its existing element and picture along.
    return card(
      { title: translateText('Image Resume'), closes: this },
      html`
        ${this.#pages.length ? nothing : html`<p class="soft pages-hint">${translateText(hint)}</p>`}
        <ol class="resume-pages">
          ${repeat(
            this.#pages,
            ({ file }) => file,
            (shown, index) => this.#thumbnail(shown, index),
          )}
        </ol>
        <div class="actions">
          ${isPhone() ? add('upload_image_h', camera, 'Camera', () => void this.addAtachment()) : nothing}
          ${add('select_file_h', images, 'Gallery', () => void this.selectFile())}
        </div>`,
      html`<button type="button" class="button upload_h" @click=${() => this.createPdfAndUpload()}>
        ${translateText('Submit')}
      </button>`,
    );
  }

  #thumbnail(shown: Page, index: number): Markup {
    const number = index + 1;
    const press = (act: () => void) => () => {
      // Another page moves to the same place.
      blockSecondTap();
      act();
    };
    const tool = (hook: string, picture: string, label: string, act: () => void) => html`
      <button type="button" class="icon-button ${hook}" aria-label=${translateCount(label)} @click=${press(act)}>
        ${icon(picture)}
      </button>`;
    // The first page gets no button to move it, so #moveForward is called with an index of 1 or
    // more. Zero would make its target -1, which splice counts from the end.
    return html`<li>
      <img src=${shown.address} alt="${translateCount(`Page ${number}`)}: ${shown.file.name}" />
      ${index ? tool('earlier_h', earlier, `Move page ${number} forward`, () => this.#moveForward(index)) : nothing}
      ${tool('remove_h', cross, `Remove page ${number}`, () => this.removeImage(shown))}
    </li>`;
  }

  /**
   * Replaces the list as a whole, saves it and draws it. Only the files are stored, because object
   * URLs do not outlive the page that made them. Drawing does not wait for the save.
   */
  #setPages(pages: readonly Page[]): void {
    this.#pages = pages;
    void saveOnDevice(
      this.#storageKey,
      pages.map(({ file }) => file),
      this.#owner,
    );
    this.render();
  }

  async addAtachment(): Promise<void> {
    const picture = await takePicture('CAMERA', page);
    // The list is read after the camera has returned, so pages added in the meantime are not lost.
    // Without a picture nothing changes.
    if (picture) this.#setPages([...this.#pages, pageOf(picture)]);
  }

  async selectFile(): Promise<void> {
    const picked = await chooseFiles({ accepts: [], multiple: true, ...page });
    // Files that are already among the pages are left out, and the others are still added. Of
    // three picked files with one known, two are added and the message appears.
    const fresh = picked.filter((file) => !this.#pages.some((known) => isSame(known.file, file)));
    this.#setPages([...this.#pages, ...fresh.map(pageOf)]);
    if (fresh.length < picked.length)
      showAlert({ text: translateText('Please select a different file because this file already exists.') });
  }

  removeImage(gone: Page): void {
    URL.revokeObjectURL(gone.address);
    this.#setPages(this.#pages.filter((shown) => shown !== gone));
  }

  #moveForward(index: number): void {
    const pages = [...this.#pages];
    // The inner splice runs first and takes the page out, then the outer one puts it back one
    // place earlier. For A, B, C and index 2, C is taken out and inserted at 1, which gives A, C,
    // B.
    pages.splice(index - 1, 0, ...pages.splice(index, 1));
    this.#setPages(pages);
  }

  /**
   * Combines the pages in their displayed order and hands the document over. If that fails, the
   * pages stay in the popup and on the device, so the applicant can remove some or try again.
   */
  async createPdfAndUpload(): Promise<void> {
    if (!this.#pages.length)
      return void showAlert({ text: translateText('Please upload some images then select submit.') });
    const loader = showLoader();
    const files = this.#pages.map(({ file }) => file);
    // A rejection becomes 'failed' to keep it apart from an empty result, which is reported as a
    // matter of file size.
    const pdf = await picturesToPdf(files, { name: imageResumeName, maxSize }).catch(() => 'failed' as const);
    loader.close();
    // If the popup was closed while the document was being made, nothing is handed over and no
    // message appears.
    if (this.closed) return;
    if (pdf === 'failed') return void showAlert('techError');
    if (!pdf) return void showAlert('fileSize');
    this.options.onCreated(pdf);
    // Saving an empty list also clears the stored pages. Otherwise hasSavedPages would still find
    // them after the resume has been handed over.
    this.#setPages([]);
    closePopupView(this);
  }
}

const pageOf = (file: File): Page => ({ file, address: URL.createObjectURL(file) });

/** Also compares the size, because some phones give every photo the same name. */
const isSame = (one: File, other: File): boolean => one.name === other.name && one.size === other.size;

app.views.imageResume = ImageResumeView;

// The tab for the applicant's photo and resume. Each is uploaded as soon as it is chosen, and both are required for the
// next tab.
import { moveFocus } from '../../app/focus';
import { showAlert } from '../../app/notices';
import { showPopup } from '../../app/popups';
import { chooseFiles, choosePicture, lostPicture } from '../../capture/choose';
import { type OutboxFile, outboxFor } from '../../capture/outbox';
import { extensionOf } from '../../capture/prepare';
import { openStoredFile } from '../../capture/stored';
import { messages } from '../../config/messages';
import { isPhone } from '../../device/device';
import { LiveView } from '../../screen/live-view';
import type { CallOptions } from '../../service/wire/frames';
import { applicantId, recruitmentCall } from '../../service/wire/recruitment';
import { type UploadOptions, uploadToRecord } from '../../service/wire/upload';
import { Loaded } from '../../shell/loaded';
import { hasSavedPages, type ImageResumeOptions, imageResumeName } from './image-resume';
import { resumeTemplate } from './resume-template';
import type { ApplicationFrame } from './tab';

export type Slot = 'CandidatePhoto' | 'CandidateResume';
const slots: readonly Slot[] = ['CandidatePhoto', 'CandidateResume'];

const photoAndResume = () => outboxFor('photo and resume', store, { title: 'Resume & Details' });

export async function hasUnsentFiles(): Promise<boolean> {
  const outbox = photoAndResume();
  await outbox.restored;
  return outbox.files().some(({ state }) => state !== 'stored');
}

export class ResumeDetailsView extends LiveView<{ frame: ApplicationFrame }> {
  readonly outbox = photoAndResume();
  /** URLs of the stored files. */
  readonly stored: Partial<Record<Slot, string>> = {};
  /** Shown until the next visit, so that the stored photo need not be downloaded. */
  sentPhoto?: File;
  readonly onFile = new Loaded(this, (options) => this.getUserResumeAndPhoto(options));
  /** True while the next tab waits for the last upload. */
  isLeaving = false;

  constructor(options: { frame: ApplicationFrame }) {
    super(options);
    this.outbox.listen(this, () => this.#updateFiles());
    void this.onFile.load();
  }

  override template() {
    return resumeTemplate(this);
  }

  /** If the focused button disappears with its file, another button in the same section gets the focus. */
  override render(): this {
    const { activeElement } = document;
    const slot = activeElement?.closest('.resume > section');
    super.render();
    if (slot && document.activeElement !== activeElement)
      moveFocus(slot.querySelector('button') ?? undefined);
    return this;
  }

  async getUserResumeAndPhoto(options: CallOptions): Promise<typeof this.stored | undefined> {
    const urls = await loadStoredUrls(options);
    if (!urls) return undefined;
    for (const slot of slots) this.stored[slot] ||= urls[slot];
    this.#updateFiles();
    const lost = lostPicture('photo');
    if (lost) this.#send('CandidatePhoto', lost);
    void this.#resumePages();
    return this.stored;
  }

  /** Reopens the popup for photographed pages that have not been turned into a resume yet. */
  async #resumePages(): Promise<void> {
    const hasResume = !!this.stored.CandidateResume || this.outbox.files('CandidateResume').length > 0;
    if (!hasResume && (await hasSavedPages()) && !this.closed) this.showPhotoResumePop();
  }

  async addPhoto(): Promise<void> {
    const photo = await choosePicture({ maxSide: 840, quality: 0.7, front: true, place: 'photo' });
    if (photo) this.#send('CandidatePhoto', photo);
  }

  async addResume(): Promise<void> {
    const { validFile, validFileDocs } = messages.subject;
    const typeError = isPhone() ? validFileDocs : validFile;
    const [document] = await chooseFiles({ accepts: ['pdf', 'doc', 'docx'], pictures: false, typeError });
    if (document) this.#send('CandidateResume', document);
  }

  showPhotoResumePop(): void {
    const onCreated = (pdf: File) => this.#send('CandidateResume', pdf);
    showPopup('imageResume', { onCreated } satisfies ImageResumeOptions);
  }

  #send(slot: Slot, file: File): void {
    this.outbox.remove(...this.outbox.files(slot));
    this.outbox.add(slot, [file]);
  }

  #updateFiles(): void {
    if (this.closed) return;
    const sent = this.outbox.files().filter(({ state }) => state === 'stored');
    for (const { row, note, file } of sent) {
      this.stored[row as Slot] = String(note);
      if (row === 'CandidatePhoto') this.sentPhoto = file;
    }
    if (sent.length) this.outbox.remove(...sent);
    else this.render();
  }

  show(slot: Slot): void {
    openStoredFile(this.stored[slot] ?? '');
  }

  /** Only clears the slot for another file. The service keeps the stored one, which appears again next time. */
  remove(slot: Slot): void {
    this.stored[slot] = undefined;
    this.render();
  }

  async saveAndGoNext(): Promise<void> {
    this.isLeaving = true;
    this.render();
    const isSent = await this.outbox.retryAndWait();
    if (this.closed) return;
    this.isLeaving = false;
    this.render();
    // The service may still have an earlier file, which a failed one should replace.
    if (!isSent) return this.find('.parcel.failed')?.scrollIntoView({ block: 'center' });
    if (slots.every((slot) => this.stored[slot])) this.options.frame.goToNextTab();
    else showAlert('uploadAllfiles');
  }
}

async function loadStoredUrls(options: CallOptions): Promise<Partial<Record<Slot, string>> | undefined> {
  const reply = await recruitmentCall('GetUploadedFile', {}, { ...options, loader: false });
  const { candidatePhotoUrl, candidateResumeUrl } = reply?.data ?? {};
  return reply && { CandidatePhoto: candidatePhotoUrl, CandidateResume: candidateResumeUrl };
}

async function store(item: OutboxFile, options: UploadOptions): Promise<string | undefined> {
  const { file, row } = item;
  const name = file.name === imageResumeName ? file.name : `${Date.now()}.${extensionOf(file.name)}`;
  const slot = row as Slot;
  const FileObject = new File([file], `${applicantId()}_${name}`, { type: file.type });
  // Image resumes all have the same name, so an earlier one could be mistaken for this one.
  const findUrl = async (call: CallOptions) =>
    file.name === imageResumeName ? undefined : (await loadStoredUrls(call))?.[slot];
  const stored = await uploadToRecord('CandidateFile', { UploadType: slot, FileObject }, options, findUrl);
  item.note = stored?.blobPath;
  return stored?.blobPath;
}

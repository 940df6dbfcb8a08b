// Photo and resume of an applicant: each is sent as soon as it is chosen, and both have to be there before the next
// tab opens.
import { giveFocus } from '../../app/focus';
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
import { applicantId, recruitmentCall, uploadToRecruitment } from '../../service/wire/recruitment';
import type { UploadOptions } from '../../service/wire/upload';
import { Loaded } from '../../shell/loaded';
import { hasPagesWaiting, type ImageResumeOptions, imageResumeName } from './image-resume';
import { resumeTemplate } from './resume-template';
import type { ApplicationFrame } from './tab';

export type Slot = 'CandidatePhoto' | 'CandidateResume';
const slots: readonly Slot[] = ['CandidatePhoto', 'CandidateResume'];

export class ResumeDetailsView extends LiveView<{ frame: ApplicationFrame }> {
  readonly outbox = outboxFor('photo and resume', store, { persistent: true, title: 'Resume & Details' });
  /** Addresses of what is on file. */
  readonly stored: Partial<Record<Slot, string>> = {};
  readonly onFile = new Loaded(this, (how) => this.getUserResumeAndPhoto(how));
  /** The next tab opens as soon as the last file is through. */
  leaving = false;

  constructor(options: { frame: ApplicationFrame }) {
    super(options);
    this.outbox.listen(this, () => this.#follow());
    void this.onFile.load();
  }

  override template() {
    return resumeTemplate(this);
  }

  /** A file that has arrived or gone takes the button along that had the focus: it goes on beside it. */
  override render(): this {
    const slot = document.activeElement?.closest<HTMLElement>('.resume > section');
    super.render();
    if (slot && !slot.contains(document.activeElement)) giveFocus(slot.querySelector('button') ?? undefined);
    return this;
  }

  async getUserResumeAndPhoto(how: CallOptions): Promise<typeof this.stored | undefined> {
    const reply = await recruitmentCall('GetUploadedFile', {}, { ...how, loader: false });
    if (!reply) return undefined;
    const { candidatePhotoUrl, candidateResumeUrl } = reply.data ?? {};
    this.stored.CandidatePhoto ||= candidatePhotoUrl;
    this.stored.CandidateResume ||= candidateResumeUrl;
    this.#follow();
    const lost = lostPicture('photo');
    if (lost) this.#send('CandidatePhoto', lost);
    void this.#goOnWithPages();
    return this.stored;
  }

  /** Photographed for a resume, and not yet made into one. */
  async #goOnWithPages(): Promise<void> {
    const hasResume = !!this.stored.CandidateResume || this.outbox.files('CandidateResume').length > 0;
    if (!hasResume && (await hasPagesWaiting()) && !this.closed) this.showPhotoResumePop();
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
    const made = (pdf: File) => this.#send('CandidateResume', pdf);
    showPopup('imageResume', { made } satisfies ImageResumeOptions);
  }

  #send(slot: Slot, file: File): void {
    this.outbox.remove(...this.outbox.files(slot));
    this.outbox.add(slot, [file]);
  }

  #follow(): void {
    if (this.closed) return;
    const sent = this.outbox.files().filter(({ state }) => state === 'stored');
    for (const { row, note } of sent) this.stored[row as Slot] = String(note);
    if (sent.length) this.outbox.remove(...sent);
    else this.render();
  }

  show(slot: Slot): void {
    openStoredFile(this.stored[slot] ?? '');
  }

  /** What the service has stored stays there, and shows again next time. */
  remove(slot: Slot): void {
    this.stored[slot] = undefined;
    this.render();
  }

  async saveAndGoNext(): Promise<void> {
    this.leaving = true;
    this.render();
    const isSent = await this.outbox.retryAndWait();
    if (this.closed) return;
    this.leaving = false;
    this.render();
    if (slots.every((slot) => this.stored[slot])) this.options.frame.goToNextTab();
    else if (isSent) showAlert('uploadAllfiles');
  }
}

async function store(item: OutboxFile, way: UploadOptions): Promise<string | undefined> {
  const { file, row } = item;
  const name = file.name === imageResumeName ? file.name : `${Date.now()}.${extensionOf(file.name)}`;
  const sent = await uploadToRecruitment(
    'CandidateFile',
    {
      UploadType: row as Slot,
      FileObject: new File([file], `${applicantId()}_${name}`, { type: file.type }),
    },
    way,
  );
  item.error = sent?.refused;
  item.note = sent?.stored?.blobPath;
  return sent?.stored?.blobPath;
}

// Sends the applicant's answers: recordings as soon as they are complete, all answers together at the end.
import { showAlert } from '../../app/notices';
import { type OutboxFile, outboxFor } from '../../capture/outbox';
import { recordingFile } from '../../capture/recorder';
import type { QuizQuestion } from '../../contracts/recruitment-files';
import type { Id } from '../../lib/ids';
import type { View } from '../../screen/view';
import { attempt, lookUp } from '../../service/wire/attempt';
import type { CallOptions } from '../../service/wire/frames';
import { isRefusal } from '../../service/wire/http';
import {
  applicantId,
  currentJob,
  recruitmentCall,
  showFailure,
  uploadToRecruitment,
} from '../../service/wire/recruitment';
import type { UploadOptions } from '../../service/wire/upload';
import { buildAnswers, type QuizProgress } from './quiz';
import { savedProgress } from './saved-progress';

const recordings = () => outboxFor('video resume', storeRecording, { title: 'Video Resume' });

export async function hasUnsentAnswers(): Promise<boolean> {
  const outbox = recordings();
  await outbox.restored;
  return outbox.files().length > 0 || Object.keys(savedProgress().quiz?.chosen ?? {}).length > 0;
}

export class QuizAnswers {
  readonly outbox = recordings();

  constructor(private readonly view: View) {}

  /** One recording may answer several questions. */
  add(questions: Iterable<Id>, recording: File): void {
    this.outbox.add([...questions].join(), [recording]);
  }

  isRecorded({ questionId }: QuizQuestion): boolean {
    return this.outbox.files().some(({ row }) => idsOf(row).includes(String(questionId)));
  }

  /** Resolves to false if a recording could not be sent, which the user has been told. */
  async sendRecordings(): Promise<boolean> {
    const isUploaded = await this.outbox.retryAndWait();
    if (!isUploaded && !this.view.closed) this.#dropRefused();
    return isUploaded;
  }

  /** Resolves to `undefined` if nothing was sent, and without `isSaved` if there was no answer. The user has been told. */
  async send(
    quizId: Id,
    asked: readonly QuizQuestion[],
    progress: QuizProgress,
  ): Promise<{ isSaved?: boolean; text?: string } | undefined> {
    const { view } = this;
    const videos = new Map(
      this.outbox.files().flatMap(({ row, name = '' }) => idsOf(row).map((id) => [id, name])),
    );
    const { requisitionId } = currentJob();
    const request = { requisitionId, quizId, quizDetails: buildAnswers(asked, progress, videos) };
    const { reply, error } = await attempt((failed) =>
      recruitmentCall('SaveQuizDetails', request, { view, failed }),
    );
    if (view.closed || (!reply && !error)) return undefined;
    if (!error) return { isSaved: true, text: reply?.data?.message };
    const isUncertain = error.isUncertain || progress.submitted;
    const isSaved = isUncertain && (await lookUp(error, areSaved));
    if (view.closed) return undefined;
    if (isSaved) return { isSaved };
    // The service accepts answers only once.
    if (isRefusal(error)) return { isSaved: !!isUncertain, text: error.reason };
    showFailure(error);
    return {};
  }

  /** Sending them again would not help, so their questions have to be answered again. */
  #dropRefused(): void {
    const refused = this.outbox.files().filter(({ isRefused }) => isRefused);
    const [first] = refused;
    if (!first) return;
    this.outbox.remove(...refused);
    showAlert({ text: first.error ?? '' }, {}, 'failed');
  }
}

/** Some services return no more questions once the answers have been saved. */
async function areSaved(options: CallOptions): Promise<boolean | undefined> {
  const { requisitionId } = currentJob();
  const reply = await recruitmentCall('QuizDetails', { requisitionId }, options);
  return reply && !reply.data?.questions?.length;
}

const idsOf = (row: string): readonly string[] => row.split(',');

/** The outbox row contains the IDs of the questions that the recording answers. */
function storeRecording({ file }: OutboxFile, options: UploadOptions): Promise<string | undefined> {
  return uploadToRecruitment(
    'CandidateVideoResume',
    { FileObject: recordingFile(file, applicantId()) },
    options,
  );
}

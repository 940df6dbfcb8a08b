// Saves an acceptance that is tied to a training batch, tells its outcome, and sees to the mails that follow.
import { showAlert } from '../../app/notices';
import { navigate } from '../../app/router';
import { translateText } from '../../app/translation';
import { settings } from '../../config/settings';
import type { TrainingDecision, TrainingDecisionRow } from '../../contracts/home';
import { isPhone } from '../../device/device';
import { getFormattedDate } from '../../lib/dates';
import { getApplicantInfo } from '../../service/candidate/applicant-info';
import { lookAtRecord } from '../../service/candidate/applicant-refresh';
import { candidate, learn } from '../../service/candidate/record';
import { attempt } from '../../service/wire/attempt';
import { ajaxErrorCall } from '../../service/wire/errors';
import { classic } from '../../service/wire/frames';
import type { RequestError } from '../../service/wire/http';
import { keepingPopup, keepPopup } from './failures';
import type { ReleaseStatusReport } from './release-status';
import { hasCalendar, isListedProgramme } from './training-dates';
import { trainingResult } from './training-result';

/** "later": works, has not resigned yet, and names the joining date another day. */
export type Variant = 'resigned' | 'later' | 'not working';

export interface TrainingAnswers {
  variant: Variant;
  isUpdate: boolean;
  remarks: string;
  resignation?: Date;
  /** In days, as typed. */
  notice: string;
  joining?: Date;
  /** Carries the ids of its course and calendar. */
  batch?: Element;
}

const uncertain = 'It is not certain that your answer was saved. Please send it again.';

const monthFirst = (date: Date | undefined): string => (date ? getFormattedDate(date) : '');

const idOf = (batch: Element | undefined, name: string): string => batch?.getAttribute(name) ?? '0';

export function trainingRequest(answers: TrainingAnswers): TrainingDecision {
  const { variant, remarks, resignation, joining, batch } = answers;
  return {
    RejectReasonID: '',
    RemarkText: remarks,
    IsDiscuss: 0,
    IsReject: 0,
    UploadedDocument: '',
    TrainingCalendarID: idOf(batch, 'calendarid'),
    CourseID: idOf(batch, 'courseid'),
    JoiningDate: monthFirst(joining),
    JoiningLocation: '',
    IsConfirmLater: variant === 'later' ? 1 : 0,
    ResignationDate: monthFirst(resignation),
    IsWorking: variant !== 'not working',
    IsResigned: variant === 'resigned',
  };
}

/** `done` runs once the service has the answers; until then the form stays as it is. */
export async function saveTraining(
  answers: TrainingAnswers,
  report: ReleaseStatusReport,
  done: () => void,
): Promise<void> {
  const before = standing();
  const operation = settings.enableNewTARVWorkflowWithEdge
    ? 'SaveOfferedWithTrainingDetailsNew'
    : 'SaveOfferedWithTrainingDetails';
  const request = trainingRequest(answers);
  const { reply, error } = await attempt((failed) =>
    classic(operation, request, { ...keepingPopup, failed }),
  );
  if (error && !(await isSaved(answers, before, error))) return;
  if (!error && !reply) return;
  const rows = (error ? whatMustBe(answers) : reply?.DataList) ?? [];
  if (rows[0]?.Status !== 'UPDATEACCEPT') return void showAlert('somethingwentwrong', keepPopup);
  done();
  tell(rows, answers);
  void report.send(rows[1]);
}

/** Services write the same day in several ways. */
const standing = (): string => `${candidate().offerStatus} ${candidate().joining?.text}`;

/** Without a day and a batch, the joining date is still to come. */
const isOpen = ({ joining, batch }: TrainingAnswers): boolean =>
  !joining && idOf(batch, 'calendarid') === '0';

/**
 * The answer to the save was lost on its way, so the record has to tell. It says nothing of remarks or a resignation: where
 * only those were new, nobody can know. Resolves with false once the candidate has been told.
 */
async function isSaved(answers: TrainingAnswers, before: string, error: RequestError): Promise<boolean> {
  const record = await lookAtRecord();
  const isAnswered = record?.offerStatus === (isOpen(answers) ? 'ConfirmLater' : 'Accepted');
  if (isAnswered && standing() !== before) return true;
  const isSameDay =
    isOpen(answers) || record?.joining?.date.toDateString() === answers.joining?.toDateString();
  if (isAnswered && isSameDay) showAlert({ text: translateText(uncertain) }, keepPopup);
  else ajaxErrorCall(error, keepPopup);
  return false;
}

/** Which batch was booked is not known then. */
function whatMustBe(answers: TrainingAnswers): TrainingDecisionRow[] {
  const saved = { Status: 'UPDATEACCEPT' };
  return isOpen(answers) ? [saved] : [saved, { TrainingStatus: 'INSERTEDNONRBB' }];
}

function tell(
  rows: readonly TrainingDecisionRow[],
  { variant, isUpdate, notice, resignation }: TrainingAnswers,
) {
  const { title, markup } = trainingResult(rows, variant);
  // Alone, the first row says that the joining date is still to come.
  learn({
    offerStatus: rows.length === 1 ? 'ConfirmLater' : 'Accepted',
    noticePeriod: notice,
    resignationDate: resignation?.toDateString(),
    trainingDetails: markup,
  });
  if (!markup) return void goOn();
  void sendMail(rows.length, isUpdate);
  showAlert({ text: '' }, { title, message: { markup }, callBack: () => void goOn() });
}

async function goOn(): Promise<void> {
  await getApplicantInfo();
  if (isPhone() && candidate().offerStatus === 'Accepted') navigate('dashboard');
}

/** The acceptance is saved: a mail that fails is nothing to trouble the candidate with. */
function sendMail(rows: number, isUpdate: boolean): Promise<unknown> {
  const quiet = {
    loader: false,
    offline: () => {},
    failed: ({ status }: RequestError) => console.error('The acceptance mail was not sent', status),
  };
  if (rows === 1) return classic('SendEmailOfferAcceptanceToCandidate', { IsWithTraining: '' }, quiet);
  const IsWithTraining = isListedProgramme() ? 'Y' : hasCalendar() ? '' : 'N';
  const about = isUpdate
    ? 'SendEmailUpdateResignationDetailsCandidate'
    : 'SendEmailConfirmResignationDetailsCandidate';
  return classic(about, { IsWithTraining }, quiet);
}

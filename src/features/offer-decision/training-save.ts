// Saves an acceptance with its training batch, shows the result and sends the confirmation mails.
import { showAlert } from '../../app/notices';
import { translateDate } from '../../app/on-screen';
import { navigate } from '../../app/router';
import { translateText } from '../../app/translation';
import { settings } from '../../config/settings';
import type { SeenOffer, TrainingBatch, TrainingDecision, TrainingDecisionRow } from '../../contracts/offer';
import { isPhone } from '../../device/device';
import { getFormattedDate } from '../../lib/dates';
import { getApplicantInfo } from '../../service/candidate/applicant-info';
import { refreshRecord } from '../../service/candidate/live-record';
import { answerOnFile, candidate, learn } from '../../service/candidate/record';
import { attempt, lookUp } from '../../service/wire/attempt';
import { ajaxErrorCall } from '../../service/wire/errors';
import { classic } from '../../service/wire/frames';
import type { RequestError } from '../../service/wire/http';
import type { ReleaseStatusReport } from './release-status';
import { hasCalendar, isListedProgramme } from './training-dates';
import { trainingResult } from './training-result';

/** "later" is for candidates who have not resigned from their job yet. They choose a joining date later. */
export type Variant = 'resigned' | 'later' | 'not working';

export interface TrainingAnswers {
  variant: Variant;
  isUpdate: boolean;
  remarks: string;
  resignation?: Date;
  /** In days, as typed. */
  notice: string;
  joining?: Date;
  batch?: TrainingBatch;
}

const uncertain = 'Your answer may not have been saved. Please send it again.';

const monthFirst = (date: Date | undefined): string => (date ? getFormattedDate(date) : '');

export function trainingRequest(answers: TrainingAnswers): TrainingDecision {
  const { variant, remarks, resignation, joining, batch } = answers;
  return {
    RejectReasonID: '',
    RemarkText: remarks,
    IsDiscuss: 0,
    IsReject: 0,
    UploadedDocument: '',
    TrainingCalendarID: batch?.CalendarID || '0',
    CourseID: batch?.CourseID || '0',
    JoiningDate: monthFirst(joining),
    JoiningLocation: '',
    IsConfirmLater: variant === 'later' ? 1 : 0,
    ResignationDate: monthFirst(resignation),
    IsWorking: variant !== 'not working',
    IsResigned: variant === 'resigned',
  };
}

/** Calls `onSaved` once the service has stored the answers; until then the form stays open. */
export async function saveTraining(
  answers: TrainingAnswers,
  seen: SeenOffer,
  report: ReleaseStatusReport,
  onSaved: () => void,
): Promise<void> {
  const before = answerOnFile();
  const operation = settings.enableNewTARVWorkflowWithEdge
    ? 'SaveOfferedWithTrainingDetailsNew'
    : 'SaveOfferedWithTrainingDetails';
  const request = { ...trainingRequest(answers), ...seen };
  const { reply, error } = await attempt((failed) => classic(operation, request, { failed }));
  if (!error && !reply) return;
  if (error && !(await isSaved(answers, before, error))) return;
  const rows = (error ? expectedRows(answers) : reply?.DataList) ?? [];
  onSaved();
  // Another one than the chosen date if that training is full.
  showResult(rows, answers, error && translateDate(candidate().joining?.text));
  void report.send(rows[1]);
}

/** Without a date and a batch, the candidate has yet to choose when to join. */
const isDateOpen = ({ joining, batch }: TrainingAnswers): boolean => !joining && !batch?.CalendarID;

/**
 * After a lost reply, checks the applicant's record for the answers. It does not contain remarks or the resignation, so
 * a change of only those cannot be confirmed. Shows an alert before it returns false.
 */
async function isSaved(answers: TrainingAnswers, before: string, error: RequestError): Promise<boolean> {
  const record = error.isUncertain ? await lookUp(error, refreshRecord) : undefined;
  const isAnswered = record?.offerStatus === (isDateOpen(answers) ? 'ConfirmLater' : 'Accepted');
  if (isAnswered && answerOnFile() !== before) return true;
  const isSameDay =
    isDateOpen(answers) || record?.joining?.date.toDateString() === answers.joining?.toDateString();
  if (isAnswered && isSameDay) showAlert({ text: translateText(uncertain) });
  else ajaxErrorCall(error);
  return false;
}

/** Replaces the rows of a lost reply. The booked batch is unknown. */
function expectedRows(answers: TrainingAnswers): TrainingDecisionRow[] {
  const saved = { Status: 'UPDATEACCEPT' };
  return isDateOpen(answers) ? [saved] : [saved, { TrainingStatus: 'INSERTEDNONRBB' }];
}

function showResult(
  rows: readonly TrainingDecisionRow[],
  { variant, isUpdate, notice, resignation }: TrainingAnswers,
  dateOnFile?: string,
) {
  const { title, markup } = trainingResult(rows, variant, dateOnFile);
  // A single row means that the joining date is still open.
  learn({
    offerStatus: rows.length === 1 ? 'ConfirmLater' : 'Accepted',
    noticePeriod: notice,
    resignationDate: resignation?.toDateString(),
    trainingDetails: markup,
  });
  if (!markup) return void continueToNextPage();
  void sendMail(rows.length, isUpdate);
  showAlert({ text: '' }, { title, message: { markup }, callBack: () => void continueToNextPage() });
}

async function continueToNextPage(): Promise<void> {
  await getApplicantInfo();
  if (isPhone() && candidate().offerStatus === 'Accepted') navigate('dashboard');
}

/** The acceptance is already saved, so candidates need not know if the mail fails. */
function sendMail(rows: number, isUpdate: boolean): Promise<unknown> {
  const silent = {
    loader: false,
    offline: () => {},
    failed: ({ status }: RequestError) => console.error('The acceptance mail was not sent', status),
  };
  if (rows === 1) return classic('SendEmailOfferAcceptanceToCandidate', { IsWithTraining: '' }, silent);
  const IsWithTraining = isListedProgramme() ? 'Y' : hasCalendar() ? '' : 'N';
  const operation = isUpdate
    ? 'SendEmailUpdateResignationDetailsCandidate'
    : 'SendEmailConfirmResignationDetailsCandidate';
  return classic(operation, { IsWithTraining }, silent);
}

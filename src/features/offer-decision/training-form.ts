// The answers of the training form and their checks. The popup is drawn from them. Answers that another choice hides are
// kept but not sent.
import { translateText } from '../../app/translation';
import { messages, type SubjectKey } from '../../config/messages';
import type { SeenOffer, TrainingBatch } from '../../contracts/offer';
import { inputFault, parseInput } from '../../kit/controls/input-formats';
import { formatDate, parseDate } from '../../kit/dates';
import type { Fault } from '../../kit/form/faults';
import { showFaults } from '../../kit/form/show-fault';
import { addDays } from '../../lib/dates';
import { readJoiningDate } from '../../lib/joining-date';
import type { View } from '../../screen/view';
import { answerOnFile, candidate, hasAccepted } from '../../service/candidate/record';
import { decideAsShown, replaceDate } from '../../service/candidate/shown-offer';
import { fillAnswer, typedAnswer } from '../../service/candidate/unsent-answer';
import { lengthError, showError } from '../../shell/field-error';
import { type DayField, dayFault, today } from './date-field';
import { maxRemarkLength } from './decisions';
import { ReleaseStatusReport } from './release-status';
import {
  batchesOfProgramme,
  getTrainingDatesForLocation,
  hasCalendar,
  isFirstProgramme,
  keyOf,
  preparationDays,
} from './training-dates';
import { saveTraining, type TrainingAnswers, type Variant } from './training-save';
import { type BatchNote, trainingTemplate } from './training-template';

const days = { kind: 'number', integer: true, inputHints: {} } as const;

/** The IDs of the fields that each variant shows. */
const fields = {
  resigned: {
    joining: 'tentative_joining_date_h',
    batch: 'training_date_select_h',
    remarks: 'resigned_remarks',
  },
  later: { joining: undefined, batch: '', remarks: 'later_remarks' },
  'not working': {
    joining: 'not_working_tentative_joining_date_h',
    batch: 'not_working_training_date_select_h',
    remarks: 'not_working_remarks',
  },
} as const satisfies Record<Variant, { joining?: DayField; batch: string; remarks: string }>;

/** What was on file when the candidate began to choose a date. It is kept with the date until the form is open again. */
const knownAnswer = 'answer on file';

export class TrainingForm {
  /** The acceptance said whether the candidate is working and has resigned, which is not asked again. */
  readonly isUpdate: boolean;
  readonly showsMessage: boolean;
  /** The batches that can be chosen. */
  batches: readonly TrainingBatch[] = [];
  /** What is shown below the batches. */
  note: BatchNote = '';
  /** The only batch cannot be deselected. */
  isBatchLocked = false;
  /** A resignation that was given with the acceptance can no longer be changed. */
  readonly #locked: ReadonlyMap<string, string>;
  readonly #report = new ReleaseStatusReport();
  /** As the candidate saw it when the form opened. */
  readonly #begun = candidate();
  #latestRequest = 0;

  constructor(
    private readonly view: View & { closePopup(): void },
    mode = '',
  ) {
    this.isUpdate = mode === 'acceptUpdate';
    const hasDate = Object.values(fields).some(({ joining }) => joining && typedAnswer(joining));
    if (!hasDate) fillAnswer(knownAnswer, answerOnFile());
    this.showsMessage = mode.startsWith('acceptUpdate');
    const { noticePeriod, resignationDate } = candidate();
    const resigned = readJoiningDate(resignationDate);
    const isLocked = this.isUpdate && noticePeriod && resigned;
    this.#locked = new Map(
      isLocked
        ? [
            ['notice_period_h', noticePeriod],
            ['resignation_period_h', formatDate(resigned.date)],
          ]
        : [],
    );
  }

  template = () => trainingTemplate(this);

  closePopup = (): void => this.view.closePopup();

  get variant(): Variant {
    if (this.isUpdate) return candidate().isResigned === false ? 'not working' : 'resigned';
    if (typedAnswer('can_working') === 'notworking') return 'not working';
    return typedAnswer('resigned_or_not') === 'not_resigned' ? 'later' : 'resigned';
  }

  text(field: string): string {
    return this.#locked.get(field) ?? typedAnswer(field, this.#onFile(field));
  }

  /** After the acceptance, the form changes the joining date, so it begins with that one. */
  #onFile(field: string): string | undefined {
    const { joining } = candidate();
    const isJoining = field === fields[this.variant].joining;
    return this.#changesDate && isJoining && joining ? formatDate(joining.date) : undefined;
  }

  get #changesDate(): boolean {
    return hasAccepted(this.#begun);
  }

  /** With a training calendar, the date is needed to find the training. */
  get needsDate(): boolean {
    return this.#changesDate || hasCalendar();
  }

  isLocked(field: string): boolean {
    return this.#locked.has(field);
  }

  #day(field: DayField | undefined): Date | undefined {
    return field && !this.#dayFault(field) ? parseDate(this.text(field)) : undefined;
  }

  #dayFault(field: DayField): string | undefined {
    return this.isLocked(field) ? undefined : dayFault(field, this.text(field));
  }

  get #joining(): Date | undefined {
    return this.#day(fields[this.variant].joining);
  }

  get batch(): TrainingBatch | undefined {
    const chosen = this.text(fields[this.variant].batch);
    return batchesOfProgramme(this.batches).find((batch) => keyOf(batch) === chosen);
  }

  /** Loads the batches for the answers that are already there. */
  start = async (): Promise<void> => {
    const joining = this.#joining;
    const { joining: field = '', batch } = fields[this.variant];
    // The joining date may be the first day of the training, either the booked or the chosen one.
    const isFirstDay =
      this.text(field) === this.#onFile(field) || (this.variant === 'resigned' && this.text(batch));
    await this.#loadBatches(joining && isFirstDay ? addDays(joining, -preparationDays()) : joining);
    // A date on file that has passed has to be changed by the candidate.
    if (!this.text(field)) await this.calculateNoticePeriodDate();
  };

  /** If the notice period is already over, the candidate can join today. */
  calculateNoticePeriodDate = async (): Promise<void> => {
    const notice = Number(parseInput(this.text('notice_period_h'), days));
    const resignation = this.#day('resignation_period_h');
    if (this.variant !== 'resigned' || !notice || !resignation) return;
    const joining = addDays(resignation, notice);
    this.#setJoining(new Date(Math.max(joining.getTime(), today().getTime())));
    await this.fetchJoiningTrainingDates();
  };

  fetchJoiningTrainingDates = async (): Promise<void> => {
    fillAnswer(fields[this.variant].batch, '');
    await this.#loadBatches(this.#joining);
  };

  #setJoining(date: Date): void {
    const { joining } = fields.resigned;
    fillAnswer(joining, formatDate(date));
    const field = this.view.find(`#${joining}`);
    if (field) showError(field, '');
  }

  async #loadBatches(joining: Date | undefined): Promise<void> {
    const request = ++this.#latestRequest;
    const isNeeded = joining && hasCalendar();
    this.#showBatches([], isNeeded ? 'loading' : '');
    if (!isNeeded) return;
    const batches = await getTrainingDatesForLocation(joining, {
      view: this.view,
      loader: false,
    });
    if (request !== this.#latestRequest || this.view.closed) return;
    if (!batches) return this.#showBatches([], 'failed');
    const own = batchesOfProgramme(batches);
    const [only] = batches.length === 1 ? own : [];
    this.#showBatches(own, own.length ? '' : batches.length ? 'other programmes' : 'none', only);
  }

  /** If there is only one batch, it is selected. Only candidates of the first programme can deselect it. */
  #showBatches(batches: readonly TrainingBatch[], note: BatchNote, only?: TrainingBatch): void {
    const { variant } = this;
    this.batches = batches;
    this.note = note;
    this.isBatchLocked = !!only && variant === 'not working' && !isFirstProgramme();
    if (only && (variant === 'not working' || isFirstProgramme())) {
      fillAnswer(fields[variant].batch, keyOf(only));
      this.getFilterJoiningDates();
    } else this.view.render();
  }

  /** The joining date is the first day of the training. */
  getFilterJoiningDates = (): void => {
    const first = this.#trainingStart;
    if (this.variant === 'resigned' && first) this.#setJoining(first);
    this.view.render();
  };

  get #trainingStart(): Date | undefined {
    return readJoiningDate(this.batch?.TrainingDate)?.date;
  }

  get #firstDay(): Date | undefined {
    return this.#trainingStart ?? parseDate(this.text(fields[this.variant].joining ?? ''));
  }

  /** Enter submits, matching the "send" key on phone keyboards; Shift+Enter starts a new line. */
  doneHandling = (event: KeyboardEvent): void => {
    if (event.key === 'Enter' && !event.shiftKey) this.submit(event);
  };

  submit = (event: Event): void => {
    event.preventDefault();
    if (this.#hasFault()) return;
    const save = async (seen: SeenOffer) => {
      if (!this.#hasFault()) return saveTraining(this.#answers(), seen, this.#report, this.closePopup);
      // HR has moved the candidate to another programme, with other dates.
      await this.#loadBatches(this.#joining);
    };
    void (this.#changesDate
      ? replaceDate(typedAnswer(knownAnswer), () => this.#firstDay, save)
      : decideAsShown(save, { status: this.#begun.offerStatus }));
  };

  #hasFault(): boolean {
    for (const field of this.view.findAll('[aria-invalid]')) showError(field, '');
    return showFaults(this.#faults());
  }

  /** In the order of the screen. */
  #faults(): Fault[] {
    const { joining, batch, remarks } = fields[this.variant];
    const faults: [field: string, text: string | undefined][] = [];
    if (this.variant === 'resigned') {
      const [date, notice] = ['resignation_period_h', 'notice_period_h'] as const;
      faults.push([date, this.#dayFault(date) ?? this.#missing(date, 'resignationDateEmpty')]);
      faults.push([
        notice,
        this.#missing(notice, 'noticePeriodEmpty') ?? inputFault(this.text(notice), days),
      ]);
    }
    if (joining) faults.push([joining, this.#dayFault(joining)]);
    if (joining && this.needsDate) faults.push([joining, this.#missing(joining, 'joiningDateEmpty')]);
    // The trainings depend on the joining date.
    if (this.#joining && hasCalendar()) {
      const isChosen = this.batch || this.note === 'none';
      faults.push([batch, isChosen ? undefined : translateText(messages.subject.trainingDateEmpty)]);
    }
    if (this.variant === 'later') faults.push([remarks, this.#missing(remarks, 'remarksEmpty')]);
    faults.push([remarks, lengthError(this.text(remarks).trim(), maxRemarkLength)]);
    return faults.flatMap(([field, text]) => (text ? { control: this.view.find(`#${field}`), text } : []));
  }

  #missing(field: string, subject: SubjectKey): string | undefined {
    return this.text(field).trim() ? undefined : translateText(messages.subject[subject]);
  }

  #answers(): TrainingAnswers {
    const { variant, isUpdate, batch } = this;
    const isResigned = variant === 'resigned';
    return {
      variant,
      isUpdate,
      remarks: this.text(fields[variant].remarks).trim(),
      resignation: isResigned ? this.#day('resignation_period_h') : undefined,
      notice: isResigned ? this.text('notice_period_h').trim() : '',
      joining: this.#joining,
      batch,
    };
  }
}

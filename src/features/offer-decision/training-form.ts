// The behaviour of the training form and its checks. Fields that a choice hides keep their text but are not sent.
import { html, render } from 'lit-html';
import { moveFocus } from '../../app/focus';
import { showAlert } from '../../app/notices';
import { translateDate } from '../../app/on-screen';
import { translateText } from '../../app/translation';
import { messages, type SubjectKey } from '../../config/messages';
import type { TrainingBatch } from '../../contracts/offer';
import { inputFault, parseInput } from '../../kit/controls/input-formats';
import { addDays } from '../../lib/dates';
import { readJoiningDate } from '../../lib/joining-date';
import { setVisible } from '../../screen/dom';
import type { View } from '../../screen/view';
import { candidate } from '../../service/candidate/record';
import { restoreAnswer } from '../../service/candidate/unsent-answer';
import { lengthError, showError } from '../../shell/field-error';
import { dayFault, readDay, writeDay } from './date-field';
import { maxRemarkLength } from './decisions';
import { keepPopup, keepPopupOnFailure } from './failures';
import { ReleaseStatusReport } from './release-status';
import {
  batchesOfProgramme,
  getTrainingDatesForLocation,
  hasCalendar,
  isFirstProgramme,
} from './training-dates';
import { saveTraining, type TrainingAnswers, type Variant } from './training-save';
import { placeholder, trainingTemplate } from './training-template';

/** The only option if there are no batches. It lets the candidate continue without one. */
const noBatch = 'Select Date';

type Mandatory = [hook: string, subject: SubjectKey];

interface Fault {
  field?: HTMLInputElement;
  text: string;
}

const days = { kind: 'number', integer: true, inputHints: {} } as const;

export class TrainingForm {
  variant: Variant = 'resigned';
  /** True if the offer is already accepted and only the joining date changes. */
  readonly isUpdate: boolean;
  readonly showsMessage: boolean;
  readonly #report = new ReleaseStatusReport();
  #latestRequest = 0;

  constructor(
    private readonly view: View & { closePopup(): void },
    mode = '',
  ) {
    this.isUpdate = mode === 'acceptUpdate';
    this.showsMessage = mode.startsWith('acceptUpdate');
    if (this.isUpdate && candidate().isResigned === false) this.variant = 'not working';
  }

  template = () => trainingTemplate(this);

  /** Restores typed answers. A resignation that was given with the acceptance can no longer be changed. */
  async fillIn(): Promise<void> {
    const { noticePeriod: notice, resignationDate } = candidate();
    const resigned = readJoiningDate(resignationDate);
    if (this.isUpdate && notice && resigned && this.variant === 'resigned') {
      const [period, resignation] = [this.#field('notice_period_h'), this.#field('resignation_period_h')];
      if (period) Object.assign(period, { value: notice, disabled: true });
      writeDay(resignation, resigned.date);
      if (resignation) resignation.disabled = true;
    }
    if (!this.isUpdate) this.#show(this.#chosenVariant());
    await (readDay(this.#joining) ? this.fetchJoiningTrainingDates() : this.calculateNoticePeriodDate());
    restoreAnswer(this.view, 'select');
    this.getFilterJoiningDates();
  }

  closePopup = (): void => this.view.closePopup();

  choose = (): void => this.#show(this.#chosenVariant());

  #chosenVariant(): Variant {
    const isChosen = (id: string) => this.view.find<HTMLInputElement>(`#${id}`)?.checked;
    if (isChosen('not_working')) return 'not working';
    return isChosen('not_resigned') ? 'later' : 'resigned';
  }

  #show(variant: Variant): void {
    const { el } = this.view;
    this.variant = variant;
    setVisible('.candidate_working_div_h', variant !== 'not working', el);
    setVisible('.candidate_not_working_div_h', variant === 'not working', el);
    setVisible('.resigned_h', variant === 'resigned', el);
    setVisible('.not_resigned_h', variant === 'later', el);
  }

  /** If the notice period is already over, the candidate can join today. */
  calculateNoticePeriodDate = async (): Promise<void> => {
    const notice = Number(parseInput(this.#field('notice_period_h')?.value ?? '', days));
    const resignation = readDay(this.#field('resignation_period_h'));
    if (!notice || !resignation) return;
    const joining = addDays(resignation, notice);
    writeDay(this.#joining, joining < new Date() ? new Date() : joining);
    await this.fetchJoiningTrainingDates();
  };

  fetchJoiningTrainingDates = async (): Promise<void> => {
    const joining = readDay(this.#joining);
    if (!joining || !hasCalendar()) return this.#fillLists([]);
    await this.#loadBatches(joining);
  };

  async #loadBatches(joining: Date): Promise<void> {
    const request = ++this.#latestRequest;
    this.#fillLists([], 'Loading the training dates…');
    const batches = await getTrainingDatesForLocation(joining, {
      ...keepPopupOnFailure,
      view: this.view,
      loader: false,
    });
    if (request !== this.#latestRequest || this.view.closed) return;
    if (!batches) return this.#fillLists([], 'The training dates could not be loaded.', true);
    const own = batchesOfProgramme(batches);
    if (!batches.length)
      this.#fillLists([], 'There is no training in that period. You can continue without one.');
    else if (!own.length) this.#fillLists([], 'Your programme has no training after that date.');
    else this.#fillLists(own);
    for (const list of batches.length ? [] : this.#lists)
      list.replaceChildren(new Option(translateText(noBatch), noBatch));
    if (batches.length === 1 && own[0]) this.#preselect(own[0]);
  }

  get #lists(): HTMLSelectElement[] {
    return this.view.findAll<HTMLSelectElement>('.training_date_dropdown_h select');
  }

  #fillLists(batches: readonly TrainingBatch[], note = '', canRetry = false): void {
    for (const list of this.#lists) {
      const options = batches.map(({ TrainingDate, TrainingAddress, CourseID, CalendarID }) => {
        const option = new Option(`${translateDate(TrainingDate)} - ${TrainingAddress}`, TrainingDate);
        option.setAttribute('courseid', CourseID || '0');
        option.setAttribute('calendarid', CalendarID || '0');
        return option;
      });
      list.replaceChildren(new Option(translateText(placeholder), placeholder), ...options);
      list.disabled = false;
      showError(list, '');
    }
    const again = html`<button type="button" class="link-button" @click=${this.fetchJoiningTrainingDates}>
      ${translateText('Try again')}
    </button>`;
    for (const place of this.view.findAll('.batches_note')) {
      render(html`${note && translateText(note)} ${canRetry ? again : ''}`, place);
    }
  }

  /** Selects the only batch. Only candidates of the first programme can deselect it. */
  #preselect({ TrainingDate }: TrainingBatch): void {
    const [working, notWorking] = this.#lists;
    if (notWorking) Object.assign(notWorking, { value: TrainingDate, disabled: !isFirstProgramme() });
    if (!working || !isFirstProgramme()) return;
    working.value = TrainingDate;
    this.getFilterJoiningDates();
  }

  /** The joining date is the first day of the training. */
  getFilterJoiningDates = (): void => {
    const date = new Date(this.#list.value);
    if (!Number.isNaN(date.getTime())) writeDay(this.#field('tentative_joining_date_h'), date);
  };

  /** Enter submits, matching the "send" key on phone keyboards; Shift+Enter starts a new line. */
  doneHandling = (event: KeyboardEvent): void => {
    if (event.key === 'Enter' && !event.shiftKey) this.submit(event);
  };

  submit = (event: Event): void => {
    event.preventDefault();
    for (const field of this.view.findAll('[aria-invalid]')) showError(field, '');
    const fault = this.#firstFault();
    if (!fault) return void this.#save();
    const { field, text } = fault;
    if (field) showError(field, text);
    showAlert({ text }, keepPopup);
    moveFocus(field);
  };

  /** In screen order, because later fields may depend on earlier ones. */
  #firstFault(): Fault | undefined {
    for (const [hook, subject] of this.#mandatory()) {
      const field = this.#field(hook);
      if (this.#isMissing(hook))
        return { field, text: dayFault(field) ?? translateText(messages.subject[subject]) };
      const unreadable = hook === 'notice_period_h' && inputFault(field?.value ?? '', days);
      if (unreadable) return { field, text: unreadable };
    }
    const tooLong = lengthError(this.#remarks?.value.trim() ?? '', maxRemarkLength);
    return tooLong ? { field: this.#remarks, text: tooLong } : undefined;
  }

  #mandatory(): Mandatory[] {
    const batch: Mandatory[] = hasCalendar() ? [[this.#list.id, 'trainingDateEmpty']] : [];
    const fields: Record<Variant, Mandatory[]> = {
      resigned: [
        ['resignation_period_h', 'resignationDateEmpty'],
        ['notice_period_h', 'noticePeriodEmpty'],
        ['tentative_joining_date_h', 'joiningDateEmpty'],
        ...batch,
      ],
      later: [['accept_later_remarks_h', 'remarksEmpty']],
      'not working': [['not_working_tentative_joining_date_h', 'joiningDateEmpty'], ...batch],
    };
    return fields[this.variant];
  }

  #isMissing(hook: string): boolean {
    const field = this.#field(hook);
    if (!field || dayFault(field)) return true;
    // Without a training calendar the joining date is optional. With one, it is needed to find the training dates.
    if (hook.endsWith('tentative_joining_date_h') && !hasCalendar()) return false;
    return !field.value.trim() || field.value === placeholder;
  }

  async #save(): Promise<void> {
    const { variant, isUpdate } = this;
    const answers: TrainingAnswers = {
      variant,
      isUpdate,
      remarks: this.#remarks?.value.trim() ?? '',
      resignation: variant === 'resigned' ? readDay(this.#field('resignation_period_h')) : undefined,
      notice: variant === 'resigned' ? (this.#field('notice_period_h')?.value.trim() ?? '') : '',
      joining: variant === 'later' ? undefined : readDay(this.#joining),
      batch: variant !== 'later' && hasCalendar() ? this.#list.selectedOptions[0] : undefined,
    };
    await saveTraining(answers, this.#report, this.closePopup);
  }

  get #list(): HTMLSelectElement {
    const [working, notWorking] = this.#lists;
    return (this.variant === 'not working' ? notWorking : working) ?? document.createElement('select');
  }

  get #joining(): HTMLInputElement | undefined {
    const prefix = this.variant === 'not working' ? 'not_working_' : '';
    return this.#field(`${prefix}tentative_joining_date_h`);
  }

  #field(hook: string): HTMLInputElement | undefined {
    return this.view.find<HTMLInputElement>(`.${hook}`);
  }

  get #remarks(): HTMLInputElement | undefined {
    return this.view.findAll<HTMLInputElement>('textarea').find((field) => !field.closest('[hidden]'));
  }
}

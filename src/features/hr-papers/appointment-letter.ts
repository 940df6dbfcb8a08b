// The appointment letter: the service creates it, and it opens as soon as it is ready.
import { html } from 'lit-html';
import { app } from '../../app/app';
import { openDocument } from '../../app/open-document';
import { serverTime, sessionVars } from '../../app/session';
import type { AppointmentLetter } from '../../contracts/hr-kit';
import type { Reply } from '../../contracts/operations';
import { parseDate } from '../../kit/dates';
import type { Fields } from '../../kit/field';
import type { OpenForm } from '../../kit/form/open-form';
import { isWebAddress } from '../../lib/texts';
import { PageLayout } from '../../screen/layout';
import { classic } from '../../service/wire/frames';
import { ChoiceBox } from '../../shell/choice-box';
import { type Paper, PaperForm, paperOwner } from './paper-form';

/**
 * The form as the field definitions see it: answers are read and set under the names the service
 * expects.
 */
type LetterForm = OpenForm<AppointmentLetter>;

/** The name is kept with an unsent letter, and is not sent. */
interface Signatory {
  /**
   * The chosen person's ID, the half of the pair that goes into the request.
   */
  SigningAuthority1?: string;
  SignatoryName?: string;
}
type LetterReply = Reply<'AppointmentLetterForOnBoarding'>;

const mandatory = true;

// biome-ignore format: a table, one row a field
const fields = (signatory: (form: LetterForm, row: Signatory) => ChoiceBox): Fields<AppointmentLetter, Signatory> => [
  { send: 'AppointmentLetterDate', kind: 'date', label: 'Appointment Letter Date', mandatory },
  { send: 'JoiningDate', kind: 'date', label: 'Joining Date', mandatory },
  { send: 'SigningAuthority1', text: 'SignatoryName', kind: 'custom', label: 'Signing Authority 1', mandatory, extra: (form, row) => html`${signatory(form, row).el}` },
  { send: 'NoticePeriod', kind: 'number', label: 'Notice Period (days)', mandatory, limit: 3 },
  { send: 'NoticePeriodOnceConfirmed', kind: 'number', label: 'Notice Period Once Confirmed (days)', mandatory, limit: 3 },
  { send: 'ProbationPeriod', kind: 'number', label: 'Probation Period (months)', mandatory, limit: 5 },
  { send: 'AdditionalText', kind: 'area', label: 'Additional Text' },
  { send: 'SigningAuthority2', value: '' },
  { send: 'LogoStatus', value: 'true' },
  { send: 'SalaryStatus', value: 'true' },
  { send: 'CreatedBy', value: '5' },
];

/** Large companies have too many signatories for a plain list, so HR searches by name. */
const signatoryBox = (
  form: LetterForm,
  { SigningAuthority1: id, SignatoryName: text }: Signatory,
): ChoiceBox =>
  new ChoiceBox({
    id: 'signing_authority1',
    label: 'Signing Authority 1',
    placeholder: 'Search by name',
    mandatory,
    load: askSignatories,
    chosen: id && text ? { id, text } : undefined,
    // Sets the ID and the name together, so that a restored draft can show the choice again.
    // Clearing the box sets an empty ID, which leaves the mandatory field unanswered.
    onChange: (choice) => form.set('SigningAuthority1', choice?.id ?? '', choice?.text),
  }).render();

/**
 * Asks by requisition; what HR types into the box is not part of the request. IDs become strings
 * to match the kept `SigningAuthority1`. Resolves to nothing if there is no reply or no list in
 * it.
 */
async function askSignatories() {
  const { RequisitionId = '' } = sessionVars;
  const request = { RequisitionID: RequisitionId };
  const reply = await classic('AutoCompleteSigningAuthority', request, { loader: false });
  return reply?.DataList?.[0]?.map(({ id, value }) => ({ id: String(id), text: value }));
}

/**
 * Builds a new paper for each form, because the paper holds the signatory box of that form.
 */
function appointmentLetter(): Paper<AppointmentLetter, LetterReply> {
  let box: ChoiceBox | undefined;
  const signatory = (form: LetterForm, row: Signatory) => {
    // Drawing the field again reuses the first box and so keeps its element and state. The row
    // counts at the first call, where it supplies the initial choice; later rows are ignored.
    box ??= signatoryBox(form, row);
    return box;
  };
  return {
    name: 'appointment letter',
    fields: fields(signatory),
    button: { hook: 'print_appointment_letter_h', text: 'Print Appointment Letter' },
    opensWindow: true,
    joining: 'JoiningDate',
    // Compares with the midnight that began today, going by the server's time. On 10 May at 15:00,
    // a joining date of 9 May raises the doubt and 10 May does not. A date that cannot be parsed
    // raises none.
    doubts({ JoiningDate }) {
      const date = parseDate(JoiningDate);
      const hasPassed = date && date.getTime() < new Date(serverTime()).setHours(0, 0, 0, 0);
      return [hasPassed && 'The joining date has already passed.'];
    },
    afterLostReply: {
      // Proves something only if it was not set before the request. For a second print it already
      // is, so a lost reply is then reported as an error.
      sign: ({ AppointmentLetterGenerated }) => AppointmentLetterGenerated,
      text: 'The connection was lost, but the appointment letter has been created. Print it again to open it.',
    },
    request(answers, call) {
      const reply = classic('AppointmentLetterForOnBoarding', { ...answers, ...paperOwner() }, call);
      // Starts before the reply is there and hands over a promise of the address: waiting for the
      // reply first would risk a blocked window. The same reply also goes back to the caller,
      // which reports success or failure.
      void openDocument(reply.then((letter) => letter && addressIn(letter)));
      return reply;
    },
    failure: 'appointGenFail',
  };
}

/**
 * The field may hold several parts separated by "||", and the first one counts: "A||B" gives "A".
 * Anything that is not a web address gives nothing to open.
 */
function addressIn({ DataList }: LetterReply): string | undefined {
  const [address = ''] = DataList?.[0]?.AppointmentLetterUrl?.split('||') ?? [];
  return isWebAddress(address) ? address : undefined;
}

app.pages.appointmentLetter = class extends PageLayout {
  override init(): void {
    this.content.show(new PaperForm(appointmentLetter()));
  }
};

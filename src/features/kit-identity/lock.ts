// The lock beside a masked number. The server reveals the number to a user who can enter it. It is shown until the lock
// is closed or the form is left, and stored nowhere.
import './lock.css';
import { html, nothing } from 'lit-html';
import closed from 'lucide-static/icons/lock.svg?raw';
import opened from 'lucide-static/icons/lock-open.svg?raw';
import { showAlert } from '../../app/notices';
import { translateText } from '../../app/translation';
import type { LockedTable } from '../../contracts/kit-identity';
import type { Reply } from '../../contracts/operations';
import type { Control } from '../../kit/controls/controls';
import { fitsMask, isMasked } from '../../kit/form/compare';
import type { OpenForm } from '../../kit/form/open-form';
import { normaliseCode } from '../../lib/texts';
import { icon } from '../../screen/icon';
import type { Markup } from '../../screen/view';
import { identityValue } from '../../service/session/identity';
import { classic } from '../../service/wire/frames';

type Field = 'Number' | 'CSINo';

/** The controls whose lock is open. */
const open = new WeakSet<HTMLElement>();

const lock =
  (type: string, table: LockedTable, field: Field) =>
  (form: OpenForm): Markup => {
    const control = form.control(field);
    if (!control || !form.isLocked(control)) return nothing;
    const isOpen = open.has(control);
    const toggle = () => {
      if (isOpen) open.delete(control);
      else open.add(control);
      form.reveal(field);
      form.drawExtras();
      if (!isOpen) promptOf(control)?.focus();
    };
    return html`
      <button
        type="button"
        id="lockUnlokDetails"
        class="icon-button"
        data-type=${type}
        aria-expanded=${isOpen}
        aria-label=${translateText('Show the full number')}
        @click=${toggle}
      >
        ${icon(isOpen ? opened : closed)}
      </button>
      ${isOpen ? unlockForm(table, field, () => reveal(form, control, table, field)) : nothing}`;
  };

/** For the numbers that the service can reveal; companies decide whether they are locked. */
export const lockable = (type: string, table: LockedTable, field: Field = 'Number') =>
  ({ locked: 'ifConfigured', extra: lock(type, table, field) }) as const;

const promptOf = (control: HTMLElement) =>
  control.closest('.field')?.querySelector<HTMLInputElement>('#getLockedVal');

function unlockForm(table: LockedTable, field: Field, unlock: () => void): Markup {
  const unlockOnEnter = (event: KeyboardEvent) => {
    if (event.key !== 'Enter') return;
    event.preventDefault();
    unlock();
  };
  return html`<div id="getLockedValSec">
    <label for="getLockedVal">${translateText(`Enter ${table} details to unlock the field.`)}</label>
    <input
      type="text"
      id="getLockedVal"
      name="GetLockedVal"
      data-fid=${field}
      placeholder=""
      autocomplete="off"
      autocapitalize="characters"
      spellcheck="false"
      @keydown=${unlockOnEnter}
    />
    <button type="button" id="getUnlockedValue" class="button" data-fid=${field} data-type=${table} @click=${unlock}>
      ${translateText('OK')}
    </button>
    <p class="visually-hidden" role="status"></p>
  </div>`;
}

/** Most numbers were saved without spaces and hyphens, so try that if the service does not accept what was typed. */
async function ask(TableName: LockedTable, FieldName: Field, typed: string) {
  const plain = normaliseCode(typed)
    .replace(/\p{Pd}/gu, '')
    .toUpperCase();
  const ID = identityValue('ApplicantID');
  let reply: Reply<'GetLockedFieldValue'> | undefined;
  for (const InputValue of new Set([typed, plain])) {
    reply = await classic('GetLockedFieldValue', {
      ID,
      FieldName,
      TableName,
      ModuleCode: 'onboarding',
      InputValue,
    });
    if (!reply || (reply.Code && reply.Value)) return reply;
  }
  return reply;
}

async function reveal(
  form: OpenForm,
  control: Control,
  TableName: LockedTable,
  FieldName: Field,
): Promise<void> {
  const prompt = promptOf(control);
  if (!prompt) return;
  const askAgain = () => {
    prompt.value = '';
    prompt.focus();
  };
  if (!prompt.value) {
    showAlert({ text: `Please enter the ${FieldName} value` }, { callBack: askAgain });
    return;
  }
  const reply = await ask(TableName, FieldName, prompt.value);
  if (!reply || !prompt.isConnected) return;
  const { Code, Value, Message } = reply;
  if (!Code || !Value) {
    showAlert(Message ? { text: Message } : 'noMatch', { callBack: askAgain });
    return;
  }
  // The request does not name the record, so the number may be that of another one.
  form.reveal(FieldName);
  if (isMasked(control.value) && !fitsMask(control.value, Value)) {
    showAlert('noMatch', { callBack: askAgain });
    return;
  }
  form.reveal(FieldName, Value);
  const status = prompt.parentElement?.querySelector('[role="status"]');
  if (status) status.textContent = translateText('The full number is shown.');
}

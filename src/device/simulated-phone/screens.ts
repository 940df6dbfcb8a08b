// The simulated phone's own screens: toast, scanner, date picker, browser, and the screen after the application closes.
import { html, render, type TemplateResult } from 'lit-html';
import { formIn, formPage, sendTarget } from '../form-window';
import './screens.css';

/** Opens a full-screen dialog. The back key and Escape resolve it with `cancelled`. */
function ask<Answer>(
  name: string,
  cancelled: Answer,
  draw: (answer: (value: Answer) => void) => TemplateResult,
): Promise<Answer> {
  const dialog = document.createElement('dialog');
  dialog.className = 'phone-screen';
  dialog.setAttribute('aria-label', name);
  return new Promise((resolve) => {
    // The one way out for buttons, keys and forms. The dialog leaves the document before the
    // promise resolves, so that `pressBack` no longer finds it.
    const answer = (value: Answer) => {
      dialog.close();
      dialog.remove();
      resolve(value);
    };
    dialog.addEventListener('cancel', (event) => {
      // Keeps the browser from closing the dialog itself, as `answer` does that together with the
      // removal.
      event.preventDefault();
      answer(cancelled);
    });
    // The content comes before `showModal`, which moves the focus to the field with `autofocus`.
    render(draw(answer), dialog);
    document.body.append(dialog);
    // Throws if the dialog is not in the document, hence the append before it.
    dialog.showModal();
  });
}

/**
 * Stops the form from being sent, which would load a new page, and returns its field named "value"
 * without outer spaces. A missing field gives empty text.
 */
const typed = (event: Event): string => {
  event.preventDefault();
  return new FormData(event.target as HTMLFormElement).get('value')?.toString().trim() ?? '';
};

/** Resolves with null if the user cancels. */
export function askCode(): Promise<string | null> {
  // Fills the field in advance, so that a plain tap on Scan gives a usable address of this origin.
  const sample = `${location.origin}/preonboarding/DEMO/2101`;
  return ask<string | null>(
    'Scanner',
    null,
    (answer) => html`
      <form class="phone-sheet" @submit=${(event: Event) => answer(typed(event))}>
        <h2>Scanner</h2>
        <label class="field">
          <span class="label">Text of the QR code</span>
          <input name="value" .value=${sample} autofocus />
        </label>
        <div class="actions">
          <button class="button quiet" type="button" @click=${() => answer(null)}>Cancel</button>
          <button class="button">Scan</button>
        </div>
      </form>`,
  );
}

/** By their ids at the gateway. */
const people = {
  ishita: 'Ishita, with her Aadhaar card',
  joseph: 'Joseph, with his PAN card',
};

/**
 * Resolves with the key of the chosen person, such as "joseph", or with null if the user cancels.
 */
export function askPerson(): Promise<string | null> {
  return ask<string | null>(
    'Video e-KYC',
    null,
    (answer) => html`
      <form class="phone-sheet" @submit=${(event: Event) => answer(typed(event))}>
        <h2>Video e-KYC</h2>
        <label class="field">
          <span class="label">Who is in front of the camera</span>
          <select name="value" autofocus>
            ${Object.entries(people).map(([id, text]) => html`<option value=${id}>${text}</option>`)}
          </select>
        </label>
        <div class="actions">
          <button class="button quiet" type="button" @click=${() => answer(null)}>Cancel</button>
          <button class="button">Verify</button>
        </div>
      </form>`,
  );
}

/**
 * Builds the date from its parts, in local time: "2024-02-09" becomes year 2024, month index 1 and
 * day 9. Parsing the text directly would mean midnight in UTC, which is still the day before in
 * zones west of it. An incomplete date resolves like a cancelled one.
 */
export function askDate(options: { date: Date; minDate?: Date; maxDate?: Date }): Promise<Date | undefined> {
  const { date, minDate, maxDate } = options;
  return ask<Date | undefined>(
    'Choose a date',
    undefined,
    (answer) => html`
      <form
        class="phone-sheet"
        @submit=${(event: Event) => {
          const [year, month, day] = typed(event).split('-').map(Number);
          answer(year && month && day ? new Date(year, month - 1, day) : undefined);
        }}
      >
        <label class="field">
          <span class="label">Date</span>
          <input
            type="date"
            name="value"
            required
            autofocus
            .value=${isoDate(date)}
            min=${isoDate(minDate)}
            max=${isoDate(maxDate)}
          />
        </label>
        <div class="actions">
          <button class="button quiet" type="button" @click=${() => answer(undefined)}>Cancel</button>
          <button class="button">Set</button>
        </div>
      </form>`,
  );
}

/**
 * Takes local parts, to match how `askDate` reads them back: 5 March 2024 gives "2024-03-05".
 * Without a date the result is empty, which leaves `min` and `max` without a limit.
 */
function isoDate(date?: Date): string {
  if (!date) return '';
  const two = (part: number) => String(part).padStart(2, '0');
  return `${String(date.getFullYear()).padStart(4, '0')}-${two(date.getMonth() + 1)}-${two(date.getDate())}`;
}

/** Opens a page inside the application. Returns a function that closes it. */
export function showPage(address: string, report: (event: string, url: string) => void): () => void {
  // Replaced while `ask` draws the dialog, which happens before this function returns.
  let close = () => {};
  // Set only if the address is a data page from `openForm`. The iframe then shows the small page,
  // which receives the form by message.
  let form = formIn(address);
  // The current address can only be read for pages of this origin.
  const loaded = ({ target }: Event) => {
    const frame = target as HTMLIFrameElement;
    // Only for the first load. The form is cleared afterwards, so the page that its posting leads
    // to does not get it again.
    if (form && frame.contentWindow) sendTarget(frame.contentWindow, Promise.resolve(form));
    form = undefined;
    // For pages of another origin `contentDocument` is null, so the address that was opened is
    // reported instead.
    const url = frame.contentDocument?.URL ?? address;
    // Both events come once the page has loaded, so `loadstart` gives no earlier notice here.
    for (const event of ['loadstart', 'loadstop']) report(event, url);
  };
  // Done, the back key and the returned function all resolve the dialog, so each of them reports
  // `exit`.
  void ask<void>('Browser', undefined, (answer) => {
    close = () => answer();
    return html`
      <div class="phone-browser">
        <button class="link-button" type="button" @click=${close}>Done</button>
        <iframe title="Page" src=${form ? formPage : address} @load=${loaded}></iframe>
      </div>`;
  }).then(() => report('exit', address));
  return () => close();
}

export function showToast(message: string, duration: number): void {
  const toast = document.createElement('div');
  toast.className = 'phone-toast';
  toast.role = 'status';
  toast.textContent = message;
  // Removes the previous toast, so one is visible at a time. Its timer is harmless, as it only
  // removes its own element.
  document.querySelector('.phone-toast')?.remove();
  document.body.append(toast);
  // Stays for at least a second: 500 becomes 1000, while 3500 remains.
  setTimeout(() => toast.remove(), Math.max(duration, 1000));
}

/** Shown where a real phone would show its home screen. */
export async function showEnd(message: string, again: () => void): Promise<void> {
  // The back key resolves this dialog like its button does, so `again` runs in both cases, after
  // the dialog has gone.
  await ask<void>(
    'Phone',
    undefined,
    (answer) => html`
      <div class="phone-end">
        <p>${message}</p>
        <button class="button" type="button" @click=${() => answer()}>Open again</button>
      </div>`,
  );
  again();
}

/** Restarts the application at its first screen, as a phone does. */
export function startAgain(): void {
  // Drops the part of the address after "#" without loading or adding to the history. The query is
  // kept, and the reload then starts a new phone from what was stored.
  history.replaceState(null, '', location.pathname + location.search);
  location.reload();
}

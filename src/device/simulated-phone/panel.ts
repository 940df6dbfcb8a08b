// The simulated phone's panel, with its hardware keys and settings.
import { html, nothing, render, type TemplateResult } from 'lit-html';
import type { SimulatedPhone } from './phone';
import './panel.css';

/** Draws the panel, now and whenever the phone changes. */
export function drawPanel(selector: string, changed: (phone: SimulatedPhone) => void = () => {}): void {
  // Does nothing while there is no phone yet. Beside the frame, the first call usually comes
  // before the iframe has started its phone, and the event that the phone sends to the parent
  // window draws the panel later.
  const draw = () => {
    const phone = window.simulatedPhone;
    const place = document.querySelector<HTMLElement>(selector);
    if (!phone || !place) return;
    render(template(phone), place);
    changed(phone);
  };
  // The listener stays for the life of the page, so one call for each panel is enough.
  addEventListener('simulatedphone', draw);
  draw();
}

/** On a narrow screen, the panel opens from a small handle at the edge. */
export function showHandle(): void {
  const aside = document.createElement('aside');
  aside.className = 'phone-handle';
  aside.setAttribute('aria-label', 'Simulated phone');
  render(
    html`<details>
      <summary aria-label="Simulated phone"></summary>
      <div class="phone-panel card"></div>
    </details>`,
    aside,
  );
  document.body.append(aside);
  // Must follow the append, because the panel is looked up by its selector in the document and
  // drawn at once.
  drawPanel('.phone-panel');
}

/**
 * Sets the property `checked` and not the attribute, which would only give the initial state and
 * would no longer show after the user has clicked.
 */
const toggle = (label: string, on: boolean, change: (on: boolean) => void) => html`
  <label>
    <input
      type="checkbox"
      .checked=${on}
      @change=${(event: Event) => change((event.target as HTMLInputElement).checked)}
    />
    ${label}
  </label>`;

/**
 * Holds no state of its own: the controls call the phone's methods, which change its fields and
 * then fire `simulatedphone`, and that draws this template again with the new values.
 */
function template(phone: SimulatedPhone): TemplateResult {
  const key = (label: string, press: () => void) =>
    html`<button class="button quiet" type="button" @click=${press}>${label}</button>`;
  // Home and Return take turns with `inFront`. The Back key is left out for iOS.
  return html`
    <h2>Simulated phone</h2>
    <p class="soft small">Use it like a real phone, without installing an app.</p>
    <div class="actions">
      ${phone.kind === 'iOS' ? nothing : key('Back', () => phone.pressBack())}
      ${phone.inFront ? key('Home', () => phone.pause()) : key('Return', () => phone.resume())}
    </div>
    ${toggle('Network', phone.online, (on) => phone.setOnline(on))}
    ${toggle('Camera and storage permitted', phone.granted, (on) => phone.setPermissions(on))}
    ${toggle('Has a device id', !!phone.information.uuid, (on) => phone.setDeviceId(on ? 'simulated-device' : ''))}
    <label class="field">
      <span class="label">Installed version</span>
      <input
        .value=${phone.installedVersion}
        @change=${(event: Event) => phone.setInstalledVersion((event.target as HTMLInputElement).value)}
      />
    </label>
    ${key('Tap a notification about documents', () =>
      phone.openNotification({ additionalData: { view_name: 'Document_Upload' } }),
    )}`;
}

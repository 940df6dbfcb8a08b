// On a desktop, shows the application in a phone-sized frame, with the simulated phone's panel beside it.
import { html, render } from 'lit-html';
import { drawPanel } from './panel';
import './frame.css';

export function showFrame(): void {
  const application = () => document.querySelector('iframe')?.contentWindow ?? undefined;
  // A getter, because the phone exists only once the page in the iframe has started, and a reload
  // there creates a new one.
  Object.defineProperty(window, 'simulatedPhone', { get: () => application()?.simulatedPhone });
  const page = html`
    <main class="phone-desk">
      <div class="phone-frame">
        <iframe title=${document.title} src=${location.href} allow="camera; microphone; fullscreen"></iframe>
      </div>
      <aside class="phone-panel card" aria-label="Simulated phone"></aside>
    </main>`;
  const desk = document.createElement('div');
  render(page, desk);
  // The panel's element must be in the document before `drawPanel` looks for it.
  document.body.replaceChildren(desk);
  // Runs after each drawing, so the frame turns when the application locks its orientation.
  drawPanel('.phone-panel', (phone) => {
    document.querySelector('.phone-frame')?.classList.toggle('landscape', phone.landscape);
  });
}

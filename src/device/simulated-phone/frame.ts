// On a desktop the application runs in a frame of a phone's size, with the phone's panel beside it.
import { html, render } from 'lit-html';
import { drawPanel } from './panel';
import './frame.css';

export function showFrame(): void {
  const application = () => document.querySelector('iframe')?.contentWindow ?? undefined;
  Object.defineProperty(window, 'simulatedPhone', { get: () => application()?.simulatedPhone });
  const page = html`
    <main class="phone-desk">
      <iframe
        class="phone-frame"
        title=${document.title}
        src=${location.href}
        allow="camera; microphone; fullscreen"
      ></iframe>
      <aside class="phone-panel card" aria-label="Simulated phone"></aside>
    </main>`;
  const desk = document.createElement('div');
  render(page, desk);
  document.body.replaceChildren(desk);
  drawPanel('.phone-panel', (phone) => {
    document.querySelector('.phone-frame')?.classList.toggle('landscape', phone.landscape);
  });
}

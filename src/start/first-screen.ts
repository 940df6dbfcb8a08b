// The login screen as static markup. The build writes it into the start page, so that it appears before any script
// runs.
import { App, app } from '../app/app';
import { applyBodyID } from '../app/pages';
import { deployment } from '../config/deployment';
import { settings } from '../config/settings';
import { find, findAll } from '../screen/dom';
import { drawFrame } from '../shell/frame';
import '../features/login';

export function drawFirstScreen(): string {
  const Login = app.pages.userLogin;
  if (!Login) throw new Error('The login screen is not registered');
  settings.webApp = true;
  // The language select needs scripts.
  settings.isMultilingual = false;
  // The build must not count as a visit.
  deployment.services.analytics = '';
  drawFrame();
  applyBodyID('userLogin');
  App.regions.body?.show(new Login());
  return document.body.outerHTML.replace(/<!--.*?-->/gs, '').replace(/>\s+</g, '><');
}

/** Longer than the usual pause between two keys, in milliseconds. */
const typingPause = 300;

/**
 * Delays the longest part of the start-up until the user pauses typing, so that it does not block the keyboard. A tap,
 * or "Enter", starts it at once.
 */
export function afterTyping(run: () => void): void {
  const start = () => {
    clearTimeout(timer);
    removeEventListener('input', wait);
    removeEventListener('click', start);
    run();
  };
  const wait = () => {
    clearTimeout(timer);
    timer = setTimeout(start, typingPause);
  };
  const { typed = -typingPause, tapped } = find('.login')?.dataset ?? {};
  const idle = performance.now() - Number(typed);
  let timer = setTimeout(start, tapped ? 0 : typingPause - idle);
  addEventListener('input', wait);
  addEventListener('click', start);
}

const controls = () => findAll<HTMLInputElement>('.login input, .login button');

/**
 * Remembers what the user has typed and tapped in the static markup. The result applies it to the controls that replace
 * them, which are in the same order.
 */
export function keepTyped(): () => void {
  const early = controls();
  const typed = early.map(({ value }) => value);
  const position = early.indexOf(document.activeElement as HTMLInputElement);
  const { selectionStart = null, selectionEnd = null } = early[position] ?? {};
  const tapped = Number(find('.login')?.dataset.tapped);
  const scrolled = scrollY;
  return () => {
    const now = controls();
    for (const [index, value] of typed.entries()) if (value && now[index]) now[index].value = value;
    const active = now[position];
    active?.focus({ preventScroll: true });
    if (selectionStart !== null) active?.setSelectionRange(selectionStart, selectionEnd);
    scrollTo(0, scrolled);
    now[tapped]?.click();
  };
}

// The login screen as markup: the build writes it into the start page, so that it shows before any script runs.
import { App, app } from '../app/app';
import { applyBodyID } from '../app/pages';
import { settings } from '../config/settings';
import { find, findAll } from '../screen/dom';
import { drawFrame } from '../shell/frame';
import '../features/login';

export function drawFirstScreen(): string {
  const Login = app.pages.userLogin;
  if (!Login) throw new Error('The login screen is not registered');
  settings.webApp = true;
  // The choice of a language comes with scripts of its own.
  settings.isMultilingual = false;
  drawFrame();
  applyBodyID('userLogin');
  App.regions.body?.show(new Login());
  return document.body.outerHTML.replace(/<!--.*?-->/gs, '').replace(/>\s+</g, '><');
}

/** Longer than anybody's fingers rest within a word, in milliseconds. */
const pause = 300;

/**
 * A key that is typed into the login shows at once: the scripts start in slices, and this one, the longest, waits until
 * the fingers rest. A tap, or "Enter", waits for nothing.
 */
export function betweenKeys(run: () => void): void {
  const start = () => {
    clearTimeout(timer);
    removeEventListener('input', wait);
    removeEventListener('click', start);
    run();
  };
  const wait = () => {
    clearTimeout(timer);
    timer = setTimeout(start, pause);
  };
  const { typed = -pause, tapped } = find('.login')?.dataset ?? {};
  const rested = performance.now() - Number(typed);
  let timer = setTimeout(start, tapped ? 0 : pause - rested);
  addEventListener('input', wait);
  addEventListener('click', start);
}

const controls = () => findAll<HTMLInputElement>('.login input, .login button');

/**
 * What somebody typed or tapped before the scripts had arrived counts in the controls that take their place. These
 * are drawn alike, so each has its counterpart at the same position.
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

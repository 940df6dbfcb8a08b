// The login screen as markup: the build writes it into the start page, so that it shows before any script runs.
import { app } from '../app/app';
import { applyBodyID } from '../app/pages';
import { settings } from '../config/settings';
import { findAll } from '../screen/dom';
import { Region } from '../screen/region';
import '../features/login';
import { drawSkeleton } from './skeleton';

export function drawFirstScreen(): string {
  const Login = app.pages.userLogin;
  if (!Login) throw new Error('The login screen is not registered');
  settings.webApp = true;
  drawSkeleton();
  applyBodyID('userLogin');
  new Region(() => document.getElementById('bodyRegion')).show(new Login());
  return document.body.outerHTML.replace(/<!--.*?-->/gs, '').replace(/>\s+</g, '><');
}

/** What somebody typed before the scripts had arrived goes into the fields that take their place. */
export function keepTyped(): () => void {
  const typed = findAll<HTMLInputElement>('input').map(({ id, value }) => ({ id, value }));
  const focused = document.activeElement?.id;
  return () => {
    for (const { id, value } of typed) {
      const input = document.getElementById(id);
      if (value && input instanceof HTMLInputElement) input.value = value;
    }
    if (focused) document.getElementById(focused)?.focus();
  };
}

// The frame around all pages. Importing this module registers the frame and the common popups.
import './shell.css';
import './popups/popups.css';
import './header';
import './footer';
import './keyboard';
import { app } from '../app/app';
import { rememberPress, rememberTyping } from '../app/asked-for';
import { blockInputWhileBusy } from '../app/covered-page';
import { keepFocus } from '../app/focus';
import { ignoreEarlyKeys, readByWriting, rememberTap } from '../app/second-tap';
import { closeOnEscape } from './back-button';
import { AlertView } from './popups/alert';
import { ConfirmView } from './popups/confirm';
import { LoaderView } from './popups/loader';

// Registers the popups by name, as `ContentLayout` looks its views up in `app.views`.
Object.assign(app.views, { alert: AlertView, confirm: ConfirmView, loader: LoaderView });

// Before the loader blocks them.
for (const type of ['keydown', 'input']) document.addEventListener(type, rememberTyping, true);
for (const type of ['click', 'submit']) document.addEventListener(type, rememberPress, true);
// Capture listeners on the same node run in the order they were added, so the ones above still see
// an event that this one stops.
for (const type of ['keydown', 'click']) document.addEventListener(type, blockInputWhileBusy, true);
document.addEventListener('keydown', ignoreEarlyKeys, true);
document.addEventListener('input', readByWriting);
// Listens while the event bubbles: keys that `./keyboard` stops in the capture phase, because an
// input method handles them, do not get here.
document.addEventListener('keydown', closeOnEscape);
document.addEventListener('pointerdown', rememberTap);
document.addEventListener('mousedown', keepFocus);

// What did not get through after its screen was left: one alert names all of it, wherever the user is by then.
import { vent } from '../app/events';
import { showAlert } from '../app/notices';
import { sessionVars } from '../app/session';
import { translateText } from '../app/translation';
import { isEmployer } from '../service/session/identity';

export class Missed {
  readonly #names = new Set<string>();
  /** Nothing for a candidate's own. */
  readonly #whose = isEmployer() && sessionVars.CandidateName;

  add(name: string): void {
    this.#names.add(name);
  }

  /** The user sees it, or has sent it again. */
  clear(): void {
    this.#names.clear();
  }

  tell(): void {
    const names = [...this.#names].join(`${translateText(',')} `);
    this.clear();
    if (!names) return;
    const fate = translateText('Could not be sent. You can send it again where you added it.');
    const text = [this.#whose, names, fate].filter(Boolean).join(': ');
    // Somebody may be typing in a popup by now: it stays.
    const alert = showAlert({ text }, { keepPopup: true }, 'failed');
    alert.view.onceClosed(vent.on('session:reset', alert.close));
  }
}

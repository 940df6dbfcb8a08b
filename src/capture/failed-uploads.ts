// Shows one alert with all files that could not be uploaded after the user had left their screen.
import { vent } from '../app/events';
import { showAlert } from '../app/notices';
import { embed, listText } from '../app/on-screen';
import { isEmployer } from '../app/person';
import { sessionVars } from '../app/session';
import { translateText } from '../app/translation';

export class FailedUploads {
  readonly #names = new Set<string>();
  /** The candidate's name, shown only to HR. */
  readonly #candidateName = isEmployer() ? sessionVars.CandidateName : '';

  add(name: string): void {
    this.#names.add(name);
  }

  /** Called when the user can see the failed files, or has sent them again. */
  clear(): void {
    this.#names.clear();
  }

  report(): void {
    const names = listText([...this.#names]);
    this.clear();
    if (!names) return;
    const explanation = translateText(
      'Could not be uploaded. You can try again on the screen where you added it.',
    );
    const text = [embed(this.#candidateName), names, explanation].filter(Boolean).join(': ');
    const alert = showAlert({ text }, {}, 'failed');
    alert.view.onceClosed(vent.on('session:reset', alert.close));
  }
}

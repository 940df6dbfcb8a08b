// What the hubs of candidates and HR have in common: they load the status, and reload it when it may have changed.
import { vent } from '../../app/events';
import { showAlert } from '../../app/notices';
import { onReturn } from '../../app/returning';
import type { HrProfileStatus } from '../../contracts/hr-kit';
import { LiveView } from '../../screen/live-view';
import type { Markup } from '../../screen/view';
import { checkSessionActiveOrNot } from '../../service/session/identity';
import { attemptSilently } from '../../service/wire/attempt';
import { type CallOptions, inBackground } from '../../service/wire/frames';
import { tryAgain } from '../../shell/try-again';
import { isKitReady } from '../kit-status';
import { type KitTile, kitTile } from '../kit-tiles';
import { openJoiningKit } from '../print-kit';
import { knownStatus, loadStatus } from '../profile-status';

export interface HubOptions {
  /** Whether to show a loader while the status is loading. */
  loader?: boolean;
}

export abstract class KitHub<Options extends HubOptions = HubOptions> extends LiveView<Options> {
  protected status?: HrProfileStatus;
  protected statusRequest?: Promise<void>;
  protected failed = false;

  constructor(options = {} as Options) {
    super(options);
    if (!checkSessionActiveOrNot()) return;
    this.status = knownStatus();
    if (this.status) this.statusLoaded();
    // Coming back from a section, nobody should have to wait.
    void this.getCandidateProfileStatus(this.status && inBackground);
    // A save or an upload can finish after its form was closed.
    this.onceClosed(vent.on('kit:changed', () => this.getCandidateProfileStatus()));
    this.onceClosed(vent.on('kit:typed', () => this.render()));
    onReturn(this, () => this.getCandidateProfileStatus(inBackground));
  }

  protected abstract tiles(): readonly KitTile[];
  abstract navigateToForms: (tile: KitTile) => void;

  protected tileList(): Markup[] {
    return this.tiles().map((tile) => kitTile(tile, this.status, this.navigateToForms));
  }

  /** Undefined unless the status could not be loaded. */
  protected statusNote(): Markup | undefined {
    if (!this.failed) return undefined;
    return tryAgain('The progress could not be loaded.', () => this.getCandidateProfileStatus());
  }

  getCandidateProfileStatus(options: CallOptions = { loader: this.options.loader }): Promise<void> {
    this.statusRequest = this.#loadStatus(options);
    return this.statusRequest;
  }

  async #loadStatus(options: CallOptions): Promise<void> {
    const { reply: status, failed } = await attemptSilently((silent) =>
      loadStatus({ view: this, ...options, ...silent }),
    );
    if (this.closed || (!status && failed === this.failed)) return;
    this.failed = failed;
    if (status) {
      this.status = status;
      this.statusLoaded();
    }
    this.render();
  }

  protected statusLoaded(): void {}

  /** Before something is refused because of the status, it is loaded again. */
  protected async stillRefused(check: () => boolean): Promise<boolean> {
    if (check()) await this.getCandidateProfileStatus({ loader: true });
    return check();
  }

  async printJoiningKit(): Promise<void> {
    // After a failure, the last missing section may be complete by now.
    const isIncomplete = () => !this.failed && !!this.status && !isKitReady(this.status);
    if (await this.stillRefused(isIncomplete)) showAlert('FillMandatoryFormsForJoiningKit');
    else if (!this.closed) openJoiningKit(this);
  }
}

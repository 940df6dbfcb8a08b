// What the hubs of candidates and HR have in common: they load the status, and reload it when it may have changed.
import { vent } from '../../app/events';
import { askConfirmation, showAlert } from '../../app/notices';
import { listText } from '../../app/on-screen';
import { onReturn } from '../../app/returning';
import { translateText } from '../../app/translation';
import type { HrProfileStatus } from '../../contracts/hr-kit';
import { LiveView } from '../../screen/live-view';
import type { Markup } from '../../screen/view';
import { checkSessionActiveOrNot } from '../../service/session/identity';
import { type CallOptions, inBackground, withoutAlerts } from '../../service/wire/frames';
import { isAllowed } from '../../service/wire/is-allowed';
import { tryAgain } from '../../shell/try-again';
import { hasDraftInSection } from '../form/drafts';
import { isKitReady, kitSections } from '../kit-status';
import { type KitTile, kitTile } from '../kit-tiles';
import { openJoiningKit } from '../print-kit';
import { hasStatus, knownStatus, loadStatus } from '../profile-status';

export interface HubOptions {
  /** Whether to show a loader while the status is loading. */
  loader?: boolean;
}

const isSection = (tile: KitTile): boolean => kitSections.some(({ code }) => code === tile.code);

export abstract class KitHub<Options extends HubOptions = HubOptions> extends LiveView<Options> {
  /** Empty for candidates without any records. */
  protected status?: HrProfileStatus;
  /** False if the status is missing or out of date. Undefined before the first request for it has finished. */
  #isAnswered?: boolean;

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
    const isUnknown = this.#isAnswered === false && !this.status;
    return this.tiles().map((tile) =>
      kitTile(
        isUnknown ? { ...tile, pendingUntilKnown: false } : tile,
        // An empty kit says nothing about HR's papers.
        hasStatus(this.status) || isSection(tile) ? this.status : undefined,
        this.navigateToForms,
      ),
    );
  }

  /** Undefined unless the status could not be loaded. */
  protected statusNote(): Markup | undefined {
    if (this.#isAnswered !== false) return undefined;
    return tryAgain('The progress could not be loaded.', () => this.getCandidateProfileStatus());
  }

  /** The page itself shows if the status is missing, also after the user has cancelled the request. */
  async getCandidateProfileStatus(options: CallOptions = { loader: this.options.loader }): Promise<void> {
    if ((await this.readStatus({ ...options, ...withoutAlerts })) || this.closed || knownStatus()) return;
    this.#isAnswered = false;
    this.render();
  }

  /** Call this before a decision. Resolves to nothing if there was no answer, and the user knows why. */
  protected async readStatus(call: CallOptions = {}): Promise<HrProfileStatus | undefined> {
    const status = await loadStatus({ view: this, ...call });
    if (!status || this.closed) return undefined;
    this.#isAnswered = true;
    if (hasStatus(status) || !this.status) {
      this.status = status;
      this.statusLoaded();
    }
    this.render();
    return status;
  }

  protected statusLoaded(): void {}

  async printJoiningKit(): Promise<void> {
    const isIncomplete = () => !this.status || !isKitReady(this.status);
    const refuse = () => showAlert('FillMandatoryFormsForJoiningKit');
    // A complete kit opens right away, because browsers block windows that open after a request.
    if (!(await isAllowed(isIncomplete, () => this.readStatus(), refuse))) return;
    const unsaved = this.tiles().filter(({ code }) => code && hasDraftInSection(code));
    if (!unsaved.length) return openJoiningKit(this);
    const names = unsaved.map(({ caption }) => translateText(caption));
    askConfirmation({
      title: translateText('Print without your unsaved changes?'),
      message: `${translateText('Not saved yet')}: ${listText(names)}`,
      callBack: () => openJoiningKit(this),
    });
  }
}

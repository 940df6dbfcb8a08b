// HR's unsent message to the candidates at one stage, with the search and the ticks that belong to it. It is kept until
// it has been sent, even if the session expires in between.
import { unsentStore } from '../../service/session/unsent';
import { type Entry, keyOf, type ListMemory, newMemory } from './list-memory';
import { type Notice, newNotice } from './notice';

export class StageDraft {
  constructor(
    private readonly stage: string,
    readonly list: ListMemory = newMemory(),
    readonly notice: Notice = newNotice(),
    /** Undefined means everybody. Once HR changes a tick it lists IDs, so that newcomers are not included unnoticed. */
    private ticked?: Set<string>,
  ) {}

  /** Restores a draft after a reload from what `toJSON` returned. */
  static revive({ stage, list, notice, ticked }: StageDraft): StageDraft {
    return new StageDraft(stage, list, notice, ticked);
  }

  /** Leaves out the candidates, who are loaded again. */
  toJSON(): object {
    const { stage, notice, ticked } = this;
    const { text, requisition } = this.list;
    return { stage, list: { ...newMemory(), text, requisition }, notice: { ...notice, people: [] }, ticked };
  }

  isTicked(id: string): boolean {
    return this.ticked?.has(id) ?? true;
  }

  tick(ids: readonly string[], ticked: boolean, shown: readonly Entry[]): void {
    this.ticked ??= new Set([...(this.list.entries ?? []), ...shown].map(keyOf));
    for (const id of ids) this.ticked[ticked ? 'add' : 'delete'](id);
    this.keep();
  }

  keep(): void {
    drafts().set(this.stage, this);
  }

  drop(): void {
    drafts().delete(this.stage);
  }
}

const drafts = unsentStore<StageDraft>({
  counts: ({ notice }) => !!notice.text,
  reloadKey: 'messages to a stage',
  revive: StageDraft.revive,
});

/** Clears the cached rows, since some candidates may have left the stage. */
export function stageDraft(stage = ''): StageDraft {
  const draft = drafts().get(stage) ?? new StageDraft(stage);
  Object.assign(draft.list, { entries: undefined, found: undefined, place: undefined });
  return draft;
}

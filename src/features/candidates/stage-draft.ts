// HR's unsent message to the candidates at one stage, with the search and the ticks that belong to it. It is kept until
// it has been sent, even if the session expires in between.
import { unsentStore } from '../../service/session/unsent';
import { type ListMemory, newMemory } from './list-memory';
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
    return {
      stage,
      list: { ...newMemory(), text, requisition },
      notice: { ...notice, people: [], left: [] },
      ticked,
    };
  }

  isTicked(id: string): boolean {
    return this.ticked?.has(id) ?? true;
  }

  tick(ids: Iterable<string>, ticked: boolean, shown: Iterable<string>): void {
    const everybody = (this.list.entries ?? []).map(({ row }) => String(row.CandidateID));
    this.ticked ??= new Set([...everybody, ...shown]);
    for (const id of ids) this.ticked[ticked ? 'add' : 'delete'](id);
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

/**
 * Ticks without a text are not kept: they would leave out everybody who has joined the stage since. The rows are loaded
 * again, since some candidates may have left it.
 */
export function stageDraft(stage = ''): StageDraft {
  const kept = drafts().get(stage);
  const draft = kept?.notice.text.trim() ? kept : new StageDraft(stage);
  Object.assign(draft.list, { entries: undefined, found: undefined, place: undefined });
  return draft;
}

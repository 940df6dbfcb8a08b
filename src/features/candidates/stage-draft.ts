// A message to the candidates at one stage that HR has begun: its text, the search that goes with it, and who is
// ticked. It waits, also after a session that has ended by itself, until it has been sent.
import { unsentStore } from '../../service/session/unsent';
import { type Entry, keyOf, type ListMemory, newMemory } from './list-memory';
import { type Notice, newNotice } from './notice';

export class StageDraft {
  constructor(
    private readonly stage: string,
    readonly list: ListMemory = newMemory(),
    readonly notice: Notice = newNotice(),
    /** Everybody until HR changes a tick. From then on it names people, so that nobody joins them unseen. */
    private ticked?: Set<string>,
  ) {}

  /** After a reload, from what `toJSON` has left. */
  static revive({ stage, list, notice, ticked }: StageDraft): StageDraft {
    return new StageDraft(stage, list, notice, ticked);
  }

  /** The people themselves are asked for anew. */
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
  aside: 'messages to a stage',
  revive: StageDraft.revive,
});

/** The people are asked for anew: some have left the stage since. */
export function stageDraft(stage = ''): StageDraft {
  const draft = drafts().get(stage) ?? new StageDraft(stage);
  Object.assign(draft.list, { entries: undefined, found: undefined, place: undefined });
  return draft;
}

// HR's unsent messages to the candidates at one stage, with the search and the ticks that belong to them. They are kept
// until they have been sent, even if the session expires in between.
import { unsentStore } from '../../service/session/unsent';
import { type ListMemory, newMemory } from './list-memory';
import { idOf, type Notice, newNotice } from './notice';

export class StageDraft {
  constructor(
    private readonly stage: string,
    readonly list: ListMemory = newMemory(),
    private notices: readonly Notice[] = [],
    /** Undefined means everybody. Once HR changes a tick it lists IDs, so that newcomers are not included unnoticed. */
    private ticked?: Set<string>,
  ) {}

  /** Restores a draft after a reload from what `toJSON` returned. */
  static revive({ stage, list, notices, ticked }: StageDraft): StageDraft {
    return new StageDraft(stage, list, notices, ticked);
  }

  /** Leaves out the candidates, who are loaded again. */
  toJSON(): object {
    const { stage, notices, ticked } = this;
    const { text, requisition } = this.list;
    return {
      stage,
      list: { ...newMemory(), text, requisition },
      notices: notices.map((notice) => ({ ...notice, people: [], left: [] })),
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

  get hasText(): boolean {
    return this.notices.some(({ text }) => !!text.trim());
  }

  /** A text that was not sent is only shown again if at least half of the people are those for whom it was written. */
  noticeFor(people: Notice['people']): Notice {
    const ids = new Set(people.map(idOf));
    const unsent = this.notices.filter(({ text }) => !!text.trim());
    const known = unsent.find(
      ({ writtenFor }) => writtenFor.filter((id) => ids.has(id)).length >= ids.size / 2,
    );
    const notice = Object.assign(known ?? newNotice(), { people, left: [], writtenFor: [...ids] });
    this.notices = known ? unsent : [...unsent, notice];
    drafts().set(this.stage, this);
    return notice;
  }
}

const drafts = unsentStore<StageDraft>({
  counts: ({ hasText }) => hasText,
  savedAs: 'messages to a stage',
  revive: StageDraft.revive,
});

/**
 * Ticks without a text are not kept: they would leave out everybody who has joined the stage since. The rows are loaded
 * again, since some candidates may have left it.
 */
export function stageDraft(stage = ''): StageDraft {
  const kept = drafts().get(stage);
  const draft = kept?.hasText ? kept : new StageDraft(stage);
  Object.assign(draft.list, { entries: undefined, found: undefined, place: undefined });
  return draft;
}

// A section says its tables once; this makes its screens of them, for all three modes.
import { html } from 'lit-html';
import { app, type KitMode } from '../app/app';
import type { KitField, StatusFlag } from '../contracts/kit';
import type { Markup, View } from '../screen/view';
import { type Section as ConfiguredSection, configurationFor, sectionsOf } from './configuration';
import type { AnyRecord } from './field';
import { formKey } from './form/drafts';
import { specsOf } from './form/form';
import { type Kind, type KindInMode, kindIn, type List } from './kind';
import { cachedStatus } from './profile-status';
import { loadRows } from './records';
import { Panels } from './screens/panels';
import { RecordForm } from './screens/record-form';
import { RecordList } from './screens/record-list';
import { leaveSection, SectionPage, type SectionTab } from './screens/section-page';

/** Something that is no record in a form: the section brings its own view. */
export interface CustomScreen {
  code: string;
  name: string;
  title?: string;
  flag?: StatusFlag;
  /** `rows` are the configuration's; none where the forms are fixed. `name` is that of its drafts. */
  open(mode: KitMode, rows: readonly KitField[], name: string): View;
}

type Part = Kind<AnyRecord, AnyRecord> | CustomScreen;

interface FixedTab {
  caption: string;
  /** Its `data-for`. */
  key?: string;
  /** The forms that have it: both, if not told. */
  only?: readonly KitMode[];
  /** Over the panels. */
  note?: string;
  /** One is the tab's screen; several stand as panels, of which one is open. */
  kinds: readonly Part[];
}

export interface Section {
  /** The configuration's code of its tab on the hub. */
  code: string;
  /** Its pages: in the table of pages, and for HR where the forms are fixed. */
  page: string;
  hrPage?: string;
  /** In configured forms each has the section of its code. */
  kinds: readonly Part[];
  fixedTabs: readonly FixedTab[];
  /** Its kinds read one reply: it tells of each whether it is on file. Else their flags do. */
  oneReply?: boolean;
}

type SectionInfo = Pick<Section, 'kinds' | 'oneReply'>;

export function section({ fixedTabs, ...about }: Section): void {
  const { code, page, hrPage = page } = about;
  const named = (part: Part): Part => ({ ...part, name: formKey(code, part.name) });
  const kinds = about.kinds.map(named);
  const marked = { ...about, kinds };
  app.kitScreens.configured[page] = class extends SectionPage {
    readonly #configuration = configurationFor(this);

    protected tabs = () => configuredTabs(sectionsOf(code), marked);

    override template(): Markup {
      return this.#configuration.failed
        ? html`<div class="page">${this.#configuration.orTryAgain('The form could not be loaded.')}</div>`
        : super.template();
    }

    override init(): void {
      if (this.#configuration.data) super.init();
    }
  };
  for (const [mode, name] of [
    ['fixed', page],
    ['fixedForHr', hrPage],
  ] as const) {
    app.kitScreens[mode][name] = class extends SectionPage {
      protected tabs = () =>
        fixedTabs
          .filter(({ only }) => !only || only.includes(mode))
          .map((tab) => fixedTab({ ...tab, kinds: tab.kinds.map(named) }, mode, marked));
    };
  }
}

/** A section's only kind has the first section of the configuration, whatever the company calls it. */
function configuredTabs(sections: readonly ConfiguredSection[], about: SectionInfo): SectionTab[] {
  const { kinds } = about;
  const [only] = kinds.length === 1 ? kinds : [];
  const named = sections.some(({ header }) => header.FieldCode === only?.code);
  return sections.flatMap(({ header, fields }, index) => {
    const kind = kinds.find(({ code }) => code === header.FieldCode) ?? (named || index ? undefined : only);
    if (!kind) return [];
    const caption = header.FieldName?.split(' ')[0] ?? '';
    return {
      caption,
      key: header.FieldCode,
      header,
      kinds: [kind.name],
      isFilled: filledCheck([kind], 'configured', about),
      open: () => screenOf(kind, 'configured', fields),
    };
  });
}

function fixedTab({ caption, key, note, kinds }: FixedTab, mode: KitMode, about: SectionInfo): SectionTab {
  const [first] = kinds;
  const panels = kinds.map((kind) => ({
    name: kind.name,
    kinds: [kind.name],
    isFilled: filledCheck([kind], mode, about),
    title: kind.title ?? kind.name,
    open: () => screenOf(kind, mode),
  }));
  return {
    caption,
    key,
    kinds: kinds.map(({ name }) => name),
    isFilled: filledCheck(kinds, mode, about),
    open: () => (kinds.length === 1 && first ? screenOf(first, mode) : new Panels({ panels, note })),
  };
}

type FilledCheck = NonNullable<SectionTab['isFilled']>;

/** Tells whether one of them is on file; nothing for what the kit does not need. */
function filledCheck(
  parts: readonly Part[],
  mode: KitMode,
  { kinds, oneReply }: SectionInfo,
): FilledCheck | undefined {
  const looks = parts.flatMap((part): FilledCheck[] => {
    const hasRecords: FilledCheck = async (call) => {
      const rows = 'open' in part ? [] : await loadRows(kindIn(part, mode), call);
      return rows && rows.length > 0;
    };
    if (oneReply) return [hasRecords];
    const { flag, name } = part;
    if (!flag) return [];
    // A flag for both addresses is set once both are there.
    const isShared = kinds.some((other) => other.flag === flag && other.name !== name);
    return [
      async (call) => {
        const status = await cachedStatus(call);
        return status && (status[flag] || (isShared && (await hasRecords(call))));
      },
    ];
  });
  if (!looks.length) return undefined;
  return async (call) => {
    const found = await Promise.all(looks.map((look) => look(call)));
    return found.includes(true) || (found.includes(undefined) ? undefined : false);
  };
}

const isList = (kind: KindInMode): kind is KindInMode & { list: List } => !!kind.list;

function screenOf(part: Part, mode: KitMode, rows: readonly KitField[] = []): View {
  if ('open' in part) return part.open(mode, rows, part.name);
  const kind = kindIn(part, mode);
  const specs = specsOf(kind, rows);
  return isList(kind)
    ? new RecordList({ kind, specs })
    : new RecordForm({ kind, specs, cancelled: leaveSection });
}

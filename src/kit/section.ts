// Makes the screens of a section from its tables, for all three modes.
import { html } from 'lit-html';
import { app, type KitMode } from '../app/app';
import type { KitField, StatusFlag } from '../contracts/kit';
import type { Markup, View } from '../screen/view';
import { type ConfiguredSection, configurationFor, sectionsOf } from './configuration';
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

/** A screen that is not a record in a form: the section provides the view. */
export interface CustomScreen {
  code: string;
  name: string;
  title?: string;
  flag?: StatusFlag;
  /** `rows` come from the configuration and are empty in fixed forms. `name` is the key of its drafts. */
  open(mode: KitMode, rows: readonly KitField[], name: string): View;
}

type Part = Kind<AnyRecord, AnyRecord> | CustomScreen;

interface FixedTab {
  caption: string;
  /** The value of its `data-for`. */
  key?: string;
  /** Default: both fixed forms. */
  only?: readonly KitMode[];
  /** Shown above the panels. */
  note?: string;
  /** A single kind fills the tab; several are shown as panels, of which one is open. */
  kinds: readonly Part[];
}

export interface Section {
  /** The code of its tab in the configuration. */
  code: string;
  /** Its page, and the one that HR uses if the forms are fixed. */
  page: string;
  hrPage?: string;
  /** Configured forms match them to sections by code. */
  kinds: readonly Part[];
  fixedTabs: readonly FixedTab[];
  /** All its kinds come in one reply, which tells whether they have records. Otherwise their status flags do. */
  oneReply?: boolean;
}

type SectionInfo = Pick<Section, 'kinds' | 'oneReply'>;

export function section({ fixedTabs, ...about }: Section): void {
  const { code, page, hrPage = page } = about;
  const withDraftKey = (part: Part): Part => ({ ...part, name: formKey(code, part.name) });
  const kinds = about.kinds.map(withDraftKey);
  const info = { ...about, kinds };
  const Configured = class extends SectionPage {
    readonly #configuration = configurationFor(this);

    protected tabs = () => configuredTabs(sectionsOf(code), info);

    override template(): Markup {
      return this.#configuration.failed
        ? html`<div class="page">${this.#configuration.orTryAgain('The form could not be loaded.')}</div>`
        : super.template();
    }

    override init(): void {
      if (this.#configuration.data) super.init();
    }
  };
  // HR may open either page by its address, so both show the company's kind of form.
  for (const name of [page, hrPage]) app.kitScreens.configured[name] = Configured;
  for (const [mode, name] of [
    ['fixed', page],
    ['fixedForHr', page],
    ['fixedForHr', hrPage],
  ] as const) {
    app.kitScreens[mode][name] = class extends SectionPage {
      protected tabs = () =>
        fixedTabs
          .filter(({ only }) => !only || only.includes(mode))
          .map((tab) => fixedTab({ ...tab, kinds: tab.kinds.map(withDraftKey) }, mode, info));
    };
  }
}

/** If a section has one kind only, that kind gets the first configured section, whatever its code. */
function configuredTabs(sections: readonly ConfiguredSection[], about: SectionInfo): SectionTab[] {
  const { kinds } = about;
  const [only] = kinds.length === 1 ? kinds : [];
  const hasOwnSection = sections.some(({ header }) => header.FieldCode === only?.code);
  return sections.flatMap(({ header, fields }, index) => {
    const kind =
      kinds.find(({ code }) => code === header.FieldCode) ?? (hasOwnSection || index ? undefined : only);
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

/** Checks whether any of these kinds has records. Undefined if the kit does not require them. */
function filledCheck(
  parts: readonly Part[],
  mode: KitMode,
  { kinds, oneReply }: SectionInfo,
): FilledCheck | undefined {
  const checks = parts.flatMap((part): FilledCheck[] => {
    const hasRecords: FilledCheck = async (call) => {
      const rows = 'open' in part ? [] : await loadRows(kindIn(part, mode), call);
      return rows && rows.length > 0;
    };
    if (oneReply) return [hasRecords];
    const { flag, name } = part;
    if (!flag) return [];
    // The addresses share a flag, which is set only when both are stored. So look at the records as well.
    const isShared = kinds.some((other) => other.flag === flag && other.name !== name);
    return [
      async (call) => {
        const status = await cachedStatus(call);
        return status && (status[flag] || (isShared && (await hasRecords(call))));
      },
    ];
  });
  if (!checks.length) return undefined;
  return async (call) => {
    const found = await Promise.all(checks.map((isFilled) => isFilled(call)));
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

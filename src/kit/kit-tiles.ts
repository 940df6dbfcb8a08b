// The tiles of the kit's hubs: what each one opens, and whether that section is done.
import './screens/marks.css';
import { html, nothing, type TemplateResult } from 'lit-html';
import check from 'lucide-static/icons/circle-check.svg?raw';
import dashed from 'lucide-static/icons/circle-dashed.svg?raw';
import folder from 'lucide-static/icons/folder.svg?raw';
import { sessionVars } from '../app/session';
import { translateText } from '../app/translation';
import { constants } from '../config/constants';
import type { HrProfileStatus } from '../contracts/hr-kit';
import type { Id } from '../lib/ids';
import { icon } from '../screen/icon';
import { linkCard } from '../shell/link-card';
import { hasDraft, hasDraftInSection } from './form/drafts';
import { areSet, kitSections } from './kit-status';

export interface KitTile {
  /** The code of the tab, or the key of the fixed form. */
  key: string;
  /** The code of its section of the kit, or the name of its form, whose unsaved changes the tile mentions. */
  code?: string;
  caption: string;
  /** `box` is the class of the icon's box, `hook` the prefix of the badges' classes. */
  box: string;
  hook: string;
  picture?: string;
  /** Left out if the company shows a tab that has no screen; the tile is then disabled. */
  route?: string;
  tabId?: Id;
  /** The section is done when all of them are set. A tile without flags has no badge. */
  flags?: readonly (keyof HrProfileStatus)[];
  /** Shows "Pending" until the status is known. */
  pendingUntilKnown?: boolean;
  hidden?: boolean;
}

/** One tile for each tab that the company shows. `others` describes tabs that are not sections of the kit. */
export function configuredTiles(others: Partial<Record<string, Partial<KitTile>>> = {}): KitTile[] {
  const tabs = sessionVars.myProfileData?.tabsConfig ?? [];
  return tabs
    .filter((tab) => tab.ViewFlag)
    .map(({ FieldCode, FieldName, TabID }) => ({
      key: FieldCode,
      box: [FieldCode, constants.myProfileIcons[FieldCode]].join(' '),
      hook: FieldCode,
      tabId: TabID,
      ...(kitSections.find(({ code }) => code === FieldCode) ?? others[FieldCode]),
      caption: FieldName,
    }));
}

export function fixedTiles(hr = false): KitTile[] {
  return kitSections.map(({ code, fixed, picture, flags, route, hrRoute }) => ({
    ...fixed,
    code,
    box: fixed.hook,
    picture,
    flags,
    route: hr ? hrRoute : route,
    pendingUntilKnown: true,
  }));
}

export function kitTile(
  tile: KitTile,
  status: HrProfileStatus | undefined,
  open: (tile: KitTile) => void,
): TemplateResult {
  const { key, tabId, caption, box, picture = folder, hidden, route } = tile;
  return html`<li class="navigate_form_h" data-for=${key} data-tabid=${tabId ?? nothing} ?hidden=${!!hidden}>
    ${linkCard({
      picture,
      label: translateText(caption),
      badge: badges(tile, status),
      box,
      open: route ? () => open(tile) : undefined,
    })}
  </li>`;
}

/** Unsaved changes hide both "Done" and "Pending". */
function badges({ code, hook, flags, pendingUntilKnown }: KitTile, status?: HrProfileStatus): TemplateResult {
  const hasUnsaved = !!code && (hasDraftInSection(code) || hasDraft([code]));
  const isNeeded = !!flags?.length;
  const done = isNeeded && !!status && areSet(status, flags);
  const pending = isNeeded && !done && (!!status || !!pendingUntilKnown);
  return html`
    ${hasUnsaved ? html`<span class="badge unsaved"><span class="typed-mark"></span> ${translateText('Not saved yet')}</span>` : nothing}
    <span class="badge form_pending ${hook}_form_status_pending_h" ?hidden=${hasUnsaved || !pending}>
      ${icon(dashed)} ${translateText('Pending')}
    </span>
    <span class="badge done form_filled ${hook}_form_status_done_h" ?hidden=${hasUnsaved || !done}>
      ${icon(check)} ${translateText('Done')}
    </span>`;
}

// The company's configuration of the kit: its tabs, their sections and fields.
import { vent } from '../app/events';
import { showAlert } from '../app/notices';
import { sessionVars } from '../app/session';
import { translateText } from '../app/translation';
import type { KitField, KitTab } from '../contracts/kit';
import { type Id, sameId } from '../lib/ids';
import type { View } from '../screen/view';
import { getEventLabelString, loggerAnalyticsAPICall, tracker } from '../service/wire/analytics';
import { type CallOptions, classic, inBackground } from '../service/wire/frames';
import { Loaded } from '../shell/loaded';

export interface ProfileData {
  tabsConfig: KitTab[];
  /** Section headers and fields of all tabs, in the server's order. */
  fieldsConfig: KitField[];
  /** The tab that was last opened from a hub, and its rows. */
  currentTabId?: Id;
  currentTabElements?: KitField[];
}

declare module '../app/session' {
  interface SessionVars {
    myProfileData?: ProfileData;
  }
}

/** A section of the company's configuration. */
export interface ConfiguredSection {
  header: KitField;
  fields: KitField[];
}

/** The first row is the section's header, so one row alone means that there are no fields. */
export const checkIfFormFieldsExists = (rows?: readonly KitField[]): boolean => (rows?.length ?? 0) > 1;

/** Always loads the configuration from the server. The last one stays until there is a new one. */
async function loadMyProfileConfig(options: CallOptions = {}): Promise<ProfileData | undefined> {
  tracker.event(
    'DYNAMIC MY PROFILE',
    sessionVars.currentPage ?? '',
    getEventLabelString('Dynamic my profile'),
  );
  const request = { Role: 'Recruitment Onboarding', SyncVal: 'Mobile Team Input' };
  const reply = await classic('GetProfileFieldConfig', request, options);
  if (!reply) return undefined;
  const { DataList, Message } = reply;
  if (!DataList || !Object.keys(DataList).length) {
    void loggerAnalyticsAPICall({
      Event: 'Get Applicant Info with OTP Error',
      EventCategory: 'Functional Failure',
      EventLabel: getEventLabelString(`Description: ${Message || 'Invalid token'}`),
    });
    if (options.loader !== false)
      showAlert({ text: Message || translateText('Error in loading my profile configuration.') });
    return undefined;
  }
  const last = sessionVars.myProfileData;
  const data = {
    ...last,
    tabsConfig: DataList.TabsConfigurationList ?? [],
    fieldsConfig: DataList.FieldsConfigurationList ?? [],
  };
  sessionVars.myProfileData = data;
  if (last && JSON.stringify(last) !== JSON.stringify(data)) vent.trigger('kit:configured');
  return data;
}

/**
 * Opens a hub. Only the first one has to wait for the configuration, and only that one cannot open if it fails. Later
 * ones are redrawn if it has changed.
 */
export async function openConfigured(open: () => void): Promise<void> {
  const isKnown = !!sessionVars.myProfileData?.tabsConfig.some(({ ViewFlag }) => ViewFlag);
  if (isKnown) void loadMyProfileConfig(inBackground);
  if (isKnown || (await loadMyProfileConfig())) open();
}

/** For screens that the back button can open before any hub has loaded the configuration. */
export function configurationFor(view: View): Loaded<ProfileData> {
  const configuration = new Loaded(view, loadMyProfileConfig);
  configuration.data = sessionVars.myProfileData;
  if (!configuration.data) void configuration.load();
  return configuration;
}

export function openTab(tabId: Id): void {
  const data = sessionVars.myProfileData;
  if (!data) return;
  data.currentTabId = tabId;
  data.currentTabElements = rowsOfTab(data, tabId);
}

/**
 * The visible sections of the tab with this code. The last opened tab is only a tie-breaker, because the back button
 * can open a section without it.
 */
export function sectionsOf(tabCode: string): ConfiguredSection[] {
  const data = sessionVars.myProfileData;
  if (!data) return [];
  const tabs = data.tabsConfig.filter(({ FieldCode }) => FieldCode === tabCode);
  const tab = tabs.find(({ TabID }) => sameId(TabID, data.currentTabId)) ?? tabs[0];
  const rows = rowsOfTab(data, tab?.TabID);
  return rows
    .filter(({ Control, ViewFlag }) => Control === 'sec' && ViewFlag)
    .map((header) => ({
      header,
      fields: rows.filter(({ SectionID }) => sameId(SectionID, header.SectionID)),
    }));
}

/** Whether somebody can open the section with this code. True if the forms are fixed. */
export function isSectionShown(code: string): boolean {
  const tabs = sessionVars.myProfileData?.tabsConfig.filter(({ ViewFlag }) => ViewFlag);
  const sections = tabs?.flatMap(({ FieldCode }) => sectionsOf(FieldCode));
  return !sections?.every(
    ({ header, fields }) => header.FieldCode !== code || !checkIfFormFieldsExists(fields),
  );
}

/**
 * The codes of the sections of a tab that the company shows and lets somebody fill in. Undefined if the forms are fixed,
 * or the configuration has not been loaded yet.
 */
export function askedSections(tabCode: string): string[] | undefined {
  const tabs = sessionVars.myProfileData?.tabsConfig;
  if (!tabs?.some(({ FieldCode, ViewFlag }) => FieldCode === tabCode && ViewFlag)) return tabs && [];
  const isOpen = ({ Control, ViewFlag, EditFlag }: KitField) => Control !== 'sec' && ViewFlag && EditFlag;
  return sectionsOf(tabCode)
    .filter(({ fields }) => fields.some(isOpen))
    .map(({ header }) => header.FieldCode ?? '');
}

const rowsOfTab = ({ fieldsConfig }: ProfileData, tabId?: Id): KitField[] =>
  fieldsConfig.filter(({ TabID }) => sameId(TabID, tabId));

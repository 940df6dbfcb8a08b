// The two namespaces: `app` holds classes by name, `App` holds what runs. A leaf: it imports types only.
import type { HashHistory } from '../screen/history';
import type { PageLayout } from '../screen/layout';
import type { DataCollection, DataModel } from '../screen/model';
import type { Region } from '../screen/region';
import type { View } from '../screen/view';
import type { ProcessRecord, SessionVars } from './session';

// biome-ignore lint/suspicious/noExplicitAny: every class takes its own options
type ClassOf<T> = new (options?: any) => T;

export type RegionName = 'header' | 'body' | 'popup' | 'footer' | 'menu' | 'popupSecond';

/** Who the joining kit's screens are for, and where their forms come from. */
export type KitMode = 'configured' | 'fixed' | 'fixedForHr';

export interface ClassRegistry {
  pages: Record<string, ClassOf<PageLayout>>;
  views: Record<string, ClassOf<View>>;
  models: Record<string, ClassOf<DataModel>>;
  collections: Record<string, new () => DataCollection>;
  /** The joining kit's screens: several modes serve the same page names. */
  kitScreens: Record<KitMode, Record<string, ClassOf<PageLayout>>>;
}

export const app: ClassRegistry = {
  pages: {},
  views: {},
  models: {},
  collections: {},
  kitScreens: { configured: {}, fixed: {}, fixedForHr: {} },
};

export interface Application {
  pages: Record<string, PageLayout | undefined>;
  views: Record<string, View | undefined>;
  models: Record<string, DataModel | undefined>;
  collections: Record<string, DataCollection | undefined>;
  regions: Partial<Record<RegionName, Region>>;
  routers: { mainRouter?: HashHistory };
  kitMode: KitMode;
  /** Operations that are looked up by name; put together in one place by the start module. */
  // biome-ignore lint/suspicious/noExplicitAny: one record for operations of every shape
  controller: Record<string, (...args: any[]) => unknown>;
  /** Tables and records that the console finds here; code imports them from the module that owns them. */
  sessionVars?: SessionVars;
  session?: ProcessRecord;
  [member: string]: unknown;
}

export const App: Application = {
  pages: {},
  views: {},
  models: {},
  collections: {},
  regions: {},
  routers: {},
  kitMode: 'configured',
  controller: {},
};

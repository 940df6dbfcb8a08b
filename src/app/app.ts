// The two namespaces: `app` holds classes by name, `App` the running instances. To avoid import cycles, this module
// imports only types.
import type { HashHistory } from '../screen/history';
import type { PageLayout } from '../screen/layout';
import type { DataCollection, DataModel } from '../screen/model';
import type { Region } from '../screen/region';
import type { View } from '../screen/view';
import type { ProcessRecord, SessionVars } from './session';

// biome-ignore lint/suspicious/noExplicitAny: every class takes its own options
type ClassOf<T> = new (options?: any) => T;

export type RegionName = 'header' | 'body' | 'popup' | 'footer' | 'menu' | 'popupSecond';

/** Which version of the joining kit is used: with configured or fixed forms, and for whom. */
export type KitMode = 'configured' | 'fixed' | 'fixedForHr';

export interface ClassRegistry {
  pages: Record<string, ClassOf<PageLayout>>;
  views: Record<string, ClassOf<View>>;
  models: Record<string, ClassOf<DataModel<object>>>;
  collections: Record<string, new () => DataCollection>;
  /** The joining kit's screens, by mode: several modes use the same page names. */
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
  models: Record<string, DataModel<object> | undefined>;
  collections: Record<string, DataCollection | undefined>;
  regions: Partial<Record<RegionName, Region>>;
  routers: { mainRouter?: HashHistory };
  /** The chat client. It is loaded after the login, and lower layers use only these members. */
  chat?: { room: string; isConnected: boolean; forget(): void };
  kitMode: KitMode;
  /** Functions that are looked up by name: those in `start/operations.ts`, and with `loadConsole()` many more. */
  // biome-ignore lint/suspicious/noExplicitAny: one record for operations of every shape
  controller: Record<string, (...args: any[]) => unknown>;
  /** For the console; code imports these from their own modules. */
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

// Operations of the language service, the version service and the event-log collector's entry.
import { micro } from './operation';

export interface LanguageRow {
  AppLanguageId: string | number;
  /** The language's key: stored as the choice, and part of file names. */
  ShortName: string;
  Name: string;
  languageFileURL: string;
  UpdatedDate: string;
}

interface LanguageDevice {
  deviceID: string;
  deviceOS: string;
  deviceManufacturer: string;
}

export const languageOperations = {
  /** Asked for on the login screen, before there is a token. */
  GetPreference: micro<
    LanguageDevice & { appID: string },
    { languageMasters?: LanguageRow[]; myPreference?: Record<string, unknown>[] }
  >('POST', 'common/api/v1/Language/', { base: '_baseurl', bearer: false }),
};

/** The answer of the app-version service, in its current and its older form. */
export interface VersionReply {
  code?: number;
  success?: boolean;
  data?: {
    os?: { env: VersionEntry[] }[];
    androidVersion?: string;
    iOSVersion?: string;
    isMessage?: boolean;
    message?: string;
  };
}

interface VersionEntry {
  envName: string;
  appVersion: string;
  isMessage?: boolean;
  forcedOrInfo?: string;
  message?: string;
}

export interface EventLogEntry {
  AppVersion: string;
  AppCode: string;
  DeviceID: string;
  DeviceOS: string;
  DeviceManufacturer: string;
  SubscriptionName: string;
  EmployeeCode: string;
  Event: string;
  EventCategory: string;
  EventLabel: string;
  AppName: string;
}

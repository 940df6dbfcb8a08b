// Operations of the language service, and the formats of the version service and the event log.
import { micro, reads } from './operation';

export interface LanguageRow {
  AppLanguageId: string | number;
  /** Identifies the language in the user's preferences and in file names. */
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
  /** Called on the login screen, before there is a token. */
  GetPreference: micro<
    LanguageDevice & { appID: string },
    { languageMasters?: LanguageRow[]; myPreference?: Record<string, unknown>[] }
  >(reads, 'POST', 'common/api/v1/Language/', { base: '_baseurl', bearer: false, checksCode: true }),
};

/** The reply of the version service, in its current and its older format. */
export interface VersionReply {
  code?: number;
  success?: boolean;
  data?: {
    os?: { env?: VersionEntry[] }[];
    androidVersion?: string;
    iOSVersion?: string;
    isMessage?: boolean;
    message?: string;
  };
}

interface VersionEntry {
  envName?: string;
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

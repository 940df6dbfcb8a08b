// The type of the settings in `deployment.ts`, so that the compiler reports a mistake with its line before
// the build.
import type { switches } from './demonstration';
import type { HostKey, ServerRow } from './environments';
import type { HostRule, Service } from './host-rules';

/**
 * Settings that consist of a single string. `Deployment` makes each name a required property, so a
 * name added here also needs a value in `company`, or the compiler reports an error.
 */
type Text =
  | 'requestIvSuffix'
  | 'appName'
  | 'supportAddress'
  | 'storageKey'
  | 'chatApplicationId'
  | 'chatUserPassword'
  | 'pushApplicationId'
  | 'pushRestKey'
  | 'analyticsAccountId'
  | 'ocrCustomerKey'
  | 'saCode'
  | 'salt'
  | 'aadharUrl'
  | 'languageFiles'
  | 'versionService'
  | 'liveServer'
  | 'sha1LiveApp'
  | 'releaseStatus';

export interface Deployment extends Record<Text, string> {
  hostRules: HostRule[];
  /**
   * Partial, because `urls.ts` looks up the key of the single service first, then the environment,
   * and otherwise uses an empty host.
   */
  hosts: Partial<Record<HostKey, string>>;
  serverConfig: Record<string, ServerRow>;
  services: Record<Service, string>;
  /**
   * Derived from the demonstration's object, so a switch added there becomes required in `company`
   * too.
   */
  switches: typeof switches;
  videoKyc: Record<'clientCode' | 'apiKey' | 'salt', string>;
  storePages: Record<'android' | 'ios' | 'learningApp', string>;
  trainingProgrammes: Record<'classification' | 'vertical', string>[];
  testValues: Record<'subscriptionName' | 'applicantId' | 'authToken' | 'requisitionId', string>;
}

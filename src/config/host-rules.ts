// Pages choose their servers by the host that they come from.
import type { ClassicEnvironment, MicroEnvironment } from './environments';

/** Features with a server of their own. */
export type Service =
  'chat' | 'videoCalls' | 'push' | 'failureReports' | 'scanning' | 'aadhaar' | 'analytics';

export interface HostRule {
  host: string;
  server: ClassicEnvironment;
  mrec: MicroEnvironment;
  /** Where they are others than everywhere else. */
  services?: Partial<Record<Service, string>>;
}

/** The rule whose host is closest to the page's: a test environment may live below the real one. */
export function ruleOf(address: string, rules: HostRule[]): HostRule | undefined {
  const { host, hostname } = new URL(address);
  return rules
    .filter((rule) => [host, hostname].some((name) => `.${name}`.endsWith(`.${rule.host}`)))
    .sort((one, other) => other.host.length - one.host.length)[0];
}

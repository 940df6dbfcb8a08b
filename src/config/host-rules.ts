// Selects the servers by the host name of the page.
import type { ClassicEnvironment, MicroEnvironment } from './environments';

/** Optional features that have their own server. */
export type Service =
  'chat' | 'videoCalls' | 'push' | 'failureReports' | 'scanning' | 'aadhaar' | 'analytics';

export interface HostRule {
  host: string;
  server: ClassicEnvironment;
  mrec: MicroEnvironment;
  /** Overrides the default addresses. */
  services?: Partial<Record<Service, string>>;
}

/**
 * Returns the most specific matching rule, because a test environment may be a subdomain of the production
 * host.
 */
export function findHostRule(address: string, rules: HostRule[]): HostRule | undefined {
  const { host, hostname } = new URL(address);
  return rules
    .filter((rule) => [host, hostname].some((name) => `.${name}`.endsWith(`.${rule.host}`)))
    .sort((one, other) => other.host.length - one.host.length)[0];
}

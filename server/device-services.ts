// Requests that concern a device instead of a person: the latest version, the selected language and the event log.
import type { FastifyInstance } from 'fastify';
import { settings } from '../src/config/settings';
import { urls } from '../src/config/urls';
import type { EventLogEntry, VersionReply } from '../src/contracts/language';
import { perStore } from './data/store';
import type { Service } from './service';

/**
 * Limits the memory used by the log, which is kept for each store.
 */
const keptEntries = 500;

/**
 * Maps a device id to its language id. A later choice replaces the earlier one.
 */
export const chosenLanguages = perStore(() => new Map<string, string>());
/**
 * Oldest first.
 */
export const eventLog = perStore((): EventLogEntry[] => []);

/**
 * The handlers read `service.store` on each request instead of keeping its state, so they follow
 * the service if it gets a new store.
 */
export function serveDevices(app: FastifyInstance, service: Service): void {
  app.get('/velkfolvia/api/AppVersion/Get', { config: { operation: 'AppVersion' } }, async () => {
    const live = { envName: 'Live', appVersion: settings.applicationVersion, isMessage: false };
    return { code: 1, data: { os: [{ env: [live] }] } } satisfies VersionReply;
  });

  app.post<{ Body: { deviceID?: string; appLanguageId?: string } | null }>(
    '/common/api/v1/Language/UpdatePreference',
    { config: { operation: 'UpdatePreference' } },
    async ({ body }) => {
      // Also covers a request without a body. The failure is reported by `code` 0, not by the HTTP
      // status.
      if (!body?.deviceID || !body.appLanguageId) return { code: 0, message: 'Nothing to update' };
      chosenLanguages(service.store).set(body.deviceID, body.appLanguageId);
      return { code: 1, message: 'Updated' };
    },
  );

  // The configured address can be relative or absolute. The base is used only for a relative one,
  // and just the path is needed for the route.
  const { pathname } = new URL(urls.baseUrls.app_analytics_urls, 'http://localhost');
  app.post<{ Body: EventLogEntry }>(pathname, { config: { operation: 'EventLog' } }, async ({ body }) => {
    const entries = eventLog(service.store);
    entries.push(body);
    // Each request adds one entry, so removing one is enough: the 501st pushes out the oldest.
    if (entries.length > keptEntries) entries.shift();
    return { code: 1 };
  });
}

// Reports events to the analytics tracker and to the service's event-log collector. Both mask secrets in their labels.
import { isOnline } from '../../app/notices';
import { serverTime, session, sessionVars } from '../../app/session';
import { deployment } from '../../config/deployment';
import { settings } from '../../config/settings';
import { urls } from '../../config/urls';
import type { EventLogEntry } from '../../contracts/language';
import { device } from '../../device/device';
import { getDateTime } from '../../lib/dates';
import { maskSecrets } from '../../lib/secrets';
import { getCompanyCode, getUniqueCode } from '../session/identity';
import { type RequestError, send } from './http';

/**
 * Undefined fields stay in the kept event but vanish from the JSON that is sent.
 */
export type TrackedEvent = Record<string, string | number | undefined>;

const maxEvents = 100;

/** Keeps the latest events for the console, and sends them if the deployment has an address for them. */
export const tracker = {
  account: '',
  events: [] as TrackedEvent[],

  // The account is not part of the kept events. It is read at each sending, so a change affects
  // later events only.
  setAccount(id: string): void {
    tracker.account = id;
  },

  pageView(page: string, title: string, kind?: string): void {
    track({ page, title, kind });
  },

  // Masks the label before `track` sees it, so the kept list and the beacon get the same masked
  // text.
  event(category: string, action: string, label = '', value?: number): void {
    track({ category, action, label: maskSecrets(label), value });
  },
};

/**
 * Keeps the event before sending it, so the list also has events that could not be sent. With 100
 * events kept, the next one pushes out the oldest. Errors end here, because tracking must not
 * break the action that is being tracked.
 */
function track(event: TrackedEvent): void {
  try {
    tracker.events = [...tracker.events, event].slice(-maxEvents);
    const address = deployment.services.analytics;
    if (address) navigator.sendBeacon(address, JSON.stringify({ account: tracker.account, ...event }));
  } catch (error) {
    console.error('ERROR: ANALYTICS: ', error);
  }
}

export function getDeviceInformation() {
  // Before the device is ready, or without device information, this falls back to an empty object
  // and every field read from it becomes "none".
  const { model, manufacturer, platform, version, uuid } =
    (settings.isDeviceReady && device.information) || {};
  return {
    model: model || 'none',
    manufacturer: manufacturer || 'none',
    platform: platform || 'none',
    version: version || 'none',
    deviceType: getDeviceInformationOS(),
    deviceuuid: uuid || 'none',
  };
}

export function getDeviceInformationOS(): string {
  const { android, iOS, windows } = session.device;
  // The first flag that is set wins; with none set, the device counts as a browser.
  return (android && 'Android') || (iOS && 'iOS') || (windows && 'windowsPhone') || 'browser';
}

/** The server's time, in the device's time zone. */
export function getGoogleAnalyticsDateTime(): { date: string; time: string } {
  const { date = '', time = '' } = getDateTime(serverTime(), { date: true, fulltime: true });
  return { date, time };
}

/**
 * Adds user, company, device, version, time and page to a label. Nothing is masked at this point:
 * `tracker.event` and `loggerAnalyticsAPICall` each mask the finished text.
 */
export function getEventLabelString(label = ''): string {
  const { date, time } = getGoogleAnalyticsDateTime();
  return [
    `${label}|--Desc--|for emp_code-  ${getUniqueCode()}`,
    `in company_code- ${getCompanyCode()}`,
    `device_type: ${getDeviceInformationOS()}`,
    `application version: ${settings.applicationVersion}`,
    `date: ${date}`,
    `time: ${time}`,
    `current_page: ${sessionVars.currentPage ?? ''}`,
  ].join(' ');
}

type Report = Partial<Pick<EventLogEntry, 'Event' | 'EventCategory' | 'EventLabel'>>;

export async function loggerAnalyticsAPICall({ Event = '', EventCategory = '', EventLabel = '' }: Report) {
  const url = urls.baseUrls.app_analytics_urls;
  // Without an address or a connection the report is dropped. It is not queued for later.
  if (!url || !isOnline()) return;
  const { model, manufacturer } = getDeviceInformation();
  const entry: EventLogEntry = {
    AppVersion: settings.applicationVersion,
    AppCode: settings.versionCode,
    DeviceID: model,
    DeviceOS: getDeviceInformationOS(),
    DeviceManufacturer: manufacturer,
    SubscriptionName: getCompanyCode(),
    EmployeeCode: getUniqueCode(),
    Event,
    EventCategory,
    // The other fields only tell a browser from a phone.
    EventLabel: `${maskSecrets(EventLabel)} page: ${location.host} browser: ${navigator.userAgent}`,
    AppName: 'Onboarding',
  };
  const started = Date.now();
  const outcome = await send({
    method: 'POST',
    url,
    timeout: 60_000,
    body: JSON.stringify(entry),
    contentType: 'application/json; charset=utf-8',
  });
  // Not to the collector itself, which has just failed.
  if (!outcome.ok) trackFailure('POST', url, outcome, started);
}

/**
 * Tracks the failure first, then passes the same label to the collector without waiting for its
 * reply. The catch keeps an error in building the label away from the caller, who already has a
 * failed request to handle.
 */
export function reportFailure(method: string, url: string, error: RequestError, started: number): void {
  try {
    const EventLabel = trackFailure(method, url, error, started);
    void loggerAnalyticsAPICall({ Event: `${method} API FAIL`, EventCategory: 'API Error', EventLabel });
  } catch (problem) {
    console.error('ERROR: ANALYTICS: ', problem);
  }
}

function trackFailure(method: string, url: string, error: RequestError, started: number): string {
  // Only the names of query parameters remain: "/jobs?id=7&name=Lee" becomes "/jobs?id&name".
  const label = getEventLabelString(
    `Request_${withoutValues(url)}_errorMessage_${withoutContent(error)}_timeTaken_${secondsSince(started)}` +
      `_network_${connectionType()}`,
  );
  // The current page takes the place of the action, so failures can be grouped by screen.
  tracker.event(`${method} API FAIL`, sessionVars.currentPage ?? '', label);
  return label;
}

/** Leaves out the values of the reply, which may be personal data; its codes and field names are enough. */
function withoutContent({ status, textStatus, responseJSON }: RequestError): string {
  // A reply that is text or undefined becomes an empty object here. Null passes this check, since
  // its type is "object" too, but the spread in the next line turns it into an empty object.
  const record = typeof responseJSON === 'object' ? responseJSON : {};
  // Takes the two codes out, so that `others` has just the remaining fields, of which only the
  // names are reported. A reply with code 0, `data` and `message` gives "code 0 statusCode
  // undefined fields data,message".
  const { code, statusCode, ...others } = { ...record } as Record<string, unknown>;
  return `${textStatus} ${status} code ${code} statusCode ${statusCode} fields ${Object.keys(others)}`;
}

/** Reports how long a HEAD request took. */
export function reportSpeed(url: string, ok: boolean, started: number): void {
  const seconds = secondsSince(started);
  const label =
    `appVersion_${settings.applicationVersion}_request_${ok ? 'type_head_url_' : ''}${withoutValues(url)}` +
    `_cCode_${sessionVars.cCode ?? ''}_eCode_${sessionVars.eCode ?? ''}_timeTaken_${seconds}` +
    `_network_${connectionType()}_platform_${device.information?.platform ?? 'NA'}`;
  // The seconds go out twice: as text within the label, and as the event's numeric value.
  tracker.event(`requestSpeed_${ok ? 'success' : 'error'}`, sessionVars.currentPage ?? '', label, seconds);
}

/**
 * From milliseconds to seconds with fractions: 1500 ms give 1.5. `started` must come from
 * `Date.now()` as well.
 */
const secondsSince = (started: number): number => (Date.now() - started) / 1000;
/**
 * Gives "NA" where the device has no such function, and also if it returns an empty text.
 */
const connectionType = (): string => device.connectionType?.() || 'NA';

/** Removes the query's values, which contain tokens and personal data. */
const withoutValues = (url: string): string => url.replace(/=[^&]*/g, '');

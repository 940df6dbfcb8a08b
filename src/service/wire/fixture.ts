// For tests of code that sends requests: replaces the network, and lets tests read alerts.
import { App, app } from '../../app/app';
import { resetSession } from '../../app/person';
import { popups } from '../../app/popup-layers';
import { type Fact, secondPopupsClose } from '../../app/popups';
import { learnServerTime, sessionVars } from '../../app/session';
import { newUser } from '../../app/user';
import { settings } from '../../config/settings';
import { HashHistory } from '../../screen/history';
import { Region } from '../../screen/region';
import { View } from '../../screen/view';

interface Sent {
  method: string;
  /** Path and query. */
  url: string;
  body: string;
  headers: Headers;
}

type Answer = (request: Sent) => Response | Promise<Response>;

class Alert extends View {}
class Loader extends View {}

export const json = (record: unknown, status = 200, headers = {}): Response =>
  new Response(JSON.stringify(record), { status, headers });

/** `sent` collects all requests but those to the event log, whose entries are in `logged`. */
export function startService(answer: Answer) {
  const sent: Sent[] = [];
  const logged: string[] = [];
  // Works like a real `fetch` for its callers: a missing method counts as GET, and if `answer`
  // rejects, so does the request, which is how tests play a lost connection.
  globalThis.fetch = async (input, init = {}) => {
    const request: Sent = {
      method: init.method ?? 'GET',
      url: String(input),
      body: String(init.body ?? ''),
      headers: new Headers(init.headers),
    };
    // Log entries get an empty success and never reach `answer`, so they neither use up prepared
    // replies nor change the count in `sent`.
    if (request.url.includes('EventLogs')) {
      logged.push(request.body);
      return json({});
    }
    // Recorded before `answer` runs, so `sent.length` inside an answer already counts the current
    // request.
    sent.push(request);
    return answer(request);
  };
  app.views.alert = Alert;
  app.views.loader = Loader;
  document.body.innerHTML = '<div id="popupRegionSecond"></div>';
  App.regions.popupSecond = new Region(() => document.querySelector<HTMLElement>('#popupRegionSecond'));
  // Loops over a copy, so that a `close` that removes its own entry cannot make the loop skip the
  // next one.
  for (const { close } of [...popups]) close();
  localStorage.clear();
  resetSession();
  // Other modules import this same object, so it is emptied in place, not replaced.
  for (const key of Object.keys(sessionVars)) delete sessionVars[key as keyof typeof sessionVars];
  Object.assign(sessionVars, { SubscriptionName: 'DEMO', ApplicantId: '1001', AuthToken: 'secret-session' });
  learnServerTime(Date.now());
  settings.deviceOnline = true;
  newUser();
  const router = new HashHistory();
  App.routers.mainRouter = router;
  router.navigate('home');
  return { sent, logged, router };
}

/** The visible alert. */
export function alertShown():
  | { title?: string; message?: unknown; facts?: readonly Fact[]; okay(): void }
  | undefined {
  const view = App.regions.popupSecond?.current;
  // Works because `startService` has registered this very class as the alert's view. A loader in
  // the region gives undefined.
  if (!(view instanceof Alert)) return undefined;
  const { title, message, facts, callBack } = view.options;
  return {
    title,
    message,
    facts,
    // Closes the alert before running its callback. The other way round, a popup opened by the
    // callback would be closed instead.
    okay: () => {
      secondPopupsClose();
      callBack?.();
    },
  };
}

export function isBusy(): boolean {
  return App.regions.popupSecond?.current instanceof Loader;
}

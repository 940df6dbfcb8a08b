// For tests of calls between people with several devices, over the stand-in chat server. Each device has its own copy of
// the application's modules.
import type { AddressInfo } from 'node:net';
import { setImmediate } from 'node:timers/promises';
import fastify from 'fastify';
import { afterAll, beforeAll, vi } from 'vitest';
import { serveChat } from '../../../server/chat';
import { createStore, findCandidate, findCompany, findEmployee } from '../../../server/data/store';
import { type Owner, openSession } from '../../../server/sessions';
import type { ChatSocket } from '../../service/chat/socket';

/**
 * Closing the server must not wait for connections that devices still hold open.
 */
const server = fastify({ forceCloseConnections: true });
/**
 * All devices and the server share this store, so a session opened by logIn is known to the
 * server.
 */
const store = createStore(Date.now());
// The clock looks up Date at every call, so it follows the fake one after stopClock. Passing
// Date.now itself would keep the real time.
serveChat(server, { store, clock: () => Date.now() });

beforeAll(async () => {
  // Port 0 lets the system choose a free port. It is known only after this, so devices can start
  // only inside tests or later hooks.
  await server.listen({ port: 0, host: '127.0.0.1' });
});
afterAll(async () => {
  // Real timers return first, since nobody advances the fake ones while the server closes.
  vi.useRealTimers();
  await server.close();
});

/** Messages arrive in real time, but everything else waits for `seconds`. */
export function stopClock(): void {
  // setImmediate stays real, because the waiting loops below use it to let network traffic
  // through.
  vi.useFakeTimers({
    toFake: ['setTimeout', 'clearTimeout', 'setInterval', 'clearInterval', 'Date', 'performance'],
  });
}

/**
 * Time moves in steps of one second, each followed by 20 turns of the event loop, so that answers
 * arrive before the next timers fire. seconds(4) makes four such steps, and seconds(0) only
 * delivers what is under way.
 */
export async function seconds(count: number): Promise<void> {
  for (let left = count; left > 0; left -= 1) {
    vi.advanceTimersByTime(1000);
    for (let turn = 0; turn < 20; turn += 1) await setImmediate();
  }
  vi.advanceTimersByTime(0);
  await messagesArrive();
}

/** The connections over which messages arrive. */
const sockets = new Set<ChatSocket>();

/** The server answers after everything that it has received and sent before. Most messages cause others. */
async function messagesArrive(): Promise<void> {
  // Repeated because an answer can cause another message. The connected sockets are picked anew
  // each round, as some may have come or gone.
  for (let count = 0; count < 8; count += 1) {
    const connected = [...sockets].filter((socket) => socket.connected);
    // Waits for every answer, so a socket with a dead line would block the test. loseLine
    // therefore takes its socket out of the set.
    await Promise.all(connected.map((socket) => socket.emitWithAck('isonline', { room: '' })));
    vi.advanceTimersByTime(0);
  }
}

/**
 * The code is looked up among both candidates and employees, so callers need not say which kind of
 * person it belongs to.
 */
function logIn(code: string): string {
  const company = findCompany(store, 'DEMO');
  const [candidate, employee] = [findCandidate(store, company, code), findEmployee(company, code)];
  return openSession(store, Date.now(), { company, candidate, employee } as Owner).token;
}

export type Device = Awaited<ReturnType<typeof startDevice>>;

/** `team` has the names of HR users by their codes. */
export async function startDevice(code: string, team: Record<string, string>) {
  // Must come before the imports below: they then load new copies of the modules, and this device
  // shares no session or connection with the others.
  vi.resetModules();
  const { App, app } = await import('../../app/app');
  const { vent } = await import('../../app/events');
  const { resetSession } = await import('../../app/person');
  const { learnServerTime, sessionVars } = await import('../../app/session');
  const { settings } = await import('../../config/settings');
  const { urls } = await import('../../config/urls');
  const { Region } = await import('../../screen/region');
  const { chatController } = await import('../../service/chat/chat-controller');
  const { openChat } = await import('../../service/chat/peer');
  const { loadSocketFile } = await import('../../service/chat/socket');
  const { json, startService } = await import('../../service/wire/fixture');
  const { ConfirmView } = await import('../../shell/popups/confirm');
  const { ChatLayout } = await import('./chat');
  await import('../../service/chat/incoming');
  await loadSocketFile();

  const [body, popups] = [document.createElement('div'), document.createElement('div')];
  const page = new Region(() => body);
  // Stands in for the router. 'chat/demo_x' opens a conversation with demo_x, while any other name
  // only closes the page and sets currentPage.
  const openPage = (fragment: string) => {
    const [name, userId] = fragment.split('/');
    page.close();
    sessionVars.currentPage = name === 'chat' ? 'chatLayout' : name;
    if (name === 'chat') page.show(new ChatLayout({ userId }));
    vent.trigger('page:load');
  };
  const question = () => {
    const { current } = App.regions.popupSecond ?? {};
    return current instanceof ConfirmView ? current : undefined;
  };

  // Wrapped once per device, outside start, so a reload does not wrap it again. The original is
  // detached from its object here and needs call to get it back.
  const { initChatSetup } = chatController;
  chatController.initChatSetup = (room) => {
    const outcome = initChatSetup.call(chatController, room);
    const socket = chatController.socket as ChatSocket;
    sockets.add(socket);
    // The server sends its pings in real time.
    socket.io.engine.on('handshake', (answer) => {
      // About 11.6 days. The client would otherwise miss the pings as soon as a test advances its
      // fake clock, and drop the connection.
      answer.pingInterval = 1e9;
    });
    return outcome;
  };
  const connection = async () => {
    while (!chatController.isConnected) await setImmediate();
  };

  const device = {
    // Settings, session and regions are filled before initChatSetup, which connects with them. A
    // code in `team` logs in as an employee, any other as a candidate.
    async start() {
      const DataList = Object.entries(team).map(([EmployeeCode, EmployeeName]) => ({
        EmployeeCode,
        EmployeeName,
      }));
      startService(() => json({ DataList }));
      app.views.confirm = ConfirmView;
      App.regions.popupSecond = new Region(() => popups);
      Object.assign(App.routers, { mainRouter: { navigate: openPage } });
      settings.webApp = true;
      urls.baseUrls.LIVE_CHAT_SERVER = `http://127.0.0.1:${(server.server.address() as AddressInfo).port}`;
      const own = code in team ? { companyCode: 'DEMO', employeeCode: code } : { ApplicantId: code };
      Object.assign(sessionVars, { EmployerLoginRole: code in team, AuthToken: logIn(code), ...own });
      learnServerTime(Date.now());
      App.chat = chatController.initChatSetup(`demo_${code}`) || undefined;
      chatController.checkUserOnlineInBG();
      openPage('home');
      await connection();
    },
    closePage() {
      // Comes before the reset, so that an open chat can leave its call while the session still
      // exists.
      vent.trigger('chat:closing');
      resetSession();
    },
    // The modules stay loaded, so unlike in a browser their variables survive.
    async reload() {
      device.closePage();
      await device.start();
    },

    lock: () => chatController.sleep(),
    /** Neither side notices at first that nothing arrives any more. */
    loseLine() {
      const socket = chatController.socket as ChatSocket;
      const { engine } = socket.io;
      const { ws } = engine.transport as unknown as { ws: { terminate(): void } };
      sockets.delete(socket);
      // Without these listeners the client hears neither data nor the end of the connection, and
      // the empty write swallows what it sends. The server notices only when the socket is
      // terminated, 45 seconds later by the test's clock.
      engine.off('data').off('close');
      Object.assign(engine, { write: () => {} });
      setTimeout(() => ws.terminate(), 45_000);
    },
    async unlock() {
      chatController.wake();
      // A dead connection takes this long to be replaced.
      await seconds(4);
      await connection();
    },

    // seconds(0) gives the chat time to open, as the next line needs it as the current page. A
    // question that appears on starting is answered with yes.
    async call(person: string) {
      openChat(person, person);
      await seconds(0);
      (page.current as InstanceType<typeof ChatLayout>).startVidoCall();
      question()?.yes();
    },
    yes: () => question()?.yes(),
    no: () => question()?.no(),
    hangUp: () => (page.current as InstanceType<typeof ChatLayout>).closeVideo(),
    openHome: () => openPage('home'),
    /** What older applications send. */
    send: (type: 'videocall' | 'videoend', msg: number | string, person: string) =>
      chatController.SendChatMsg(msg, `demo_${person}`, type, Date.now()),

    /** The name in the question whether to join a call. */
    get caller() {
      // Takes the first word of the question, so names in `team` must be single words.
      return question()?.options.message?.split(' ')[0];
    },
    // Both can be true, which gives 'in a call, rings'. Neither gives an empty string.
    get state() {
      return [body.querySelector('iframe') && 'in a call', question() && 'rings'].filter(Boolean).join(', ');
    },
  };
  return device;
}

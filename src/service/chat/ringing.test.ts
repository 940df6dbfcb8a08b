/*
 * Checks when a ringing call falls silent, by looking for its question in the second popup region.
 * A stub view replaces the confirm popup, and the service is started before each test.
 */
import { beforeEach, expect, test, vi } from 'vitest';
import { App, app } from '../../app/app';
import { vent } from '../../app/events';
import { resetSession } from '../../app/person';
import { View } from '../../screen/view';
import { startService } from '../wire/fixture';
import { chatController } from './chat-controller';
import { ring } from './ringing';

class Question extends View {
  readonly outlivesPage = true;
  leave() {}
}

beforeEach(() => {
  startService(() => new Response('{}'));
  app.views.confirm = Question;
});

test('a call that rings while the connection is lost does not ring for the next user', () => {
  vi.useFakeTimers();
  const sent = vi.spyOn(chatController, 'SendChatMsg');
  ring({ name: 'Leena', code: 'E100', room: 'demo_e100' }, 4711);
  expect(App.regions.popupSecond?.current).toBeInstanceOf(Question);
  resetSession();
  expect(App.regions.popupSecond?.current).toBeUndefined();
  sent.mockClear();
  // This is twice the 60 seconds of ringing, so a timer that had outlived the reset would fire
  // within it.
  vi.advanceTimersByTime(120_000);
  expect(sent).not.toHaveBeenCalled();
  vi.useRealTimers();
});

test('a device stops ringing if the caller joins a call that the user has started on another one', () => {
  const caller = { name: 'Leena', code: 'E100', room: 'demo_e100' };
  ring(caller, 4711);
  vent.trigger('chat:taken', 42);
  expect(App.regions.popupSecond?.current).toBeInstanceOf(Question);
  // Call 42 is already taken: ring() stops 4711, which has the same room but another number, and
  // returns without a new question.
  ring(caller, 42);
  expect(App.regions.popupSecond?.current).toBeUndefined();
});

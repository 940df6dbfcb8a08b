// HR, who also has a tablet, and a colleague call a candidate with a phone and a laptop.
import { beforeAll, beforeEach, expect, test } from 'vitest';
import { randomNumbers, seed } from '../../lib/random-walk';
import { type Device, seconds, startDevice, stopClock } from './fixture';

/**
 * Devices with the same code belong to one person, so a call to 1002 concerns both phone and
 * laptop.
 */
const owners = { hr: 'e100', tablet: 'e100', colleague: 'e101', phone: '1002', laptop: '1002' };
type Name = keyof typeof owners;
const names = Object.keys(owners) as Name[];
const devices = {} as Record<Name, Device>;

beforeAll(async () => {
  for (const name of names)
    devices[name] = await startDevice(owners[name], { e100: 'hr', e101: 'colleague' });
  stopClock();
});
beforeEach(async () => {
  // The tests share the devices, so each test starts by reloading them.
  for (const device of Object.values(devices)) await device.reload();
  await seconds(1);
});

const states = () => Object.fromEntries(names.map((name) => [name, devices[name].state]));
const quiet: Record<Name, string> = { hr: '', tablet: '', colleague: '', phone: '', laptop: '' };

// Plays random steps on the devices and keeps a simple model of them in `calls` and `asleep`. The
// states of the devices must match the model twice per round: soon after all are awake again, and
// once unanswered calls have run out. The seed in the title and the log in the failure message
// help to repeat a run.
test(`a call ends only if somebody ends it, or nobody answers (SEED=${seed})`, async () => {
  const random = randomNumbers(seed);
  const pick = <Item>(items: readonly Item[]) => items[random(items.length)] as Item;
  const callers: Name[] = ['hr', 'colleague'];
  const called: Name[] = ['phone', 'laptop'];
  /** Who is calling, and on which device the candidate has answered. */
  const calls = new Map<Name, Name | undefined>();
  const asleep = new Set<Name>();
  const log: string[] = [];

  const isAwake = (name: Name) => !asleep.has(name);
  // Asks the device itself, not the model, whether somebody is calling.
  const isAsked = (name: Name) => isAwake(name) && !!devices[name].caller;
  const isInCall = (name: Name) => isAwake(name) && [...calls].flat().includes(name);
  // Finds the device on either side: if the phone has answered hr, leaving by phone or by hr
  // deletes the same entry. A device without a call changes nothing.
  const leave = (name?: string) => {
    for (const call of calls) if (call.includes(name as Name)) calls.delete(call[0]);
  };
  // A device can be in one call at a time, so answering a second call ends the first.
  const answer = (name: Name) => {
    leave(name);
    calls.set(devices[name].caller as Name, name);
  };
  /** What happens to which devices, when it is possible, and what should be true afterwards. */
  const steps = [
    ['call', callers, (name) => !isInCall(name), (name) => calls.set(name, undefined)],
    ['hangUp', [...callers, ...called], isInCall, leave],
    ['yes', called, isAsked, answer],
    ['no', called, isAsked, (name) => leave(devices[name].caller)],
    ['reload', called, isAwake, leave],
    ['lock', called, isAwake, (name) => asleep.add(name)],
    ['loseLine', called, isAwake, (name) => asleep.add(name)],
    ['unlock', called, (name) => !isAwake(name), (name) => asleep.delete(name)],
  ] satisfies [keyof Device, Name[], (name: Name) => boolean, (name: Name) => unknown][];

  const check = () => {
    // One unanswered call makes both devices of the candidate ring, even one that is already in a
    // call; that one is expected to be "in a call, rings".
    const isWaiting = [...calls.values()].includes(undefined);
    const expected = { ...quiet };
    for (const name of [...callers, ...called]) {
      const rings = isWaiting && called.includes(name);
      expected[name] = [isInCall(name) && 'in a call', rings && 'rings'].filter(Boolean).join(', ');
    }
    expect(states(), log.join(', ')).toEqual(expected);
  };

  for (let round = 0; round < 40; round += 1) {
    for (let count = 0; count < 6; ) {
      const [step, who, isPossible, note] = pick(steps);
      const name = pick(who);
      // An impossible step is not counted, so each round has six steps that were really taken.
      if (!isPossible(name)) continue;
      count += 1;
      log.push(`${name}: ${step}`);
      // Noted before the device acts, because `answer` and `no` read the caller from the device,
      // which may forget it once it has acted.
      note(name);
      const act: (person: string) => unknown = devices[name][step];
      await act(owners.phone);
      await seconds(random(3));
    }
    for (const name of asleep) await devices[name].unlock();
    asleep.clear();
    // Longer than the five seconds between two reminders of a call, so that devices which were
    // asleep have been asked again.
    await seconds(6);
    check();
    // Outlasts the minute that a call waits. Unanswered calls must then be gone, while answered
    // ones must go on.
    await seconds(61);
    for (const [caller, device] of calls) if (!device) calls.delete(caller);
    check();
  }
});

const hrCalls = () => devices.hr.call('1002');

/**
 * A number lets that many seconds pass; a function is run and awaited.
 */
type Step = number | (() => unknown);
test.each<[title: string, steps: Step[], expected: Partial<typeof quiet>]>([
  [
    'a phone that has missed the end of a call leaves the next one alone',
    [
      hrCalls,
      () => devices.phone.loseLine(),
      () => devices.hr.hangUp(),
      45,
      hrCalls,
      () => devices.laptop.yes(),
      () => devices.phone.unlock(),
      90,
    ],
    { hr: 'in a call', laptop: 'in a call' },
  ],
  [
    'a phone out of reach does not give up a call that has been taken on the laptop',
    [
      hrCalls,
      30,
      () => devices.phone.loseLine(),
      () => devices.laptop.yes(),
      35,
      () => devices.phone.unlock(),
      10,
    ],
    { hr: 'in a call', laptop: 'in a call' },
  ],
  [
    'a call that was declined while the caller was out of reach does not ring again',
    [hrCalls, () => devices.hr.loseLine(), () => devices.phone.no(), 5, () => devices.hr.unlock(), 6],
    {},
  ],
  [
    'somebody who calls from two devices can hang up one',
    [hrCalls, () => devices.tablet.call('1002'), () => devices.hr.hangUp(), 6],
    { tablet: 'in a call', phone: 'rings', laptop: 'rings' },
  ],
  ['a call that nobody answers ends after a minute', [hrCalls, 61], {}],
  [
    'people who call each other meet',
    [() => Promise.all([hrCalls(), devices.phone.call('e100')]), 70],
    { hr: 'in a call', phone: 'in a call' },
  ],
  [
    'a call ends if the candidate agrees to join, but opens another page before the chat has loaded',
    [
      hrCalls,
      () => {
        // Not awaited, and no time passes before the next line, so the page changes while the chat
        // is still loading.
        devices.phone.yes();
        devices.phone.openHome();
      },
    ],
    {},
  ],
  [
    'an older application can end its call without naming it',
    [() => devices.hr.send('videocall', 7, '1002'), 10, () => devices.hr.send('videoend', '', '1002')],
    {},
  ],
])('%s', async (_title, steps, expected) => {
  for (const step of steps) {
    if (typeof step === 'number') await seconds(step);
    else await step();
    await seconds(0);
  }
  // Devices that a case does not name must be quiet, so an empty object means that nobody rings or
  // is in a call.
  expect(states()).toEqual({ ...quiet, ...expected });
});

import { expect, test } from 'vitest';
import { newUser } from '../../app/user';
import { messages } from '../../config/messages';
import { addDays, getFormattedDate } from '../../lib/dates';
import { alertShown, json, startService } from '../../service/wire/fixture';
import { SaveOfferedDetailsAcceptUpdate } from './confirm-later';
import type { HomeView } from './home';

test.each([
  [4, false, 'refused'],
  [5, false, 'sent'],
  [6, false, 'sent'],
  [4, true, 'sent'],
])(
  '%i days before the joining date (training: %s), an acceptance is %s',
  async (days, isTraining, outcome) => {
    const { sent } = startService(() => json({ DataList: [{ Status: 'UPDATEACCEPT' }, {}] }));
    newUser().set({ dateOfJoining: getFormattedDate(addDays(new Date(), days)), isTraining });
    await SaveOfferedDetailsAcceptUpdate({ closed: false } as HomeView);
    const tooSoon = messages.subject.joiningDateUpdateNotallowed;
    expect([sent.length, alertShown()?.message]).toEqual(outcome === 'sent' ? [1, undefined] : [0, tooSoon]);
  },
);

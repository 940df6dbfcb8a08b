/*
 * Tests accepting an offer while leaving the joining date open, against a simulated service. The
 * first test covers the limit of five days, the second what the training button asks. Both learn a
 * record first and let the service return one as well, so that the code can load the offer again
 * before it decides.
 */
import { expect, test } from 'vitest';
import { App, app } from '../../app/app';
import { messages } from '../../config/messages';
import { addDays, getFormattedDate } from '../../lib/dates';
import { learn } from '../../service/candidate/record';
import { alertShown, json, startService } from '../../service/wire/fixture';
import { ConfirmView } from '../../shell/popups/confirm';
import { acceptOfferForTrainingEnabled, SaveOfferedDetailsAcceptUpdate } from './confirm-later';
import type { HomeView } from './home';

test.each([
  [4, false, 'refused'],
  [5, false, 'sent'],
  [6, false, 'sent'],
  [4, true, 'sent'],
])(
  '%i days before the joining date (training: %s), an acceptance is %s',
  async (days, isTraining, outcome) => {
    const record = { dateOfJoining: getFormattedDate(addDays(new Date(), days)), isTraining };
    // Two rows in DataList make confirmLater stop before the mail and the thank-you message. That
    // is why a successful case expects exactly one POST and no alert.
    const saved = { DataList: [{ Status: 'UPDATEACCEPT' }, {}] };
    const { sent } = startService(({ method }) => json(method === 'GET' ? { code: 1, data: record } : saved));
    learn({ record: { ...record, mServiceJWT: 'bearer' } });
    await SaveOfferedDetailsAcceptUpdate();
    const tooSoon = messages.subject.joiningDateUpdateNotallowed;
    const saves = sent.filter(({ method }) => method === 'POST');
    expect([saves.length, alertShown()?.message]).toEqual(outcome === 'sent' ? [1, undefined] : [0, tooSoon]);
  },
);

test.each([
  ['asks for documents', {}, messages.subject.submitSoftDocuments],
  [
    'asks whether to accept if all documents are in by now',
    { applicationStageStatus: 'checklistpostonboarding' },
    messages.subject.offerAcceptConfirmation,
  ],
  [
    'only tells that the offer was accepted on another device',
    { offerStatus: 'Accepted' },
    messages.title.alert,
  ],
])('"Proceed" %s', async (_, changes, title) => {
  // The learned record is the same in all rows, and the changes exist only in the service's reply.
  // The expected title therefore appears only if the reloaded record decides.
  const record = { isTraining: true, isStagingFlag: true, applicationStageStatus: 'onboarding' };
  startService(() => json({ code: 1, data: { ...record, ...changes } }));
  app.views.confirm = ConfirmView;
  learn({ record: { ...record, mServiceJWT: 'bearer' } });
  // A stub is enough, since no method of the view is called before the popup opens.
  await acceptOfferForTrainingEnabled({ closed: false } as HomeView);
  const popup = App.regions.popupSecond?.current as ConfirmView | undefined;
  expect(popup?.options.title).toBe(title);
});

/*
 * Runs the documents view against a simulated service that has a single document on its checklist
 * and answers other calls with SUCCESS. The list arrives after the first rendering, so both tests
 * poll the view before they check anything.
 */
import { expect, test } from 'vitest';
import { messages } from '../../config/messages';
import { chooseRole } from '../../service/session/identity';
import { alertShown, json, startService } from '../../service/wire/fixture';
import { DocumentsView } from './documents';

function listDocuments(more: object) {
  const row = { DocumentID: '1', DocumentName: 'Degree', IsUpload: true, ...more };
  const service = startService(({ url }) =>
    json({ DataList: [url.includes('GetCheckList') ? row : { Status: 'SUCCESS' }] }),
  );
  chooseRole('candidate');
  return { ...service, view: new DocumentsView().render() };
}

test('documents can be submitted even if HR has already verified all of them', async () => {
  const { sent, view } = listDocuments({ ApplicationStage: '110', DocumentStatus: 'Verified' });
  await expect.poll(() => view.canSubmit).toBe(true);
  await view.submitCheckList();
  expect(alertShown()?.message).toBe(messages.subject.DocumentFinalSubmit);
  // Exactly one request, so a submission that is sent twice fails here as well.
  expect(sent.filter(({ url }) => url.includes('SaveDocumentsDetails'))).toHaveLength(1);
});

test.each([
  ['can be submitted', ['50', '110', '250'], [true, false]],
  ['can be submitted later', ['49', '90', '241'], [false, true]],
  ['cannot be submitted any more', ['51', '111', '251'], [false, false]],
])('documents %s at the stages %s', async (_, stages, expected) => {
  // Each row tries all three submission stages. 49, 90 and 241 lie before 50, 110 and 250, while
  // 51 is past 50 but has not reached 90, where the next wait begins.
  for (const ApplicationStage of stages) {
    const { view } = listDocuments({ ApplicationStage });
    await expect.poll(() => view.checklist).toBeTruthy();
    // The stage stands on both sides, so that a failure shows which one of the three it was.
    expect([ApplicationStage, view.isOpen, view.opensLater]).toEqual([ApplicationStage, ...expected]);
  }
});

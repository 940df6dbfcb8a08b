import { expect, test, vi } from 'vitest';
import { messages } from '../../config/messages';
import { chooseRole } from '../../service/session/identity';
import { alertShown, json, startService } from '../../service/wire/fixture';
import { DocumentsView } from './documents';

test('documents can be submitted even if HR has already verified all of them', async () => {
  const row = { DocumentID: '1', DocumentName: 'Degree', IsUpload: true, ApplicationStage: '110' };
  const { sent } = startService(({ url }) =>
    json({
      DataList: [
        url.includes('GetCheckList') ? { ...row, DocumentStatus: 'Verified' } : { Status: 'SUCCESS' },
      ],
    }),
  );
  chooseRole('candidate');
  const view = new DocumentsView().render();
  await vi.waitFor(() => expect(view.canSubmit).toBe(true));
  await view.submitCheckList();
  expect(alertShown()?.message).toBe(messages.subject.DocumentFinalSubmit);
  expect(sent.filter(({ url }) => url.includes('SaveDocumentsDetails'))).toHaveLength(1);
});

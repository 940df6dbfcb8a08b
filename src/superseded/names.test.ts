import { expect, test } from 'vitest';
import { app } from '../app/app';
import { DocumentsLayout, DocumentsView } from '../features/documents/documents';
import { LoginLayout } from '../features/login/login-layout';
import { LoginView } from '../features/login/login-view';
import { FileUploadOptionsView } from '../shell/popups/file-upload-options';
import '../features/login';

test('screens in this folder do not replace current ones with the same name', async () => {
  await Promise.all([import('./documents'), import('./login/aadhaar-login')]);
  expect(app.pages).toMatchObject({ documentUpload: DocumentsLayout, userLogin: LoginLayout });
  expect([app.views.documentUpload, app.views.userLogin]).toEqual([DocumentsView, LoginView]);
  expect(app.views.fileUploadOptionsView).toBe(FileUploadOptionsView);
});

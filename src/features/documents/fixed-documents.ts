// HR's document upload where the forms are fixed: every row must be answered before the last step, also one that
// candidates may leave out, and a browser sends papers only.
import { app } from '../../app/app';
import type { FileRules } from '../../capture/prepare';
import { messages } from '../../config/messages';
import { isPhone } from '../../device/device';
import type { Markup } from '../../screen/view';
import type { ChecklistDocEntry } from '../../service/candidate/checklist';
import { DocumentsLayout, DocumentsView } from './documents';
import { intro } from './frame';

class FixedDocumentsView extends DocumentsView {
  protected override readonly blankRemark = 'MandatoryField';

  protected override get saysMore(): boolean {
    return false;
  }

  override intro(): Markup {
    return intro(['Please upload all the documents and click submit for verification.']);
  }

  override get fileRules(): FileRules {
    if (isPhone()) return super.fileRules;
    return { accepts: ['pdf', 'doc', 'docx'], pictures: false, typeError: messages.subject.validFileDocs };
  }

  override get missing(): readonly ChecklistDocEntry[] {
    return this.pending;
  }

  override get mayHandIn(): boolean {
    return super.mayHandIn && !this.missing.length;
  }
}

app.views.fixedDocuments = FixedDocumentsView;
app.kitScreens.fixedForHr.cp_documents = class extends DocumentsLayout {
  override view = 'fixedDocuments';
};

// HR's document upload for companies with fixed forms. Every row is mandatory here, even those that are optional for
// candidates, and browsers accept no pictures.
import { app } from '../../app/app';
import type { FileRules } from '../../capture/prepare';
import { messages } from '../../config/messages';
import { isPhone } from '../../device/device';
import type { Markup } from '../../screen/view';
import type { ChecklistDocEntry } from '../../service/candidate/checklist';
import { DocumentsLayout, DocumentsView } from './documents';
import { intro } from './documents-template';

class FixedDocumentsView extends DocumentsView {
  protected override readonly blankRemark = 'MandatoryField';

  protected override get sendsDetails(): boolean {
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

  /** The stage may follow a submission much later, but once it has, it alone decides. */
  protected override get mayReopen(): boolean {
    return this.pending.length > 0 || !this.isStageOpen;
  }

  override get canSubmit(): boolean {
    return super.canSubmit && !this.missing.length;
  }
}

app.views.fixedDocuments = FixedDocumentsView;
app.kitScreens.configured.cp_documents = DocumentsLayout;
app.kitScreens.fixedForHr.cp_documents = class extends DocumentsLayout {
  override view = 'fixedDocuments';
};

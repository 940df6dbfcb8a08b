// HR's document upload for companies with fixed forms. Browsers accept no pictures here.
import { app } from '../../app/app';
import type { FileRules } from '../../capture/prepare';
import { messages } from '../../config/messages';
import { isPhone } from '../../device/device';
import type { ChecklistDocEntry } from '../../service/candidate/checklist';
import { DocumentsLayout, DocumentsView } from './documents';

class FixedDocumentsView extends DocumentsView {
  protected override readonly blankRemark = 'MandatoryField';

  protected override get sendsDetails(): boolean {
    return false;
  }

  override get notes(): readonly string[] {
    return ['Please upload all the documents and click submit for verification.'];
  }

  override get fileRules(): FileRules {
    if (isPhone()) return super.fileRules;
    return { accepts: ['pdf', 'doc', 'docx'], pictures: false, typeError: messages.subject.validFileDocs };
  }

  /** The stage may follow a submission much later, but once it has, it alone decides. */
  protected override get mayReopen(): boolean {
    const isWanted = ({ IsMandatory, DocumentStatus }: ChecklistDocEntry) =>
      IsMandatory || DocumentStatus === 'Rejected';
    return this.pending.some(isWanted) || !this.isStageOpen;
  }
}

app.views.fixedDocuments = FixedDocumentsView;
app.kitScreens.configured.cp_documents = DocumentsLayout;
app.kitScreens.fixedForHr.cp_documents = class extends DocumentsLayout {
  override view = 'fixedDocuments';
};

// HR's document upload where the forms are fixed: every row must be answered before the last step, also one that
// candidates may leave out, and a browser sends papers only.
import { App, app } from '../../app/app';
import type { FileRules } from '../../capture/ready';
import { messages } from '../../config/messages';
import { isPhone } from '../../device/device';
import type { Markup } from '../../screen/view';
import type { Checklist, ChecklistDocEntry } from '../../service/candidate/checklist';
import { DocumentsLayout, DocumentsView } from './documents';
import { intro } from './frame';

class FixedDocumentsView extends DocumentsView {
  /** The candidate's profile has asked for it already. */
  override checklist = knownList();
  protected override readonly blankRemark = 'MandatoryField';

  protected override get saysMore(): boolean {
    return false;
  }

  override intro(): Markup {
    return intro(['Please upload all the documents and click submit for verification.']);
  }

  override get fileRules(): FileRules {
    if (isPhone()) return super.fileRules;
    return { accepts: ['pdf', 'doc', 'docx'], pictures: false, refusal: messages.subject.validFileDocs };
  }

  override get missing(): readonly ChecklistDocEntry[] {
    return this.pending;
  }

  override get mayHandIn(): boolean {
    return super.mayHandIn && !this.missing.length;
  }
}

function knownList(): Checklist | undefined {
  const { checklist } = App.models;
  return checklist?.get('CheckList') ? (checklist as Checklist) : undefined;
}

app.views.fixedDocuments = FixedDocumentsView;
app.kitScreens.fixedForHr.cp_documents = class extends DocumentsLayout {
  override view = 'fixedDocuments';
};

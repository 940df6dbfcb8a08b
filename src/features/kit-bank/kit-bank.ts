// The bank details, drawn from the company's configuration or as a fixed form.
import { App, app } from '../../app/app';
import type { BankAccount } from '../../contracts/kit';
import { ConfiguredForm, type FormSource, TemplateForm } from '../../kit/form-source';
import { RecordForm } from '../../kit/record-form';
import { configuredSection, fixedSection, leaveSection } from '../../kit/section-page';
import { bankAccount, bankFields } from './bank-record';

class MyBankDetailsView extends RecordForm<BankAccount, BankAccount> {
  constructor(source: FormSource) {
    super({ kind: bankAccount, source, cancelled: leaveSection });
    App.views.myBankDetailsView = this;
  }

  saveBankData = () => this.save();
  confirmationOnCancel = () => this.cancel();
}

const fixed = fixedSection({
  caption: 'Bank Details',
  open: () => new MyBankDetailsView(new TemplateForm(bankFields)),
});

app.kitScreens.fixed.myBankDetailsLayout = fixed;
app.kitScreens.fixedEmployer.myBankDetailsLayout = fixed;
app.kitScreens.dynamic.myBankDetailsLayout = configuredSection(
  'BankDetail',
  ({ fields }) => new MyBankDetailsView(new ConfiguredForm(fields, bankFields)),
);

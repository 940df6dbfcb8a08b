// The employment history: a list of past employers, in all three modes of the kit.
import { App, app } from '../../app/app';
import type { PastEmployment, PastEmploymentUpdate } from '../../contracts/kit';
import type { FieldMap } from '../../kit/field-map';
import { ConfiguredForm, TemplateForm } from '../../kit/form-source';
import { type ListOptions, RecordList } from '../../kit/record-list';
import { configuredSection, fixedSection } from '../../kit/section-page';
import {
  cardLines,
  configuredEmployment,
  employmentFields,
  employmentFieldsForHr,
  fixedEmployment,
  fixedEmploymentForHr,
  removeEmployment,
} from './employment-record';

type Options = ListOptions<PastEmploymentUpdate, PastEmployment>;

class EmploymentHistoryView extends RecordList<PastEmploymentUpdate, PastEmployment> {
  constructor(mode: Pick<Options, 'kind' | 'source'> & Partial<Options>) {
    super({
      title: 'Past Employment:',
      invitation: 'No past employers yet. Add the last one first.',
      heading: (row) => row.ComponyName,
      lines: cardLines,
      hooks: {
        list: 'pastemployment_listing_h',
        form: 'pastemployment_form_data_h',
        add: 'add_pastemployment_h',
        edit: 'edit_pastemployment_h',
        remove: 'delete_pastemployment_h',
      },
      remove: removeEmployment,
      ...mode,
    });
    App.views.employmentHistory = this;
  }

  getPastEmploymentFormData = () => this.load();
  savePastEmployment = () => this.form?.save();
  confirmCancelPastEmployment = () => this.form?.cancel();
}

const fixed = (kind: Options['kind'], fields: FieldMap<PastEmploymentUpdate, PastEmployment>) =>
  fixedSection({
    caption: 'PAST EMPLOYMENT',
    open: () => new EmploymentHistoryView({ kind, source: () => new TemplateForm(fields) }),
  });

app.kitScreens.fixed.employmentHistory = fixed(fixedEmployment, employmentFields);
app.kitScreens.fixedEmployer.cp_employmentHistory = fixed(fixedEmploymentForHr, employmentFieldsForHr);
app.kitScreens.dynamic.employmentHistory = configuredSection(
  'EmpHistory',
  ({ fields }) =>
    new EmploymentHistoryView({
      kind: configuredEmployment,
      source: () => new ConfiguredForm(fields, employmentFields),
      opensEmpty: true,
    }),
);

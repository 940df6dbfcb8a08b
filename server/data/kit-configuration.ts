// What the demonstration companies ask in their joining kit: the tabs, their sections, and every section's fields.
import type { KitConfiguration, KitField, KitTab } from '../../src/contracts/kit';

interface Section {
  code: string;
  title: string;
  fields: readonly Field[];
}

/** Control, name in the record, label; a mandatory field's label ends in "*". */
type Field = readonly [control: string, name: string, label: string];

interface Tab {
  code: string;
  title: string;
  sections: readonly Section[];
}

const tabs: readonly Tab[] = [
  { code: 'AboutMe', title: 'About Me', sections: [] },
  { code: 'Coordinate', title: 'Coordinates', sections: [] },
  { code: 'IdProof', title: 'Identity Proofs', sections: [] },
  { code: 'SkillsQua', title: 'Skills & Qualifications', sections: [] },
  { code: 'Family', title: 'Family', sections: [] },
  {
    code: 'EmpHistory',
    title: 'Employment History',
    sections: [
      {
        code: 'EmploymentHistory',
        title: 'Employment History',
        fields: [
          ['txt', 'CompanyName', 'Company Name*'],
          ['txt', 'Designation', 'Designation*'],
          ['date', 'FromDate', 'From Date*'],
          ['date', 'ToDate', 'To Date'],
          ['chk', 'IsTilldateChecked', 'I still work here'],
          ['txt', 'EmploymentRole', 'Role'],
          ['number', 'LastDrawnSalary', 'Last Drawn Salary'],
          ['txt', 'ReportingManager', 'Reporting Manager'],
          ['txt', 'WebLink', 'Company Website'],
          ['txt', 'ReasonForChange', 'Reason for Change'],
          ['textarea', 'AboutCompany', 'About the Company'],
          ['textarea', 'CompanyAddress', 'Company Address'],
        ],
      },
    ],
  },
  {
    code: 'BankDetail',
    title: 'Bank Details',
    sections: [
      {
        code: 'BankDetails',
        title: 'Bank Details',
        fields: [
          ['ddl', 'BankName', 'Bank*'],
          ['ddl', 'BranchName', 'Branch*'],
          ['ddl', 'AccountType', 'Account Type*'],
          ['ddl', 'OperationType', 'Mode of Operation'],
          ['number', 'AccountNumber', 'Account Number*'],
          ['txt', 'AccountHolderName', 'Account Holder Name*'],
          ['txt', 'IFSCCode', 'IFSC Code*'],
        ],
      },
    ],
  },
];

const common = { Tooltip: '', ViewFlag: 'True', DeleteFlag: 'False' };

export function kitConfiguration(): KitConfiguration {
  const rows = tabs.map((tab, index) => ({ ...tab, TabID: String(index + 1) }));
  return {
    TabsConfigurationList: rows.map(
      ({ TabID, code, title }): KitTab => ({
        ...common,
        TabID,
        FieldCode: code,
        FieldName: title,
        SortOrder: TabID,
      }),
    ),
    FieldsConfigurationList: rows.flatMap(({ TabID, sections }) =>
      sections.flatMap((section, index) => sectionRows(TabID, `${TabID}${index + 1}`, section)),
    ),
  };
}

function sectionRows(TabID: string, SectionID: string, section: Section): KitField[] {
  const header: Field = ['sec', '', section.title];
  return [header, ...section.fields].map(([control, name, label], index) => ({
    ...common,
    TabID,
    SectionID,
    Control: control === 'date' ? 'txt' : control,
    FieldCode: name || section.code,
    RecFieldName: name,
    FieldName: label.replace(/\*$/, ''),
    EditFlag: 'True',
    MandatoryFlag: label.endsWith('*') ? 'True' : 'False',
    SortOrder: String(index),
    IsDateControl: control === 'date' ? 'True' : 'False',
    MinTimeStamp: '',
    MaxTimeStamp: '',
    IsLockedField: false,
  }));
}

/*
 * Defines the form for a previous or current job as one section of data. Only the company, the
 * designation and the start date are mandatory. The end date is optional, which leaves room for a
 * job that still goes on and is marked by the checkbox after it.
 */
import type { Tab } from './tab';

export const employmentHistoryTab: Tab = {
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
};

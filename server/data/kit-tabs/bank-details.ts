/*
 * Defines the bank details of the joining kit as a single section of data, in which all fields but
 * the mode of operation are mandatory by the "*" in their labels.
 */
import type { Tab } from './tab';

export const bankDetailsTab: Tab = {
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
};

// The bank account to which the salary goes: its fields, its choices and its rules.
import { sessionVars } from '../../app/session';
import type { BankAccount } from '../../contracts/kit';
import { type Check, lettersFirst, rule } from '../../kit/checks';
import { choicesOf } from '../../kit/controls';
import type { FieldMap } from '../../kit/field-map';
import { byFlag } from '../../kit/outcome';
import type { RecordKind } from '../../kit/record-kind';
import { accountNumbValidation, iBanNoValidation, ifscValidation } from '../../lib/validators';
import { classic } from '../../service/wire/frames';

/**
 * A row that names one of these constants gets the property, and a row that doesn't name it has no
 * such property at all.
 */
const numberFirst = true;
const mandatory = true;
const choice = 'choice';

// biome-ignore format: a table, one row a field
export const bankFields: FieldMap<BankAccount, BankAccount> = [
  { send: 'AccountType', value: '' },
  { send: 'BankName', value: '' },
  { send: 'BranchName', value: '' },
  { send: 'OperationType', value: '' },
  { send: 'AccountTypeID', text: 'AccountType', id: 'AccountType', kind: choice, label: 'Account Type', mandatory },
  { send: 'BankID', text: 'BankName', id: 'BankName', kind: choice, label: 'Bank', mandatory },
  { send: 'BranchID', text: 'BranchName', id: 'BranchName', kind: choice, label: 'Branch', mandatory },
  { send: 'OperationID', text: 'OperationType', id: 'OperationType', kind: choice, label: 'Mode of Operation' },
  { send: 'AccountNumber', id: 'AccountNumber', label: 'Account Number', control: 'digits', limit: 18, content: 'number', numberFirst, mandatory },
  { send: 'AccountHolderName', id: 'AccountHolderName', label: 'Account Holder Name', limit: 50, content: 'name', mandatory },
  { send: 'IFSCCode', id: 'IFSCCode', label: 'IFSC Code', limit: 34, content: 'code', numberFirst, mandatory },
];

/**
 * The length is tested apart from the pattern because the IFSCCode field takes up to 34
 * characters, as it also has to hold an IBAN. A text of 10 or 12 characters fails before
 * ifscValidation is asked.
 */
const wholeIfsc = (text: string): boolean => text.length === 11 && ifscValidation(text);

/**
 * In the three rules the condition is true when the value is at fault. Empty values pass them, so
 * a missing code or number is not reported here. The IBAN and the IFSC rule test IsGlobalClient in
 * opposite ways, so at most one of them can object to a code. The flag is read when a rule runs,
 * not when the module loads.
 */
const bankChecks: readonly Check<BankAccount>[] = [
  lettersFirst(bankFields),
  rule(
    'validIban',
    'IFSCCode',
    ({ IFSCCode }) => !!sessionVars.IsGlobalClient && !!IFSCCode && !iBanNoValidation(IFSCCode),
  ),
  rule(
    'validIfsc',
    'IFSCCode',
    ({ IFSCCode }) => !sessionVars.IsGlobalClient && !!IFSCCode && !wholeIfsc(IFSCCode),
  ),
  rule(
    'accountNumbValidation',
    'AccountNumber',
    ({ AccountNumber }) => !!AccountNumber && !accountNumbValidation(AccountNumber),
  ),
];

export const bankAccount: RecordKind<BankAccount, BankAccount> = {
  name: 'bank account',
  id: { send: 'BankDetailsID' },
  hooks: { save: 'save_bank_details_h', cancel: 'cancel_bank_details_h' },
  checks: bankChecks,
  single: true,
  verdict: byFlag,

  // A missing reply is handed on as it is, while a reply without a DataList becomes an empty list.
  // The caller can so tell "no answer" from "no account".
  async load(view) {
    const reply = await classic('GetCandidateBankDetails', {}, { view });
    return reply && (reply.DataList ?? []);
  },

  // One call brings three of the four lists; the branches depend on the bank and come from the
  // lookup below. The empty default keeps the destructuring from throwing when there is no reply.
  async lists(view) {
    const reply = await classic('GetBankMaster', {}, { view });
    const { AccountType, Bank, Operation } = reply?.DataList ?? {};
    return (
      reply && {
        AccountTypeID: choicesOf(AccountType, 'AccountTypeID', 'AccountTypeName'),
        BankID: choicesOf(Bank, 'BankID', 'BankName'),
        OperationID: choicesOf(Operation, 'OperationID', 'OperationName'),
      }
    );
  },

  lookups: [
    {
      field: 'BranchID',
      from: ['BankID'],
      async choices(view, BankID = '') {
        const reply = await classic('GetBranch', { BankID }, { view });
        return reply && choicesOf(reply.DataList, 'BranchID', 'BranchName');
      },
    },
  ],

  save: (update) => classic('AddUpdateCandidateBankDetails', update),
};

// The bank account for the salary.
import { sessionVars } from '../../app/session';
import type { BankAccount } from '../../contracts/kit';
import { type Check, lettersFirst, rule } from '../../kit/checks';
import { choicesOf, listsOf } from '../../kit/choices';
import type { Fields } from '../../kit/field';
import type { Kind } from '../../kit/kind';
import { section } from '../../kit/section';
import { accountNumbValidation, iBanNoValidation, ifscValidation } from '../../lib/validators';
import { classic } from '../../service/wire/frames';

const mandatory = true;

/**
 * The names in dependsOn and the parameters after the call belong together: the value of BankID
 * arrives as the second argument of load. Another dependency would need a parameter in the same
 * place.
 */
const branches = {
  dependsOn: ['BankID'],
  // An undefined bank is sent as an empty text, and a missing reply is handed on instead of being
  // turned into an empty list.
  async load(call: object, BankID = '') {
    const reply = await classic('GetBranch', { BankID }, call);
    return reply && choicesOf(reply.DataList, 'BranchID', 'BranchName');
  },
};

/**
 * Three fields take their choices from this one source. Each names its list in the reply, then the
 * property with the ID and the one with the text.
 */
const bankMaster = listsOf((call) => classic('GetBankMaster', {}, call));

// biome-ignore format: a table, one row a field
const fields: Fields<BankAccount, BankAccount> = [
  { send: 'AccountType', value: '' },
  { send: 'BankName', value: '' },
  { send: 'BranchName', value: '' },
  { send: 'OperationType', value: '' },
  { send: 'AccountTypeID', text: 'AccountType', id: 'AccountType', label: 'Account Type', choices: bankMaster('AccountType', 'AccountTypeID', 'AccountTypeName'), mandatory },
  { send: 'BankID', text: 'BankName', id: 'BankName', label: 'Bank', choices: bankMaster('Bank', 'BankID', 'BankName'), mandatory },
  { send: 'BranchID', text: 'BranchName', id: 'BranchName', label: 'Branch', choices: branches, mandatory },
  { send: 'OperationID', text: 'OperationType', id: 'OperationType', label: 'Mode of Operation', choices: bankMaster('Operation', 'OperationID', 'OperationName') },
  { send: 'AccountNumber', label: 'Account Number', kind: 'number', limit: 18, mandatory },
  { send: 'AccountHolderName', label: 'Account Holder Name', limit: 50, content: 'name', mandatory },
  { send: 'IFSCCode', label: 'IFSC Code', limit: 34, content: 'serial', mandatory },
];

/**
 * The field allows 34 characters for the sake of the IBAN, so the 11 of an IFSC have to be
 * enforced here.
 */
const isIfsc = (text: string): boolean => text.length === 11 && ifscValidation(text);

/** Global clients enter an IBAN here. */
const isAccountCode = (code: string): boolean =>
  sessionVars.IsGlobalClient ? iBanNoValidation(code) : isIfsc(code);

/**
 * Makes two rules from one test, and the flag decides which of them may speak. With IsGlobalClient
 * unset, !!undefined is false, so the rule made with false is active and a bad code gives
 * "validIfsc", while the one made with true stays silent. Without the double negation an unset
 * flag would match neither. An empty code passes both.
 */
const codeRule = (message: 'validIban' | 'validIfsc', global: boolean): Check<BankAccount> =>
  rule(
    message,
    'IFSCCode',
    ({ IFSCCode }) => !!sessionVars.IsGlobalClient === global && !!IFSCCode && !isAccountCode(IFSCCode),
  );

/**
 * The first check that objects supplies the message in the tests, so lettersFirst stands before
 * the rules for single fields.
 */
export const bankAccount: Kind<BankAccount, BankAccount> = {
  code: 'BankDetails',
  name: 'bank account',
  id: { send: 'BankDetailsID' },
  hooks: { save: 'save_bank_details_h', cancel: 'cancel_bank_details_h' },
  fields,
  checks: [
    lettersFirst,
    codeRule('validIban', true),
    codeRule('validIfsc', false),
    rule(
      'accountNumbValidation',
      'AccountNumber',
      ({ AccountNumber }) => !!AccountNumber && !accountNumbValidation(AccountNumber),
    ),
  ],
  load: (call) => classic('GetCandidateBankDetails', {}, call),
  save: (update, call) => classic('AddUpdateCandidateBankDetails', update, call),
};

// Runs when the module is imported, so importing it is enough to register the page. The same kind
// serves the configured forms and the fixed tab.
section({
  code: 'BankDetail',
  page: 'myBankDetailsLayout',
  kinds: [bankAccount],
  fixedTabs: [{ caption: 'Bank Details', kinds: [bankAccount] }],
});

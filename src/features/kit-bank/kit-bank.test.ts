/*
 * Runs the checks of the bank account against one valid account with a few fields changed, and
 * compares the message of the first check that objects. The order of the checks therefore matters:
 * the last row of the table breaks two rules and expects the message about the name.
 */
import { beforeEach, expect, test } from 'vitest';
import { sessionVars } from '../../app/session';
import type { BankAccount } from '../../contracts/kit';
import { bankAccount } from './kit-bank';

const account: BankAccount = {
  BankDetailsID: '0',
  AccountType: '',
  BankName: '',
  BranchName: '',
  OperationType: '',
  AccountTypeID: '1',
  BankID: '1',
  BranchID: '11',
  OperationID: '0',
  AccountNumber: '123456789',
  AccountHolderName: 'Maya Fernandes',
  IFSCCode: 'LHTB0000011',
};

beforeEach(() => {
  sessionVars.IsGlobalClient = false;
});

/**
 * The name is the one field passed as a control, in the shape that the letters check reads.
 */
const asTexts = ({ AccountHolderName }: BankAccount) => [
  { id: 'AccountHolderName', value: AccountHolderName, dataset: { type: 'txt' } },
];

/**
 * Gives undefined when no check objects, which is how the accepted rows are written.
 */
const refusal = (change: Partial<BankAccount>) => {
  const update = { ...account, ...change };
  return bankAccount.checks?.find(({ findFault }) => findFault(update, asTexts(update)))?.message;
};

test.each([
  [{}, undefined],
  [{ IFSCCode: '', AccountNumber: '' }, undefined],
  [{ IFSCCode: 'lhtb0000011' }, undefined],
  [{ IFSCCode: ' LHTB0000011' }, 'validIfsc'],
  [{ IFSCCode: 'LHTB1000011' }, 'validIfsc'],
  [{ AccountNumber: '12345678' }, 'accountNumbValidation'],
  [{ AccountNumber: '1234567890123456789' }, 'accountNumbValidation'],
  [{ AccountNumber: '1e9' }, 'accountNumbValidation'],
  [{ AccountHolderName: '2 Maya', IFSCCode: 'x' }, 'enterOnlyText'],
])('%o: %s', (change, message) => expect(refusal(change)).toBe(message));

test('a global client has an IBAN instead', () => {
  sessionVars.IsGlobalClient = true;
  expect(refusal({ IFSCCode: 'PT50 0002 0123 1234 5678 9015 4' })).toBeUndefined();
  expect(refusal({})).toBe('validIban');
});

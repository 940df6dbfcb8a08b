// The options for bank details, and the accounts of candidates with a complete joining kit.
import type { BankAccount, BankMaster, Branch } from '../../src/contracts/kit';
import type { Candidate } from './candidates';
import { fullName } from './names';

/**
 * Holds banks with their branches and derives from them the options for choosing a bank and then a
 * branch. The sample account repeats ids and names from these options as literals, so the two must
 * be changed together.
 */
const branches: Record<string, { name: string; branches: Branch[] }> = {
  '1': {
    name: 'Lighthouse Bank',
    branches: [
      { BranchID: '11', BranchName: 'Kochi, Marine Drive', BranchCode: 'LHTB0000011' },
      { BranchID: '12', BranchName: 'Pune, Koregaon Park', BranchCode: 'LHTB0000012' },
      { BranchID: '13', BranchName: 'Mumbai, Colaba', BranchCode: 'LHTB0000013' },
    ],
  },
  '2': {
    name: 'Banyan Savings Bank',
    branches: [
      { BranchID: '21', BranchName: 'Goa, Panaji', BranchCode: 'BNYN0000021' },
      { BranchID: '22', BranchName: 'Bengaluru, Indiranagar', BranchCode: 'BNYN0000022' },
    ],
  },
  '3': {
    name: 'Monsoon Cooperative Bank',
    branches: [{ BranchID: '31', BranchName: 'Kochi, Fort', BranchCode: 'MNSN0000031' }],
  },
  '4': { name: 'Open Sea Online Bank', branches: [] },
};

/**
 * Ids of account types and operations are positions counted from 1, so 'Salary' is '2'. Inserting
 * an entry earlier would shift the ids that bankAccounts uses.
 */
export const bankMaster: BankMaster = {
  AccountType: ['Savings', 'Salary', 'Current'].map((AccountTypeName, index) => ({
    AccountTypeID: String(index + 1),
    AccountTypeName,
  })),
  Bank: Object.entries(branches).map(([BankID, { name }]) => ({ BankID, BankName: name })),
  Operation: ['Individual', 'Joint', 'Either or survivor'].map((OperationName, index) => ({
    OperationID: String(index + 1),
    OperationName,
  })),
};

/**
 * Converts the id to text, so 2 and '2' find the same bank. An unknown id gives an empty list,
 * just like bank '4', which has no branches.
 */
export function branchesOf(bankId: unknown): Branch[] {
  return branches[String(bankId)]?.branches ?? [];
}

export function bankAccounts(candidate: Candidate): BankAccount[] {
  // Without a complete kit there is no account, not one with blank fields.
  if (!candidate.kitComplete) return [];
  return [
    {
      BankDetailsID: '801',
      AccountType: 'Salary',
      BankName: 'Lighthouse Bank',
      BranchName: 'Kochi, Marine Drive',
      OperationType: 'Individual',
      AccountTypeID: '2',
      BankID: '1',
      BranchID: '11',
      OperationID: '1',
      AccountNumber: '402200981776',
      AccountHolderName: fullName(candidate),
      IFSCCode: 'LHTB0000011',
    },
  ];
}

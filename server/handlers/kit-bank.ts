// The bank account for the candidate's salary.
import type { BankAccount, kitOperations } from '../../src/contracts/kit';
import type { Handlers } from '../call';
import { bankAccounts, bankMaster, branchesOf } from '../data/banks';
import { recordsOf, refused, valuesOf } from './kit-records';

export const accounts = recordsOf<BankAccount>('BankDetailsID', bankAccounts, 'Bank account not found');

export const bankHandlers = {
  GetBankMaster: () => ({ DataList: bankMaster }),
  GetBranch: ({ BankID }) => ({ DataList: branchesOf(BankID) }),
  GetCandidateBankDetails: (_request, call) => ({ DataList: accounts.rows(call) }),

  AddUpdateCandidateBankDetails(request, call) {
    const account = valuesOf(request);
    const branch = branchesOf(account.BankID).find(({ BranchID }) => BranchID === String(account.BranchID));
    if (account.BranchID !== '0' && !branch) return refused('This branch does not belong to the chosen bank');
    const bank = bankMaster.Bank?.find(({ BankID }) => BankID === account.BankID);
    const names = { BankName: bank?.BankName ?? '', BranchName: branch?.BranchName ?? '' };
    return accounts.save(call, { ...account, ...names });
  },
} satisfies Partial<Handlers<typeof kitOperations>>;

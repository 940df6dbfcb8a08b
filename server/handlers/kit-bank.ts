// The bank account for the candidate's salary.
import type { BankAccount, kitOperations } from '../../src/contracts/kit';
import type { Handlers } from '../call';
import { bankAccounts, bankMaster, branchesOf } from '../data/banks';
import { recordsOf, refused, saved, valuesOf } from './kit-records';

export const accounts = recordsOf<BankAccount>('BankDetailsID', bankAccounts);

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
    const known = accounts.save(call, { ...account, ...names });
    return known ? saved : refused('Bank account not found');
  },
} satisfies Partial<Handlers<typeof kitOperations>>;

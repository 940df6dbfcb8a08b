// The bank account for the candidate's salary.
import type { BankAccount, kitOperations } from '../../src/contracts/kit';
import type { Handlers } from '../call';
import { bankAccounts, bankMaster, branchesOf } from '../data/banks';
import { recordsOf, saved, valuesOf } from './kit-records';

/**
 * Shared by the handlers below and exported for other sections. Rows are identified by
 * BankDetailsID.
 */
export const accounts = recordsOf<BankAccount>('BankDetailsID', bankAccounts, 'Bank account not found');

const notSaved = { DataList: [{ FLAG: 0 }] };

export const bankHandlers = {
  GetBankMaster: () => ({ DataList: bankMaster }),
  GetBranch: ({ BankID }) => ({ DataList: branchesOf(BankID) }),
  GetCandidateBankDetails: (_request, call) => ({ DataList: accounts.rows(call) }),

  /** Unlike other saves, this one only replies whether it has succeeded. */
  AddUpdateCandidateBankDetails(request, call) {
    const account = valuesOf(request);
    // Searches only the branches of the chosen bank, so a branch of a different bank is not
    // accepted. "0" means that no branch is selected and is stored with an empty name.
    const branch = branchesOf(account.BankID).find(({ BranchID }) => BranchID === String(account.BranchID));
    if (account.BranchID !== '0' && !branch) return notSaved;
    const bank = bankMaster.Bank?.find(({ BankID }) => BankID === account.BankID);
    const names = { BankName: bank?.BankName ?? '', BranchName: branch?.BranchName ?? '' };
    // Compares by identity: save returns the shared `saved` object on success and a new object on
    // refusal. A copy of `saved` would be reported as a failure here.
    const isSaved = accounts.save(call, { ...account, ...names }) === saved;
    return isSaved ? { DataList: [{ FLAG: 1 }] } : notSaved;
  },
} satisfies Partial<Handlers<typeof kitOperations>>;

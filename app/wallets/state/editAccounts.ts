import { typedCreateAsyncThunk } from 'app/core/store/thunks';
import { accountsForgotten } from 'app/core/store/walletEvents';
import { SeedWallet } from 'kits/wallet';
import { findNextAvailableIndex, getNextAddressName } from '../rules/nextAccount';
import { getWalletAccount } from '../rules/toRecords';
import { walletModule } from '../walletModule';
import type { WalletAccount } from '../walletRecords';
import { changeAccount } from './authSlice';
import {
  selectAccountById,
  selectNameByAddress,
  selectWalletByIdWithAccounts,
} from './selectWallets';
import { addAccountsIntoWallet, removeAccountFromWallet } from './walletSlice';

/** The next address of the phrase is there already, in another wallet. */
export interface TakenAddress {
  takenBy: string;
}

/** Adds the next address of a wallet's phrase and makes it the current one. */
export const addNextAddress = typedCreateAsyncThunk(
  'wallet/addNextAddress',
  async (walletId: string, { dispatch, getState }): Promise<TakenAddress | undefined> => {
    const wallet = walletModule.getWalletById(walletId);
    const record = selectWalletByIdWithAccounts(getState(), walletId);
    if (!(wallet instanceof SeedWallet) || !record) throw new Error('There is no such phrase');

    const index = findNextAvailableIndex(record.accounts.map(account => account.index));
    const { address } = await wallet.generateAccountByIndex(index);
    const [holder] = await walletModule.getWalletByAddress(address);
    if (holder) return { takenBy: selectNameByAddress(getState(), address, true) ?? '' };

    const account = await wallet.createNewAccountByIndex(index);
    if (!account) throw new Error('The wallet has no such account');
    const name = getNextAddressName(record.accounts.map(({ nickname }) => nickname));
    const added = getWalletAccount(account, name);
    dispatch(addAccountsIntoWallet({ walletId, accounts: [added] }));
    dispatch(changeAccount(added));
    return undefined;
  },
);

/**
 * Removes one of several accounts of a wallet, from the stored wallets first: when that fails, the list
 * still has it. If it was the current one, another of its wallet takes its place. Answers whether.
 */
export const removeAccount = typedCreateAsyncThunk(
  'wallet/removeAccount',
  async (account: WalletAccount, { dispatch, getState }): Promise<boolean> => {
    const { address, type, walletId } = account;
    const heir = selectWalletByIdWithAccounts(getState(), walletId)?.accounts.find(
      other => other.address !== address,
    );
    await walletModule.removeAccountOrWallet(type, address);
    const wasCurrent = getState().auth.currentAccount?.address === address;
    if (wasCurrent && heir) dispatch(changeAccount(heir));
    dispatch(removeAccountFromWallet({ walletId, account }));
    if (!selectAccountById(getState(), address)) dispatch(accountsForgotten([address]));
    return wasCurrent;
  },
);

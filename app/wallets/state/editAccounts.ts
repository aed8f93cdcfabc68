import { typedCreateAsyncThunk } from 'app/core/store/thunks';
import { accountsForgotten } from 'app/core/store/walletEvents';
import { SeedWallet } from 'kits/wallet';
import { findNextAvailableIndex, getNextAddressName } from '../rules/nextAccount';
import { getWalletAccount } from '../rules/toRecords';
import { walletModule } from '../walletModule';
import { changeAccount } from './authSlice';
import { removeOneWallet } from './removeWallets';
import {
  selectAccountById,
  selectAllWalletsWithAccounts,
  selectNameByAddress,
  selectWalletById,
  selectWalletByIdWithAccounts,
} from './selectWallets';
import { addAccountsIntoWallet, removeAccountFromWallet } from './walletSlice';

/** Another wallet already has the next address of the phrase. `takenBy` is such as "View only • Address 2". */
interface TakenAddress {
  takenBy: string;
}

/** Adds the next address of a wallet's phrase and makes it the current one. */
export const addNextAddress = typedCreateAsyncThunk(
  'wallet/addNextAddress',
  async (walletId: string, { dispatch, getState }): Promise<TakenAddress | undefined> => {
    const wallet = walletModule.getWalletById(walletId);
    if (!(wallet instanceof SeedWallet)) throw new Error('The wallet has no recovery phrase');

    const index = findNextAvailableIndex(wallet.getState().accounts.map(account => account.index));
    const { address } = await wallet.generateAccountByIndex(index);
    const [holder] = await walletModule.getWalletByAddress(address);
    if (holder) return { takenBy: selectNameByAddress(getState(), address, true) ?? '' };

    const account = await wallet.createNewAccountByIndex(index);
    if (!account) throw new Error('The wallet has this account already');
    const listed = selectWalletByIdWithAccounts(getState(), walletId)?.accounts ?? [];
    const name = getNextAddressName(listed.map(({ nickname }) => nickname));
    const added = getWalletAccount(account, name);
    dispatch(addAccountsIntoWallet({ walletId, accounts: [added] }));
    dispatch(changeAccount(added));
    return undefined;
  },
);

interface HeldAddress {
  /** Only this wallet loses the address: another one may have it as well. */
  walletId: string;
  address: string;
}

/**
 * Removes an account of a wallet that has several. The stored wallet changes first: if that fails, the list keeps the
 * account. If it was the current one, another account of the wallet becomes current, and this resolves with `true`.
 */
export const removeAccount = typedCreateAsyncThunk(
  'wallet/removeAccount',
  async ({ walletId, address }: HeldAddress, { dispatch, getState }): Promise<boolean> => {
    const wallet = selectWalletById(getState(), walletId);
    const account = selectAccountById(getState(), address);
    if (!account || !wallet?.addresses.includes(address)) return false;
    const [heir] = wallet.addresses.filter(other => other !== address);
    if (!heir) throw new Error('The last account can be removed only with its wallet');

    await walletModule.removeAccountOrWallet(wallet.type, address);
    const current = getState().auth.currentAccount;
    const wasCurrent = current?.address === address && current.walletId === walletId;
    if (wasCurrent) dispatch(changeAccount(selectAccountById(getState(), heir)));
    dispatch(removeAccountFromWallet({ walletId, account }));
    if (!selectAccountById(getState(), address)) dispatch(accountsForgotten([address]));
    return wasCurrent;
  },
);

interface WalletRemoval {
  walletId: string;
  /** Makes an account of the next wallet in the list current, instead of one of the first wallet. */
  nextInherits?: boolean;
}

/**
 * Removes a wallet. If the current account was in it, the first account of another wallet becomes current, and this
 * resolves with `true`.
 */
export const removeWalletFromList = typedCreateAsyncThunk(
  'wallet/removeWalletFromList',
  async (
    { walletId, nextInherits = false }: WalletRemoval,
    { dispatch, getState },
  ): Promise<boolean> => {
    const place = selectAllWalletsWithAccounts(getState()).findIndex(({ id }) => id === walletId);
    await dispatch(removeOneWallet({ walletId })).unwrap();
    if (getState().auth.currentAccount?.walletId !== walletId) return false;
    const left = selectAllWalletsWithAccounts(getState());
    const heirs = nextInherits ? [...left.slice(place), ...left] : left;
    const [heir] = heirs.flatMap(({ accounts }) => accounts);
    dispatch(changeAccount(heir));
    return true;
  },
);

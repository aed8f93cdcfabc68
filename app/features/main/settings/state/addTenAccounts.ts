import { setAppLoading } from 'app/core/app/appSlice';
import { nextFrame, sleepAsync } from 'app/design-system/time/waiting';
import type { AppDispatch } from 'app/shell/store/store';
import { getWalletAccount } from 'app/wallets/rules/toRecords';
import { addAccountsIntoWallet } from 'app/wallets/state/walletSlice';
import { walletModule } from 'app/wallets/walletModule';
import { SeedWallet } from 'kits/wallet';

const ACCOUNTS = 10;
const OVERLAY_MS = 200;

/**
 * Adds ten accounts to the first wallet, if it has a seed phrase. After a failure, the accounts that were added so far
 * stay.
 */
export const addTenAccounts = () => async (dispatch: AppDispatch) => {
  dispatch(setAppLoading(true));
  try {
    await sleepAsync(OVERLAY_MS);
    const [wallet] = walletModule.getWallets();
    if (!(wallet instanceof SeedWallet)) return;
    const { walletId } = wallet.getState();
    for (let pass = 0; pass < ACCOUNTS; pass += 1) {
      await nextFrame();
      const account = await wallet.createNewAccount();
      if (!account) continue;
      dispatch(addAccountsIntoWallet({ walletId, accounts: [getWalletAccount(account)] }));
    }
  } catch (error) {
    Log.error('addTenAccounts', error);
  } finally {
    dispatch(setAppLoading(false));
  }
};

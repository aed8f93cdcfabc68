import { getDapps } from 'app/chains/dappAccess';
import { typedCreateAsyncThunk } from 'app/core/store/typedCreateAsyncThunk';
import { BrowserServices } from 'app/features/main/browser/state/BrowserServices';
import { updateNotificationForAddresses } from 'app/features/main/notifications/state/updateNotificationForAddresses';
import {
  clearAccountCustomCollection,
  clearAccountCustomTokens,
  clearIgnoreTokens,
} from 'app/features/main/portfolio/state/portfolioSlice';
import { dexActions } from 'app/features/main/swap/state/dexSlice';
import type { AppDispatch } from 'app/shell/store/store';
import { WalletType } from 'kits/wallet/WalletType';
import { walletModule } from '../walletModule';
import { setBackupShareFailed } from './authSlice';
import { selectAccountById } from './selectWallets';
import { removeWallet } from './walletSlice';

/** Removes a wallet and what the app keeps for its addresses. The current account stays as it is. */
export const removeOneWallet = typedCreateAsyncThunk(
  'auth/removeWallet',
  async ({ walletId }: { walletId: string }, { dispatch, getState, rejectWithValue }) => {
    const wallet = walletModule.getWalletById(walletId);
    if (!wallet) return rejectWithValue('Cannot remove wallet');
    try {
      await walletModule.removeWallet(wallet);
      const accounts = (await wallet.getAccounts()).map(({ address }) => address);
      dispatch(removeWallet({ walletId, accounts }));
      // An account that another wallet holds as well is still there.
      const addresses = accounts.filter(address => !selectAccountById(getState(), address));
      await leaveDapps(addresses).catch(error => Log.error('removeOneWallet - dApps', error));
      await dispatch(updateNotificationForAddresses());
      for (const address of addresses) forgetAddress(address, dispatch);
      if (wallet.getState().type === WalletType.MPC) dispatch(setBackupShareFailed(false));
    } catch (error) {
      Log.error('removeOneWallet', error);
      return rejectWithValue(error);
    }
  },
);

async function leaveDapps(addresses: string[]): Promise<void> {
  const { sessionsManager } = getDapps();
  await Promise.all(
    sessionsManager
      .getAllSessions()
      .map(({ id }) => sessionsManager.removeAccountsInSession(id, addresses)),
  );
}

function forgetAddress(address: string, dispatch: AppDispatch): void {
  dispatch(clearAccountCustomTokens(address));
  dispatch(clearAccountCustomCollection(address));
  dispatch(clearIgnoreTokens(address));
  BrowserServices.clearAllTabs();
  BrowserServices.clearAccountBookmarks(address);
  BrowserServices.clearAccountHistory(address);
  dispatch(dexActions.removeUserConfigs(address));
}

import { turnBiometricsOff } from 'app/lock/unlock';
import type { AppDispatch, RootState } from 'app/shell/store/store';
import { addNewPKWallet, createSeedPhrase } from 'app/wallets/state/addWallets';
import { createSeedWallet, createWatchOnlyWallet } from 'app/wallets/state/createFirstWallet';
import { wipeWallets } from 'app/wallets/state/removeWallets';
import { selectAllWallets, selectHasWallet } from 'app/wallets/state/selectWallets';
import { passwordModule, walletModule } from 'app/wallets/walletModule';
import { createZivederWallet, importZivederWallet } from 'app/wallets/ziveder/state/zivederWallets';
import { toAddress } from 'kits/wallet';
import type { FirstWalletParams } from '../rules/WalletSetupParams';

/**
 * Rejects if the device has a wallet, even one that the store doesn't list. Setting up a first wallet would delete it
 * and replace the PIN.
 */
export async function requireFreshDevice(state: RootState): Promise<void> {
  const isListed = selectHasWallet(state) || selectAllWallets(state).length > 0;
  if (isListed || (await walletModule.hasWallets())) {
    throw new Error('This device holds a wallet already');
  }
}

/**
 * Adds the device's first wallet, protected by a new PIN. Rejects if there is no wallet afterwards, and with a
 * `BackupFailedError` if the wallet exists but has no backup.
 */
export const setUpFirstWallet =
  (password: string, params: FirstWalletParams) =>
  async (dispatch: AppDispatch, getState: () => RootState): Promise<void> => {
    await requireFreshDevice(getState());
    // If the user has typed the PIN, biometrics must be off. An earlier attempt may have left them on.
    if (!passwordModule.isAnnouncedAsRandom(password)) await dispatch(turnBiometricsOff());
    switch (params.type) {
      case 'create_wallet': {
        const { onboardingMode, defaultAccounts, seedPhrase = await createSeedPhrase() } = params;
        const wallet = { seedPhrase, password, onboardingMode, defaultAccounts };
        await dispatch(createSeedWallet(wallet)).unwrap();
        return;
      }
      case 'import_private_key': {
        await dispatch(addNewPKWallet({ privateKey: params.privateKey, password })).unwrap();
        return;
      }
      case 'watch_only': {
        const address = await toAddress(params.extraData.address);
        // Data of an earlier install would make the new PIN count as wrong.
        await dispatch(wipeWallets());
        const watched = { address, pincode: password };
        const isAdded = await dispatch(createWatchOnlyWallet(watched)).unwrap();
        if (!isAdded) throw new Error('The address could not be added');
        return;
      }
      case 'create_mpc':
        await dispatch(createZivederWallet({ ...params, pin: password }));
        return;
      case 'import_mpc':
        await dispatch(importZivederWallet({ ...params, pin: password }));
    }
  };

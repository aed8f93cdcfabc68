import type { AppDispatch, RootState } from 'app/shell/store/store';
import { addNewPKWallet, createSeedPhrase } from 'app/wallets/state/addWallets';
import { createSeedWallet, createWatchOnlyWallet } from 'app/wallets/state/createFirstWallet';
import { wipeWallets } from 'app/wallets/state/removeWallets';
import { toAddress } from 'kits/wallet';
import type { WalletSetupParams } from '../rules/WalletSetupParams';
import { requireFreshDevice } from './requireFreshDevice';

/** Puts the first wallet on the device, behind a new PIN. Rejects when there is none afterwards. */
export const setUpFirstWallet =
  (pin: string, params: WalletSetupParams) =>
  async (dispatch: AppDispatch, getState: () => RootState): Promise<void> => {
    requireFreshDevice(getState());
    const { type, onboardingMode, defaultAccounts } = params;
    switch (type) {
      case 'create_wallet': {
        const seedPhrase = params.seedPhrase ?? (await createSeedPhrase());
        const wallet = { seedPhrase, password: pin, onboardingMode, defaultAccounts };
        await dispatch(createSeedWallet(wallet)).unwrap();
        return;
      }
      case 'import_private_key': {
        if (!params.privateKey) throw new Error('There is no private key to import');
        const wallet = { privateKey: params.privateKey, password: pin };
        await dispatch(addNewPKWallet(wallet)).unwrap();
        return;
      }
      case 'watch_only': {
        const address = await toAddress(params.extraData?.address ?? '');
        // What an earlier install left behind would refuse the new PIN.
        await dispatch(wipeWallets());
        const isAdded = await dispatch(createWatchOnlyWallet({ address, pincode: pin })).unwrap();
        if (!isAdded) throw new Error('The address could not be added');
        return;
      }
      default:
        throw new Error(`"${type}" isn't available yet`);
    }
  };

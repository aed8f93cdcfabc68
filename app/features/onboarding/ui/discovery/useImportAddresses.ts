/*
 * Turns the chosen addresses into accounts and creates the wallet from them. A first wallet goes
 * to the setup flow, which receives the phrase and the accounts; a further one is added here
 * behind an overlay, and then the completion screen opens.
 */
import { rootNavigate } from 'app/core/navigation/rootNavigate';
import type { AuthParams } from 'app/core/navigation/routes';
import { OnBoardingMode } from 'app/core/settings/OnBoardingMode';
import { useAppDispatch } from 'app/core/store/hooks';
import { commonLabel } from 'app/design-system/labels/appLabels';
import { nextFrame, requestInteractions } from 'app/design-system/time/waiting';
import type { DiscoveredAddress } from 'app/wallets/secrets/discoverAddresses';
import { addNewWallet } from 'app/wallets/state/addWallets';
import { type AddressSelection, toDefaultAccounts } from '../../rules/addressSelection';
import { useBehindOverlay } from '../useBehindOverlay';
import { useOpenWalletSetup } from '../useOpenWalletSetup';

/** Makes the wallet: at once beside other wallets, else after the lock has been chosen. */
export function useImportAddresses({ seedPhrase, isAddMore }: AuthParams['DiscoverAddresses']) {
  const dispatch = useAppDispatch();
  const openWalletSetup = useOpenWalletSetup();
  const runBehindOverlay = useBehindOverlay();

  return async (found: DiscoveredAddress[], selection: AddressSelection) => {
    const defaultAccounts = toDefaultAccounts(found, selection);
    // Ends here without opening the completion screen or showing the overlay.
    if (!isAddMore) {
      const onboardingMode = OnBoardingMode.IMPORT;
      await openWalletSetup({ onboardingMode, type: 'create_wallet', seedPhrase, defaultAccounts });
      return;
    }
    await runBehindOverlay(async () => {
      try {
        // `unwrap` throws if the action was rejected. So the navigation below is skipped and the
        // `catch` reports the failure.
        await dispatch(addNewWallet({ seed: seedPhrase, defaultAccounts })).unwrap();
        await nextFrame();
        // The selection is spread into an array, because navigation params should be serializable
        // and a set isn't.
        requestInteractions(() =>
          rootNavigate('SetupCompleted', { type: 'importSeed', addresses: [...selection] }),
        );
      } catch (error) {
        Log.error('DiscoverAddresses', 'onPressContinue', error);
        Toast.arise({ content: commonLabel.errorMessage });
      }
    });
  };
}

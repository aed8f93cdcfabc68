import { useCompositedMainNavigation } from 'app/core/navigation/useNavigation';
import { OnBoardingMode } from 'app/core/settings/OnBoardingMode';
import { useAppDispatch } from 'app/core/store/hooks';
import { commonLabel } from 'app/design-system/labels/appLabels';
import { addNewWallet } from 'app/wallets/state/addWallets';
import { useBehindOverlay } from '../useBehindOverlay';
import { useOnboarding } from '../useOnboarding';

/** Takes a seed phrase in: at once beside other wallets, else after the lock has been chosen. */
export function useImportSeedPhrase(seedPhrase: string, isAddMore: boolean) {
  // Only a further wallet goes home by it, and that is added from the open one.
  const navigation = useCompositedMainNavigation();
  const dispatch = useAppDispatch();
  const runBehindOverlay = useBehindOverlay();
  const { createWallet } = useOnboarding({ seedPhrase, onboardingMode: OnBoardingMode.IMPORT });

  const add = () =>
    runBehindOverlay(async () => {
      try {
        await dispatch(addNewWallet({ seed: seedPhrase })).unwrap();
        navigation.popTo('Home', { screen: 'Portfolio' });
      } catch (reason) {
        const message = reason instanceof Error && reason.message;
        Toast.arise({ content: message || commonLabel.errorMessage, intent: 'danger' });
      }
    });

  return isAddMore ? add : createWallet;
}

/*
 * Returns a function that takes the chosen address and acts by `mode`: `new` hands it to the
 * wallet setup, `add` stores it behind an overlay and then calls `onAdded`.
 */
import { useBehindOverlay } from 'app/core/loading/useBehindOverlay';
import { OnBoardingMode } from 'app/core/settings/OnBoardingMode';
import { useAppDispatch } from 'app/core/store/hooks';
import { addNewAddressWallet } from 'app/wallets/state/addWallets';
import { showRefusal } from '../showRefusal';
import { useOnboarding } from '../useWalletSetup';

/** Adds the address. If it is the device's first wallet, the user has to choose an app lock first. */
export function useWatchAddress(mode: 'new' | 'add', onAdded: () => void) {
  const dispatch = useAppDispatch();
  const runBehindOverlay = useBehindOverlay();
  const { createWallet } = useOnboarding();
  return async (chosen: string) => {
    // Done before the branch, so that both modes pass on the same spelling.
    const address = chosen.toLowerCase();
    if (mode === 'new') {
      const onboardingMode = OnBoardingMode.IMPORT;
      return createWallet({ onboardingMode, type: 'watch_only', extraData: { address } });
    }
    return runBehindOverlay(async () => {
      try {
        // `unwrap` throws on a rejected thunk, so `onAdded` runs only after success.
        await dispatch(addNewAddressWallet({ address })).unwrap();
        onAdded();
      } catch (reason) {
        showRefusal(reason);
      }
    });
  };
}

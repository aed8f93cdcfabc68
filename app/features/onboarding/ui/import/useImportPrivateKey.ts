/*
 * Returns one of two functions that take a private key, chosen by `isAddMore`. One dispatches the
 * key to the store behind an overlay and then leaves the screen. The other derives the key's
 * address and passes both on to the wallet setup.
 */
import { rootNavigate } from 'app/core/navigation/rootNavigate';
import { useCompositedMainNavigation } from 'app/core/navigation/useNavigation';
import { OnBoardingMode } from 'app/core/settings/OnBoardingMode';
import { useAppDispatch } from 'app/core/store/hooks';
import { commonLabel } from 'app/design-system/labels/appLabels';
import { addNewPKWallet } from 'app/wallets/state/addWallets';
import { toChecksumAddress } from 'kits/chains';
import { toKeyPair, WalletType } from 'kits/wallet';
import { useBehindOverlay } from '../useBehindOverlay';
import { useOpenWalletSetup } from '../useOpenWalletSetup';

/** Takes a private key in: at once beside other wallets, else after the lock has been chosen. */
export function useImportPrivateKey(isAddMore: boolean) {
  // Only a further wallet goes home by it, and that is added from the open one.
  const navigation = useCompositedMainNavigation();
  const dispatch = useAppDispatch();
  const openWalletSetup = useOpenWalletSetup();
  const runBehindOverlay = useBehindOverlay();

  const add = (privateKey: string) =>
    runBehindOverlay(async () => {
      try {
        // `unwrap` throws if the thunk was rejected. Without it, a failed import would go on as if
        // it had worked.
        const { accounts } = await dispatch(addNewPKWallet({ privateKey })).unwrap();
        // The last account counts as the new one. With an empty list this is undefined, and the
        // user goes home instead of to the completion screen.
        const added = accounts.at(-1);
        if (added)
          rootNavigate('SetupCompleted', { type: 'importPrivateKey', addresses: [added.address] });
        else navigation.popTo('Home', { screen: 'Portfolio' });
      } catch (reason) {
        // A thunk rejected with a string value throws that string here. Any other reason gets the
        // general message.
        const content = typeof reason === 'string' ? reason : commonLabel.errorMessage;
        Toast.arise({ content, intent: 'danger' });
      }
    });

  const setUp = async (privateKey: string) => {
    const address = toChecksumAddress((await toKeyPair(privateKey)).address);
    await openWalletSetup({
      onboardingMode: OnBoardingMode.IMPORT,
      type: 'import_private_key',
      privateKey,
      defaultAccounts: [{ address, index: 0, type: WalletType.PRIVATE_KEY }],
    });
  };

  return isAddMore ? add : setUp;
}

/*
 * Offers two ways to a new wallet: by e-mail, which has a screen of its own, or with a seed
 * phrase. The second goes through `useCreateSeedWallet`, which checks the limit on seeds and then
 * picks a path by the route's `type`. A further wallet is created here behind the loading overlay,
 * while a first one is handed to the onboarding hook.
 */
import { type RouteProp, useRoute } from '@react-navigation/native';
import { useBehindOverlay } from 'app/core/loading/useBehindOverlay';
import { rootNavigate } from 'app/core/navigation/rootNavigate';
import type { AuthParams } from 'app/core/navigation/routes';
import { useNavigation } from 'app/core/navigation/useNavigation';
import { useAppDispatch } from 'app/core/store/hooks';
import { TrackingCategory, trackClick } from 'app/core/tracking/trackingManager';
import { Button } from 'app/design-system';
import appLabels, { commonLabel } from 'app/design-system/labels/appLabels';
import { addNewWallet } from 'app/wallets/state/addWallets';
import { useCheckWalletLimit } from 'app/wallets/ui/useWallets';
import { showReachLimitSeedsDialog } from 'app/wallets/ui/walletDialogs';
import { WalletPicture } from './drawings/walletPictures';
import { StepScreen } from './StepScreen';
import { showRefusal } from './showRefusal';
import { useOnboarding } from './useWalletSetup';

const texts = appLabels.register;

/** Lists the ways to create a new wallet. */
export function Register() {
  const { params } = useRoute<RouteProp<AuthParams, 'Register'>>();
  const navigation = useNavigation();
  // Opened without params, the screen acts as for a first wallet, because only 'add' is treated
  // differently.
  const createSeedWallet = useCreateSeedWallet(params?.type);
  return (
    <StepScreen
      Picture={WalletPicture}
      title={texts.title}
      footer={
        <>
          <Button onPress={() => navigation.navigate('RegisterEmailSocial', params)}>
            {texts.withEmail}
          </Button>
          <Button variant="subtle" onPress={() => void createSeedWallet()}>
            {texts.withSeedPhrase}
          </Button>
        </>
      }
    />
  );
}

/**
 * Creates a wallet with a new phrase. For the first wallet, the user chooses a lock first. A further wallet is created
 * at once.
 */
function useCreateSeedWallet(type: 'new' | 'add' | undefined) {
  const dispatch = useAppDispatch();
  const runBehindOverlay = useBehindOverlay();
  const { createWallet } = useOnboarding();
  const { seedsReachLimit } = useCheckWalletLimit();

  // Used for a further wallet only. It handles its own errors, so the overlay's caller doesn't see
  // a rejection when creation fails.
  const addWallet = async () => {
    try {
      // `unwrap` turns a failed action into an exception. Without it, the completion screen would
      // open even if no wallet had been added.
      await dispatch(addNewWallet({})).unwrap();
      rootNavigate('SetupCompleted', { type: 'createSeed' });
    } catch (error) {
      showRefusal(error, `${commonLabel.errorMessage} (2)`);
    }
  };

  return async (): Promise<void> => {
    // Comes before the limit check, so a press that ends in the limit dialog is counted too.
    trackClick(TrackingCategory.Onboarding, 'Recovery Phrase');
    // The limit is tested first and applies whatever the `type` is.
    if (seedsReachLimit) showReachLimitSeedsDialog();
    else if (type === 'add') await runBehindOverlay(addWallet);
    else await createWallet();
  };
}

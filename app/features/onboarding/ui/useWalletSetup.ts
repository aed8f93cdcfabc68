import { useSetAppLoading } from 'app/core/loading/useAppLoading';
import { rootNavigate } from 'app/core/navigation/rootNavigate';
import { useCompositedMainNavigation, useNavigation } from 'app/core/navigation/useNavigation';
import { OnBoardingMode } from 'app/core/settings/OnBoardingMode';
import { useAppDispatch } from 'app/core/store/hooks';
import {
  TrackingActionType,
  TrackingCategory,
  trackingManager,
} from 'app/core/tracking/trackingManager';
import appLabels from 'app/design-system/labels/appLabels';
import { LockMethod } from 'app/lock/AuthService';
import { lockWithPin } from 'app/lock/appLock';
import { credentials } from 'app/platform/credentials';
import { isBiometricSupported } from 'app/wallets/secrets/pinStores';
import { BackupFailedError } from 'kits/wallet';
import type { SetupCompletedParams } from '../rules/SetupCompletedParams';
import type { FirstWalletParams, WalletSetupParams } from '../rules/WalletSetupParams';
import { setUpFirstWallet } from '../state/setUpFirstWallet';

const NEW_WALLET: FirstWalletParams = {
  type: 'create_wallet',
  onboardingMode: OnBoardingMode.CREATE,
};

/** Opens the screen where the user chooses a lock. It then sets up the first wallet, by default with a new phrase. */
export function useOnboarding() {
  const navigation = useNavigation();
  return {
    async createWallet(params = NEW_WALLET): Promise<void> {
      const hasSensor = await isBiometricSupported().catch(() => false);
      // "EnableBiometric" generates a PIN that nobody knows. If the prompt accepts only biometrics, a broken sensor
      // would lock the user out for good.
      const screen =
        hasSensor && credentials.canAskForEither() ? 'EnableBiometric' : 'SetupPINCode';
      navigation.navigate(screen, params);
    },
  };
}

/** Returns to the security settings after the app lock was turned on, unless the user has already left the screen. */
export function useLockedAgain() {
  const navigation = useCompositedMainNavigation();
  return (eventName: string) => {
    reportLock(eventName);
    if (navigation.isFocused()) navigation.popTo('SecurityAndPrivacy');
  };
}

/**
 * Returns the function that the screens "EnableBiometric" and "SetupPINCode" call with the new PIN. It sets up the
 * first wallet, turns the app lock on again, or passes on the PIN that replaces biometrics. It rejects on failure.
 *
 * Both screens close as soon as there is a wallet, but the function continues, for example to open the next screen.
 */
export function useSetupOperation(method: LockMethod) {
  const navigation = useNavigation();
  const showLocked = useLockedAgain();
  const dispatch = useAppDispatch();
  const setLoading = useSetAppLoading();
  const isBiometric = method === LockMethod.BIOMETRIC;

  const setUp = async (pin: string, params: FirstWalletParams) => {
    try {
      if (params.type === 'create_mpc') setLoading(appLabels.manageWallet.creatingWallet);
      await dispatch(setUpFirstWallet(pin, params));
    } catch (error) {
      if (!(error instanceof BackupFailedError)) {
        // Another PIN wouldn't help: the sign-in may have expired, or its account may have a wallet by now.
        if ('person' in params && navigation.isFocused()) navigation.goBack();
        throw error;
      }
      // The wallet exists, so this removes the screens that would create another one.
      navigation.reset({ index: 0, routes: [{ name: 'BackupFailed', params: { type: 'new' } }] });
      return;
    } finally {
      setLoading(false);
    }
    trackingManager.sendEvent(
      TrackingActionType.Noop,
      TrackingCategory.Onboarding,
      toEventName(params),
      { action_properties: { authenticate_type: isBiometric ? 'biometric' : 'pincode' } },
    );
    // A watched address gets no completion screen.
    if (params.type === 'watch_only') return;
    // Without delay: the home screen now replaces onboarding, and would flash up first.
    rootNavigate('SetupCompleted', toCompletion(params));
  };

  return async (pin: string, params: WalletSetupParams): Promise<void> => {
    switch (params.type) {
      case 'change_code':
        await dispatch(lockWithPin(pin));
        showLocked('Change Pincode');
        return;
      case 'switch_lock_method':
        // The user has just left this screen: going back would close the one below it.
        if (!navigation.isFocused()) return;
        navigation.goBack();
        params.onSuccess(pin);
        reportLock('Switch Lock Method');
        return;
      default:
        await setUp(pin, params);
    }
  };
}

const reportLock = (name: string) =>
  trackingManager.sendEvent(TrackingActionType.Noop, TrackingCategory.Authenticate, name);

function toCompletion(
  params: Exclude<FirstWalletParams, { type: 'watch_only' }>,
): SetupCompletedParams {
  if (params.type === 'create_mpc') {
    return { type: 'createMpc', recoveryPassword: params.masterPassword };
  }
  if (params.type === 'import_mpc') return { type: 'importMpc' };
  return {
    type: params.onboardingMode === OnBoardingMode.CREATE ? 'createSeed' : 'importSeed',
    addresses: params.defaultAccounts?.map(({ address }) => address),
  };
}

function toEventName({ type, onboardingMode }: FirstWalletParams): string {
  if (type === 'watch_only') return 'Created watch-Only wallet';
  if (type === 'create_mpc') return 'Create MPC Wallet';
  if (type === 'import_mpc') return 'Import MPC Wallet';
  const action = onboardingMode === OnBoardingMode.IMPORT ? 'Import' : 'Create';
  return `${action} ${type === 'import_private_key' ? 'Private Key' : 'Recovery Phrase'} Wallet`;
}

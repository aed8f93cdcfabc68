import { type RouteProp, useRoute } from '@react-navigation/native';
import type { AuthParams } from 'app/core/navigation/routes';
import { useNavigation } from 'app/core/navigation/useNavigation';
import {
  TrackingActionType,
  TrackingCategory,
  trackingManager,
} from 'app/core/tracking/trackingManager';
import appLabels from 'app/design-system/labels/appLabels';
import { ImportMethods, MethodType } from 'app/wallets/ui/ImportMethods';
import { useCheckWalletLimit } from 'app/wallets/ui/useWallets';
import { showReachLimitSeedsDialog } from 'app/wallets/ui/walletDialogs';
import { LoginPicture } from './drawings/walletPictures';
import { StepScreen } from './StepScreen';

const texts = appLabels.login;

/** The ways to a wallet that exists elsewhere. */
export function Login() {
  const { params } = useRoute<RouteProp<AuthParams, 'Login'>>();
  const navigation = useNavigation();
  const { seedsReachLimit } = useCheckWalletLimit();

  const select = (type: MethodType) => {
    if (type !== MethodType.SEED_OR_PRIVATE_KEY) return;
    if (seedsReachLimit) {
      showReachLimitSeedsDialog();
      return;
    }
    navigation.navigate('ImportSeed', { isAddMore: params?.type === 'add' });
    trackingManager.sendEvent(
      TrackingActionType.Click,
      TrackingCategory.Onboarding,
      'Login - Recovery Phrase',
    );
  };

  return (
    <StepScreen Picture={LoginPicture} title={texts.title} description={texts.description}>
      <ImportMethods mt="24" mb="16" onMethodSelected={select} />
    </StepScreen>
  );
}

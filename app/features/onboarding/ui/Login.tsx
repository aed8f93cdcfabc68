/*
 * Offers the ways to bring in an existing wallet and leads from the chosen one to its next step.
 * The route's `type` tells whether the wallet joins others or is the first, and `select`
 * translates it into the param that the next screen expects. E-mail is handed to a hook instead of
 * a screen. The limit on seeds stops only the choices that are tested after it.
 */
import { type RouteProp, useRoute } from '@react-navigation/native';
import type { AuthParams } from 'app/core/navigation/routes';
import { useNavigation } from 'app/core/navigation/useNavigation';
import { TrackingCategory, trackClick } from 'app/core/tracking/trackingManager';
import appLabels from 'app/design-system/labels/appLabels';
import { ImportMethods, MethodType } from 'app/wallets/ui/ImportMethods';
import { useCheckWalletLimit } from 'app/wallets/ui/useWallets';
import { showReachLimitSeedsDialog } from 'app/wallets/ui/walletDialogs';
import { useWalletByEmail } from 'app/wallets/ziveder/ui/useWalletByEmail';
import { LoginPicture } from './drawings/walletPictures';
import { StepScreen } from './StepScreen';

const texts = appLabels.login;

/** Lists the ways to add an existing wallet. */
export function Login() {
  const { params } = useRoute<RouteProp<AuthParams, 'Login'>>();
  // Missing params count as a first wallet, here and in the `type` given to the e-mail hook.
  const isAddMore = params?.type === 'add';
  const navigation = useNavigation();
  const { seedsReachLimit } = useCheckWalletLimit();

  const continueWithEmail = useWalletByEmail({
    mode: 'login',
    type: params?.type ?? 'new',
    category: TrackingCategory.Onboarding,
  });

  const select = (type: MethodType) => {
    // E-mail and watched addresses are tested before the limit, so they stay available when
    // `seedsReachLimit` is true.
    if (type === MethodType.EMAIL) {
      continueWithEmail();
      return;
    }
    // This branch doesn't return, so it reaches the shared tracking call at the end.
    if (type === MethodType.WATCH_ADDRESS) {
      navigation.navigate('WatchAddress', { mode: isAddMore ? 'add' : 'new' });
    } else if (seedsReachLimit) {
      // Returns without tracking, because no method was opened.
      showReachLimitSeedsDialog();
      return;
    } else if (type === MethodType.CLOUD_BACKUP) {
      navigation.navigate('CloudSyncList', {
        restoreMode: isAddMore ? 'conventional' : 'onboarding',
      });
      // Has its own name in analytics. The return after it keeps the same choice from being
      // counted as a recovery phrase too.
      trackClick(TrackingCategory.Onboarding, 'Login - Cloud Backup');
      return;
    } else navigation.navigate('ImportSeed', { isAddMore });
    // Analytics use this name for watched addresses too.
    trackClick(TrackingCategory.Onboarding, 'Login - Recovery Phrase');
  };

  return (
    <StepScreen Picture={LoginPicture} title={texts.title} description={texts.description}>
      <ImportMethods mt="24" mb="16" onMethodSelected={select} />
    </StepScreen>
  );
}

import { type RouteProp, useRoute } from '@react-navigation/native';
import { useScreenDimensions } from 'app/core/app/useAppDimensions';
import type { AuthParams } from 'app/core/navigation/routes';
import { useNavigation } from 'app/core/navigation/useNavigation';
import { store } from 'app/core/store/access';
import { useAppDispatch, useAppSelector } from 'app/core/store/hooks';
import { showError } from 'app/core/toast/toasts';
import { Button, ScreenBox, Text, View } from 'app/design-system';
import { TopHeader } from 'app/design-system/header/ScreenHeader';
import appLabels, { commonLabel } from 'app/design-system/labels/appLabels';
import { LockMethod } from 'app/lock/AuthService';
import { lockWithBiometrics, NotConfirmedError } from 'app/lock/appLock';
import { isPromptCancelled } from 'app/platform/credentials/promptErrors';
import { device } from 'app/platform/device';
import { useState } from 'react';
import type { BiometricSetupParams } from '../rules/WalletSetupParams';
import { withBiometricSecret } from '../state/newPin';
import { requireFreshDevice } from '../state/setUpFirstWallet';
import { BiometricPicture } from './drawings/BiometricPicture';
import { useLockedAgain, useSetupOperation } from './useWalletSetup';

const texts = appLabels.setupSecurity.biometric;

/** Lets the user choose between biometrics and a PIN as the app's lock. */
export function EnableBiometric() {
  const { params } = useRoute<RouteProp<AuthParams, 'EnableBiometric'>>();
  const navigation = useNavigation();
  const { width } = useScreenDimensions();
  const { isBusy, enable } = useEnableBiometric(params);
  const isCovered = useAppSelector(state => state.app.appLoading !== false);
  // The loading overlay says itself what takes so long, and would cover half of a title.
  const busyTitle = isCovered ? ' ' : commonLabel.loadingWithDot;
  // When the screen lock is turned off, Android deletes the PIN that is stored behind biometrics. Nobody knows a
  // generated PIN, so the wallet could no longer be opened.
  const mayLoseSecret = device.isAndroid && params.type !== 'change_code';
  return (
    <ScreenBox>
      <TopHeader />
      <View flex={1} alignItems="center" justifyContent="center">
        <BiometricPicture width={0.56 * width} />
        <Text variant="h4-strong" role="heading" textAlign="center" mt="24">
          {isBusy ? busyTitle : texts.title}
        </Text>
        <Text
          variant="body-m"
          color="text-subdued"
          textAlign="center"
          mt="8"
          maxWidth={300}
          minHeight={44}
        >
          {isBusy ? ' ' : texts.description}
        </Text>
        {mayLoseSecret && (
          <Text variant="body-xs" color="text-subdued" textAlign="center" mt="8" maxWidth={300}>
            {texts.keepScreenLock}
          </Text>
        )}
      </View>
      <Button loading={isBusy} disabled={isBusy} onPress={() => void enable()}>
        {texts.enable}
      </Button>
      <Button
        variant="subtle"
        mt="12"
        mb="16"
        disabled={isBusy}
        onPress={() => navigation.navigate('SetupPINCode', params)}
      >
        {texts.usePin}
      </Button>
    </ScreenBox>
  );
}

/**
 * The attempt in progress. It continues if the screen closes. A second attempt would replace the PIN behind biometrics,
 * and nobody could open the wallet of the first one.
 */
let attempt: Promise<void> | undefined;

/** Turns biometrics on, and sets up the first wallet if the screen was opened for one. */
function useEnableBiometric(params: BiometricSetupParams) {
  const dispatch = useAppDispatch();
  const operate = useSetupOperation(LockMethod.BIOMETRIC);
  const showLocked = useLockedAgain();
  const [isBusy, setBusy] = useState(false);

  const start = async () => {
    if (params.type === 'change_code') return dispatch(lockWithBiometrics());
    // First, because `withBiometricSecret` overwrites the PIN behind biometrics, which existing wallets may need.
    await requireFreshDevice(store.getState());
    await dispatch(withBiometricSecret(pin => operate(pin, params)));
  };
  const enable = async () => {
    setBusy(true);
    try {
      attempt ??= start();
      await attempt;
      if (params.type === 'change_code') showLocked('Enable Biometric');
    } catch (error) {
      const isUnconfirmed = error instanceof NotConfirmedError;
      if (isUnconfirmed && isPromptCancelled(error.cause)) return;
      Log.error('EnableBiometric', error);
      showError(error, isUnconfirmed ? 'danger' : 'common');
    } finally {
      attempt = undefined;
      setBusy(false);
    }
  };
  return { isBusy, enable };
}

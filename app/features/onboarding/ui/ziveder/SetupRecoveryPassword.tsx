/*
 * Collects a password twice and passes it on once both entries agree and are long enough. The
 * component derives its checks from the typed text on each render, and `useNewPassword` chooses
 * the action by the route's `type`. "backup" backs up the existing wallet and returns, "new"
 * continues onboarding, and the remaining type creates a wallet after the owner has confirmed. A
 * wallet whose backup fails in that last case leads to the `BackupFailed` screen.
 */
import { type RouteProp, useRoute } from '@react-navigation/native';
import { useBehindOverlay } from 'app/core/loading/useBehindOverlay';
import { rootNavigate } from 'app/core/navigation/rootNavigate';
import type { SharedParams } from 'app/core/navigation/routes';
import { useNavigation } from 'app/core/navigation/useNavigation';
import { OnBoardingMode } from 'app/core/settings/OnBoardingMode';
import { useAppDispatch } from 'app/core/store/hooks';
import { showGeneralSuccess } from 'app/core/toast/toasts';
import { Button, Text } from 'app/design-system';
import appLabels from 'app/design-system/labels/appLabels';
import { AuthService } from 'app/lock/AuthService';
import { SecuredTextInput } from 'app/wallets/ui/SecuredTextInput';
import { LEAST_LENGTH } from 'app/wallets/ziveder/rules/recoveryPassword';
import { backUpZivederWallet, createZivederWallet } from 'app/wallets/ziveder/state/zivederWallets';
import { trimMarks } from 'kits/trimMarks';
import { BackupFailedError } from 'kits/wallet';
import { useRef, useState } from 'react';
import type { TextInputInstance } from 'react-native';
import { PasswordScreen } from '../PasswordScreen';
import { Step } from '../StepScreen';
import { useOnboarding } from '../useWalletSetup';

const texts = appLabels.setupRecoveryPassword;

/** Asks for a new recovery password, for a new Ziveder wallet or for one without a backup. */
export function SetupRecoveryPassword() {
  const { params } = useRoute<RouteProp<SharedParams, 'SetupRecoveryPassword'>>();
  // `false` for "backup", where the route has no `person`. The note with the email is then left
  // out.
  const email = params.type !== 'backup' && params.person.email;
  const use = useNewPassword(params);
  const [typed, setTyped] = useState({ password: '', confirmation: '' });
  // Tells which fields the user has left with text in them. Errors wait for that, so nobody is
  // told that a password is too short while first typing it.
  const [isLeft, setLeft] = useState({ password: false, confirmation: false });
  const confirmation = useRef<TextInputInstance>(null);
  // The trimmed form is what is measured, compared and submitted. The confirmation is trimmed the
  // same way, so differences that `trimMarks` removes don't count as a mismatch.
  const password = trimMarks(typed.password);
  const isLong = password.length >= LEAST_LENGTH;
  // Includes the length check, so two equal but short entries don't enable the button.
  const isConfirmed = isLong && trimMarks(typed.confirmation) === password;
  const toField = (name: keyof typeof typed) => ({
    value: typed[name],
    onChangeText: (text: string) => setTyped({ ...typed, [name]: text }),
    // Leaving an emptied field sets its flag back to false, which hides the error again.
    onBlur: () => setLeft({ ...isLeft, [name]: typed[name] !== '' }),
  });
  return (
    <PasswordScreen
      header={<Step total={3} currentStep={3} />}
      title={texts.title}
      description={texts.description}
      footer={
        <Button disabled={!isConfirmed} onPress={() => void use(password)}>
          {texts.continue}
        </Button>
      }
    >
      {email && (
        <Text variant="body-s" mb="8">
          {appLabels.formatString(texts.noWallet, email)}
        </Text>
      )}
      <Text variant="body-s" color="text-warning" mb="20">
        {texts.disclaimer}
      </Text>
      <SecuredTextInput
        {...toField('password')}
        accessibilityLabel={texts.password}
        placeHolder={texts.password}
        isValid={isLong || !isLeft.password}
        errorText={texts.formErrors.passwordTooShort}
        onSubmitEditing={() => confirmation.current?.focus()}
        submitBehavior="submit"
        returnKeyType="next"
      />
      <SecuredTextInput
        {...toField('confirmation')}
        ref={confirmation}
        accessibilityLabel={texts.confirmPassword}
        placeHolder={texts.confirmPassword}
        showPasswordLevel={false}
        isValid={isConfirmed || !isLeft.confirmation}
        errorText={texts.formErrors.confirmPasswordNotMatch}
        onSubmitEditing={() => isConfirmed && void use(password)}
        returnKeyType="done"
      />
    </PasswordScreen>
  );
}

/** Returns a function that creates the wallet with the password, or backs up the existing one. */
function useNewPassword(params: SharedParams['SetupRecoveryPassword']) {
  const navigation = useNavigation();
  const dispatch = useAppDispatch();
  const runBehindOverlay = useBehindOverlay();
  const { createWallet } = useOnboarding();

  // Success is shown only after the backup has resolved. If it rejects, neither the toast nor the
  // way back is reached.
  const backUp = async (password: string) => {
    await dispatch(backUpZivederWallet(password));
    showGeneralSuccess();
    // The user may have moved on during the backup, and `goBack` would then close the wrong
    // screen.
    if (navigation.isFocused()) navigation.goBack();
  };

  return async (masterPassword: string): Promise<void> => {
    if (params.type === 'backup') {
      await runBehindOverlay(() => backUp(masterPassword));
      return;
    }
    // "backup" has returned above, so `person` is present from here on.
    const { type, person } = params;
    if (type === 'new') {
      const onboardingMode = OnBoardingMode.CREATE;
      await createWallet({ type: 'create_mpc', onboardingMode, person, masterPassword });
      return;
    }
    // Comes before the overlay and before anything is created. A refusal leaves the form as it
    // was, with the typed password still in it.
    if (!(await AuthService.confirmOwner())) return;
    await runBehindOverlay(async ({ showText }) => {
      showText(appLabels.manageWallet.creatingWallet);
      try {
        await dispatch(createZivederWallet({ person, masterPassword }));
      } catch (error) {
        // Only a failed backup has a screen of its own, because the wallet itself exists by then.
        // Any other error is passed on to the overlay's caller.
        if (!(error instanceof BackupFailedError)) throw error;
        // Replaces this screen instead of adding one, so going back can't return to the form and
        // create another wallet. `type` travels along because `BackupFailed` needs it to decide
        // how to get home.
        navigation.replace('BackupFailed', { type });
        return;
      }
      rootNavigate('SetupCompleted', { type: 'createMpc', recoveryPassword: masterPassword });
    });
  };
}

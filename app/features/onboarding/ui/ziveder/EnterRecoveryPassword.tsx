/*
 * Turns a typed recovery password into an opened backup, and then does one of three things with
 * it. The screen holds the text and the error, and `useSubmit` holds the work and reports failures
 * back through the setter of the error. The route's `type` picks the ending: "verify" renews the
 * key share and goes back, "new" hands the wallet to onboarding, and any other type imports it
 * after the owner has confirmed. Opening the backup comes first in all three, and without a result
 * nothing else happens.
 */
import { type RouteProp, useRoute } from '@react-navigation/native';
import { useBehindOverlay } from 'app/core/loading/useBehindOverlay';
import { rootNavigate } from 'app/core/navigation/rootNavigate';
import type { SharedParams } from 'app/core/navigation/routes';
import { useNavigation } from 'app/core/navigation/useNavigation';
import { OnBoardingMode } from 'app/core/settings/OnBoardingMode';
import { useAppDispatch } from 'app/core/store/hooks';
import { TrackingCategory, trackClick } from 'app/core/tracking/trackingManager';
import { Button, Text, useBottomSheetModal } from 'app/design-system';
import appLabels from 'app/design-system/labels/appLabels';
import { StyledTouchableOpacity } from 'app/design-system/touchable/StyledTouchableOpacity';
import { AuthService } from 'app/lock/AuthService';
import { straighten } from 'app/wallets/rules/typedPassword';
import { SecuredTextInput } from 'app/wallets/ui/SecuredTextInput';
import { findMpcWallet } from 'app/wallets/ziveder/mpcWallets';
import { LEAST_LENGTH } from 'app/wallets/ziveder/rules/recoveryPassword';
import { openBackupAsTyped, type RefusedPasswords } from 'app/wallets/ziveder/state/openBackup';
import { importZivederWallet, renewShare } from 'app/wallets/ziveder/state/zivederWallets';
import { WrongPasswordError } from 'kits/ziveder';
import { useRef, useState } from 'react';
import { PasswordScreen } from '../PasswordScreen';
import { useOnboarding } from '../useWalletSetup';
import { ForgotPasswordModal } from './ForgotPasswordModal';

const texts = appLabels.enterRecoveryPassword;

/** Opens the backup of a Ziveder wallet with its recovery password. */
export function EnterRecoveryPassword() {
  const [typed, setTyped] = useState('');
  const [error, setError] = useState<string>();
  const help = useBottomSheetModal();
  // Spaces around the text are dropped before the length check and before submitting, while the
  // field keeps showing what was typed.
  const password = typed.trim();
  // iPhones may replace two hyphens by one dash, which would make the password too short.
  const isReady = straighten(password).length >= LEAST_LENGTH && error === undefined;
  // An error set through this also makes `isReady` false, so a refused password can't be sent
  // again until the text changes.
  const submit = useSubmit(setError);
  return (
    <PasswordScreen
      title={texts.title}
      description={texts.description}
      footer={
        <Button disabled={!isReady} onPress={() => void submit(password)}>
          {texts.continueButton}
        </Button>
      }
    >
      <SecuredTextInput
        autoFocus
        isExact
        value={typed}
        accessibilityLabel={texts.inputPlaceHolder}
        placeHolder={texts.inputPlaceHolder}
        showPasswordLevel={false}
        isValid={error === undefined}
        errorText={error}
        onChangeText={text => {
          setTyped(text);
          // The message belongs to the previous text. Without this reset the button would stay
          // disabled after the first wrong password.
          setError(undefined);
        }}
        onSubmitEditing={() => isReady && void submit(password)}
        returnKeyType="done"
      />
      <StyledTouchableOpacity
        alignSelf="flex-end"
        justifyContent="center"
        minHeight={44}
        hitSlop={0}
        onPress={() => help.current?.present()}
      >
        <Text variant="body-s" color="link-blue-default">
          {texts.forgotPasswordButton}
        </Text>
      </StyledTouchableOpacity>
      <ForgotPasswordModal ref={help} />
    </PasswordScreen>
  );
}

/** Decrypts the backup, then imports the wallet. For "verify", it renews the key share on this device instead. */
function useSubmit(onError: (message: string) => void) {
  const { params } = useRoute<RouteProp<SharedParams, 'EnterRecoveryPassword'>>();
  const navigation = useNavigation();
  const dispatch = useAppDispatch();
  const runBehindOverlay = useBehindOverlay();
  const { createWallet } = useOnboarding();
  // A ref, because `openBackupAsTyped` gets the holder and not just its value, and it lasts from
  // one attempt to the next. It starts as undefined if the route has no `person`.
  const backup = useRef('person' in params ? params.person.encryptedKey : undefined);
  // Lives as long as the screen, so that every attempt passes the same map to `openBackupAsTyped`.
  const refused = useRef<RefusedPasswords>(new Map());

  // Resolves to undefined after telling the user why, either because nothing was opened or because
  // the password was wrong. Other errors are rethrown, so the steps after it don't run.
  const open = async (typed: string) => {
    // With a `person` in the route, the token comes from that sign-in. Otherwise it is taken from
    // the MPC wallet that is already in the app.
    const accessToken =
      'person' in params ? params.person.accessToken : findMpcWallet()?.getState().auth.accessToken;
    try {
      const opened = await openBackupAsTyped(accessToken ?? '', typed, backup, refused.current);
      if (!opened) onError(texts.deviceShareNotFound);
      return opened;
    } catch (error) {
      if (!(error instanceof WrongPasswordError)) throw error;
      onError(appLabels.validate.wrongPassword);
      return undefined;
    }
  };

  return async (typed: string): Promise<void> => {
    trackClick(TrackingCategory.Onboarding, 'Enter Master Password - Next');
    // Declared outside the callback because the steps after the overlay need the result, too.
    let opened: Awaited<ReturnType<typeof open>>;
    await runBehindOverlay(async () => {
      opened = await open(typed);
      if (!opened || params.type !== 'verify') return;
      await dispatch(renewShare(opened.keystore, opened.masterPassword));
      // The user may have left the screen while the share was renewed. Going back then would close
      // a different screen.
      if (navigation.isFocused()) navigation.goBack();
    });
    // "verify" has finished inside the overlay. Past this line the backup is open and the route
    // has a `person`.
    if (!opened || params.type === 'verify') return;
    const wallet = { person: params.person, ...opened };
    if (params.type === 'new') {
      await createWallet({
        type: 'import_mpc',
        onboardingMode: OnBoardingMode.CREATE,
        ...wallet,
      });
      return;
    }
    // Asked between the two overlays, not behind one. If the owner doesn't confirm, the function
    // ends here and nothing is imported.
    if (!(await AuthService.confirmOwner())) return;
    await runBehindOverlay(async () => {
      await dispatch(importZivederWallet(wallet));
      rootNavigate('SetupCompleted', { type: 'importMpc' });
    });
  };
}

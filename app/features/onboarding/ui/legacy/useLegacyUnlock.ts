/*
 * Drives the unlock screen. A typed PIN and one kept behind biometrics both end in `move`, which
 * migrates the wallets behind an overlay. Failures of either kind add to one shared count, and
 * from the third on `mayBeLost` is true. The PIN, the error and `onEnter` go back to the screen,
 * which holds no state of its own for them.
 */
import { useBehindOverlay } from 'app/core/loading/useBehindOverlay';
import { useOneAtATime } from 'app/core/loading/useOneAtATime';
import { useAppDispatch } from 'app/core/store/hooks';
import {
  TrackingActionType,
  TrackingCategory,
  trackingManager,
} from 'app/core/tracking/trackingManager';
import { useLatestHandler } from 'app/design-system/base/hooks';
import { PASSCODE_LENGTH } from 'app/design-system/keypad/PasscodeInput';
import appLabels from 'app/design-system/labels/appLabels';
import { Haptick } from 'app/design-system/touchable/Haptick';
import { alert } from 'app/platform/alert';
import { isPromptCancelled } from 'app/platform/credentials/promptErrors';
import { LostWalletsError, legacySecureStorage } from 'app/wallets/legacy/legacySecrets';
import { readLegacyState } from 'app/wallets/legacy/legacyState';
import { migrateWalletData } from 'app/wallets/legacy/migrateWalletData';
import { WrongPinError } from 'kits/wallet';
import { useEffect, useState } from 'react';

const { formatString, legacyUnlock: texts } = appLabels;

/**
 * After this many failures, the user may go on without the older wallets: a typing mistake or a temporary fault is
 * unlikely by then.
 */
const MANY_FAILURES = 3;

/** Gets the older install's PIN, typed or from behind biometrics, and moves the wallets. */
export function useLegacyUnlock() {
  const dispatch = useAppDispatch();
  const runBehindOverlay = useBehindOverlay();
  const askAlone = useOneAtATime();
  const [pin, setPin] = useState('');
  const [error, setError] = useState<string>();
  const [failures, setFailures] = useState(0);
  const [hasBiometrics, setBiometrics] = useState(false);

  const move = (pinCode: string, authenticate_type: 'pincode' | 'biometric') =>
    runBehindOverlay(async () => {
      const isBiometricEnabled = authenticate_type === 'biometric';
      try {
        const moved = await dispatch(migrateWalletData({ pinCode, isBiometricEnabled })).unwrap();
        trackingManager.sendEvent(
          TrackingActionType.Noop,
          TrackingCategory.MigrateSeed,
          'Migrate',
          { action_properties: { authenticate_type } },
        );
        // The move counts as done even if some wallets couldn't be read; the user is then told how
        // many.
        if (moved.unreadable > 0) showUnreadable(moved.unreadable);
      } catch (cause) {
        setError(cause instanceof WrongPinError ? texts.wrongPin : texts.notMoved);
        const isLost = cause instanceof LostWalletsError;
        // An ordinary failure takes the count from 2 to 3, for example. Lost wallets set it to 3
        // at once, so `mayBeLost` is true after the first such failure.
        setFailures(count => (isLost ? MANY_FAILURES : count + 1));
        Haptick.tremble();
      }
      // Empties the entry after success and failure alike. The error stays until the next input,
      // because only `enter` clears it.
      setPin('');
    });

  const enter = (digits: string) => {
    // The full PIN stays in `pin` while `move` runs, so one more digit would exceed the length. It
    // is dropped here and starts no second move.
    if (digits.length > PASSCODE_LENGTH) return;
    setPin(digits);
    setError(undefined);
    if (digits.length === PASSCODE_LENGTH) void move(digits, 'pincode');
  };

  const askBiometrics = useLatestHandler(() =>
    askAlone(async () => {
      try {
        const kept = await legacySecureStorage.getValue();
        // `move` catches a failed migration itself, so a kept PIN that is wrong is counted once,
        // there. If nothing is kept, the code goes on to the count and the alert below.
        if (kept) return await move(kept, 'biometric');
      } catch (cause) {
        // Closing the prompt is the user's choice: it neither counts as a failure nor shows an
        // alert.
        if (isPromptCancelled(cause)) return;
        Log.error('LegacyUnlock - biometrics', cause);
      }
      setFailures(count => count + 1);
      alert(texts.biometricsFailed);
    }),
  );

  useEffect(() => {
    void readLegacyState().then(({ enableBiometricLogin = false }) => {
      setBiometrics(enableBiometricLogin);
      // Uses the value just read, since `hasBiometrics` changes only with the next render.
      if (enableBiometricLogin) askBiometrics();
    });
  }, [askBiometrics]);

  const mayBeLost = failures >= MANY_FAILURES;
  return { pin, error, onEnter: enter, hasBiometrics, askBiometrics, mayBeLost };
}

const showUnreadable = (count: number) =>
  alert({
    title: texts.unreadable.title,
    message: formatString(texts.unreadable.message, count),
  });

import { setAppLoading } from 'app/core/app/appSlice';
import { useAppDispatch } from 'app/core/store/hooks';
import { showError } from 'app/core/toast/toasts';
import { PASSCODE_LENGTH } from 'app/design-system/keypad/PasscodeInput';
import { sleepAsync } from 'app/design-system/time/waiting';
import { useRef, useState } from 'react';

/** Long enough to see the last dot fill. */
const PAUSE_MS = 300;

/**
 * Asks for a new PIN twice, and passes it to `onConfirmed` if both entries match. They are compared after a pause of
 * `verdictMs`. If `onConfirmed` fails, the user sees an error and can confirm the PIN again.
 */
export function useNewPin(
  onConfirmed: (pin: string) => Promise<void>,
  { verdictMs = PAUSE_MS } = {},
) {
  const dispatch = useAppDispatch();
  const [first, setFirst] = useState('');
  const [second, setSecond] = useState('');
  const [isConfirming, setConfirming] = useState(false);
  const [isMatching, setMatching] = useState(true);
  const isBusy = useRef(false);

  const compare = async (pin: string) => {
    dispatch(setAppLoading(true));
    try {
      await sleepAsync(verdictMs);
      if (pin === first) await onConfirmed(pin);
      else refuse(pin);
    } catch (error) {
      Log.error('useNewPin', error);
      showError(error, 'common');
      setSecond('');
    } finally {
      dispatch(setAppLoading(false));
    }
  };

  /** Keeps the wrong digits for a moment while the error shows. */
  const refuse = (pin: string) => {
    setMatching(false);
    setTimeout(setSecond, verdictMs, (shown: string) => (shown === pin ? '' : shown));
  };

  const enter = async (value: string) => {
    // The first digit after a mismatch starts a new entry. `value` may still begin with the refused digits.
    const digits = isMatching ? value : value.slice(second.length);
    // Ignores digits during a pause: the PIN on the screen would differ from the one that is compared.
    if (isBusy.current || digits.length > PASSCODE_LENGTH) return;
    if (isConfirming) {
      setMatching(true);
      setSecond(digits);
    } else {
      setFirst(digits);
    }
    if (digits.length < PASSCODE_LENGTH) return;

    isBusy.current = true;
    if (isConfirming) {
      await compare(digits);
    } else {
      await sleepAsync(PAUSE_MS);
      setConfirming(true);
    }
    isBusy.current = false;
  };

  const startOver = () => {
    setFirst('');
    setSecond('');
    setMatching(true);
    setConfirming(false);
  };

  return { pin: isConfirming ? second : first, isConfirming, isMatching, enter, startOver };
}

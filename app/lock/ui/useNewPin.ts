import { setAppLoading } from 'app/core/app/appSlice';
import { useAppDispatch } from 'app/core/store/hooks';
import { showError } from 'app/core/toast/toasts';
import { PASSCODE_LENGTH } from 'app/design-system/keypad/PasscodeInput';
import { sleepAsync } from 'app/design-system/time/waiting';
import { useRef, useState } from 'react';

/** Long enough to see the last dot fill. */
const PAUSE_MS = 300;

/**
 * Takes a new PIN twice, and hands it on when both are the same. The verdict comes after a pause. When
 * `onConfirmed` fails, that is said, and the PIN can be confirmed again.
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

  /** The digits stay a moment longer beside the error. */
  const refuse = (pin: string) => {
    setMatching(false);
    setTimeout(setSecond, verdictMs, (shown: string) => (shown === pin ? '' : shown));
  };

  const enter = async (value: string) => {
    // What follows refused digits begins anew.
    const digits = isMatching ? value : value.slice(second.length);
    // A digit that changed during a pause would be compared with what it isn't any more.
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

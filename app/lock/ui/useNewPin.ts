import { setAppLoading } from 'app/core/app/appSlice';
import { useAppDispatch } from 'app/core/store/hooks';
import { showError } from 'app/core/toast/toasts';
import { PASSCODE_LENGTH } from 'app/design-system/keypad/PasscodeInput';
import { useEffect, useRef, useState } from 'react';
import { useTypingPause } from './useTypingPause';

/**
 * Asks for a new PIN twice, and passes it to `onConfirmed` if both entries match. If `onConfirmed` fails, the user sees
 * an error and can confirm the PIN again. Refused digits stay visible for `verdictMs`.
 *
 * An entry is refused if a key follows it without a pause. Otherwise, a surplus digit at the start could set a PIN that
 * the user doesn't know: 0258140 and 258140 would count as 025814, 025814 and 0.
 */
export function useNewPin(onConfirmed: (pin: string) => Promise<void>, { verdictMs = 300 } = {}) {
  const dispatch = useAppDispatch();
  const [first, setFirst] = useState('');
  const [second, setSecond] = useState('');
  const [isConfirming, setConfirming] = useState(false);
  const [isMatching, setMatching] = useState(true);
  const [pin, setPin] = isConfirming ? [second, setSecond] : [first, setFirst];
  const isBusy = useRef(false);
  const recordKey = useTypingPause();
  const timer = useRef<ReturnType<typeof setTimeout>>(undefined);
  useEffect(() => () => clearTimeout(timer.current), []);

  const accept = async () => {
    if (!isConfirming) return setConfirming(true);
    isBusy.current = true;
    dispatch(setAppLoading(true));
    try {
      await onConfirmed(first);
    } catch (error) {
      Log.error('useNewPin', error);
      showError(error, 'common');
      setSecond('');
    } finally {
      dispatch(setAppLoading(false));
      isBusy.current = false;
    }
  };

  /** Keeps the wrong digits for a moment while the error shows. */
  const refuse = () => {
    setMatching(false);
    timer.current = setTimeout(setPin, verdictMs, '');
  };

  const enter = (value: string) => {
    if (isBusy.current) return;
    const pauseMs = recordKey();
    clearTimeout(timer.current);

    // The first digit after a refusal starts a new entry. `value` may still begin with the refused digits.
    const digits = isMatching ? value : value.slice(pin.length);
    // "Delete" counts as a key that follows, too.
    const isComplete = isMatching && pin.length === PASSCODE_LENGTH;
    if (isComplete || digits.length > PASSCODE_LENGTH) {
      timer.current = setTimeout(refuse, pauseMs);
      return;
    }
    setMatching(true);
    setPin(digits);
    if (digits.length < PASSCODE_LENGTH) return;
    const isRight = !isConfirming || digits === first;
    timer.current = setTimeout(isRight ? accept : refuse, pauseMs);
  };

  const startOver = () => {
    clearTimeout(timer.current);
    setFirst('');
    setSecond('');
    setMatching(true);
    setConfirming(false);
  };

  return { pin, isConfirming, isMatching, enter, startOver };
}

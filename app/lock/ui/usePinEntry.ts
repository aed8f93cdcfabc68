import { PASSCODE_LENGTH } from 'app/design-system/keypad/PasscodeInput';
import { haptics } from 'app/platform/haptics';
import { useRef, useState } from 'react';

/** Takes digits until they make a PIN, and has each PIN checked. A rejection says that it is wrong. */
export function usePinEntry(check: (pin: string) => Promise<void>) {
  const [pin, setPin] = useState('');
  const [isWrong, setWrong] = useState(false);
  const isChecking = useRef(false);

  const enter = async (digits: string) => {
    if (isChecking.current || digits.length > PASSCODE_LENGTH) return;
    setPin(digits);
    setWrong(false);
    if (digits.length < PASSCODE_LENGTH) return;
    isChecking.current = true;
    try {
      await check(digits);
    } catch {
      setWrong(true);
      setPin('');
      haptics.play('impactLight');
    } finally {
      isChecking.current = false;
    }
  };

  return { pin, isWrong, enter };
}

import { PASSCODE_LENGTH } from 'app/design-system/keypad/PasscodeInput';
import appLabels from 'app/design-system/labels/appLabels';
import { type ReactNode, useRef, useState } from 'react';
import { PinEntry } from './PinEntry';

const texts = appLabels.unlock;

type PinPadProps = {
  /** Rejects if the PIN is wrong. */
  check: (pin: string) => Promise<void>;
  /** A button for another way to unlock, such as biometrics. At most 44 high. */
  children?: ReactNode;
};

/** Asks for the PIN, and checks it as soon as the last digit is typed. */
export function PinPad({ check, children }: PinPadProps) {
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
    } finally {
      isChecking.current = false;
    }
  };

  return (
    <PinEntry
      title={texts.title}
      description={texts.description}
      pin={pin}
      error={isWrong ? texts.error : undefined}
      onEnter={enter}
    >
      {children}
    </PinEntry>
  );
}

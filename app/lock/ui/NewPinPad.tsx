import { PinEntry } from './PinEntry';
import type { useNewPin } from './useNewPin';

interface Texts {
  title: string;
  description: string;
}

interface NewPinPadProps {
  entry: ReturnType<typeof useNewPin>;
  /** For the first time that the PIN is typed, and for the second. */
  texts: readonly [Texts, Texts];
  /** Says that the second PIN isn't the first. */
  error: string;
}

/** Where a new PIN is typed. */
export const NewPinPad = ({ entry, texts, error }: NewPinPadProps) => (
  <PinEntry
    // A new one takes the keyboard back from the back button, which may go away when pressed.
    key={entry.isConfirming ? 'second' : 'first'}
    {...texts[entry.isConfirming ? 1 : 0]}
    pin={entry.pin}
    error={entry.isMatching ? undefined : error}
    onEnter={entry.enter}
  />
);

import { PinEntry } from './PinEntry';
import type { useNewPin } from './useNewPin';

interface Texts {
  title: string;
  description: string;
}

interface NewPinPadProps {
  entry: ReturnType<typeof useNewPin>;
  /** For the new PIN, then for its confirmation. */
  texts: readonly [Texts, Texts];
  /** Shown when the two PINs differ. */
  error: string;
}

/** Asks for a new PIN, then for its confirmation. */
export const NewPinPad = ({ entry, texts, error }: NewPinPadProps) => (
  <PinEntry
    // The new key remounts the pad, which takes the keyboard focus back: the back button may have had it, and
    // disappears when pressed.
    key={entry.isConfirming ? 'second' : 'first'}
    {...texts[entry.isConfirming ? 1 : 0]}
    pin={entry.pin}
    error={entry.isMatching ? undefined : error}
    onEnter={entry.enter}
  />
);

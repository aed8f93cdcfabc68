import { PinEntry } from './PinEntry';
import type { useNewPin } from './useNewPin';

interface Texts {
  title: string;
  description: string;
}

interface NewPinPadProps {
  entry: ReturnType<typeof useNewPin>;
  /** The first for the new PIN, the second for its confirmation. */
  texts: readonly [Texts, Texts];
  /** Shown when the two PINs differ, or a key follows one of them without a pause. */
  error: string;
}

/** Asks for a new PIN, then for its confirmation. */
export const NewPinPad = ({ entry, texts, error }: NewPinPadProps) => (
  <PinEntry
    // A new key remounts the pad for the confirmation, which gives it the keyboard focus again. The back button may
    // have had the focus, and disappears when pressed.
    key={entry.isConfirming ? 'second' : 'first'}
    {...texts[entry.isConfirming ? 1 : 0]}
    pin={entry.pin}
    error={entry.isMatching ? undefined : error}
    onEnter={entry.enter}
  />
);

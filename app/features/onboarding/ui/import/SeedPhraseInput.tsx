/*
 * Wraps the shared secret field for phrases: it sets the label and the box's height limits, and
 * passes text changes up. The caller's view props are spread last, so they override those limits.
 */
import type { ViewProps } from 'app/design-system/base/View';
import appLabels from 'app/design-system/labels/appLabels';
import { SecretTextInput } from './SecretTextInput';

type SeedPhraseInputProps = Omit<ViewProps, 'children'> & {
  onSeedPhraseChange: (text: string) => void;
};

export const SeedPhraseInput = ({ onSeedPhraseChange, ...props }: SeedPhraseInputProps) => (
  <SecretTextInput
    containerProps={{ minHeight: 220, maxHeight: 300, ...props }}
    maxHeight={200}
    accessibilityLabel={appLabels.importWallet.segments.seedPhrase}
    onChangeText={onSeedPhraseChange}
  />
);

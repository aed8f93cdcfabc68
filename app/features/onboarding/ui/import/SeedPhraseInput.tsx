import { useSorrel, View } from 'app/design-system';
import type { ViewProps } from 'app/design-system/base/View';
import appLabels from 'app/design-system/labels/appLabels';
import { SecretTextInput } from './SecretTextInput';

type SeedPhraseInputProps = Omit<ViewProps, 'children'> & {
  onSeedPhraseChange: (text: string) => void;
};

export function SeedPhraseInput({ onSeedPhraseChange, ...props }: SeedPhraseInputProps) {
  const { colors } = useSorrel();
  return (
    <View
      minHeight={220}
      maxHeight={300}
      borderWidth={1}
      borderRadius="card"
      borderColor="border-secondary-default"
      {...props}
    >
      <SecretTextInput
        flex={1}
        maxHeight={200}
        p="L"
        accessibilityLabel={appLabels.importWallet.segments.seedPhrase}
        placeholderTextColor={colors['text-subdued']}
        onChangeText={onSeedPhraseChange}
      />
    </View>
  );
}

/*
 * Draws a sample line for each text variant in the dark theme, so a new variant appears here by
 * itself.
 */
import { Text, View } from 'app/design-system';
import { dark, type TextVariantKey } from 'app/design-system/theme/SorrelTheme';

type VariantName = Exclude<TextVariantKey, 'defaults'>;

/**
 * The 64 zeros make a value too long for its row, which flexShrink lets give way to "Send".
 */
export const TextSection = () => (
  <>
    {(Object.keys(dark.textVariants) as VariantName[]).map(variant => (
      <Text key={variant} variant={variant} numberOfLines={1} mb="S">
        {variant} 0123456789
      </Text>
    ))}
    <View flexDirection="row" gap="12">
      <Text>Send</Text>
      <Text flexShrink={1} textAlign="right">
        3 × Bead #{'0'.repeat(64)}
      </Text>
    </View>
  </>
);

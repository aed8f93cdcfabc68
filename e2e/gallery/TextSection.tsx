import { Text } from 'app/design-system';
import { dark, type TextVariantKey } from 'app/design-system/theme/SorrelTheme';

type VariantName = Exclude<TextVariantKey, 'defaults'>;

export function TextSection() {
  return (Object.keys(dark.textVariants) as VariantName[]).map(variant => (
    <Text key={variant} variant={variant} numberOfLines={1} mb="S">
      {variant} 0123456789
    </Text>
  ));
}

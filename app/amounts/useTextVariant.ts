/*
 * Picks one text variant from what `useSorrel` returns, and throws if the key is empty.
 */
import type { TextVariantKey } from 'app/design-system/theme/SorrelTheme';
import { useSorrel } from 'app/design-system/theme/useSorrel';

export function useTextVariant(variant: TextVariantKey) {
  const { textVariants } = useSorrel();
  if (!variant) throw new Error('Invalid variant');
  return textVariants[variant];
}

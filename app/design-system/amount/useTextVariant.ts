import type { TextVariantKey } from '../theme/SorrelTheme';
import { useSorrel } from '../theme/useSorrel';

export function useTextVariant(variant: TextVariantKey) {
  const { textVariants } = useSorrel();
  if (!variant) throw new Error('Invalid variant');
  return textVariants[variant];
}

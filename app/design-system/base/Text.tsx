import { createText } from '@shopify/restyle';
import type { ComponentProps, Ref } from 'react';
import type { Text as PlatformText } from 'react-native';
import type { SorrelTheme } from '../theme/SorrelTheme';
import { debugOutline } from './debugOutline';

const ThemedText = createText<SorrelTheme>();

export type TextProps = Omit<ComponentProps<typeof ThemedText>, 'ref'> & {
  ref?: Ref<PlatformText>;
  debug?: boolean;
};

/** Text in a variant of the theme. The system's font size doesn't enlarge it. */
export function Text({ debug, ...props }: TextProps) {
  return (
    <ThemedText color="text-default" allowFontScaling={false} {...debugOutline(debug)} {...props} />
  );
}

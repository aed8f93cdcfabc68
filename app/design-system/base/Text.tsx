import type { ComponentProps, Ref } from 'react';
import { Text as PlatformText } from 'react-native';
import type { SorrelTheme } from '../theme/SorrelTheme';
import { debugOutline } from './debugOutline';
import { themedText } from './themedComponents';

const ThemedText = themedText<SorrelTheme>(PlatformText);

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

/*
 * Wraps Reanimated's animated text so that it takes theme properties too. The defaults for colour
 * and font scaling come before the caller's properties, which therefore win over them.
 */
import type { ComponentProps } from 'react';
import type { TextProps as PlatformTextProps, Text } from 'react-native';
import Animated, { type AnimatedProps } from 'react-native-reanimated';
import type { SorrelTheme } from '../theme/SorrelTheme';
import { debugOutline } from './debugOutline';
import { themedText } from './themedComponents';

const ThemedText = themedText<SorrelTheme, AnimatedProps<PlatformTextProps>>(Animated.Text);

export type ReanimatedTextProps = Omit<ComponentProps<typeof ThemedText>, 'ref'> & {
  /** Called with the text each time that it is attached. */
  getRef?: (text: Text) => void;
  debug?: boolean;
};

export function ReanimatedText({ debug, getRef, ...props }: ReanimatedTextProps) {
  return (
    <ThemedText
      ref={text => {
        // React passes null when it detaches the text, and `getRef` is not called then.
        if (text) getRef?.(text as Text);
      }}
      color="text-default"
      allowFontScaling={false}
      {...debugOutline(debug)}
      {...props}
    />
  );
}

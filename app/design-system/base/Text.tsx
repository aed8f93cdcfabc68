import type { ComponentProps, Ref } from 'react';
import { type TextProps as PlatformProps, Text as PlatformText } from 'react-native';
import Animated, { type AnimatedProps } from 'react-native-reanimated';
import type { SorrelTheme } from '../theme/SorrelTheme';
import { Announced } from './Announced';
import { debugOutline, themedText } from './themedComponents';

const ThemedText = themedText<SorrelTheme>(PlatformText);

export type TextProps = Omit<ComponentProps<typeof ThemedText>, 'ref'> & {
  ref?: Ref<PlatformText>;
  debug?: boolean;
};

/** Text in a variant of the theme. The system's font size doesn't enlarge it. */
export function Text({ debug, ...props }: TextProps) {
  const text = (
    <ThemedText
      color="text-default"
      allowFontScaling={false}
      // Lets browsers break a word that is wider than the text's box, as phones do. Otherwise it would overflow.
      minWidth={props.flexShrink ? 0 : undefined}
      {...debugOutline(debug)}
      {...props}
    />
  );
  // A text with `role={undefined}` has the same structure as one with a role, so its element stays mounted when it
  // becomes an alert. Browsers announce changes in an existing element, but not a new element.
  if (!('role' in props)) return text;
  const isAnnounced = props.role === 'alert' || props.role === 'status';
  return (
    <>
      {text}
      <Announced content={isAnnounced && props.children} />
    </>
  );
}

const ThemedAnimatedText = themedText<SorrelTheme, AnimatedProps<PlatformProps>>(Animated.Text);

export type ReanimatedTextProps = Omit<ComponentProps<typeof ThemedAnimatedText>, 'ref'> & {
  /** Called with the text element whenever React attaches it. */
  getRef?: (text: PlatformText) => void;
  debug?: boolean;
};

/** A `Text` that also takes animated styles. */
export function ReanimatedText({ debug, getRef, ...props }: ReanimatedTextProps) {
  return (
    <ThemedAnimatedText
      ref={text => {
        if (text) getRef?.(text as PlatformText);
      }}
      color="text-default"
      allowFontScaling={false}
      {...debugOutline(debug)}
      {...props}
    />
  );
}

import type { ComponentProps, ReactNode, Ref } from 'react';
import {
  type HostInstance,
  type ViewProps as PlatformProps,
  View as PlatformView,
  Pressable,
  type PressableProps,
} from 'react-native';
import Animated, { type AnimatedProps } from 'react-native-reanimated';
import type { SorrelTheme } from '../theme/SorrelTheme';
import { TouchArea } from '../touchable/TouchArea';
import { useAimedPress } from '../touchable/useAimedPress';
import { debugOutline, themedBox } from './themedComponents';

const ThemedView = themedBox<SorrelTheme>(PlatformView);

export type ViewProps = Omit<ComponentProps<typeof ThemedView>, 'ref'> & {
  ref?: Ref<HostInstance>;
  debug?: boolean;
};

export function View({ debug, ...props }: ViewProps) {
  return <ThemedView {...debugOutline(debug)} {...props} />;
}

const ThemedAnimatedView = themedBox<SorrelTheme, AnimatedProps<PlatformProps>>(Animated.View);

export type ReanimatedViewProps = Omit<ComponentProps<typeof ThemedAnimatedView>, 'ref'> & {
  ref?: Ref<PlatformView>;
  debug?: boolean;
};

/** A `View` that also takes animated styles and entering, exiting and layout transitions. */
export function ReanimatedView({ debug, ...props }: ReanimatedViewProps) {
  return <ThemedAnimatedView {...debugOutline(debug)} {...props} />;
}

const ThemedPressable = themedBox<SorrelTheme, PressableProps>(Pressable);

export type StyledPressableProps = Omit<
  ComponentProps<typeof ThemedPressable>,
  'ref' | 'children'
> & {
  ref?: Ref<HostInstance>;
  /** For `useAimedPress`, pressables of the same group are one control. */
  group?: string;
  children?: ReactNode;
};

// Shows a press at once. By default browsers wait for 50 ms, and a short tap would be over by then.
const AT_ONCE = { delayPressIn: 0 };

// Both properties, because a pressable in a browser only respects `tabIndex`.
const OUT_OF_REACH = { focusable: false, tabIndex: -1 } as const;

export function StyledPressable({
  focusable = true,
  group,
  onPress,
  children,
  ...props
}: StyledPressableProps) {
  const press = useAimedPress(onPress, group);
  return (
    <ThemedPressable {...AT_ONCE} {...(!focusable && OUT_OF_REACH)} {...props} onPress={press}>
      {!props.disabled && <TouchArea hitSlop={props.hitSlop} />}
      {children}
    </ThemedPressable>
  );
}

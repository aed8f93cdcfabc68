/*
 * Wraps Reanimated's animated view so that it takes theme properties as well as animated ones. The
 * properties that `debug` adds come first, so a border given by the caller replaces them. A `ref`
 * is passed on with the rest.
 */
import type { ComponentProps, Ref } from 'react';
import type { ViewProps as PlatformViewProps, View } from 'react-native';
import Animated, { type AnimatedProps } from 'react-native-reanimated';
import type { SorrelTheme } from '../theme/SorrelTheme';
import { debugOutline } from './debugOutline';
import { themedBox } from './themedComponents';

const ThemedView = themedBox<SorrelTheme, AnimatedProps<PlatformViewProps>>(Animated.View);

export type ReanimatedViewProps = Omit<ComponentProps<typeof ThemedView>, 'ref'> & {
  ref?: Ref<View>;
  debug?: boolean;
};

/** A `View` that also takes animated styles and entering, exiting and layout transitions. */
export function ReanimatedView({ debug, ...props }: ReanimatedViewProps) {
  return <ThemedView {...debugOutline(debug)} {...props} />;
}

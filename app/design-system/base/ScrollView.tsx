/*
 * A scroll view that takes theme properties for its frame and, separately, for its content. The
 * frame's are resolved by the themed component, while the content's are turned into a style here,
 * with the current theme.
 */
import type { BoxProps } from '@shopify/restyle';
import type { ComponentProps, Ref } from 'react';
import {
  type ScrollViewProps as PlatformProps,
  ScrollView as PlatformScrollView,
} from 'react-native';
import { ScrollView as GestureScrollView } from 'react-native-gesture-handler';
import type { SorrelTheme } from '../theme/SorrelTheme';
import { useSorrel } from '../theme/useSorrel';
import { debugOutline, themedBox, toBoxStyle } from './themedComponents';

/**
 * Both are created once, outside the render: a component created while rendering would be a new
 * type each time, and React would remount it and lose the scroll position. For the same reason,
 * changing `extended` on a mounted scroll view remounts its content.
 */
const scrollViews = {
  default: themedBox<SorrelTheme, PlatformProps>(PlatformScrollView),
  'gesture-handler': themedBox<SorrelTheme, PlatformProps>(GestureScrollView),
};

type ContentBoxProps = BoxProps<SorrelTheme>;

type ScrollViewProps = Omit<ComponentProps<typeof scrollViews.default>, 'ref'> & {
  ref?: Ref<PlatformScrollView>;
  debug?: boolean;
  /** "gesture-handler" lets scrolling work together with the gestures of surrounding views. */
  extended?: keyof typeof scrollViews;
  /** Theme properties of the content; `contentContainerStyle` wins over them. */
  $contentContainerStyle?: ContentBoxProps;
};

export function ScrollView({
  debug,
  extended = 'default',
  $contentContainerStyle,
  contentContainerStyle,
  ...props
}: ScrollViewProps) {
  const theme = useSorrel();
  const themedContent = $contentContainerStyle && toBoxStyle($contentContainerStyle, theme);
  const ThemedScrollView = scrollViews[extended];
  return (
    <ThemedScrollView
      contentContainerStyle={[themedContent, contentContainerStyle]}
      {...debugOutline(debug)}
      {...props}
    />
  );
}

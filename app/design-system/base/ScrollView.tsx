import {
  type BoxProps,
  boxRestyleFunctions,
  composeRestyleFunctions,
  createBox,
} from '@shopify/restyle';
import type { ComponentProps, Ref } from 'react';
import {
  type ScrollViewProps as PlatformProps,
  ScrollView as PlatformScrollView,
  type ViewStyle,
} from 'react-native';
import { ScrollView as GestureScrollView } from 'react-native-gesture-handler';
import type { SorrelTheme } from '../theme/SorrelTheme';
import { useSorrel } from '../theme/useSorrel';
import { debugOutline } from './debugOutline';

const scrollViews = {
  default: createBox<SorrelTheme, PlatformProps>(PlatformScrollView),
  'gesture-handler': createBox<SorrelTheme, PlatformProps>(GestureScrollView),
};

type ContentBoxProps = BoxProps<SorrelTheme>;

// The styling layer types its box functions for any theme, which no single theme matches.
const contentBox = composeRestyleFunctions(
  boxRestyleFunctions as unknown as Parameters<
    typeof composeRestyleFunctions<SorrelTheme, ContentBoxProps>
  >[0],
);

export type ScrollViewProps = Omit<ComponentProps<typeof scrollViews.default>, 'ref'> & {
  ref?: Ref<PlatformScrollView>;
  debug?: boolean;
  /** "gesture-handler" takes part in the gestures of the views around it. */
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
  const themedContent =
    $contentContainerStyle &&
    (contentBox.buildStyle($contentContainerStyle, { theme, dimensions: null }) as ViewStyle);
  const ThemedScrollView = scrollViews[extended];
  return (
    <ThemedScrollView
      overflow="hidden"
      contentContainerStyle={[themedContent, contentContainerStyle]}
      {...debugOutline(debug)}
      {...props}
    />
  );
}

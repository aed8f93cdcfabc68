/*
 * Renders a row of titles or a segmented control above a horizontally paged scroll view.
 * `usePages` owns the current index: a press calls `goTo`, which changes the index at once and
 * then scrolls, while a swipe changes it only after the scrolling has rested. The index flows back
 * down to highlight a title and, with `lazy`, to choose the page whose content is rendered. A
 * route keeps its box even when its content is left out, so scroll positions still match indexes.
 */
import type { ReactNode } from 'react';
import { ScrollView, type StyleProp, type ViewStyle } from 'react-native';
import {
  useAnimatedStyle,
  useDerivedValue,
  type WithTimingConfig,
  withTiming,
} from 'react-native-reanimated';
import { pressBySpace } from '../base/pressByKey';
import { Text } from '../base/Text';
import { ReanimatedView, type ReanimatedViewProps, View, type ViewProps } from '../base/View';
import { useScreenWidth } from '../screen/screenSizes';
import { StyledTouchableOpacity } from '../touchable/StyledTouchableOpacity';
import { Segment, type SegmentProps } from './Segment';
import { usePages } from './usePages';

/**
 * `key` must be unique among the routes, as it identifies the titles and the segmented control's
 * values. A page is keyed by both fields, so a new `sceneName` remounts it.
 */
type TabRoute = { key: string; sceneName: string };

type TabViewProps<Route extends TabRoute> = ViewProps & {
  routes: Route[];
  renderScene: (entry: { item: Route; index: number }) => ReactNode;
  /**
   * Read on the first render only; later changes don't move the pages.
   */
  initialIndex?: number;
  /** Renders only the current page's content. */
  lazy?: boolean;
  /**
   * Turns off dragging only: titles still change the page, since `goTo` scrolls from code.
   */
  swipeable?: boolean;
  /** Shows a segmented control in place of the titles. */
  segmentConfigs?: Pick<SegmentProps, 'containerWidth' | 'labelStyle'> & {
    style?: StyleProp<ViewStyle>;
  };
  /** Props for the segmented control, or for the row of titles. */
  tabContainerStyle?: Omit<ViewProps, 'ref'>;
  sceneContainerStyle?: Omit<ViewProps, 'ref'>;
  /**
   * Called when a press or swipe leads to another page, not on mount or for the current page.
   */
  onChangeIndex?: (index: number) => void;
};

/** Pages side by side below their titles. The children are rendered between titles and pages. */
export function TabView<Route extends TabRoute>({
  routes,
  renderScene,
  initialIndex = 0,
  lazy = false,
  swipeable = true,
  segmentConfigs,
  tabContainerStyle,
  sceneContainerStyle,
  onChangeIndex,
  children,
  ...props
}: TabViewProps<Route>) {
  const width = useScreenWidth();
  const { index: current, goTo, listProps } = usePages({ initialIndex, width, onChangeIndex });

  return (
    <View flex={1} {...props}>
      {segmentConfigs ? (
        <View style={segmentConfigs.style}>
          <Segment
            items={routes.map(({ key, sceneName }) => ({ value: key, title: sceneName }))}
            activedIndex={current}
            onChangeIndex={goTo}
            containerWidth={segmentConfigs.containerWidth}
            labelStyle={segmentConfigs.labelStyle}
            {...tabContainerStyle}
          />
        </View>
      ) : (
        <View
          role="tablist"
          flexDirection="row"
          alignItems="center"
          gap="20"
          mb="18"
          {...tabContainerStyle}
        >
          {routes.map(({ key, sceneName }, index) => (
            <StyledTouchableOpacity
              key={key}
              accessibilityRole="tab"
              aria-selected={index === current}
              onPress={() => goTo(index)}
              {...pressBySpace(() => goTo(index))}
            >
              <AnimatedOpacity visible={index === current} animationConfigs={TITLE_FADE}>
                <Text variant="body-m-strong">{sceneName}</Text>
              </AnimatedOpacity>
            </StyledTouchableOpacity>
          ))}
        </View>
      )}
      {children}
      <ScrollView
        {...listProps}
        testID="pages"
        horizontal
        pagingEnabled
        scrollEnabled={swipeable}
        showsHorizontalScrollIndicator={false}
        scrollEventThrottle={16}
        keyboardDismissMode="on-drag"
        keyboardShouldPersistTaps="handled"
      >
        {routes.map((item, index) => (
          <View
            key={`${item.key}_${item.sceneName}`}
            flex={1}
            width={width}
            {...sceneContainerStyle}
          >
            {(!lazy || index === current) && renderScene({ item, index })}
          </View>
        ))}
      </ScrollView>
    </View>
  );
}

/**
 * Declared below `TabView`, which reads it only while rendering, after the module has been
 * evaluated.
 */
const TITLE_FADE = { duration: 80 };

type AnimatedOpacityProps = ReanimatedViewProps & {
  visible: boolean;
  /** The opacity while not `visible`. */
  dimValue?: number;
  /**
   * Replaces the default of 300 ms as a whole; the two aren't merged.
   */
  animationConfigs?: WithTimingConfig;
};

/** Fades its content between full and dimmed. */
export function AnimatedOpacity({
  visible,
  dimValue = 0.5,
  animationConfigs = { duration: 300 },
  style,
  ...props
}: AnimatedOpacityProps) {
  const opacity = visible ? 1 : dimValue;
  // Animates towards the new target when `visible` changes it, so a title losing its selection
  // goes from 1 to 0.5.
  const visibility = useDerivedValue(() => withTiming(opacity, animationConfigs));
  const fade = useAnimatedStyle(() => ({ opacity: visibility.value }));
  // The animated style comes last, so it wins over an `opacity` in `style`.
  return <ReanimatedView {...props} style={[style, fade]} />;
}
